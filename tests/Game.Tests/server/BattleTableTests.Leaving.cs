namespace Ostrel.Game.Tests;

// Who is missed at a table, and what becomes of the others' battle.
public sealed partial class BattleTableTests
{
    /// <summary>Clients take away whatever was to walk a lane that nobody guards.</summary>
    [Fact]
    public void What_was_sent_against_a_player_who_leaves_goes_against_his_mate() => fightInPairs((all, sides) =>
    {
        var sender = sides[0][0];
        sender.sent = [new WoodMonsterPack { id_ = Table.idOf(seatOf(sender), 1, 1), name_ = "7_minbing" }];
        Assert.Equal(0, sender.ask(new SendWoodMonster(sender.sent[0], new RoundInfoPack { curround_ = 1 }, 0, 0, 0)).getErrorCode());
        var target = sender.hear<SendWoodMonster.Notice>(SendWoodMonster.ID).monsters.Single().battletowhompos_;
        var leaver = sides[1].Single(player => seatOf(player) == target);
        Assert.Equal(0, leaver.ask(new ExitTable()).getErrorCode());

        foreach (var player in all.Except([leaver]))
        {
            player.finishBuild();
        }

        var mate = sides[1].Single(player => player != leaver);
        Assert.Equal(seatOf(mate), sender.hear<FinishBuild.Notice>(FinishBuild.ID).changes.newwoodmonsters_.Single().battletowhompos_);

        static byte seatOf(Fighter player) => player.start.table.players_.Single(seat => seat.playerid_ == player.id).position_;
    });
}

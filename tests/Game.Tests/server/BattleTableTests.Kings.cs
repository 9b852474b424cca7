using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Game.Tests;

// Who has a king act.
public sealed partial class BattleTableTests
{
    /// <summary>Clients let the mate who is left lead him without a question.</summary>
    [Fact]
    public void A_king_whose_commander_has_left_obeys_the_mate_who_stays()
    {
        Fighter[] all = [.. new[] { "ann", "bob", "eve", "gus" }.Select(name => new Fighter(host, name))];
        try
        {
            Array.ForEach(all, static player => player.match(OstrelTable.TwoAgainstTwo));
            Array.ForEach(all, static player => player.join());
            Array.ForEach(all, static player => player.begin());
            var side = all.GroupBy(player => all[0].start.table.players_.Single(seat => seat.playerid_ == player.id).kingpos_).First();
            var (commander, mate) = (side.First(), side.Last());
            commander.ask(new ControlKing(0, (byte)KingBattle.KingOPType.Request, 1));
            Assert.Equal(0, commander.ask(new ExitTable()).getErrorCode());

            var rest = all.Except([commander]).ToArray();
            Array.ForEach(rest, static player => player.finishBuild());
            Array.ForEach(rest, static player => player.hear<FinishBuild.Notice>(FinishBuild.ID));
            Assert.Equal((byte)RoundStep.Battle, mate.step.step);
            Assert.Equal(0, mate.ask(new ChooseKingTarget(side.Key, 1, 11, firstCreep.name)).getErrorCode());
        }
        finally
        {
            Array.ForEach(all, static player => player.Dispose());
        }
    }
}

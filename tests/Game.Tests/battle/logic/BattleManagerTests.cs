/*
 * Drives BattleManager through its message queues: a test posts a UI2Logic message, runs one
 * fixedUpdate and takes the answer from the Logic2UI queue. The pay for kills is tested by direct
 * calls instead. The asset folder is static, so its value is kept when a test starts and put back
 * when it ends.
 */
namespace Ostrel.Game.Tests;

public sealed class BattleManagerTests : IDisposable
{
    private readonly TestBattle battle = new();
    private readonly string assets = Device.AssetFolder;

    public void Dispose()
    {
        Device.AssetFolder = assets;
        battle.Dispose();
    }

    [Fact]
    public void A_login_whose_game_data_fails_is_answered_and_the_old_data_stays()
    {
        Faults.Expect("missing configuration file");
        Faults.Expect("the game data can't be used");
        Device.AssetFolder = Path.Combine(assets, "none");
        battle.manager.postMsg(MsgDir.UI2Logic, MsgID.LoginOK, MsgLevel.CannotDiscard, true,
            new PlayerLPack { playerid_ = 9 }, null, null, null, 0, null, null, 7L);

        battle.manager.fixedUpdate();

        var answer = battle.manager.rcvMsg(MsgDir.Logic2UI, [MsgID.LoginOK]);
        Assert.Equal([null, BattleManager.GameDataError], answer.Found().args[..2]);
        // The 7 that was posted as the last argument comes back at index 3 of the answer.
        Assert.Equal(7L, answer.args[3]);
        Assert.Same(battle.data, ComputeContext.scriptDataManager);
    }

    [Fact]
    public void The_view_gets_the_effects_of_a_monster()
    {
        var monster = battle.put(battle.kind("fighter"));
        var shown = new ScriptedSkill("slow") { skillID = 3 };
        monster.addSkillInfo(shown, 1, monster, false, false);
        battle.manager.postMsg(MsgDir.UI2Logic, MsgID.SkillNames, MsgLevel.CannotDiscard, true, monster);

        battle.manager.fixedUpdate();

        var answer = battle.manager.rcvMsg(MsgDir.Logic2UI, [MsgID.SkillNames]);
        Assert.Equal(monster.monsterID, answer.Found().args[0]);
        Assert.Equal(["slow"], (IEnumerable<string>)answer.args[1].Found());
    }

    [Fact]
    public void Kills_pay_fighters_and_not_kings_nor_in_a_PK()
    {
        var basic = battle.kind("creep");
        basic.type = MonsterBasic.Type.COMPUTER_MONSTER;
        basic.gold = 8;
        var fighter = battle.put(battle.kind("fighter"));
        var king = battle.putKing(KingPos.West);

        kill(king);
        kill(fighter);
        battle.table.roundInfo.step_ = TestBattle.PKStep;
        kill(fighter);

        // Three creeps of 8 gold die, but only the fighter's kill before the PK step counts, so it
        // is 8 gold and 1 kill, not 24 and 3.
        Assert.Equal((8, 1), (PlayerManager.player.golds, PlayerManager.player.killMonsters));

        // Puts a fresh creep for each kill, so no monster is paid for twice.
        void kill(Monster killer) => battle.manager.killSystemMonster(battle.put(basic, 1), killer);
    }
}

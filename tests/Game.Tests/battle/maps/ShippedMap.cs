/*
 * Sets up a battle on the shipped 1v1 or 4v4 map and lets a test drive it. The constructor builds
 * the battle, loads the scene and places the kings. A test then calls seat, builds fighters if it
 * needs them, starts a step with sendCreeps or startPK and calls frame as often as it likes. The
 * battle lives in shared objects such as App.Instance and CommandLayer.Instance, so two maps can't
 * be used side by side, and Dispose has to reset them.
 */
namespace Ostrel.Game.Tests;

/// <summary>A battle map as it ships, with a player on every seat and both kings in their places. Frames are run by hand.</summary>
public sealed class ShippedMap : IDisposable
{
    public readonly SceneObject scene;
    public readonly TestBattle battle;

    public ShippedMap(int type)
    {
        SceneSwitcher.change(type, null, null);
        battle = new TestBattle(TestBattle.BuildStep);
        battle.manager.initCom();
        battle.data.scriptData.spriteInfo = new SpriteInfo { maxSprites = 7, cutLumberIntervalMS = 1000 };
        battle.data.scriptData.kingUpgradeInfo = new KingInfo();
        battle.data.levelInfoDic[1] = new LevelInfo { level = 1, bulidSec = 60 };
        CommandLayer.Instance.setRequestListener(CallRecorder.Of<RequestListener>(out _));
        scene = Scenes.Load(type == SceneSwitcher.k1V1 ? "ostrel_1v1" : "ostrel_4v4");
        Frame.Step(0.03f);

        // In a 1v1 the condition is false from the start and the battle keeps the seats it has. In
        // a 4v4 the seats 1 to 8 are filled, except those that are already taken.
        for (byte seat = 1; type == SceneSwitcher.k4V4 && seat <= 8; seat++)
        {
            if (battle.table.players[seat] == null)
            {
                battle.seat(seat);
            }
        }

        foreach (var side in new[] { KingPos.East, KingPos.West })
        {
            var king = battle.putKing(side);
            king.addLogicBehaviour<KingAttackerLogic>();
            king.addLogicBehaviour<KingControllerLogic>();
        }

        // The kings come to their places when the local player is known.
        Frame.Step(0.03f);
    }

    public IEnumerable<Monster> creeps
    {
        // Walks the table anew at each use, so the result follows births and deaths. Take a copy
        // before changing the table in a loop over it.
        get
        {
            foreach (var monster in battle.table.monsters)
            {
                if (monster.isComputerMonster)
                {
                    yield return monster;
                }
            }
        }
    }

    /// <summary>Seats the players; from then on they can build.</summary>
    public void seat()
    {
        App.Instance.seatPlayers(battle.table);
        frame();
    }

    /// <summary>Sends creeps of one kind down every lane.</summary>
    public void sendCreeps(MonsterBasic kind, int toEachSeat)
    {
        // The creeps are looked up by the kind's name, and the entry goes under 1 because the
        // round set below is round 1.
        var round = new LevelInfo { level = 1, bulidSec = 60, monsterName = kind.name, number = toEachSeat };
        battle.data.levelInfoDic[1] = round;
        var table = battle.table;
        table.setRoundInfo(new RoundInfoPack { curround_ = 1, step_ = TestBattle.FightStep }, 0);
        lock (Table._tl)
        {
            foreach (var player in table.players.Where(player => player != null))
            {
                table.createComputerMonsters_i(player.Found(), round);
            }
        }

        // Called after the lock is released and when the creeps of all seats exist, so that none
        // misses the dispatch.
        table.dispatchToBattleField();
        table.stepChangeHandler();
    }

    /// <summary>Two fighters in opposite corners of every build area.</summary>
    public List<Monster> buildEverywhere(MonsterBasic kind)
    {
        List<Monster> fighters = [];
        foreach (var seat in App.Instance.players)
        {
            seat.Data.Found().changeMaxFoods(100, true, true);
            foreach (var area in seat.barracks.Select(barrack => barrack.logic))
            {
                // A fighter takes two by two blocks, counted from its lowest one, so the far
                // corner is the size less 2. In an area 8 blocks wide the second fighter starts at
                // block 6 and covers 6 and 7.
                foreach ((var w, var h) in new[] { (0, 0), (area.width_segment - 2, area.height_segment - 2) })
                {
                    fighters.Add(build(seat, kind, area, w, h));
                }
            }
        }

        frame();
        return fighters;
    }

    /// <summary>The view comes with the next frame.</summary>
    public static Monster build(PlayerController seat, MonsterBasic kind, BarrackLogic area, int w, int h)
    {
        // Half a block added to the centre of a block gives the corner it shares with its
        // neighbours, which is the middle of the two by two blocks the fighter covers.
        var place = area.getBlockCenter(w, h) + new V2(BarrackLogic.kBlockHalfWidth, BarrackLogic.kBlockHalfWidth);
        var fighter = UIAction.Instance.createMonster(seat.Data.Found().playerID, kind.name, place.x, place.z);
        seat.Data.postMsg(MsgDir.UI2Logic, MsgID.GeneratePlayerMonster, MsgLevel.CannotDiscard, false, fighter, place);
        return fighter.Found();
    }

    public void startPK()
    {
        var table = battle.table;
        table.setRoundInfo(new RoundInfoPack { curround_ = 1, step_ = TestBattle.PKStep }, 0);
        table.dispatchToBattleField();
        PKManagerLogic.startPK();
        // Comes last, as in sendCreeps, when the units have been dispatched for the new step.
        table.stepChangeHandler();
    }

    public void frame()
    {
        // The logic runs first and the views read afterwards, so they get the messages of this
        // same frame, with the frame count already raised.
        ComputeContext.battleManager.fixedUpdate();
        LogicTime.incFrameCount();
        foreach (var view in App.Instance.players)
        {
            view.readLogicMessages();
        }
    }

    public void Dispose()
    {
        battle.Dispose();
        Scenes.Unload(scene);
        // The players belong to the battle just disposed of; a later test must not find them here.
        App.Instance.players = [];
        CommandLayer.Instance.setRequestListener(null);
        // Leaves the 1v1 type behind, whichever map was loaded.
        SceneSwitcher.change(SceneSwitcher.k1V1, null, null);
    }
}

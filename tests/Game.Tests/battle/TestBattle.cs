namespace Ostrel.Game.Tests;

/// <summary>
/// A battle in a fighting step, made by hand: no map, no view, no server, and only the kinds and skills that a test adds.
/// Seats 1 to 4 are the west, where the local player sits on seat 1, and 5 to 8 the east.
/// </summary>
public sealed class TestBattle : IDisposable
{
    public const byte BuildStep = 3, FightStep = 5, PKStep = 8;

    private int lastID = 100;

    public readonly BattleManager manager;
    public readonly Table table;
    public readonly ScriptDataManager data;

    /// <param name="shipped">Loaded game data to fight with, instead of a test's own.</param>
    public TestBattle(byte step = FightStep, ScriptDataManager? shipped = null)
    {
        App._pvc = false;
        CommandLayer.Instance.setPvcRequestListener(null);
        Battle.startAnew();
        LogicTime.set(1000);
        data = shipped ?? emptyData();
        ComputeContext.scriptDataManager = data;
        manager = new BattleManager { skillManager = new SkillManager(), pendingManager = new PendingManager() };
        ComputeContext.battleManager = manager;
        manager.table = table = new Table { enemyKingPos = KingBattle.KingPos.East };
        table.roundInfo.step_ = step;
        table.roundInfo.curround_ = 1;
        PlayerManager.CreatePlayerManager();
        PlayerManager.player = seat(1);
        seat(5);
    }

    private static ScriptDataManager emptyData()
    {
        var data = new ScriptDataManager(new ScriptData { heroUpgradeInfo = [], playerMonsterBasics = [], kingUpgradeInfo = new KingInfo() }, new GoodsData());
        for (var attack = 1; attack <= 5; attack++)
        {
            for (var armor = 1; armor <= 6; armor++)
            {
                data.attackToArmorPercentDic[armor | attack << 16] = 100;
            }
        }

        return data;
    }

    public Player seat(byte position)
    {
        var east = position > 4;
        return table.players[position] = new Player
        {
            playerID = 1000 + position,
            position = position,
            eastOrWest = east ? KingBattle.KingPos.East : KingBattle.KingPos.West,
        };
    }

    /// <summary>A fighter kind of 100 hit points that always strikes for 10.</summary>
    public MonsterBasic kind(string name, params SkillComputer[] skills)
    {
        var basic = new MonsterBasic
        {
            name = name,
            type = MonsterBasic.Type.PLAYER_MONSTER,
            level = 1,
            hp = 100,
            mp = 100,
            minAttack = 10,
            maxAttack = 10,
            attackType = 1,
            armorType = 1,
            attackRate = 1000,
            attackRange = 100,
            farOrNear = MonsterBasic.NEAR,
            destroyGold = 15,
            skillNames = [.. skills.Select(skill => skill.skillName)],
        };
        foreach (var skill in skills)
        {
            register(skill);
        }

        data.monsterBasicDic[name] = basic;
        return basic;
    }

    public void register(SkillComputer prototype)
    {
        prototype.skillID = prototype.skillID == 0 ? data.skillDic.Count + 1 : prototype.skillID;
        data.skillDic[prototype.skillName] = prototype;
    }

    /// <summary>A monster of the kind on the field, with its skills; a wood monster gets them when it is sent.</summary>
    public Monster put(MonsterBasic basic, byte seat = 1, int id = 0)
    {
        id = id == 0 ? ++lastID : id;
        var monster = basic.isHero ? new Hero(id, basic, KingBattle.KingPos.Unk, seat) : new Monster(id, basic, KingBattle.KingPos.Unk, seat);
        if (!basic.isWoodMonster)
        {
            monster.addSkillComputer();
        }

        table.addMonster_p(id, monster, false);
        return monster;
    }

    public King putKing(KingBattle.KingPos side)
    {
        var basic = kind("King");
        basic.type = MonsterBasic.Type.KING;
        basic.hp = 10000;
        var king = new King((int)side, basic, side, 0);
        table.addMonster_p(king.monsterID, king, false);
        KingBattle.Instance.saveKingMonster(king);
        return king;
    }

    /// <summary>Runs skills and pending effects, but no table and no unit behaviour.</summary>
    public void frames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            manager.skillManager.fixedUpdate(manager);
            manager.pendingManager.fixedUpdate(manager);
            LogicTime.incFrameCount();
        }
    }

    public void Dispose()
    {
        Battle.startAnew();
        ComputeContext.scriptDataManager = null!;
        ComputeContext.HPAndSkillDebug = false;
        App._pvc = false;
    }
}

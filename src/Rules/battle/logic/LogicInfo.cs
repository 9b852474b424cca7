// The message and behaviour names are used all over the game, so they can be written without their holder.

namespace Ostrel;

/// <summary>The records and enumerations that go with <see cref="LogicObject"/>.</summary>
public static class LogicInfo
{
    /// <summary>One link of a behaviour chain.</summary>
    public sealed class LBItem(LogicBehaviour b, LBItem? n)
    {
        public LogicBehaviour lb = b;
        public LBItem? next = n;

        /// <summary>For the debugger only.</summary>
        public string lbClassName = b.GetType().Name;
    }

    /// <summary>One message, and the link to the next one in its queue or in a fetched result.</summary>
    public sealed class MsgItem
    {
        public MsgID id;

        /// <summary>Age in milliseconds at which the message expires; 0 for never.</summary>
        public int timeoutMS;

        /// <summary>The main thread's frame in which it was posted.</summary>
        public int picture;

        public required object?[] args;
        public MsgItem? next;

#pragma warning disable RS0030 // the age of a view notice is real time; no battle result depends on it
        public System.Diagnostics.Stopwatch? stopWatch;
#pragma warning restore RS0030
    }

    /// <summary>The value indexes the queues of a logic object.</summary>
    public enum MsgDir
    {
        Logic2UI = 0,
        UI2Logic = 1,
    }

    /// <summary>Whether and when a message that nobody fetched is dropped.</summary>
    public enum MsgLevel
    {
        CannotDiscard = 0,
        UIMessage = 1,
        Animation = 2,
        Effect = 3,
    }

    /// <summary>The order in which the behaviours of one logic object run.</summary>
    public enum BehaviourID
    {
        Net = 0,
        KingNet = 1,
        AK = 2,
        KingCtr = 3,
        KA = 4,
        Table = 5,
        Monster = 6,
        PlayerCtr = 7,
        Agent = 8,
        Path = 9,
        ACylinder = 10,

        /// <summary>Also reported by the local server, which so runs between path search and the skills.</summary>
        LeakMon = 11,
        Feller = 12,
        PKMan = 13,
        SkillMan = 14,
        PendingMan = 15,
        ServerAgent = 16,
        MaxItems = 17,
    }

    /// <summary>What a message is about. Arguments and readers are listed at the operations that post them.</summary>
    public enum MsgID
    {
        SkillInits = 0,
        SkillInit = 1,
        SkillRemoves = 2,
        SkillRemove = 3,
        AttackAnimation = 4,
        AttackEffect = 5,
        LowHpWarning = 6,
        ShowError = 7,
        ShowMsg = 8,
        ShowGold = 9,
        ProphesyResult = 10,
        KickOutPlayer = 11,
        ShowPlayerLeave = 12,
        BattleReport = 13,
        Immo = 14,
        ShockWave = 15,
        QuakeGround = 16,
        PortalEffect = 17,
        FellerFlyNum = 18,
        BuildAvailable = 19,
        RoundBegin = 20,
        SummonSkills = 21,
        SummonSkill = 22,
        FreezeSkill = 23,
        BodyguardEffect = 24,
        MouseSelectRequest = 25,
        MouseMonsterResult = 26,
        NetworkConnStatus = 27,
        ShowAlertMsg = 28,
        UIDestroyMonster = 30,
        TreatKingEffect = 31,
        ShowUPKing = 32,
        KingAttackTarget = 33,
        NotifyUIPromptConfirmDialog = 34,
        KingController = 35,
        AlreadyReached = 36,
        Respawn = 37,
        EndBattle = 38,
        ChangeAttackTarget = 39,
        KingAttackEffect = 40,
        FinishMatch = 41,
        JoinTableFail = 42,
        NetSkill = 43,
        StopAnimation = 44,
        ViewFollow = 45,
        ViewFollows = 46,
        TeamBuildWood = 47,
        PrewarmModel = 48,
        Pvc = 49,
        SkillNames = 51,
        SkillStatusValues = 52,
        CreateTeam = 53,
        JoinTeam = 54,
        InvitePlayer = 55,
        SyncTeam = 56,
        MatchTeam = 57,
        LeaveTeam = 58,
        FogState = 59,
        UpgradeVersion = 60,
        GeneratePlayerMonster = 61,
        Exit = 62,
        WoodWindow = 63,
        RepCreateMonster = 64,
        RepUpgradeMonster = 65,
        RepDestoryMonster = 66,
        RepCreateWoodMonster = 67,
        RepKingView = 68,
        RepClick = 69,
        RepMovePlayerMonster = 70,
        EscapePunishment = 71,
        AutoBuild = 72,
        RepSelectMonster = 73,
        LoginOK = 74,
        TutorialDead = 75,
        StartNow = 76,
        ServiceUnavailable = 77,
        MoveFighter = 78,
    }
}

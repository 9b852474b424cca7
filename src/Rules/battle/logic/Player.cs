using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>
/// One seat of the battle table. My player is also the account's, with the lobby's figures, and lives on from
/// battle to battle.
/// </summary>
public sealed partial class Player : LogicObject, IComparable<Player>
{
    public enum PlayerType
    {
        Player = 0,
        Robot = 1,

        /// <summary>The partner seat in a battle of two against two, commanded by the player before it.</summary>
        Invisible = 2,
    }

    public enum ClientLanguage
    {
        English = 0,
        Chinese = 1,
    }

    private const int RoundLumberCount = 5;

    /// <summary>The account id; for an invisible partner its position + 1000.</summary>
    public long playerID;

    private string player_name_ = "", avata_name_ = "";

    /// <summary>Seat on the table, 0 to 8.</summary>
    public byte position;

    public int killMonsters;

    private long _diamonds;

    /// <summary>Lumber that the lumberjacks cut in this battle.</summary>
    public int totalCutLumbers;

    public int level;
    public int wins;
    public int losts;
    public int exp;

    /// <summary>Experience needed for the next level.</summary>
    public int expthr;

    public short vipLv;
    public long payDoubleFlag;
    public byte sex;

    /// <summary>Medal levels.</summary>
    public int mvpLv, exploitLv, spiritLv, woodLv, killLv, troopsLv;

    /// <summary>In per cent.</summary>
    public byte winRate, escapeRate;

    public int escapeCount;
    public short speed;
    public int power;

    /// <summary>Spirit souls of the account.</summary>
    public long jinPo;

    /// <summary>When the next free monster collection comes, by the currency that it is else paid in.</summary>
#pragma warning disable RS0030 // lobby times of the account; no battle reads them
    public DateTime nextJinPoCollectTime = DateTime.UtcNow, nextDiamondsCollectTime = DateTime.UtcNow;
#pragma warning restore RS0030

    /// <summary>The day's draws for diamonds that are left, single and tens.</summary>
    public byte leftCount, tenLeftCount;

    /// <summary>When the server counts them anew.</summary>
    public DateTime drawsRenewed = DateTime.MaxValue;

    public long registeTime;
    public int onlineSec;
    public ClientLanguage language;

    /// <summary>The player's side.</summary>
    public KingPos eastOrWest;

    public int curProphesyIndex;

    /// <summary>Gold earned from kills in the current round.</summary>
    public int killMonsterGolds;

    public PlayerType playerType;
    public byte isGetNovicePacks;

    /// <summary>
    /// The lumberjacks in the order of their creation. A new one comes with a new list: the view builds them while
    /// the logic lets the others work.
    /// </summary>
    public List<Sprite> sprits = [];

    /// <summary>The fighter kinds that the player may build in this battle.</summary>
    public LinkedList<string> buildMonsterNames = new();

    public string accountID = null!;

    /// <summary>Opaque bytes of the login, sent back with the player's information.</summary>
    public byte[]? playerCrypt;

    public short recordOrder;

    /// <summary>Creeps of this player's lane that got through.</summary>
    public int leakedMonsters;

    public int totalExploit;
    public int curRoundKillLeakedMonsters;

    /// <summary>Lumber spent by the last five round ends, oldest first; the last entry is the current round.</summary>
    public int[] roundLumber = new int[RoundLumberCount];

    public OstrelDef.DifficultyLevel robotLevel = OstrelDef.DifficultyLevel.Normal;

    /// <summary>What heroes of a computer player wear; none for the same as the account's own.</summary>
    public HeroEquipmentPack? robotEquipment;
    public MyInfo? myInfo;

    public string playerName
    {
        get => player_name_;
        set => player_name_ = value ?? "";
    }

    public string avatarName
    {
        get => avata_name_;
        set => avata_name_ = value ?? "";
    }

    public long diamonds
    {
        get => _diamonds;
        set => _diamonds = value;
    }

    /// <summary>This is the player whom this client plays, or in a replay the one it stands for.</summary>
    internal bool isMyPlayer => PlayerManager.player?.playerID == playerID;

    public int CompareTo(Player? other) => other == null ? 1 : playerID.CompareTo(other.playerID);

    /// <summary>What the server says of the day's draws for diamonds. It counts days by UTC.</summary>
    public void setDrawsLeft(byte singles, byte tens, DateTime now) => (leftCount, tenLeftCount, drawsRenewed) = (singles, tens, now.ToUniversalTime().Date.AddDays(1));

    public void setExploitInfo(ExploitPack exploitInfo)
    {
        mvpLv = exploitInfo.mvplv_;
        exploitLv = exploitInfo.exploitlv_;
        spiritLv = exploitInfo.spiritlv_;
        woodLv = exploitInfo.woodlv_;
        killLv = exploitInfo.killlv_;
        troopsLv = exploitInfo.troopslv_;
        winRate = exploitInfo.winrate_;
        escapeRate = exploitInfo.escaperate_;
        speed = exploitInfo.speed_;
        power = exploitInfo.power_;
        vipLv = exploitInfo.viplv_;
        escapeCount = exploitInfo.escapecount_;
    }

    /// <summary>Takes over the account's figures that come with a battle's result.</summary>
    public void changePlayer(QVRNStatPack statPack)
    {
        if (statPack == null)
        {
            return;
        }

        if (statPack.exploitinfo_ != null)
        {
            setExploitInfo(statPack.exploitinfo_);
        }

        exp = statPack.experience_;
        expthr = statPack.expthr_;
        level = statPack.level_;
        losts = statPack.losts_;
        wins = statPack.wins_;
        jinPo = statPack.spiritsoul_;
    }

    /// <summary>After a battle: my player's object is used again.</summary>
    public void reset()
    {
        position = 0;
        changeGold(0, true, true);
        changeLumber(0, true, true);
        changeTroops(0, true);
        changeIncomes(0, true);
        changeFoods(0, true, true);
        changeMaxFoods(0, true, true);
        techs = 0;
        bonusPercents = 0;
        _militaryExploit = 0;
        killMonsters = 0;
        curProphesyIndex = 0;
        killMonsterGolds = 0;
        totalCutLumbers = 0;
        leakedMonsters = 0;
        totalExploit = 0;
        curRoundKillLeakedMonsters = 0;
        buildMonsterNames = new();
        sprits = [];
        roundLumber = new int[RoundLumberCount];
        resetUsedLumbers();
    }
}

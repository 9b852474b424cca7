/*
 * Forwards the hub's properties to parts of the current session, so the hub itself stores none of
 * these values. Each access looks up Session.Current and its part anew; once the session is
 * replaced, the same property reads and writes the new one's data. The prices and limits share one
 * settings block, which takePrices exchanges as a whole and some setters change field by field.
 */
namespace Ostrel.Game;

// The names by which screens know what the hub keeps of the login.
public partial class UI_TolvManager
{
    private static ServerOffer serverOffer => Session.Current.Part<ServerOffer>();

    private static Unseen unseen => Session.Current.Part<Unseen>();

    private static Trials trials => Session.Current.Part<Trials>();

    private static OnlineTime online => Session.Current.Part<OnlineTime>();

    private static GuildNews guildNews => Session.Current.Part<GuildNews>();

    /// <summary>
    /// The part is reached through a static accessor, so the value belongs to the session and not
    /// to this hub object.
    /// </summary>
    public float onlineSec { get => online.seconds; set => online.seconds = value; }
    public bool IsFirstInBat { get => online.isTold; set => online.isTold = value; }

    // The guild's levels before the last upgrade.
    public static ref int OstrelTechExpPreLevel => ref guildNews.experience;
    /// <summary>
    /// Returns the field itself and not a copy, so callers can assign through it. A ref local kept
    /// over a change of the session would still point into the old session's part.
    /// </summary>
    public static ref int OstrelTechFruitPreLevel => ref guildNews.fruit;
    public static ref int OstrelTechTimePreLevel => ref guildNews.growth;
    public bool OstrelIsSelfLeave { get => guildNews.leavesHimself; set => guildNews.leavesHimself = value; }
    public byte OstrelMessageAtWhoUI { get => guildNews.shownAt; set => guildNews.shownAt = value; }

    public List<FreeTryMonsterHelper>? allTryMonsterList { get => trials.List; set => trials.List = value; }

    public List<RewardMonster> RewardMonsterList => unseen.Fighters;
    public string HeroNameCurCanWear { get => unseen.Hero; set => unseen.Hero = value; }
    public bool IsTodaySign { get => unseen.IsTodaySign; set => unseen.IsTodaySign = value; }
    public bool IsRedDotSign { get => unseen.IsRedDotSign; set => unseen.IsRedDotSign = value; }
    public bool IsToastSign { get => unseen.IsToastSign; set => unseen.IsToastSign = value; }
    public bool isReplayRedDot { get => unseen.HasRecord; set => unseen.HasRecord = value; }
    /// <summary>
    /// A number and not a flag, despite the name.
    /// </summary>
    public int isRepay { get => unseen.Watched; set => unseen.Watched = value; }
    public int lastRepalyWho { get => unseen.LastWatched; set => unseen.LastWatched = value; }

    // Prices and limits that the server tells at the login.
    public int changenamediamond { get => serverOffer.settings.changenamediamond_; set => serverOffer.settings.changenamediamond_ = (short)value; }
    /// <summary>
    /// Without a setter here, it follows whatever block takePrices brought.
    /// </summary>
    public int changeOstrelNamediamond => serverOffer.settings.changeostrelnameneeddiamond_;
    public int herocollectneedspiritsoul { get => serverOffer.settings.herocollectneedspiritsoul_; set => serverOffer.settings.herocollectneedspiritsoul_ = value; }
    public int herocollectneeddiamond { get => serverOffer.settings.herocollectneeddiamond_; set => serverOffer.settings.herocollectneeddiamond_ = value; }
    public int monstercollectneedspiritsoul { get => serverOffer.settings.monstercollectneedspiritsoul_; set => serverOffer.settings.monstercollectneedspiritsoul_ = value; }
    public int monstercollecttenneedspiritsoul { get => serverOffer.settings.monstercollecttenneedspiritsoul_; set => serverOffer.settings.monstercollecttenneedspiritsoul_ = value; }
    public int monstercollectneeddiamond { get => serverOffer.settings.monstercollectneeddiamond_; set => serverOffer.settings.monstercollectneeddiamond_ = value; }
    public int monstercollecttenneeddiamond { get => serverOffer.settings.monstercollecttenneeddiamond_; set => serverOffer.settings.monstercollecttenneeddiamond_ = value; }
    public int levelJionOstrelNeed => serverOffer.settings.jointostrelneedlevel_;
    /// <summary>
    /// The field is a short: only values from -32768 to 32767 come back as they were set. The same
    /// holds for the other setters that cast.
    /// </summary>
    public int jingpoPerGood { get => serverOffer.settings.sellgoodsspiritsoul_; set => serverOffer.settings.sellgoodsspiritsoul_ = (short)value; }
    public int RankPageSize { get => serverOffer.settings.pagesize_; set => serverOffer.settings.pagesize_ = (short)value; }

    /// <summary>When the fighters' shop has new goods, 1 for Sunday.</summary>
    public byte changeMonsterDayofweek => serverOffer.settings.changemonsterdayofweek_;

    /// <summary>
    /// A price set singly through a property above is lost here, so such changes have to come after
    /// this call.
    /// </summary>
    public void takePrices(ComPack settings) => serverOffer.settings = settings;
}

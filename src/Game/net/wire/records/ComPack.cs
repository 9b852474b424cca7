namespace Ostrel.Game;

/// <summary>The common game settings, carried by the login response.</summary>
[Record(0x3D94919B)]
public sealed partial class ComPack
{
    public int maxprophesycount_; // maximum number of prophecy cards
    public byte[] vipmonstercollect_; // VIP fighter collection bytes
    public short changenamediamond_; // diamonds to change the player name
    public int herocollectneedspiritsoul_; // spirit souls to collect a hero
    public int herocollectneeddiamond_; // diamonds to collect a hero
    public int monstercollectneedspiritsoul_; // spirit souls for one fighter draw
    public int monstercollecttenneedspiritsoul_; // spirit souls for ten fighter draws
    public int monstercollectneeddiamond_; // diamonds for one fighter draw
    public int monstercollecttenneeddiamond_; // diamonds for ten fighter draws
    public int jointostrelneedlevel_; // level needed to join a guild
    public short sellgoodsspiritsoul_; // spirit souls per goods item sold
    public short pagesize_; // page size of the rank lists
    public int changeostrelnameneeddiamond_; // diamonds to rename a guild
    public LinkedList<GoodsPack> hotsalegoods_;
    // Lowest round that a battle must have reached for its record to be uploaded at the showdown.
    public int recroundid_;
    public LinkedList<short> jointeamwaitingsec_; // waiting times for joining a team, in seconds
    public LinkedList<ProductPack> productlist_; // products of the shop
    public byte join2v2needlevel_; // level needed for two against two
    public short initgold_; // initial gold of each player and robot in a battle against the computer
    public byte changemonsterdayofweek_; // weekday on which fighters change
    public byte join4v4needlevel_; // level needed for four against four
    public byte normaltrainneedlevel_; // level needed for normal training
    public byte hardtrainneedlevel_; // level needed for hard training
    public byte jspaytoappstore_; // mark: pay through the app store
}

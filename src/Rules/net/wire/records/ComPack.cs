namespace Ostrel;

/// <summary>The common game settings, carried by the login response.</summary>
[Record(0x3D94919B)]
public sealed partial class ComPack
{
    public int maxprophesycount_;
    public byte[] vipmonstercollect_;
    public short changenamediamond_;
    public int herocollectneedspiritsoul_;
    public int herocollectneeddiamond_;
    public int monstercollectneedspiritsoul_;
    public int monstercollecttenneedspiritsoul_;
    public int monstercollectneeddiamond_;
    public int monstercollecttenneeddiamond_;
    public int jointostrelneedlevel_;
    public short sellgoodsspiritsoul_;
    public short pagesize_;
    public int changeostrelnameneeddiamond_;
    public LinkedList<GoodsPack> hotsalegoods_;
    // Lowest round that a battle must have reached for its record to be uploaded at the showdown.
    public int recroundid_;
    public LinkedList<short> jointeamwaitingsec_;
    public LinkedList<ProductPack> productlist_;
    public byte join2v2needlevel_;
    public short initgold_; // initial gold of each player and robot in a battle against the computer
    public byte changemonsterdayofweek_;
    public byte join4v4needlevel_;
    public byte normaltrainneedlevel_;
    public byte hardtrainneedlevel_;
    public byte jspaytoappstore_;
}

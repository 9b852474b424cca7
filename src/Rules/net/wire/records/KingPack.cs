namespace Ostrel;

/// <summary>One king's state; the battle table carries one per side.</summary>
[Record(0xC9E87015)]
public sealed partial class KingPack
{
    public byte deaded_;
    public long controler_; // player id of the king's controller
    public long controlergrab_; // player id of the player grabbing control
    public byte hplv_;
    public byte attacklv_;
    public byte hprecoverlv_;
    public int animalnumcount_;
    public byte kingpos_; // a KingBattle.KingPos
    public long attackingtargetmonsterid_;
    public string attackingtargetmonstername_;
    public RoundInfoPack? round_; // round state as seen by this king
    public LinkedList<string> skillnames_;
    public LinkedList<int> skillstartrounds_; // round in which each of those skills starts, in the same order
    public int addgold_;
    public int hp_;
    public int mp_;
    public int hprecoverframe_;
}

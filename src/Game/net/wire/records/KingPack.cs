namespace Ostrel.Game;

/// <summary>One king's state; the battle table carries one per side.</summary>
[Record(0xC9E87015)]
public sealed partial class KingPack
{
    public byte deaded_; // the king is dead (nonzero)
    public long controler_; // player id of the king's controller
    public long controlergrab_; // player id of the player grabbing control
    public byte hplv_; // hit-point level
    public byte attacklv_; // attack level
    public byte hprecoverlv_; // hit-point recovery level
    public int animalnumcount_;
    public byte kingpos_; // side of the king (KingBattle.KingPos)
    public long attackingtargetmonsterid_; // id of the unit that the king attacks
    public string attackingtargetmonstername_; // name of that unit
    public RoundInfoPack round_; // round state as seen by this king
    public LinkedList<string> skillnames_; // names of the king's skills
    public LinkedList<int> skillstartrounds_; // round in which each of those skills starts, in the same order
    public int addgold_;
    public int hp_; // hit points
    public int mp_; // mana points
    public int hprecoverframe_; // hit-point recovery frames
}

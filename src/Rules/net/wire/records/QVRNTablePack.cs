namespace Ostrel;

/// <summary>The battle table as the server hands it over in the build-start response.</summary>
[Record(0xFBECBBA5)]
public sealed partial class QVRNTablePack
{
    public short gameid_;
    public int roomid_;
    public int tableid_;
    public LinkedList<QVRNPlayerPack> players_;
    public byte _eleakagetotle;
    public byte _wleakagetotle;
    public KingPack? eking_;
    public KingPack? wking_;
    public short waitedsec_;
    public short waitsec_;
    public byte status_;
    public LinkedList<short> randoms_;
    // Sequence number of the hand (one battle) at this table; room id, table id and hand sequence together
    // identify a battle, and a second build start for the same three is ignored.
    public long handseq_;
    public LinkedList<QVRNPlayerPack> _leavedplayers;
    public long gamestarttime_;
    public TeamGroupPack? teamgroup_; // team group of the players who entered the battle
    public LinkedList<ShowDownPack> _showdownlist;
    public LinkedList<short> publicethnicidlist_;
    public byte greengroundarmor_; // the battle table's xAlongArmor
    public long createtimems_;
    public byte pkwinkingpos_; // a KingBattle.KingPos
    public LinkedList<QVRNStatPack> _statpacklist;
    public int ruleid_;
    public byte racepredictionlimit_;
}

namespace Ostrel.Game;

/// <summary>The battle table as the server hands it over in the build-start response.</summary>
[Record(0xFBECBBA5)]
public sealed partial class QVRNTablePack
{
    public short gameid_;
    public int roomid_;
    public int tableid_;
    public LinkedList<QVRNPlayerPack> players_; // the seated players, one record per seat
    public byte _eleakagetotle; // leak total of the east side
    public byte _wleakagetotle; // leak total of the west side
    public KingPack eking_; // the east king
    public KingPack wking_; // the west king
    public short waitedsec_; // seconds already waited
    public short waitsec_; // seconds to wait
    public byte status_; // table status
    public LinkedList<short> randoms_; // random values of the table
    // Sequence number of the hand (one battle) at this table; room id, table id and hand sequence together
    // identify a battle, and a second build start for the same three is ignored.
    public long handseq_;
    public LinkedList<QVRNPlayerPack> _leavedplayers; // players who have left
    public long gamestarttime_; // start time of the battle
    public TeamGroupPack teamgroup_; // team group of the players who entered the battle
    public LinkedList<ShowDownPack> _showdownlist; // per-player battle results
    public LinkedList<short> publicethnicidlist_;
    public byte greengroundarmor_; // green-ground armour value; the battle table keeps it as xAlongArmor
    public long createtimems_; // creation time in milliseconds
    public byte pkwinkingpos_; // side whose king won the PK (KingBattle.KingPos)
    public LinkedList<QVRNStatPack> _statpacklist; // per-player statistics
    public int ruleid_;
    public byte racepredictionlimit_;
}

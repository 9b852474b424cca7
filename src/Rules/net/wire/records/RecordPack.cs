namespace Ostrel;

/// <summary>The description of one stored battle record.</summary>
[Record(0x4A3137DF)]
public sealed partial class RecordPack
{
    // Rule id of the battle (71 one against one, 72 two against two, 73 four against four, 74 against the
    // computer).
    public int ruleid_;
    public long id_; // record id; the recorder puts the battle table's team group id here
    public string name_;
    public long firstperspective_; // player id of the recording player
    public int lastround_;
    public byte roundstep_; // a CommandLayer.RoundStep
    public string version_;
    public long rectime_;
    public long downloadcount_;
    public int contextlength_;
    public string image_;
    // Fighter kind ids counted in the battle, in the sorted order that the battle logic gives.
    public LinkedList<short> playermst_;
    public LinkedList<short> woodmst_;
    public short level_;
    public int power_;
    public byte winrate_;
    public int mvplv_;
    public int duration_;
    public short viplv_;
    public int logicversion_;
    public int recversion_; // version of the record format
}

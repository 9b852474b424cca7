namespace Ostrel;

/// <summary>One daily task.</summary>
[Record(0xC2EC2AF7)]
public sealed partial class DailyQuestPack
{
    public byte type_; // kind of task; 0 entries are skipped by the task screens
    public int targetno_;
    public int finishedno_;
    public byte cashstatus_;
    public byte remainingdaysdeprecated_; // the older one-byte form of remainingdays_
    public short senddiamond_;
    public short sendspiritsoul_;
    public short remainingdays_;
    public string name_;
    public byte goto_; // screen to which the task's button leads
}

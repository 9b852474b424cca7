namespace Ostrel.Game;

/// <summary>One daily task.</summary>
[Record(0xC2EC2AF7)]
public sealed partial class DailyQuestPack
{
    public byte type_; // kind of task; 0 entries are skipped by the task screens
    public int targetno_; // count to reach
    public int finishedno_; // count reached
    public byte cashstatus_; // state of the reward
    public byte remainingdaysdeprecated_; // remaining days, older one-byte form; still on the wire
    public short senddiamond_; // reward in diamonds
    public short sendspiritsoul_; // reward in spirit souls
    public short remainingdays_;
    public string name_; // task name
    public byte goto_; // screen to which the task's button leads
}

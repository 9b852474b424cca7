namespace Ostrel.Game;

/// <summary>One achievement.</summary>
[Record(0x397576E9)]
public sealed partial class AchievementPack
{
    public short type_; // kind of achievement
    public int award_; // reward
    public byte level_;
    public int targetno_; // count to reach
    public int finishedno_; // count reached
    public byte cashstatus_; // state of the reward
}

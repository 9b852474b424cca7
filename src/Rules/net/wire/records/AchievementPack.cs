/*
 * Carries one achievement as plain data, with finishedno_ kept beside targetno_ to give the
 * progress.
 */
namespace Ostrel;

/// <summary>One achievement.</summary>
[Record(0x397576E9)]
public sealed partial class AchievementPack
{
    public short type_;
    public int award_;
    public byte level_;
    public int targetno_;
    public int finishedno_;
    public byte cashstatus_;
}

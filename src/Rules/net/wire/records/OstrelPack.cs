/*
 * Describes one guild as plain data; experience_ and persons_ each sit beside an int of the same
 * name ending in thr_.
 */
namespace Ostrel;

/// <summary>A guild.</summary>
[Record(0x6134B4A0)]
public sealed partial class OstrelPack
{
    public long id_;
    public long creator_;
    public string name_;
    public short level_;
    public string badgepath_;
    public int combatpower_;
    public int experience_;
    public int experiencethr_;
    public int persons_;
    public int personsthr_;
    public string slogan_;
    public int maxgeneralcount_;
    public int index_;
    public short joinlevel_;
}

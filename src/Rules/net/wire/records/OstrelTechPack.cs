namespace Ostrel;

/// <summary>One technology of a guild.</summary>
[Record(0x0EEA4CD4)]
public sealed partial class OstrelTechPack
{
    public byte type_;
    public int addnumber_; // amount the technology adds at its current level
    public short curlv_;
    public short maxlv_; // highest level; the technology can be raised while curlv_ is below it
    // Time left of an upgrade under way; while it is above 0 the guild screen shows the technology as
    // being upgraded and does not offer it.
    public int timeleft_;
    public short lvupneedspiritsoul_;
}

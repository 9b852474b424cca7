namespace Ostrel;

/// <summary>The rules of the race.</summary>
[Record(0x7364988C)]
public sealed partial class RaceRulePack
{
    public long signuptimestart_;
    public long signuptimeend_;
    public long scoreracestart_;
    public long scoreraceend_;
    public byte[] matchstarthours_;
    public byte[] matchstartminutes_;
    public int racetimeperday_;
    public int winscore_;
    public int lostscore_;
    public byte mstallopen_; // non-zero: all fighter kinds open in race battles
    public byte heroallopen_; // non-zero: all heroes open
    public byte heroequipment_; // non-zero: hero equipment counts
    public byte predictionlimit_;
    // Rule text shown to the player; before showing it the client replaces every four-character sequence
    // "\r\n" (backslash, r, backslash, n) with a line break.
    public string clientdesc_;
    public string clientinfo_;
}

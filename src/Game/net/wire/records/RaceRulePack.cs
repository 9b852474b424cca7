namespace Ostrel.Game;

/// <summary>The rules of the race.</summary>
[Record(0x7364988C)]
public sealed partial class RaceRulePack
{
    public long signuptimestart_; // start of the sign-up period
    public long signuptimeend_; // end of the sign-up period
    public long scoreracestart_; // start of the scoring races
    public long scoreraceend_; // end of the scoring races
    public byte[] matchstarthours_; // hours of the daily match starts
    public byte[] matchstartminutes_; // minutes of the daily match starts, paired by index with matchstarthours_
    public int racetimeperday_;
    public int winscore_; // score for a win
    public int lostscore_; // score for a loss
    public byte mstallopen_; // non-zero: all fighter kinds open in race battles
    public byte heroallopen_; // non-zero: all heroes open
    public byte heroequipment_; // non-zero: hero equipment counts
    public byte predictionlimit_;
    // Rule text shown to the player; before showing it the client replaces every four-character sequence
    // "\r\n" (backslash, r, backslash, n) with a line break.
    public string clientdesc_;
    public string clientinfo_; // information text for the client
}

/*
 * Holds one player's figures as bare fields without range checks; a field that is not filled in
 * reads as 0.
 */
namespace Ostrel;

/// <summary>A player's resources.</summary>
[Record(0xF4E86085)]
public sealed partial class SyncPack
{
    public long playerid_;
    public int gold_;
    public int food_;
    public int bonuspercent_;
    public int foodlimit_;
    public int killmonstercount_;
    public int lumber_;
    public int spirit_;
    public int techefficiency_;
    public int totalincome_;
    public int killmonstergold_;
    public int troops_;
}

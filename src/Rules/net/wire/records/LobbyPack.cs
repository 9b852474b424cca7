namespace Ostrel;

/// <summary>The lobby's new-item markers: a flag that is not zero lights its marker.</summary>
[Record(0x1F0E4898)]
public sealed partial class LobbyPack
{
    public byte newmail_; // unread mail (mail marker)
    public byte newdailyquest_; // new daily quest (task marker, with newachievement_)
    public byte newachievement_; // new achievement (task marker)
    public byte newfruitsmelt_; // fruit smelting finished (smelting marker)
    public byte newequipmentupgrade_; // equipment can be upgraded (smelting marker)
    public int farmremainsec_; // seconds left on the farm; 0 also lights the smelting marker
    // Id of the replay rule in force (the lobby's replay marker tells 71, 72 and 73 apart).
    public int recordruleid_;
    public byte newostrelapplication_; // new applications to join the own guild (guild marker)
    public byte newactivity_; // new activity (activity marker)
    public byte newmoncard_;
    public byte newfriendapplication_;
}

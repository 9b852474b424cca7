/*
 * Carries one applicant's identity, message and battle figures as plain data; FriendInfoPack holds
 * most of the same fields for a friend.
 */
namespace Ostrel;

/// <summary>One application of another player to become the own player's friend.</summary>
[Record(0x9742FEA3)]
public sealed partial class FriendApplicationPack
{
    public long playerid_;
    public string name_;
    public long applicationtime_;
    public string message_;
    public int power_;
    public short level_;
    public string image_;
    public int mvplv_;
    public int spiritlv_;
    public int woodlv_;
    public int killlv_;
    public int troopslv_;
    /// <summary>
    /// Both rates are bytes, so whole numbers from 0 to 255.
    /// </summary>
    public byte winrate_;
    public byte escaperate_;
    public short viplv_;
    public LinkedList<short> goodatmst_;
}

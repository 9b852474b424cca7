/*
 * Carries one applicant's identity, time of applying and battle figures as plain data, without any
 * check of its own.
 */
namespace Ostrel;

/// <summary>One application to join the own guild.</summary>
[Record(0x2B48012B)]
public sealed partial class ApplicationPack
{
    public long playerid_;
    public string playername_;
    public short level_;
    public int combatpower_;
    public long applytime_;
    public byte online_;
    /// <summary>
    /// A byte holds whole numbers from 0 to 255 only.
    /// </summary>
    public byte winrate_;
    public int mvplv_;
    public int spiritlv_;
    public int woodlv_;
    public int killlv_;
    public int troopslv_;
    public LinkedList<short> goodatmst_;
    public string image_;
    public short viplv_;
}

/*
 * Carries one race team member as plain fields, many of them shared by name and type with
 * OstrelMemberPack, but without the contribution figures that a guild member has.
 */
namespace Ostrel;

/// <summary>A member of a race team.</summary>
[Record(0x531D22CF)]
public sealed partial class RaceMemberPack
{
    public long playerid_;
    public string playername_;
    public string image_;
    public short level_;
    public byte position_;
    public byte online_;
    public int combatpower_;
    public byte winrate_;
    public int mvplv_;
    public int spiritlv_;
    public int woodlv_;
    public int killlv_;
    public int troopslv_;
    public short viplv_;
    public LinkedList<short> goodatmst_;
    public int logicversion_;
    public long jointime_;
}

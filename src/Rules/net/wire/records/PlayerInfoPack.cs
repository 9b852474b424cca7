/*
 * Carries a player's profile as plain fields: identity, client details, overall figures, then
 * power, wins and losses split by battle size. Two of its values, playercrypt_ and recordorder_,
 * come from PlayerLPack and travel back to the server here.
 */
namespace Ostrel;

/// <summary>A player's profile.</summary>
[Record(0x60521E90)]
public sealed partial class PlayerInfoPack
{
    public long playerid_;
    public int power_;
    public long jointime_;
    public string name_;
    public byte sex_;
    public byte position_;
    public short level_;
    public string image_;
    public string gateway_;
    public int mvplv_;
    public int exploitlv_;
    public int spiritlv_;
    public int woodlv_;
    public int killlv_;
    public int troopslv_;
    public byte winrate_;
    public byte escaperate_;
    public short speed_;
    public int escapecount_;
    public short viplv_;
    public byte isostrelgroup_;
    public byte issecondgroup_;
    public LinkedList<short> goodatmst_;
    public byte clienttype_;
    /// <summary>
    /// The bytes received in PlayerLPack.playercrypt_, handed back to the server; null until
    /// assigned, like the other reference fields.
    /// </summary>
    public byte[] playercrypt_;
    public long registertime_;
    public byte language_; // 40 Chinese, 10 English
    public string clientversion_;
    public string ip_;
    public byte timezone_; // whole hours of the local offset from UTC, as in LoginPack.timezone_
    public int logicversion_;
    public short recordorder_; // as received in PlayerLPack
    public int totalcount_;
    public byte winstreak_;
    public byte loststreak_;
    public int power1v1_;
    public byte mustwin_;
    public int power2v2_;
    public int power4v4_;
    public int wins1v1_;
    public int wins2v2_;
    public int wins4v4_;
    public int losts1v1_;
    public int losts2v2_;
    public int losts4v4_;
    /// <summary>
    /// The team figures cover 2v2 and 4v4 only, whereas the set above also has 1v1, so code that
    /// loops over battle sizes needs a separate case for 1v1.
    /// </summary>
    public int teampower2v2_;
    public int teampower4v4_;
    public int teamwins2v2_;
    public int teamwins4v4_;
    public int teamlosts2v2_;
    public int teamlosts4v4_;
}

namespace Ostrel.Game;

/// <summary>A player's profile.</summary>
[Record(0x60521E90)]
public sealed partial class PlayerInfoPack
{
    public long playerid_;
    public int power_; // combat power
    public long jointime_;
    public string name_; // nickname
    public byte sex_;
    public byte position_;
    public short level_; // player level
    public string image_; // avatar image name
    public string gateway_; // gateway node id
    public int mvplv_; // MVP level
    public int exploitlv_; // exploit level
    public int spiritlv_; // spirit level
    public int woodlv_; // wood level
    public int killlv_; // kill level
    public int troopslv_; // troops level
    public byte winrate_;
    public byte escaperate_;
    public short speed_; // speed figure
    public int escapecount_;
    public short viplv_; // VIP level
    public byte isostrelgroup_; // guild group flag
    public byte issecondgroup_; // second group flag
    public LinkedList<short> goodatmst_; // ids of the fighter kinds the player is good at
    public byte clienttype_;
    public byte[] playercrypt_; // bytes received in PlayerLPack.playercrypt_
    public long registertime_; // registration time
    public byte language_; // language of the client (40 or 10)
    public string clientversion_;
    public string ip_; // address text
    public byte timezone_; // whole hours of the local offset from UTC, as in LoginPack.timezone_
    public int logicversion_; // version of the battle logic of the client
    public short recordorder_; // value received in PlayerLPack.recordorder_
    public int totalcount_; // battles played
    public byte winstreak_; // current winning streak
    public byte loststreak_; // current losing streak
    public int power1v1_; // power figure in one-against-one battles
    public byte mustwin_; // must-win flag
    public int power2v2_; // power figure in two-against-two battles
    public int power4v4_; // power figure in four-against-four battles
    public int wins1v1_; // wins, one against one
    public int wins2v2_; // wins, two against two
    public int wins4v4_; // wins, four against four
    public int losts1v1_; // losses, one against one
    public int losts2v2_; // losses, two against two
    public int losts4v4_; // losses, four against four
    public int teampower2v2_; // team power figure, two against two
    public int teampower4v4_; // team power figure, four against four
    public int teamwins2v2_; // team wins, two against two
    public int teamwins4v4_; // team wins, four against four
    public int teamlosts2v2_; // team losses, two against two
    public int teamlosts4v4_; // team losses, four against four
}

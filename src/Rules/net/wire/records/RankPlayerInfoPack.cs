/*
 * Holds one row of a player ranking: the place, the player's profile figures and the name of a
 * guild; RankOstrelInfoPack is the matching row for guilds.
 */
namespace Ostrel;

/// <summary>One row of a player ranking.</summary>
[Record(0x19C052C3)]
public sealed partial class RankPlayerInfoPack
{
    public int rank_;
    public long playerid_;
    public string name_;
    public string image_;
    public byte winrate_;
    public int totalcount_;
    public string ostrelname_;
    public short level_;
    public int exp_;
    public int expthr_;
    public int power_;
    public int mvplv_;
    public int spiritlv_;
    public int woodlv_;
    public int killlv_;
    public int troopslv_;
    public byte escaperate_;
    public LinkedList<short> goodatmst_;
    public short viplv_;
}

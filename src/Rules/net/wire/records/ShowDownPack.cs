/*
 * Carries one player's battle result: medals, battle figures, and gains beside the matching
 * totals. QVRNTablePack gathers these records in _showdownlist.
 */
namespace Ostrel;

/// <summary>One player's result at the end of a battle.</summary>
[Record(0x0034DBEC)]
public sealed partial class ShowDownPack
{
    public long playerid_;
    public byte position_;
    public string name_;
    public byte spiritmedal_;
    public byte powerfullmedal_;
    public byte woodhighestmedal_;
    public byte mvpmedal_;
    public int exploit_;
    public int lumber_;
    public int troops_;
    public int spirit_;
    public int techefficiency_;
    public int totalincome_;
    public byte win_;
    public byte killmedal_;
    /// <summary>
    /// This and the other gains, expadded_ and poweradded_, are shorts, limited to 32767, while
    /// spiritsoul_, exp_ and power_ are longs.
    /// </summary>
    public short spiritsouladded_;
    public LinkedList<GoodsPack> goods_;
    public long spiritsoul_;
    public short expadded_;
    public long exp_;
    public short poweradded_;
    /// <summary>
    /// A long here but an int in PlayerInfoPack, so copying it there needs a cast.
    /// </summary>
    public long power_;
    public short level_;
    public long expthr_;
    public short expaddedext_;
    public byte winrate_;
    public int mvplv_;
    public int spiritlv_;
    public int woodlv_;
    public int killlv_;
    public int troopslv_;
    public LinkedList<short> goodatmst_;
}

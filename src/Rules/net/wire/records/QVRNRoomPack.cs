/*
 * Describes one room and nests its rule in rule_, which is nullable; both records carry a gameid_.
 */
namespace Ostrel;

/// <summary>A room with its rule.</summary>
[Record(0xFE829522)]
public sealed partial class QVRNRoomPack
{
    public short gameid_;
    public int roomid_;
    public int level_;
    public string desc_;
    public QVRNRulePack? rule_;
    public string computenode_;
    public string storagenodes_;
    public byte roomtype_;
}

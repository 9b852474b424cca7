/*
 * Holds the settings of one room rule as plain fields: seat and room sizes, level and lock state,
 * chips and timeout.
 */
namespace Ostrel;

/// <summary>A room rule; it travels only inside QVRNRoomPack.</summary>
[Record(0x8BC86FCD)]
public sealed partial class QVRNRulePack
{
    public int ruleid_;
    public short gameid_;
    public short chiptype_;
    public short chairsintable_;
    public short tablesinroom_;
    public short personsinroom_;
    public int minchips_;
    public short unlocklevel_;
    public short lockstate_;
    /// <summary>
    /// Null until assigned, unlike an empty list.
    /// </summary>
    public LinkedList<long> betoptions_;
    public int builtinid_;
    public long betchips_;
    public int timeout_;
}

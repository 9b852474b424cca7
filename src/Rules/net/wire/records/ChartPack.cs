namespace Ostrel;

/// <summary>One chat line of the world, guild, team or battle channel, sent by the client and received from others.</summary>
[Record(0x044CCB71)]
public sealed partial class ChartPack
{
    public long playerid_;
    public string image_;
    public string name_;
    public short level_;
    public byte contexttype_; // kind of content: 1 text, 2 voice
    public string context_;
    // Encoded voice of a voice line; in battle chat a text line's UTF-8 bytes travel here too, with
    // contexttype_ 1.
    public byte[] audio_;
    // Non-zero when the line was sent with the broadcast item; such a world line is also shown as a
    // broadcast banner.
    public byte useprop_;
    // Id of the thing an announcement names (fighter kind, equipment, activity or card, by message kind).
    public int objectid_;
    public short viplv_;
    public byte towhomtype_; // addressees of a battle chat line: 1 the own team, 2 all
    public long sendtime_; // send time; the client drops a line whose send time it has already shown
}

namespace Ostrel;

/// <summary>A system or channel message.</summary>
[Record(0x30FFFF72)]
public sealed partial class MessagePack
{
    public long messageid_;
    // Kind of message; the chat and lobby screens act on 3 (guild chat), 4 (world chat), 11 (team chat), 5
    // and 6 (system notices) and 70 to 74 and 76 (lobby announcements: a fighter collected, a hero
    // collected, a month card, an equipment, a VIP coming online, a red packet).
    public short messagetype_;
    public byte level_;
    public byte needresponse_; // whether the message asks for a response
    // The texts; the screens show the first; in the system messages of the lobby profile the client
    // rewrites the time marks inside the texts to local time on arrival.
    public LinkedList<string> message_;
    public short gameid_;
    public byte[] language_;
    public string para_;
}

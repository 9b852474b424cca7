/*
 * Passes chat lines on to everybody, to the sender's guild or race team, or to players whom he has
 * met in battle. Both commands put a line through Sign, which checks its size, counts it against
 * the sender's limit and copies it into a record that the server fills with his details.
 * SendToChannel also charges voices for the world to a budget that all players share, and takes a
 * trumpet if the line uses one. These checks come before the trumpet is taken, so a line that they
 * refuse costs none.
 */
namespace Ostrel.Server;

/// <summary>Talk that everybody hears, that of guilds and race teams, and that after a battle. The server says who speaks.</summary>
internal sealed class ChatService(Sessions sessions, BattleService battles, Players players, Holdings holdings, Guilds guilds, RaceTeams races, News news) : Service
{
    private const byte Guild = 3, World = 4, Race = 11;
    private const int MostText = 200, MostReceivers = 8;

    /// <summary>Of a voice. Clients record eleven seconds, which take some 13,000 bytes.</summary>
    public const int MostAudio = 20_000;

    /// <summary>Voices for the whole world may take so many bytes a minute, of all who speak and listen.</summary>
    private const long MostWorldAudio = 64 << 20;
    private static readonly GoodsKind trumpet = new(Goods.GoodsType.Prop, (int)PropInfo.PropID.Trumpet);

    /// <summary>
    /// Counted by player, and shared by both commands.
    /// </summary>
    private readonly TryLimit lines = new(20, TimeSpan.FromMinutes(1));
    private (DateTime Until, long Bytes) worldAudio;

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer<SendChannelChat, SendChannelChat.Answer>(SendToChannel);
        commands.TakePlayer<SendShowDownChat>((request, line) =>
        {
            // Repeated names are dropped before eight are taken, so they use up no places; those
            // whom the sender hasn't met do.
            var chat = Sign(request.Client.PlayerID, line.chat);
            sessions.Tell(
                line.receivers.Distinct().Take(MostReceivers).Where(receiver => battles.HaveMet(request.Client.PlayerID, receiver)), new SendShowDownChat.Broadcast(chat));
            request.Answer();
        });
    }

    private SendChannelChat.Answer SendToChannel(long player, SendChannelChat line)
    {
        // This comes before Sign, so a line to a channel that the player isn't in is refused
        // without counting against his limit.
        var receivers = line.channel == World ? [] : ReceiversOf(line.channel, player).ToArray();
        var chat = Sign(player, line.chat);
        if (line.channel == World && chat.audio_ is { Length: > 0 } audio)
        {
            CountWorldAudio((long)audio.Length * sessions.Here.Length);
        }

        // Without a trumpet the stock is only counted, because the answer tells what is left in
        // either case.
        var left = chat.useprop_ != 0 ? holdings.Take(player, trumpet, 1) : holdings.Count(player, trumpet);
        var message = new ChannelChat(new LinkedList<MessagePack>([new MessagePack { messagetype_ = line.channel, message_ = [], gameid_ = TableHeader.GameID }]), chat);
        if (line.channel == World)
        {
            sessions.TellAll(message);
        }
        else
        {
            sessions.Tell(receivers, message);
        }

        return new SendChannelChat.Answer(new GoodsPack { type_ = (byte)trumpet.Type, id_ = trumpet.ID, quantity_ = left });
    }

    private void CountWorldAudio(long bytes)
    {
        // A new minute starts with the first voice after the old one has run out, and from zero.
        worldAudio = Clock.Steady < worldAudio.Until ? worldAudio : (Clock.Steady + TimeSpan.FromMinutes(1), 0);
        // A voice of 10,000 bytes for 500 sessions costs 5,000,000, so thirteen fit into the
        // 67,108,864 of a minute and the fourteenth is refused. A refused voice adds nothing.
        if (worldAudio.Bytes + bytes > MostWorldAudio)
        {
            throw new Refusal(ErrorCodes.Ec_Already_Handled, "Too many voices for the world: write, or wait a minute.");
        }

        worldAudio.Bytes += bytes;
    }

    /// <summary>
    /// A player without a guild or team fails the guard and falls through to the same refusal as an
    /// unknown channel.
    /// </summary>
    private IEnumerable<long> ReceiversOf(byte channel, long player) => channel switch
    {
        Guild when guilds.FindMember(player) is { } member => guilds.Members(member.Guild).Select(other => other.Player),
        Race when races.TeamOf(player) is var team and not 0 => races.Members(team),
        _ => throw new Refusal(Refusal.BadRequest, "There is no such channel for you."),
    };

    /// <summary>The line as the others get it.</summary>
    private ChartPack Sign(long player, ChartPack? chat)
    {
        // Lines that are too large are refused before they count against the limit.
        if (chat == null || chat.context_.Length > MostText || chat.audio_.Length > MostAudio)
        {
            throw new Refusal();
        }

        if (lines.IsReached(player.ToString(System.Globalization.CultureInfo.InvariantCulture)))
        {
            throw new Refusal(ErrorCodes.Ec_Already_Handled, "Too many lines: wait a minute.");
        }

        lines.Count(player.ToString(System.Globalization.CultureInfo.InvariantCulture));
        // Only the five fields below come from the client; the sender's details and the time are
        // the server's.
        var line = players.Describe<ChartPack>(player);
        line.contexttype_ = chat.contexttype_;
        line.context_ = chat.context_;
        line.audio_ = chat.audio_;
        line.useprop_ = chat.useprop_;
        line.towhomtype_ = chat.towhomtype_;
        line.sendtime_ = news.NextTime();
        return line;
    }
}

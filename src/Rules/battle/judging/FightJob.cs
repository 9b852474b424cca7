
namespace Ostrel;

/// <summary>
/// All that decides a fight, as the players were told it: the battle's start, the latest round's end, what stands on the table, and what
/// the kings were ordered to do. Each is a message in its packed form, so that a job can go to another process.
/// </summary>
/// <param name="RoundEnd">None in the first round.</param>
internal sealed record FightJob(byte[] Start, byte[]? RoundEnd, byte[] Fight, byte[][] Orders)
{
    public static FightJob Of(ReadyForBattle.Notice start, EndRound.Notice? roundEnd, FinishBuild.Notice fight) =>
        new(Pack(start), roundEnd == null ? null : Pack(roundEnd), Pack(fight), []);

    public FightJob With(IEnumerable<Message> orders) => this with { Orders = [.. orders.Select(Pack)] };

    public static T Read<T>(byte[] message)
        where T : Message<T> => T.read(Unpack(message));

    public static NetBeanKVMap Unpack(byte[] message) => NetBeanKVMap.unpack(NetBuf.wrap(message)) ?? throw new InvalidDataException("A fight's message can't be read.");

    private static byte[] Pack(Message message)
    {
        var buffer = new NetBuf();
        message.toMap().pack(buffer);
        return buffer.copy();
    }
}

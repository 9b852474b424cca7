namespace Ostrel;

/// <summary>
/// What a reader does with each kind of message. An entry names the types of the arguments in the order in which they are
/// posted, so this is the only place where they are taken out by position.
/// </summary>
/// <param name="first">The place of the first argument.</param>
public sealed class MsgTable<TReader, TID>(int first = 0) where TID : struct, Enum
{
    private readonly Dictionary<TID, Action<TReader, MsgItem>> handlers = [];

    /// <summary>What the reader reads.</summary>
    internal readonly List<TID> ids = [];

    public MsgTable<TReader, TID> on(TID id, Action<TReader> handle) => onMsg(id, (reader, _) => handle(reader));

    public MsgTable<TReader, TID> on<A>(TID id, Action<TReader, A> handle) => onMsg(id, (reader, msg) => handle(reader, arg<A>(msg, 0)));

    public MsgTable<TReader, TID> on<A, B>(TID id, Action<TReader, A, B> handle) =>
        onMsg(id, (reader, msg) => handle(reader, arg<A>(msg, 0), arg<B>(msg, 1)));

    public MsgTable<TReader, TID> on<A, B, C>(TID id, Action<TReader, A, B, C> handle) =>
        onMsg(id, (reader, msg) => handle(reader, arg<A>(msg, 0), arg<B>(msg, 1), arg<C>(msg, 2)));

    public MsgTable<TReader, TID> on<A, B, C, D>(TID id, Action<TReader, A, B, C, D> handle) =>
        onMsg(id, (reader, msg) => handle(reader, arg<A>(msg, 0), arg<B>(msg, 1), arg<C>(msg, 2), arg<D>(msg, 3)));

    public MsgTable<TReader, TID> on<A, B, C, D, E>(TID id, Action<TReader, A, B, C, D, E> handle) =>
        onMsg(id, (reader, msg) => handle(reader, arg<A>(msg, 0), arg<B>(msg, 1), arg<C>(msg, 2), arg<D>(msg, 3), arg<E>(msg, 4)));

    public MsgTable<TReader, TID> on<A, B, C, D, E, F>(TID id, Action<TReader, A, B, C, D, E, F> handle) =>
        onMsg(id, (reader, msg) =>
            handle(reader, arg<A>(msg, 0), arg<B>(msg, 1), arg<C>(msg, 2), arg<D>(msg, 3), arg<E>(msg, 4), arg<F>(msg, 5)));

    public MsgTable<TReader, TID> on<A, B, C, D, E, F, G>(TID id, Action<TReader, A, B, C, D, E, F, G> handle) =>
        onMsg(id, (reader, msg) =>
            handle(reader, arg<A>(msg, 0), arg<B>(msg, 1), arg<C>(msg, 2), arg<D>(msg, 3), arg<E>(msg, 4), arg<F>(msg, 5), arg<G>(msg, 6)));

    public MsgTable<TReader, TID> on<A, B, C, D, E, F, G, H>(TID id, Action<TReader, A, B, C, D, E, F, G, H> handle) =>
        onMsg(id, (reader, msg) =>
            handle(reader, arg<A>(msg, 0), arg<B>(msg, 1), arg<C>(msg, 2), arg<D>(msg, 3), arg<E>(msg, 4), arg<F>(msg, 5), arg<G>(msg, 6), arg<H>(msg, 7)));

    /// <summary>For a message that carries different things at different times, or counts only where it stands last.</summary>
    public MsgTable<TReader, TID> onMsg(TID id, Action<TReader, MsgItem> handle)
    {
        handlers.Add(id, handle);
        ids.Add(id);
        return this;
    }

    public void handle(TReader reader, TID id, MsgItem msg)
    {
        if (handlers.TryGetValue(id, out var handler))
        {
            handler(reader, msg);
        }
    }

    private A arg<A>(MsgItem msg, int place) => (A)msg.args[first + place]!;
}

namespace Ostrel.Server;

/// <summary>The commands by their ids.</summary>
public sealed class CommandTable
{
    private readonly Dictionary<int, Action<Request>> commands = [];

    /// <summary>A command that is answered with what <paramref name="handle"/> returns.</summary>
    public void Answer(int commandID, Func<Request, NetBeanKVMap> handle) =>
        commands.Add(commandID, request => request.Answer(handle(request)));

    /// <summary>A command that needs no answer, or gets it later through <see cref="Request.Answer"/>.</summary>
    public void Take(int commandID, Action<Request> handle) => commands.Add(commandID, handle);

    internal bool TryFind(int commandID, out Action<Request> command) => commands.TryGetValue(commandID, out command);
}

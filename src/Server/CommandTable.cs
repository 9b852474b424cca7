namespace Ostrel.Server;

/// <summary>The commands by their ids.</summary>
public sealed class CommandTable
{
    private readonly Dictionary<int, Action<ClientRequest>> commands = [];

    /// <summary>A command that is answered with what <paramref name="handle"/> returns.</summary>
    public void Answer(int commandID, Func<ClientRequest, NetBeanKVMap> handle) =>
        commands.Add(commandID, request => request.Answer(handle(request)));

    /// <summary>A command that needs no answer, or gets it later through <see cref="ClientRequest.Answer"/>.</summary>
    public void Take(int commandID, Action<ClientRequest> handle) => commands.Add(commandID, handle);

    internal bool TryFind(int commandID, out Action<ClientRequest> command) => commands.TryGetValue(commandID, out command);
}

namespace Ostrel;

/// <summary>Every request that clients may send. The generated part lists what is declared beside this file.</summary>
public static partial class CommandCatalogue
{
    /// <summary>The frame that carries what a table's server tells.</summary>
    public const int NoticeFrame = 14;

    /// <summary>The frame that carries what the lobby tells.</summary>
    public const int BroadcastFrame = 341;

    public static IReadOnlyList<CommandInfo> Requests { get; } = generatedRequests();

    /// <summary>Makes this process read the records that only requests carry. Clients refuse them.</summary>
    public static void acceptRequests()
    {
        NetBeanPack.registerPackCreator(LoginPack.stubID, LoginPack.createIPack);
        NetBeanPack.registerPackCreator(ClientStatusPack.stubID, ClientStatusPack.createIPack);
    }

    private static partial CommandInfo[] generatedRequests();
}

namespace Ostrel;

/// <summary>What a client says of itself to the servers.</summary>
public static class ClientInfo
{
    /// <summary>The languages as the wire numbers them.</summary>
    public const byte Chinese = 40, English = 10;

    public static string version = typeof(ClientInfo).Assembly.GetName().Version!.ToString(3);

    public static byte language => Texts.Language == "zh" ? Chinese : English;
}

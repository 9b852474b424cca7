namespace Ostrel.Engine;

/// <summary>What the game asks of the machine that it runs on.</summary>
public static class Device
{
    /// <summary>The user's data folder; can be set before anything uses it.</summary>
    public static string DataFolder { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>The packaged files beside the program.</summary>
    public static string AssetFolder { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public static string SystemLanguage => throw new NotImplementedException();
    public static bool NetworkReachable => throw new NotImplementedException();
    public static string Clipboard { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Opens http and https addresses and no others.</summary>
    public static bool OpenAddress(string address) => throw new NotImplementedException();
}

/// <summary>Small values kept between starts.</summary>
public static class Preferences
{
    public static string GetText(string key, string otherwise = "") => throw new NotImplementedException();
    public static void SetText(string key, string value) => throw new NotImplementedException();
    public static int GetNumber(string key, int otherwise = 0) => throw new NotImplementedException();
    public static void SetNumber(string key, int value) => throw new NotImplementedException();
    public static bool Has(string key) => throw new NotImplementedException();
    public static void Remove(string key) => throw new NotImplementedException();
}

public static class Files
{
    /// <summary>Replaces the old file in one step.</summary>
    public static void Replace(string path, ReadOnlySpan<byte> content) => throw new NotImplementedException();
    public static byte[]? ReadAsset(string path) => throw new NotImplementedException();
}

/// <summary>Texts by key in the chosen language; a missing key shows the key.</summary>
public static class Texts
{
    public static string Language { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public static string Get(string key) => throw new NotImplementedException();
    public static bool Has(string key) => throw new NotImplementedException();
}

public enum LogKind { Error, Assertion, Warning, Plain, Exception }

/// <summary>The engine's own log and its listeners.</summary>
public static class EngineLog
{
    /// <summary>Told of everything that is logged on the main thread.</summary>
    public static event Action<string, string, LogKind>? OnMainThread;

    /// <summary>Told of everything that is logged, on the thread that logs it.</summary>
    public static event Action<string, string, LogKind>? OnAnyThread;
    public static void Info(string message) => throw new NotImplementedException();
    public static void Warning(string message) => throw new NotImplementedException();
    public static void Error(string message) => throw new NotImplementedException();
    public static void Exception(Exception exception)
    {
        OnMainThread?.Invoke(exception.Message, exception.StackTrace ?? "", LogKind.Exception);
        OnAnyThread?.Invoke(exception.Message, exception.StackTrace ?? "", LogKind.Exception);
    }
}

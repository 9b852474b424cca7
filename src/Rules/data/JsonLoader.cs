using System.Text;

namespace Ostrel;

/// <summary>Loads one configuration table: chooses the file of the logic version, deciphers and unpacks it and keeps its text.</summary>
public class JsonLoader : IScriptDataReader
{
    public delegate void JsonDataLoadedHandler(bool bLoaded, JsonLoader jsonHolder);

    private string? content_;
    private bool is_loading_;

    /// <summary>Runs a routine on the main thread, a step a frame.</summary>
    public static Action<IEnumerator> startRoutine = null!;

    /// <summary>Raised when an asynchronous load has finished.</summary>
    public event JsonDataLoadedHandler? onLoadedEvent;

    public JsonLoader()
    {
    }

    /// <summary>Takes the file of that version, or of the nearest lower one.</summary>
    public JsonLoader(string fileName, int versionID, bool bSync)
    {
        try
        {
            var files = JsonManager.getFiles();
            EngineLog.Info($"json file name={fileName}, version={versionID}, files={files.Length}");
            load(getVersionFileName(fileName, versionID, files), bSync);
        }
        catch (Exception exception)
        {
            EngineLog.Info(exception.Message);
        }
    }

    public JsonLoader(string fileName, bool bSync) => load(fileName, bSync);

    public JsonLoader(string fileName, JsonDataLoadedHandler loadEvent)
    {
        onLoadedEvent += loadEvent;
        Load(fileName);
    }

    /// <summary>Takes plain text, neither enciphered nor packed.</summary>
    public JsonLoader(byte[] content) => content_ = Encoding.UTF8.GetString(content);

    [NoCaller("for tables that are read beside the game")]
    public string? Data => content_;

    /// <summary>A table without which there is no game, for the version that runs.</summary>
    public static string readTable(string fileName) =>
        new JsonLoader(fileName, BattleMode.logicVersion, true).readScriptData() ?? throw new InvalidDataException(fileName + " is missing or damaged");

    [NoCaller("for tables that are read beside the game")]
    public string? getData() => content_;

    public string? readScriptData() => content_;

    [NoCaller("for tables that are read beside the game")]
    public void reset() => content_ = null;

    [NoCaller("for tables that are read beside the game")]
    public bool isLoading() => is_loading_;

    /// <summary>Loads over the next frames and then raises <see cref="onLoadedEvent"/>.</summary>
    public bool Load(string fileName)
    {
        is_loading_ = true;
        startRoutine(loadLater(fileName));
        return true;
    }

    /// <summary>Loads within the call, on whatever thread it is made.</summary>
    public bool LoadSync(string fileName)
    {
        if (string.IsNullOrEmpty(fileName))
        {
            EngineLog.Info("failed to open file with json content.");
            return false;
        }

        var address = PathManager.getStreamingAssetsFile(fileName);
        EngineLog.Info("open file=" + address);
        var bytes = Files.ReadAsset(address);
        if (!LoadContent(bytes))
        {
            EngineLog.Error((bytes == null ? "missing configuration file: " : "damaged configuration file: ") + address);
            return false;
        }

        EngineLog.Info($"load file={address} done.");
        return true;
    }

    /// <summary>Takes the bytes of a whole configuration file, which are deciphered in place.</summary>
    public bool LoadContent(byte[]? bytes)
    {
        var text = bytes == null ? null : decode(bytes);
        if (text == null)
        {
            return false;
        }

        content_ = Encoding.UTF8.GetString(text);
        return true;
    }

    /// <summary>Null when the block does not unpack.</summary>
    public byte[]? decode(byte[] inBuffer)
    {
        if (RC4Engine.kJosnKey is not { } key)
        {
            return null;
        }

        RC4Engine.RC4(ref inBuffer, Encoding.UTF8.GetBytes(key));
        return ZipHelper.ungzipBytes(inBuffer);
    }

    /// <summary>
    /// Finds "name?version" among the listed files: the version asked for, else the nearest lower one, else the plain name.
    /// The extension stays that of the name asked for.
    /// </summary>
    public string getVersionFileName(string fileName, int verCode, string[] files)
    {
        if (string.IsNullOrEmpty(fileName) || files.Length == 0)
        {
            return "";
        }

        var name = Path.GetFileNameWithoutExtension(fileName);
        var best = "";
        var bestDistance = int.MaxValue;
        foreach (var file in files)
        {
            var candidate = Path.GetFileNameWithoutExtension(file);
            var position = candidate.IndexOf(name, StringComparison.Ordinal);
            if (candidate == "" || position < 0 || position + name.Length >= candidate.Length)
            {
                continue;
            }

            var version = int.Parse(candidate.AsSpan(position + name.Length + 1));
            EngineLog.Info("verID=" + version);
            if (version == verCode)
            {
                best = candidate;
                break;
            }

            var distance = verCode - version;
            if (distance >= 0 && distance < bestDistance)
            {
                bestDistance = distance;
                best = candidate;
            }
        }

        var result = (best == "" ? name : best) + Path.GetExtension(fileName);
        EngineLog.Info("version fileName=" + result);
        return result;
    }

    public bool openFileSync(string fullFileName)
    {
        if (string.IsNullOrEmpty(fullFileName))
        {
            Logger.Log("failed to open file with json content.");
            return false;
        }

        return LoadContent(File.ReadAllBytes(fullFileName));
    }

    [NoCaller("for tables that are read beside the game")]
    public bool openFileWithHandler(string fullFileName)
    {
        if (!File.Exists(fullFileName))
        {
            Logger.LogError($"failed to get file context. file not exists. fileName: {fullFileName}");
            return false;
        }

        try
        {
            return openFileSync(fullFileName);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Logger.LogError($"failed to open file. fileName: {fullFileName}");
            return false;
        }
    }

    private void load(string fileName, bool now)
    {
        if (now)
        {
            LoadSync(fileName);
        }
        else
        {
            Load(fileName);
        }
    }

    private IEnumerator loadLater(string fileName)
    {
        yield return null;
        if (!LoadSync(fileName))
        {
            yield break;
        }

        is_loading_ = false;
        onLoadedEvent?.Invoke(true, this);
    }
}

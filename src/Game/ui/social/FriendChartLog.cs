using System.Globalization;
using System.Text;

namespace Ostrel.Game;

/// <summary>
/// What friends wrote and said to each other, kept on this device for each of its accounts. Everything is answered from memory;
/// a thread of its own writes what changed. A crash, a full disk or a damaged file costs no line that was written before.
/// </summary>
public static class FriendChartLog
{
    private const string Folder = "friendchart", MsgFile = "txt.log", Damaged = ".damaged";
    private const string WriterName = "FriendChartIO";
    private const sbyte Lines = 1;

    /// <summary>Kept of each friend, and of all together: as many as can be read at once.</summary>
    private const int MaxLines = 100, MostLines = 20_000;

    private const int RetryMS = 5000;

    /// <summary>More bytes than a line's numbers take in the file.</summary>
    private const int MostNumbers = 64;

    private static readonly object cacheLock_ = new();

    /// <summary>The folder of who is logged in.</summary>
    private static string owner = "";

    /// <summary>In the order in which they came; none until somebody asks for them.</summary>
    private static List<FriendChartPack>? msgListCache_;

    /// <summary>Voices have files of their own: those to write, and those to delete.</summary>
    private static readonly Dictionary<string, byte[]> voiceFiles = [];
    private static readonly List<string> unwanted = [];
    private static bool dirty_, writing, exit_flag_;

    /// <summary>The file can't be read. It makes way for a new one, but isn't written over.</summary>
    private static bool damaged;

    /// <summary>A disk that refuses is reported once.</summary>
    private static string? lastFailure;
    private static Thread? io_thread_;

    /// <summary>All that was added lies on the disk, and a crash costs nothing any more.</summary>
    public static bool isKept
    {
        get
        {
            lock (cacheLock_)
            {
                return !dirty_ && !writing;
            }
        }
    }

    private static List<FriendChartPack> cache => msgListCache_ ??= readAllMsg();

    /// <summary>Somebody has logged in. Two accounts can have the same friend, and neither reads what the other one wrote to him.</summary>
    /// <param name="player">His number. Each server counts its players anew, so another one may know somebody else by it.</param>
    /// <param name="registered">When the account was made.</param>
    public static void open(long player, long registered)
    {
        var folder = string.Create(CultureInfo.InvariantCulture, $"{player}-{registered}");
        if (owner != folder)
        {
            exit();
            owner = folder;
            takeOver(player);
        }
    }

    /// <summary>Keeps a line. One that came before isn't kept twice, but may bring its voice now.</summary>
    /// <returns>Whether it is new.</returns>
    public static bool addNewChart(FriendChartPack msg, bool isShowing)
    {
        lock (cacheLock_)
        {
            var isNew = !cache.Exists(other => other.playerid_ == msg.playerid_ && other.receiver_ == msg.receiver_ && other.sendtime_ == msg.sendtime_);
            if (isNew)
            {
                cache.Add(new FriendChartPack
                {
                    playerid_ = msg.playerid_,
                    contexttype_ = msg.contexttype_,
                    context_ = msg.context_,
                    sendtime_ = msg.sendtime_,
                    receiver_ = msg.receiver_,
                    read_ = (byte)(isShowing ? 1 : 0),

                    // Voices have files of their own.
                    audio_ = null!,
                });
                forget(line => line.playerid_ == msg.playerid_, MaxLines);
                forget(static _ => true, MostLines);
            }

            if (msg.audio_ is { Length: > 0 } voice)
            {
                voiceFiles[getVoiceFileName(msg)] = voice;
            }

            write();
            return isNew;
        }
    }

    public static void deleteFriend(long playerid) => delete(line => line.playerid_ == playerid);

    /// <summary>A line that wasn't sent after all.</summary>
    public static void deleteOwn(FriendChartPack msg) =>
        delete(line => line.playerid_ == msg.playerid_ && line.receiver_ == 0 && line.sendtime_ == msg.sendtime_);

    public static List<FriendChartPack> queryFriendChart(long friendID)
    {
        lock (cacheLock_)
        {
            return cache.FindAll(line => line.playerid_ == friendID);
        }
    }

    /// <summary>The newest line of each friend.</summary>
    public static Dictionary<long, FriendChartPack> queryAllLastChart()
    {
        lock (cacheLock_)
        {
            return cache.GroupBy(static line => line.playerid_).ToDictionary(static talk => talk.Key, static talk => talk.Last());
        }
    }

    /// <summary>Only friends with unread lines are in it.</summary>
    public static Dictionary<long, int> queryUnreadMsgCount()
    {
        lock (cacheLock_)
        {
            return cache.Where(static line => line.read_ == 0).CountBy(static line => line.playerid_).ToDictionary();
        }
    }

    public static void markAllAsRead(long friendID)
    {
        lock (cacheLock_)
        {
            foreach (var line in cache.Where(line => line.playerid_ == friendID && line.read_ == 0))
            {
                line.read_ = 1;
                write();
            }
        }
    }

    /// <summary>None when the voice has never arrived.</summary>
    public static byte[]? queryVoiceContent(FriendChartPack msg)
    {
        var file = getVoiceFileName(msg);
        lock (cacheLock_)
        {
            if (voiceFiles.TryGetValue(file, out var voice))
            {
                return voice;
            }
        }

        byte[]? kept = null;
        if (File.Exists(file))
        {
            attempt(() => kept = File.ReadAllBytes(file));
        }

        return kept;
    }

    /// <summary>Ends the thread when everything is written. Whoever asks later reads the files again.</summary>
    public static void exit()
    {
        Thread? writer;
        lock (cacheLock_)
        {
            (writer, exit_flag_) = (io_thread_, true);
            Monitor.Pulse(cacheLock_);
        }

        writer?.Join();
        lock (cacheLock_)
        {
            (io_thread_, exit_flag_, msgListCache_, owner) = (null, false, null, "");
        }
    }

    private static string getFullName(string name) => Path.Combine(PathManager.getPersistentPathName(Folder), owner, name);

    /// <summary>
    /// A log that lies beside the accounts' folders is from a time when they shared one, and a folder with only a number from one when accounts
    /// of several servers did: whoever logs in first gets it.
    /// </summary>
    private static void takeOver(long player)
    {
        var shared = PathManager.getPersistentPathName(Folder);
        var ofNumber = Path.Combine(shared, player.ToString(CultureInfo.InvariantCulture));
        if (Directory.Exists(ofNumber) && !Directory.Exists(getFullName("")))
        {
            attempt(() => Directory.Move(ofNumber, getFullName("")));
        }

        if (File.Exists(Path.Combine(shared, MsgFile)))
        {
            attempt(() =>
            {
                Directory.CreateDirectory(getFullName(""));

                // The lines last: without them nobody would look for the voices again.
                foreach (var file in Directory.GetFiles(shared).OrderBy(static file => Path.GetFileName(file) == MsgFile))
                {
                    File.Move(file, getFullName(Path.GetFileName(file)), overwrite: true);
                }
            });
        }
    }

    private static string getVoiceFileName(FriendChartPack msg) => getFullName($"{msg.playerid_}-{msg.sendtime_}.log");

    private static void delete(Predicate<FriendChartPack> which)
    {
        lock (cacheLock_)
        {
            forget(which, 0);
            write();
        }
    }

    /// <summary>Drops the oldest of some lines until so many are left.</summary>
    private static void forget(Predicate<FriendChartPack> which, int left)
    {
        var tooMany = cache.Count(line => which(line)) - left;
        if (tooMany > 0)
        {
            var surplus = cache.Where(line => which(line)).Take(tooMany).ToHashSet();
            cache.RemoveAll(surplus.Contains);
            foreach (var file in surplus.Select(getVoiceFileName))
            {
                voiceFiles.Remove(file);
                unwanted.Add(file);
            }
        }
    }

    private static void write()
    {
        dirty_ = true;
        if (io_thread_ == null)
        {
            io_thread_ = new Thread(writeLoop) { Name = WriterName, IsBackground = true };
            io_thread_.Start();
        }

        Monitor.Pulse(cacheLock_);
    }

    private static void writeLoop()
    {
        while (true)
        {
            FriendChartPack[] lines;
            KeyValuePair<string, byte[]>[] voices;
            string[] gone;
            lock (cacheLock_)
            {
                while (!dirty_ && !exit_flag_)
                {
                    Monitor.Wait(cacheLock_);
                }

                if (!dirty_)
                {
                    return;
                }

                (lines, voices, gone, dirty_, writing) = ([.. cache], [.. voiceFiles], [.. unwanted], false, true);
            }

            var isDone = writeToDisk(lines, voices, gone);
            lock (cacheLock_)
            {
                writing = false;
                if (isDone)
                {
                    lastFailure = null;
                    continue;
                }

                dirty_ = true;
                if (exit_flag_)
                {
                    return;
                }

                Monitor.Wait(cacheLock_, RetryMS);
            }
        }
    }

    /// <summary>
    /// What goes makes room for what comes, and the voices come before the lines that name them. On a full disk there may still be room
    /// for the lines.
    /// </summary>
    /// <returns>Whether nothing is left to do.</returns>
    private static bool writeToDisk(FriendChartPack[] lines, KeyValuePair<string, byte[]>[] voices, string[] gone)
    {
        var isDone = true;
        foreach (var file in gone)
        {
            if (!File.Exists(file) || attempt(() => File.Delete(file)))
            {
                lock (cacheLock_)
                {
                    unwanted.Remove(file);
                }
            }
            else
            {
                isDone = false;
            }
        }

        foreach (var (file, voice) in voices)
        {
            if (attempt(() => Files.Replace(file, voice)))
            {
                lock (cacheLock_)
                {
                    voiceFiles.Remove(file);
                }
            }
            else
            {
                isDone = false;
            }
        }

        return attempt(() => writeAllMsg(lines)) && isDone;
    }

    private static void writeAllMsg(FriendChartPack[] lines)
    {
        var file = getFullName(MsgFile);
        if (damaged)
        {
            File.Move(file, file + Damaged, overwrite: true);
            damaged = false;
        }

        if (lines.Length > 0)
        {
            var map = new NetBeanKVMap();
            map.setObjectList(Lines, new LinkedList<FriendChartPack>(lines));

            // A buffer grows only as far as a frame of the network needs it, and all talks together are longer.
            var buffer = new NetBuf(new byte[MostNumbers + lines.Sum(static line => MostNumbers + Encoding.UTF8.GetMaxByteCount(line.context_?.Length ?? 0))]);
            map.pack(buffer);
            Files.Replace(file, ZipHelper.gzipBytes(buffer.cut(), 1));
        }
        else if (File.Exists(file))
        {
            File.Delete(file);
        }
    }

    private static List<FriendChartPack> readAllMsg()
    {
        var file = getFullName(MsgFile);
        damaged = false;
        if (!File.Exists(file))
        {
            return [];
        }

        try
        {
            if (ZipHelper.ungzipBytes(File.ReadAllBytes(file)) is { } raw && NetBeanKVMap.unpack(NetBuf.wrap(raw)) is { } map)
            {
                return [.. map.getObjectList<FriendChartPack>(Lines, new FriendChartPack().getStubID())];
            }

            Logger.LogError("readAllMsg error:the file is damaged");
        }
        catch (Exception failure)
        {
            Logger.LogError($"readAllMsg error:{failure.Message}");
        }

        damaged = true;
        return [];
    }

    private static bool attempt(Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception failure)
        {
            // Whatever it is, the game goes on, and the lines wait in memory.
            if (failure.Message != lastFailure)
            {
                Logger.LogError($"writeAllMsg error:{lastFailure = failure.Message}");
            }

            return false;
        }
    }
}

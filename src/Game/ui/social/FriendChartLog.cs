namespace Ostrel.Game;

/// <summary>
/// What friends wrote and said to each other, kept on this device. Everything is answered from memory; a thread of its own writes
/// what changed. A crash, a full disk or a damaged file costs no line that was written before.
/// </summary>
public static class FriendChartLog
{
    private const string Folder = "friendchart", MsgFile = "txt.log", Damaged = ".damaged";
    private const string WriterName = "FriendChartIO";
    private const sbyte Lines = 1;

    /// <summary>Kept of each friend, and of all together: as many as can be read at once.</summary>
    private const int MaxLines = 100, MostLines = 20_000;

    private const int RetryMS = 5000;

    private static readonly object cacheLock_ = new();

    /// <summary>In the order in which they came; none until somebody asks for them.</summary>
    private static List<FriendChartPack> msgListCache_;

    /// <summary>Voices have files of their own: those to write, and those to delete.</summary>
    private static readonly Dictionary<string, byte[]> voices_ = [];
    private static readonly List<string> unwanted_ = [];
    private static bool dirty_, exit_flag_;
    private static Thread io_thread_;

    private static List<FriendChartPack> cache => msgListCache_ ??= readAllMsg();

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
                });
                forget(line => line.playerid_ == msg.playerid_, MaxLines);
                forget(static _ => true, MostLines);
            }

            if (msg.audio_ is { Length: > 0 } voice)
            {
                voices_[getVoiceFileName(msg)] = voice;
            }

            write();
            return isNew;
        }
    }

    public static void deleteFriend(long playerid)
    {
        lock (cacheLock_)
        {
            forget(line => line.playerid_ == playerid, 0);
            write();
        }
    }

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
    public static byte[] queryVoiceContent(FriendChartPack msg)
    {
        var file = getVoiceFileName(msg);
        lock (cacheLock_)
        {
            return voices_.TryGetValue(file, out var voice) ? voice : File.Exists(file) ? File.ReadAllBytes(file) : null;
        }
    }

    /// <summary>Ends the thread when everything is written. Whoever asks later reads the files again.</summary>
    public static void exit()
    {
        Thread writer;
        lock (cacheLock_)
        {
            (writer, exit_flag_) = (io_thread_, true);
            Monitor.Pulse(cacheLock_);
        }

        writer?.Join();
        lock (cacheLock_)
        {
            (io_thread_, exit_flag_, msgListCache_) = (null, false, null);
        }
    }

    private static string getFullName(string name) => Path.Combine(PathManager.getPersistentPathName(Folder), name);

    private static string getVoiceFileName(FriendChartPack msg) => getFullName($"{msg.playerid_}-{msg.sendtime_}.log");

    /// <summary>Drops the oldest of some lines until so many are left.</summary>
    private static void forget(Predicate<FriendChartPack> which, int left)
    {
        var surplus = cache.FindAll(which).SkipLast(left).ToHashSet();
        if (surplus.Count > 0)
        {
            cache.RemoveAll(surplus.Contains);
            foreach (var file in surplus.Select(getVoiceFileName))
            {
                voices_.Remove(file);
                unwanted_.Add(file);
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

                (lines, voices, gone, dirty_) = ([.. cache], [.. voices_], [.. unwanted_], false);
                unwanted_.Clear();
            }

            try
            {
                writeToDisk(lines, voices, gone);
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                Logger.LogError($"writeAllMsg error:{failure.Message}");
                lock (cacheLock_)
                {
                    dirty_ = true;
                    unwanted_.AddRange(gone);
                    if (exit_flag_)
                    {
                        return;
                    }

                    Monitor.Wait(cacheLock_, RetryMS);
                }
            }
        }
    }

    /// <summary>First the voices, so that a line of the log never names one that isn't there.</summary>
    private static void writeToDisk(FriendChartPack[] lines, KeyValuePair<string, byte[]>[] voices, string[] gone)
    {
        foreach (var (file, voice) in voices)
        {
            Files.Replace(file, voice);
            lock (cacheLock_)
            {
                voices_.Remove(file);
            }
        }

        if (lines.Length > 0)
        {
            var map = new NetBeanKVMap();
            map.setObjectList(Lines, new LinkedList<FriendChartPack>(lines));
            var buffer = new NetBuf();
            map.pack(buffer);
            Files.Replace(getFullName(MsgFile), ZipHelper.gzipBytes(buffer.cut(), 1));
        }
        else if (File.Exists(getFullName(MsgFile)))
        {
            File.Delete(getFullName(MsgFile));
        }

        foreach (var file in gone.Where(File.Exists))
        {
            File.Delete(file);
        }
    }

    /// <summary>What can't be read is put aside and not written over.</summary>
    private static List<FriendChartPack> readAllMsg()
    {
        var file = getFullName(MsgFile);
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

        File.Move(file, file + Damaged, overwrite: true);
        return [];
    }
}

using System.IO.Compression;
using System.Security.Cryptography;

namespace Ostrel.Server;

/// <summary>
/// What clients download for activities: files named "ID-NAME.act" in the folder "packages" among the assets or beside the stored data. One
/// there takes the place of the game's with the same id.
/// </summary>
internal sealed class Packages(string dataFolder)
{
    private const string Folder = "packages";

    /// <summary>A client keeps a package for so long, then fetches it again.</summary>
    private static readonly TimeSpan life = TimeSpan.FromDays(90);

    private readonly Dictionary<string, Package> known = [];

    /// <summary>Faults of files are told once.</summary>
    private readonly HashSet<(string File, DateTime Written)> reported = [];

    public sealed record Package(int ID, string Name, string File, long Size, DateTime Time, string Hash)
    {
        public string FileName => Path.GetFileName(File);

        public DateTime End => Time + life;

        /// <summary>None when it brings only windows.</summary>
        public ActivityGoods? Goods { get; init; }
    }

    /// <summary>Any thread may ask. A file is hashed once, until it changes.</summary>
    public Package[] All()
    {
        lock (known)
        {
            return
            [
                .. new[] { Device.AssetFolder, dataFolder }.Select(folder => Path.Combine(folder, Folder)).Where(Directory.Exists)
                    .SelectMany(folder => Directory.GetFiles(folder, "*.act").Order()).Select(Read).OfType<Package>()
                    .GroupBy(package => package.ID).Select(same => same.Last()),
            ];
        }
    }

    /// <summary>None for a file that no client could use: it must not keep the others, nor take the place of one.</summary>
    private Package? Read(string path)
    {
        try
        {
            return Read(new FileInfo(path));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            if (reported.Add((path, File.GetLastWriteTimeUtc(path))))
            {
                Console.Error.WriteLine($"{path}: {e.Message}");
            }

            return null;
        }
    }

    private Package? Read(FileInfo file)
    {
        var path = file.FullName;
        var name = Path.GetFileNameWithoutExtension(path).Split('-', 2);
        if (name.Length != 2 || !int.TryParse(name[0], out var id))
        {
            throw new InvalidDataException("A package is called ID-NAME.act.");
        }

        if (!known.TryGetValue(path, out var package) || package.Size != file.Length || package.Time != file.LastWriteTimeUtc)
        {
            using var content = file.OpenRead();
            using (new ZipArchive(content, ZipArchiveMode.Read, leaveOpen: true))
            {
                content.Position = 0;
            }

            known[path] = package = new Package(id, name[1], path, file.Length, file.LastWriteTimeUtc, Convert.ToHexStringLower(SHA1.HashData(content)))
            {
                Goods = ActivityGoods.Of(content),
            };
        }

        return package;
    }
}

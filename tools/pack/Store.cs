using System.Reflection;
using System.Security.Cryptography;
using System.Text;

namespace Ostrel.Pack;

/// <summary>
/// Keeps what took long to make under a name that follows from all that it was made of: the ingredients and the code that
/// worked on them. So nothing in here can be out of date, and several runs of the tool may share it.
/// </summary>
public sealed class Store(string folder)
{
    /// <summary>Whatever nobody asked for in so many days goes.</summary>
    private const int Days = 14;

    /// <summary>Stands for the folders of the tool and the engine that make kept things; "Pack.csproj" names them.</summary>
    private static readonly string code = Metadata("MakerCode");

    public static Store OfThisRepository { get; } = new(Metadata("Store"));

    public static string HashOf(ReadOnlySpan<byte> content) => Convert.ToHexString(SHA256.HashData(content));

    /// <summary>May be called from several threads. What fails with an exception is not kept.</summary>
    public byte[] Get(string ingredients, Func<byte[]> make)
    {
        var path = Path.Combine(folder, HashOf(Encoding.UTF8.GetBytes(code + "\n" + ingredients)));
        if (File.Exists(path))
        {
            if (File.GetLastWriteTimeUtc(path) < DateTime.UtcNow.AddDays(-1))
            {
                File.SetLastWriteTimeUtc(path, DateTime.UtcNow);
            }

            return File.ReadAllBytes(path);
        }

        var made = make();
        Files.Replace(path, made);
        return made;
    }

    /// <summary>Several programs are often built at once: the first one makes everything, and the others find it here.</summary>
    public IDisposable TakeTurn()
    {
        Directory.CreateDirectory(folder);
        while (true)
        {
            try
            {
                return new FileStream(Path.Combine(folder, "turn"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException)
            {
                Thread.Sleep(20);
            }
        }
    }

    public void Tidy()
    {
        var oldest = DateTime.UtcNow.AddDays(-Days);
        foreach (var file in new DirectoryInfo(folder).EnumerateFiles().Where(file => file.LastWriteTimeUtc < oldest && file.Name != "turn"))
        {
            file.Delete();
        }
    }

    private static string Metadata(string key) => typeof(Store).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().First(entry => entry.Key == key).Value!;
}

using System.Diagnostics;

namespace Ostrel.Server;

/// <summary>
/// Keeps a folder of stored data for one server: a second one would pay from purses that the first has emptied. It ends with its process,
/// however that ends.
/// </summary>
internal sealed class FolderClaim : IDisposable
{
    private const string FileName = "in-use";

    /// <summary>Whoever starts the game again at once finds the last one still putting its data away.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(3), Pause = TimeSpan.FromMilliseconds(50);

    private readonly FileStream file;

    /// <summary>Fails with a <see cref="FolderInUseException"/> where another server has it.</summary>
    internal FolderClaim(string folder)
    {
        Directory.CreateDirectory(folder);
        var path = Path.Combine(folder, FileName);
        var began = Stopwatch.GetTimestamp();
        while (file == null)
        {
            try
            {
                file = new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException failure) when (failure.GetType() == typeof(IOException) && File.Exists(path))
            {
                if (Stopwatch.GetElapsedTime(began) > Patience)
                {
                    throw new FolderInUseException(folder, failure);
                }

                Thread.Sleep(Pause);
            }
        }
    }

    public void Dispose() => file.Dispose();
}

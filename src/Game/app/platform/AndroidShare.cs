namespace Ostrel.Game;

/// <summary>Hands things over to other programs of the player's.</summary>
public static class AndroidShare
{
    public static void copyToBoard(string text) => Device.Clipboard = text;

    /// <summary>Keeps a picture among the player's own; a later one takes its place. False when there is no room for it.</summary>
    public static bool insertBarcodeToAlbum(byte[] picture, long playerID)
    {
        try
        {
            var album = Environment.GetFolderPath(Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.Create);
            Files.Replace(Path.Combine(album, $"Ostrel-{playerID}.png"), picture);
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Logger.LogError($"The picture can't be saved: {failure.Message}");
            return false;
        }
    }
}

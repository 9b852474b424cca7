namespace Ostrel.Game;

/// <summary>Reads what the game was packaged with, wherever that lies on a machine.</summary>
public static class AssetsHelper
{
    /// <summary>None when there is no such file.</summary>
    [NoCaller("for tools: tools/battle --run AssetsHelper.getAssetContent:FILE")]
    public static byte[]? getAssetContent(string fileName) => Files.ReadAsset(fileName);

    /// <summary>The files in a folder.</summary>
    [NoCaller("for tools: tools/battle --run AssetsHelper.getAssetsFiles:FOLDER")]
    public static string[] getAssetsFiles(string path) => [.. Files.AssetNames(path, "*")];
}

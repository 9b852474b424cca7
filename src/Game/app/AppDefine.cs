namespace Ostrel.Game;

/// <summary>The packaged files that go by the player's language.</summary>
public static class AppDefine
{
    private const string kAudioAssetEngish = "audios_en.ab", kAudioAssetChinese = "audios_cn.ab";
    private const string kEngishAudio = "audios_en.json", kChineseAudio = "audios_cn.json";

    private static bool isChinese => App.systemLanguage == ClientInfo.Chinese;

    /// <summary>The sounds themselves.</summary>
    public static string getAudioAssetName() => isChinese ? kAudioAssetChinese : kAudioAssetEngish;

    /// <summary>When each of them is heard.</summary>
    public static string getAudioConfiguratorName() => isChinese ? kChineseAudio : kEngishAudio;
}

namespace Ostrel.Game;

/// <summary>Reads word lists out of the loaded asset groups.</summary>
public static class TextFilterReader
{
    public const string bundleName = "shieldingvocabulary.ab";
    public const string filterName = "ShieldingVocabulary.txt";
    public const string firstNickName = "FirstNick.txt";
    public const string secondNickName = "SecondNick.txt";
    public const string firstNickEnglishName = "FirstNick_English.txt";
    public const string secondNickEnglishName = "SecondNick_English.txt";

    /// <summary>None when the group or the list is missing or empty.</summary>
    public static string? getContent(string name)
    {
        var list = AssetManager.Instance.getProtoClone<TextAsset>(MonsterDefine.kTextFilterTypeName, name);
        return list is { Bytes.Length: > 0 } ? ConvertHelper.ConvertToString(list.Bytes) : null;
    }
}

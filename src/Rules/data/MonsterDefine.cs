namespace Ostrel;

/// <summary>The names of the asset groups, each loaded from one bundle.</summary>
public static class MonsterDefine
{
    public const string kFellerTypeName = "$$^Lumberjack^$$";
    public const string kSummonerTypeName = "~~^Summoner^~~";
    public const string kEffectTypeName = "$$^Effect^$$";
    public const string kCreeperTypeName = "~~^Creeper^~~";
    public const string kAudioTypeName = "$$^Audios^$$";
    public const string kFigherTypeName = "~~^Fighter^~~";
    public const string kTextFilterTypeName = "-$$$TextFilter$$$-";
}

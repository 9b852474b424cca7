namespace Ostrel.Game;

// The bundles that the game needs from its start on. They come one after another while the title shows; whoever can't wait takes his at once.
public partial class AssetManager
{
    private const int Percent = 100;

    private readonly Queue<AssetPackage> assets_ = new();
    private Component? behaviour_;

    /// <summary>What battles show is read once, while the player is still in the lobby.</summary>
    private static bool readsAhead;

    /// <summary>Everything is there that could be found.</summary>
    public event Action? onAssetLoadedEvent;

    /// <summary>How far the loading is, in percent.</summary>
    public event Action<int>? onAssetLoadingEvent;

    private readonly record struct AssetPackage(string type, string name);

    public bool isLoadDone { get; private set; }

    public bool isLoading { get; private set; }

    /// <summary>The latest that <see cref="onAssetLoadingEvent"/> told.</summary>
    public int percent { get; private set; }

    private static AssetPackage[] packages =>
    [
        new(MonsterDefine.kFellerTypeName, "lumberjacks.ab"),
        new(MonsterDefine.kSummonerTypeName, "summoners.ab"),
        new(MonsterDefine.kCreeperTypeName, "creeps.ab"),
        new(MonsterDefine.kFigherTypeName, "fighters.ab"),
        new(MonsterDefine.kEffectTypeName, "skill_effects.ab"),
        new(MonsterDefine.kAudioTypeName, AppDefine.getAudioAssetName()),
        new(MonsterDefine.kTextFilterTypeName, TextFilterReader.bundleName),
    ];

    /// <param name="host">Waits for the files.</param>
    public void initAssetFiles(Component host)
    {
        behaviour_ = host;
        assets_.Clear();
        Array.ForEach(packages, assets_.Enqueue);
        (isLoadDone, isLoading, percent) = (false, true, 0);
    }

    public void asyncInitAssets() => behaviour_?.StartRoutine(load());

    /// <summary>Within the call, unless it is there already.</summary>
    public void loadNow(string typeName)
    {
        if (!asset_map_.ContainsKey(typeName))
        {
            var name = Array.Find(packages, package => package.type == typeName).name;
            addAssetBundle(typeName, name, Bundle.Load(name));
        }
    }

    /// <summary>Who needs it again loads it anew.</summary>
    public void unload(string typeName) => asset_map_.Remove(typeName);

    private IEnumerator load()
    {
        var (count, lastPercent) = (assets_.Count, 1);
        for (var position = 1; assets_.TryDequeue(out var package); position++)
        {
            if (!asset_map_.ContainsKey(package.type))
            {
                var request = Bundle.LoadLater(package.name);
                while (!request.Done)
                {
                    yield return null;
                    if ((int)(request.Progress * Percent) is var share && share != lastPercent)
                    {
                        lastPercent = share;
                        tell((position - 1) * Percent / count + share / count);
                    }
                }

                addAssetBundle(package.type, package.name, request.Result);
            }

            tell(position * Percent / count);
        }

        if (!readsAhead)
        {
            readsAhead = true;
            _ = Files.KeepAssets("effects");
            _ = Files.KeepAssets("ui/battle");
            _ = Files.KeepAssets("ui/parts");
            Model.LoadAll();
        }

        (isLoadDone, isLoading) = (true, false);
        onAssetLoadedEvent?.Invoke();
    }

    private void tell(int share)
    {
        percent = share;
        onAssetLoadingEvent?.Invoke(share);
    }
}

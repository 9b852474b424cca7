/*
 * Turns a group and a name into a figure on the scene, either within the call or through a
 * callback. Both ways first have AssetManager load the group's bundle if it isn't there, then take
 * the prototype from it; copy makes the figure from that and hangs the weapon effects on it. The
 * prewarm methods go the same way but stop at the prototype, so nothing appears on the scene. The
 * methods named after a kind only fill in the group.
 */
namespace Ostrel.Game;

/// <summary>
/// Brings units on the scene: copies of the prototypes in their bundles, each with what its kind carries. Whoever gets one owns it. A
/// missing one is told in the log.
/// </summary>
public static class ModelPrefabs
{
    /// <summary>
    /// The groups searched when only a name is given, in this order: a name found among the
    /// fighters is taken from there, even if the creeps hold it too. Fellers aren't searched, so
    /// they come only through spawnFeller, spawnFellerAsync or a call that names their group.
    /// </summary>
    private static readonly string[] units = [MonsterDefine.kFigherTypeName, MonsterDefine.kCreeperTypeName, MonsterDefine.kSummonerTypeName];

    /// <summary>Of whatever sort the kind is; none for a kind without a figure.</summary>
    public static SceneObject? spawn(string basicName, Vector3 position, Quaternion? rotation = null) =>
        Array.Find(units, group => protoOf(group, basicName) != null) is { } found ? spawn(found, basicName, position, rotation) : null;

    /// <summary>Reads a kind's model before somebody has to wait for it.</summary>
    public static void prewarm(string basicName) => Array.Exists(units, group => protoOf(group, basicName) != null);

    public static SceneObject? spawnFighter(string name, Vector3 position, Quaternion? rotation = null) => spawn(MonsterDefine.kFigherTypeName, name, position, rotation);

    public static SceneObject? spawnSummoner(string name, Vector3 position, Quaternion? rotation = null) => spawn(MonsterDefine.kSummonerTypeName, name, position, rotation);

    public static SceneObject? spawnCreep(string name, Vector3 position, Quaternion? rotation = null) => spawn(MonsterDefine.kCreeperTypeName, name, position, rotation);

    public static SceneObject? spawnFeller(string name, Vector3 position, Quaternion? rotation = null) => spawn(MonsterDefine.kFellerTypeName, name, position, rotation);

    public static void spawnFighterAsync(string name, Vector3 position, Action<SceneObject> onCompleted, Quaternion? rotation = null) =>
        spawnAsync(MonsterDefine.kFigherTypeName, name, position, rotation, onCompleted);

    public static void spawnSummonerAsync(string name, Vector3 position, Action<SceneObject> onCompleted, Quaternion? rotation = null) =>
        spawnAsync(MonsterDefine.kSummonerTypeName, name, position, rotation, onCompleted);

    public static void spawnCreepAsync(string name, Vector3 position, Action<SceneObject> onCompleted, Quaternion? rotation = null) =>
        spawnAsync(MonsterDefine.kCreeperTypeName, name, position, rotation, onCompleted);

    public static void spawnFellerAsync(string name, Vector3 position, Action<SceneObject> onComplete) =>
        spawnAsync(MonsterDefine.kFellerTypeName, name, position, null, onComplete);

    public static void prewarmFighter(string name) => prewarmModelAsync(MonsterDefine.kFigherTypeName, name, null);

    public static void prewarmSummoner(string name) => prewarmModelAsync(MonsterDefine.kSummonerTypeName, name, null);

    public static void prewarmCreep(string name) => prewarmModelAsync(MonsterDefine.kCreeperTypeName, name, null);

    /// <param name="typeName">The group of the bundle, as <see cref="MonsterDefine"/> names it.</param>
    public static SceneObject? spawn(string typeName, string protoName, Vector3 position, Quaternion? rotation)
    {
        if (protoOf(typeName, protoName) is { } proto)
        {
            return copy(proto, typeName, protoName, position, rotation);
        }

        Logger.LogError($"failed to create proto! Type={typeName}, Name={protoName}");
        return null;
    }

    /// <summary>In a later frame; not at all for a missing one.</summary>
    public static void spawnAsync(string tName, string pName, Vector3 position, Quaternion? rotation, Action<SceneObject> onCompleted) =>
        prewarmModelAsync(tName, pName, proto => onCompleted(copy(proto, tName, pName, position, rotation)));

    /// <summary>Within the call.</summary>
    public static void prewarmModel(string typeName, string protoName)
    {
        if (protoOf(typeName, protoName) == null)
        {
            Logger.LogError($"failed to prewarm model proto! Type={typeName}, Name={protoName}");
        }
    }

    /// <param name="onCompleted">Hears of the prototype itself.</param>
    public static void prewarmModelAsync(string typeName, string protoName, Action<SceneObject>? onCompleted)
    {
        // Has to come first: for a group that isn't loaded, getProtoAsync answers at once with
        // none. This load runs within the call, so the first request for a group can hold up the
        // caller; only fetching the prototype from the bundle is left for a later frame.
        AssetManager.Instance.loadNow(typeName);
        AssetManager.Instance.getProtoAsync<SceneObject>(typeName, protoName, proto =>
        {
            // The caller's callback isn't told of a missing prototype, so whoever waits for it
            // must not count on an answer.
            if (proto == null)
            {
                Logger.LogError($"failed to async prewarm model proto! Type={typeName}, Name={protoName}");
                return;
            }

            onCompleted?.Invoke(proto);
        });
    }

    /// <summary>
    /// Gives the shared prototype, not a copy, so it must not be moved or changed. A bundle that
    /// failed to load isn't remembered by loadNow, so each further call tries to load it again.
    /// </summary>
    private static SceneObject? protoOf(string typeName, string protoName)
    {
        AssetManager.Instance.loadNow(typeName);
        return AssetManager.Instance.getProtoClone<SceneObject>(typeName, protoName);
    }

    private static SceneObject copy(SceneObject proto, string typeName, string protoName, Vector3 position, Quaternion? rotation)
    {
        var figure = proto.Copy(protoName, null, position, rotation ?? Quaternion.Identity);
        // Every group but the fellers gets effects, from the template that bears the prototype's
        // name: a prototype "a" takes "effects/units/a". A new unit outside the fellers' group
        // therefore needs a template of the same name. The figure is copied first because it
        // becomes the parent of "Weapon".
        if (typeName != MonsterDefine.kFellerTypeName)
        {
            Templates.Load("effects/units/" + protoName).Copy("Weapon", figure);
        }

        return figure;
    }
}

namespace Ostrel.Game;

/// <summary>Hands out the triggers of skills by their names.</summary>
public static class TriggerProtoManager
{
    /// <summary>A battle comes on the screen.</summary>
    public static void initManager() => AssetManager.Instance.loadNow(MonsterDefine.kEffectTypeName);

    /// <summary>Answers on the main thread, in a later frame, with a trigger or with none.</summary>
    public static void spawnAsync(string protoName, Action<SkillTrigger> onCompleted) =>
        spawnAsync(protoName, Vector3.Zero, Quaternion.Identity, onCompleted);

    public static void spawnAsync(string protoName, Vector3 position, Action<SkillTrigger> onCompleted) =>
        spawnAsync(protoName, position, Quaternion.Identity, onCompleted);

    public static void spawnAsync(string protoName, Vector3 position, Quaternion rotation, Action<SkillTrigger> onCompleted) =>
        AssetManager.Instance.getProtoAsync<SceneObject>(MonsterDefine.kEffectTypeName, protoName, proto =>
        {
            if (proto == null)
            {
                onCompleted?.Invoke(null);
                return;
            }

            proto.CreatePool(ObjectPool.kMinPoolLength);
            if (onCompleted == null)
            {
                return;
            }

            var trigger = proto.Spawn(position, rotation, true);
            onCompleted(trigger.Get<SkillTrigger>());

            // Whoever fired it has given it back already.
            if (ObjectPool.IsSpawned(trigger))
            {
                trigger.Recycle();
            }
        });
}

namespace Ostrel.Game;

/// <summary>Hands out the triggers of skills by their names.</summary>
public static class TriggerProtoManager
{
    /// <summary>A battle comes on the screen.</summary>
    public static void initManager() => AssetManager.Instance.loadNow(MonsterDefine.kEffectTypeName);

    /// <summary>Reads what skills show, all at once.</summary>
    public static void prewarm()
    {
        foreach (var name in AssetManager.Instance.namesOf(MonsterDefine.kEffectTypeName))
        {
            AssetManager.Instance.getProtoClone<SceneObject>(MonsterDefine.kEffectTypeName, name)?.CreatePool(ObjectPool.kMinPoolLength);
        }
    }

    /// <summary>
    /// Shows in the next frame what a caster's skill does to a receiver, if both are still there. A fight asks for it many times a second:
    /// this way it costs one small object.
    /// </summary>
    public static void fireLater(string protoName, Agent caster, Agent receiver) => TaskManager.addTask(new Firing(protoName, caster, receiver));

    /// <summary>Answers on the main thread, in a later frame, with a trigger or with none.</summary>
    public static void spawnAsync(string protoName, Action<SkillTrigger?> onCompleted) =>
        spawnAsync(protoName, Vector3.Zero, Quaternion.Identity, onCompleted);

    public static void spawnAsync(string protoName, Vector3 position, Action<SkillTrigger?> onCompleted) =>
        spawnAsync(protoName, position, Quaternion.Identity, onCompleted);

    public static void spawnAsync(string protoName, Vector3 position, Quaternion rotation, Action<SkillTrigger?> onCompleted) =>
        AssetManager.Instance.getProtoAsync<SceneObject>(MonsterDefine.kEffectTypeName, protoName, proto =>
        {
            if (proto == null)
            {
                onCompleted(null);
                return;
            }

            proto.CreatePool(ObjectPool.kMinPoolLength);
            var trigger = proto.Spawn(position, rotation, true);
            onCompleted(trigger.Get<SkillTrigger>());
            takeBack(trigger);
        });

    /// <summary>Whoever fired it has given it back already.</summary>
    private static void takeBack(SceneObject trigger)
    {
        if (ObjectPool.IsSpawned(trigger))
        {
            trigger.Recycle();
        }
    }

    private sealed class Firing(string protoName, Agent caster, Agent receiver) : TaskAction(0, null)
    {
        private readonly int ended = receiver.timesEnded(protoName);

        public override bool isAlive() => false;

        public override void onComplete()
        {
            if (!receiver.Alive() || AssetManager.Instance.getProtoClone<SceneObject>(MonsterDefine.kEffectTypeName, protoName) is not { } proto)
            {
                return;
            }

            proto.CreatePool(ObjectPool.kMinPoolLength);
            var trigger = proto.Spawn(Vector3.Zero, Quaternion.Identity, true);
            if (trigger.Get<SkillTrigger>() is { } skill && skill.initComponent(caster))
            {
                skill.trigger(receiver);
                receiver.endIfLate(protoName, ended);
            }

            takeBack(trigger);
        }
    }
}

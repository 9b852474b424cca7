namespace Ostrel.Game;

/// <summary>A unit's weapon: sends off what an attack shows, and shows the unit's death.</summary>
public sealed class Emitter : Component
{
    private const string RootName = "__ATTACK_ROOT__";

    private static SceneObject hit_trail_root_;

    /// <summary>What flies to the target.</summary>
    public SceneObject shoot_trail_prefab_;

    /// <summary>What falls on the target from above.</summary>
    public SceneObject down_trail_prefab;

    /// <summary>What stays at the weapon and shows its hit at the target.</summary>
    public SceneObject shoot_prefab_;

    /// <summary>What flares up at the weapon.</summary>
    public SceneObject hit_prefab_;
    public SceneObject death_prefab_;

    private float time_scale_ = 1;
    private bool initialized_;
    private ShootTrailController shoot_trail_controller_;
    private DownTrailController down_trail_controller;
    private ShootController shoot_controller_;
    private HitController hit_controller_;
    private DeathController death_controller_;

    /// <summary>The parent of all that attacks and deaths show.</summary>
    public static SceneObject Root
    {
        get
        {
            _initEffectManager();
            return hit_trail_root_;
        }
    }

    /// <summary>Stretches the delays of the next attacks.</summary>
    public void setSpeedScale(float timeScale) => time_scale_ = timeScale;

    /// <summary>Shows one attack on a target.</summary>
    public void excuteAttack(Monster attackTarget)
    {
        if (attackTarget == null)
        {
            return;
        }

        initialize();
        var from = Object.Position;
        var ground = attackTarget.transformPosition;
        if (shoot_trail_controller_ != null && spawn(shoot_trail_prefab_, from, look(ground - from), "shoot trail") is { } shot)
        {
            shot.Get<ShootTrailController>().initWithDelay(delay(shoot_trail_controller_.delay_timer_), attackTarget);
        }

        if (down_trail_controller != null && spawn(down_trail_prefab, ground, Quaternion.Identity, "down trail") is { } falling)
        {
            falling.Get<DownTrailController>().initWithDelay(delay(down_trail_controller.delay_timer_));
        }

        if (shoot_controller_ != null && spawn(shoot_prefab_, from, look(ground - from), "shoot controller") is { } blow)
        {
            blow.Get<ShootController>().initWithDelay(delay(shoot_controller_.shoot_delay_timer_), attackTarget);
        }

        if (hit_controller_ != null)
        {
            var aim = ground + new Vector3(0, attackTarget.centerYOffset * 0.5f, 0);
            spawn(hit_prefab_, from, look(aim - from), "hit")?.Get<HitController>().initWithDelay(delay(hit_controller_.delay_timer_));
        }
    }

    public void excuteDeathEffect()
    {
        initialize();
        if (death_controller_ != null)
        {
            spawn(death_prefab_, Object.Position, Object.Rotation, "death effect")?.Get<DeathController>()
                .initWithDelay(delay(death_controller_.delay_timer_));
        }
    }

    protected override void OnCreated()
    {
        Object.LocalPosition = Vector3.Zero;
        Object.Rotation = Quaternion.Identity;
        initialize();
    }

    private static void _initEffectManager()
    {
        if (!hit_trail_root_.Alive())
        {
            hit_trail_root_ = new SceneObject(RootName);
            EmitterEffectManager.Instance.initManager(hit_trail_root_);
        }
    }

    private static Quaternion look(Vector3 way) => way == Vector3.Zero ? Quaternion.Identity : Space.LookAlong(way);

    private static SceneObject spawn(SceneObject template, Vector3 position, Quaternion rotation, string what)
    {
        var effect = template.Spawn(Root, position, rotation, true);
        if (effect == null)
        {
            Logger.LogError($"failed to create {what}, but the controller prefab is't null, prefabName:{template.Name}");
        }

        return effect;
    }

    private float delay(float authored) => time_scale_ * Math.Max(authored, 0);

    private void initialize()
    {
        if (initialized_)
        {
            return;
        }

        initialized_ = true;
        _initEffectManager();
        shoot_controller_ = prepare<ShootController>(shoot_prefab_);
        shoot_trail_controller_ = prepare<ShootTrailController>(shoot_trail_prefab_);
        hit_controller_ = prepare<HitController>(hit_prefab_);
        down_trail_controller = prepare<DownTrailController>(down_trail_prefab);
        death_controller_ = prepare<DeathController>(death_prefab_);
    }

    private static T prepare<T>(SceneObject template) where T : Component
    {
        template?.CreatePool(ObjectPool.kMinPoolLength);
        return template?.Get<T>();
    }
}

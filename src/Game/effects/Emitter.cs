/*
 * Spawns the effects of a unit's attacks and death from the prefabs set on it. initialize runs
 * once, makes a pool for each prefab and caches the controller found there; excuteAttack and
 * excuteDeathEffect spawn from these under the shared Root and start each copy through
 * initWithDelay. A prefab that is missing or lacks its controller leaves null, and that effect is
 * skipped.
 */
using System.Diagnostics.CodeAnalysis;

namespace Ostrel.Game;

/// <summary>A unit's weapon: sends off what an attack shows, and shows the unit's death. Each kind has some of these effects.</summary>
public sealed class Emitter : Component
{
    private const string RootName = "__ATTACK_ROOT__";

    private static SceneObject? hit_trail_root_;

    /// <summary>What flies to the target.</summary>
    public SceneObject? shoot_trail_prefab_;

    /// <summary>What falls on the target from above.</summary>
    public SceneObject? down_trail_prefab;

    /// <summary>What stays at the weapon and shows its hit at the target.</summary>
    public SceneObject? shoot_prefab_;

    /// <summary>What flares up at the weapon.</summary>
    public SceneObject? hit_prefab_;
    public SceneObject? death_prefab_;

    private float time_scale_ = 1;
    private bool initialized_;
    /// <summary>
    /// These sit on the prefabs, not on spawned copies, so nothing of a single attack may be stored
    /// in them.
    /// </summary>
    private ShootTrailController? shoot_trail_controller_;
    private DownTrailController? down_trail_controller;
    private ShootController? shoot_controller_;
    private HitController? hit_controller_;
    private DeathController? death_controller_;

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
    public void excuteAttack(Monster? attackTarget)
    {
        if (attackTarget == null)
        {
            return;
        }

        // Covers an attack that comes before OnCreated; later calls return at once.
        initialize();
        var from = Object.Position;
        var ground = attackTarget.transformPosition;
        if (shoot_trail_controller_ is { } shot)
        {
            shot.Spawn(Root, from, look(ground - from), true).initWithDelay(delay(shot.delay_timer_), attackTarget);
        }

        if (down_trail_controller is { } falling)
        {
            // Starts at the target's ground point; DownTrailController lifts itself by trailHeight
            // once its delay is over.
            falling.Spawn(Root, ground, Quaternion.Identity, true).initWithDelay(delay(falling.delay_timer_));
        }

        if (shoot_controller_ is { } blow)
        {
            blow.Spawn(Root, from, look(ground - from), true).initWithDelay(delay(blow.shoot_delay_timer_), attackTarget);
        }

        if (hit_controller_ is { } hit)
        {
            // Only the rotation uses this point, half of centerYOffset above the ground: an offset
            // of 2 aims 1 higher. The copy itself spawns at the weapon.
            var aim = ground + new Vector3(0, attackTarget.centerYOffset * 0.5f, 0);
            hit.Spawn(Root, from, look(aim - from), true).initWithDelay(delay(hit.delay_timer_));
        }
    }

    public void excuteDeathEffect()
    {
        initialize();
        if (death_controller_ is { } death)
        {
            // Hangs below Root and not below the unit, so it does not depend on the unit staying.
            death.Spawn(Root, Object.Position, Object.Rotation, true).initWithDelay(delay(death.delay_timer_));
        }
    }

    protected override void OnCreated()
    {
        Object.LocalPosition = Vector3.Zero;
        Object.Rotation = Quaternion.Identity;
        initialize();
    }

    [MemberNotNull(nameof(hit_trail_root_))]
    private static void _initEffectManager()
    {
        // A root that is no longer alive is replaced, and the manager must learn of the new one,
        // because cleanupAll empties the root it was given last.
        if (!hit_trail_root_.Alive())
        {
            hit_trail_root_ = new SceneObject(RootName);
            EmitterEffectManager.Instance.initManager(hit_trail_root_);
        }
    }

    /// <summary>
    /// A zero vector has no direction, as when the target stands exactly at the weapon.
    /// </summary>
    private static Quaternion look(Vector3 way) => way == Vector3.Zero ? Quaternion.Identity : Space.LookAlong(way);

    /// <summary>
    /// A negative delay counts as 0. With a scale of 0.5, an authored 0.4 becomes 0.2 seconds.
    /// </summary>
    private float delay(float authored) => time_scale_ * Math.Max(authored, 0);

    private void initialize()
    {
        if (initialized_)
        {
            return;
        }

        // From here on the cached controllers stay, so a prefab assigned later is not picked up.
        initialized_ = true;
        _initEffectManager();
        shoot_controller_ = prepare<ShootController>(shoot_prefab_);
        shoot_trail_controller_ = prepare<ShootTrailController>(shoot_trail_prefab_);
        hit_controller_ = prepare<HitController>(hit_prefab_);
        down_trail_controller = prepare<DownTrailController>(down_trail_prefab);
        death_controller_ = prepare<DeathController>(death_prefab_);
    }

    private static T? prepare<T>(SceneObject? template) where T : Component
    {
        template?.CreatePool(ObjectPool.kMinPoolLength);
        return template?.Get<T>();
    }
}

namespace Ostrel.Game;

/// <summary>Something falls from high above the target and bursts on the ground.</summary>
public sealed class DownTrailController : Component
{
    public enum TrailState { UNINIT, TRAILINIT, TRAILPALYING, TRAILDEATH }

    /// <summary>A slow frame must not throw it through the ground.</summary>
    private const float LongestStep = 0.05f;

    public float delay_timer_;
    public SceneObject? downTrailPrefab;
    public float trailHeight = 20;
    public float downSpeed = 10;
    public SceneObject? hit_prefab_;

    /// <summary>Above the ground, which is higher around the kings: there the fall ends.</summary>
    public float hitHeight = 1.5f;

    private float wait;
    private bool waiting;
    private SceneObject? downTrailInstance, hitInstance;

    public TrailState trailState { get; private set; }

    public void initWithDelay(float waitTime) => (wait, waiting) = (waitTime, true);

    protected override void OnCreated()
    {
        hit_prefab_?.CreatePool(ObjectPool.kMinPoolLength);
        downTrailPrefab?.CreatePool(ObjectPool.kMinPoolLength);
    }

    protected override void OnUpdate()
    {
        switch (trailState)
        {
            case TrailState.UNINIT when waiting:
                wait -= Frame.Delta;
                if (wait <= 0)
                {
                    waiting = false;
                    Object.Position += new Vector3(0, trailHeight, 0);
                    trailState = TrailState.TRAILINIT;
                }

                break;
            case TrailState.TRAILINIT:
                downTrailInstance = downTrailPrefab?.Spawn(Emitter.Root, Object.Position, Object.Rotation, true);
                trailState = TrailState.TRAILPALYING;
                break;
            case TrailState.TRAILPALYING:
                fall();
                break;
            case TrailState.TRAILDEATH:
                trailState = TrailState.UNINIT;
                Object.Recycle();
                break;
        }
    }

    /// <summary>Whatever ends it takes what it shows along.</summary>
    protected override void OnDisabled()
    {
        hitInstance?.Recycle();
        downTrailInstance?.Recycle();
        (hitInstance, downTrailInstance, waiting, trailState) = (null, null, false, TrailState.UNINIT);
    }

    private void fall()
    {
        // Without a body nothing could ever arrive.
        if (!downTrailInstance.Alive())
        {
            trailState = TrailState.TRAILDEATH;
            return;
        }

        downTrailInstance.Position -= downTrailInstance.Up * (downSpeed * Math.Min(Frame.Delta, LongestStep));
        if (downTrailInstance.Position.Y <= hitHeight + MonsterPosition.computeY(0, false, AstarDef.v3ToV2(Object.Position)) / 1000f)
        {
            burst(downTrailInstance.Position);
            trailState = TrailState.TRAILDEATH;
        }
    }

    /// <summary>A hit takes its time and goes by itself; anything else goes with the trail.</summary>
    private void burst(Vector3 place)
    {
        var landed = hit_prefab_?.Spawn(Emitter.Root, place, Quaternion.Identity, true);
        if (landed?.Get<HitController>() is { } hit)
        {
            hit.initWithDelay(0);
        }
        else
        {
            hitInstance = landed;
        }
    }
}

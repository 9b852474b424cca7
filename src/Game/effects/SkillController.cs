namespace Ostrel.Game;

/// <summary>
/// An effect of a skill that lasts: waits, plays and returns to its pool. The holder of its template draws the particles; what else
/// the template shows the effect has for itself.
/// </summary>
public class SkillController : Component, IEffectProvider
{
    public enum SkillState { kNone, kInitialized, kPlaying, kDeath, kDeathing, kResetRenderer }

    /// <summary>What plays on a unit for at least so many seconds goes on while nobody looks.</summary>
    private const float Lasting = 1.5f;

    /// <summary>What it shows.</summary>
    public SceneObject? Perfab;

    /// <summary>Seconds before it plays.</summary>
    public float DelayTimer;

    /// <summary>Seconds for which it plays.</summary>
    public float DestroyTimer = 0.3f;

    /// <summary>How much larger than its template it shows, so that an area is as wide as the skill reaches.</summary>
    public float Size = 1;

    /// <summary>It stands at a unit's feet and is as large as the unit.</summary>
    public bool FitsBody;

    protected readonly List<Renderer> renderers_ = [];
    private readonly Action updater;
    private TaskAction? delay_action_;
    private IEffectHolder? effect_holder_;
    private float countdown_;
    private string skill_name_ = "";
    private bool released_ = true;

    /// <summary>The unit on which it lasts; none for what is soon over, flies or lies on the ground.</summary>
    private Agent? carrier;

    /// <summary>When it ends that waits out of sight, in game time; none while it plays.</summary>
    private float? endUnseen;

    public event Action<string, SkillController>? ReleaseEvent;

    public SkillState state_ { get; protected set; }
    public int stepIndex { get; private set; }
    public Vector3 size { get; private set; } = Vector3.One;
    public Vector3 position => Object.Alive() ? Object.Position : Vector3.Zero;
    public Quaternion rotation => Object.Alive() ? Object.Rotation : Quaternion.Identity;
    public Vector3 originalPosition { get; private set; }
    public Quaternion origianlRotation { get; private set; } = Quaternion.Identity;

    /// <summary>It has ended while nobody saw its unit.</summary>
    public bool isOver => Frame.Time >= endUnseen;

    /// <summary>It shows for as long as the skill works on its unit.</summary>
    public bool lasts => carrier != null;

    /// <summary>None for an effect that shows no particles.</summary>
    protected virtual EffectBatcher.HolderType? holderType => EffectBatcher.HolderType.kChangeless;

    public SkillController() => updater = onUpdateEvent;

    /// <summary>Begins one use of the effect.</summary>
    public void initComponent(string skillName)
    {
        released_ = false;
        skill_name_ = skillName;
        state_ = SkillState.kInitialized;
        stepIndex = 0;
        OrbitManager.addOrbitMover(updater);
        if (DelayTimer > 0)
        {
            delay_action_ = TaskManager.addTask(DelayTimer, start);
        }
        else
        {
            start();
        }
    }

    /// <summary>One sees its unit again, and on it what still lasts.</summary>
    public void showAgain()
    {
        if (endUnseen is not { } end)
        {
            return;
        }

        if (isOver)
        {
            releaseComponent(true);
            return;
        }

        (countdown_, endUnseen) = (end - Frame.Time, null);
        switchRenderers(true);
        effect_holder_?.addProvider(this);
        OrbitManager.addOrbitMover(updater);
    }

    /// <summary>Ends the use; a second call does nothing.</summary>
    /// <param name="notifyOwner">False when the owner ends it himself.</param>
    public void releaseComponent(bool notifyOwner)
    {
        if (released_)
        {
            return;
        }

        released_ = true;
        stepIndex = 0;
        hide();
        (carrier, endUnseen) = (null, null);
        onRelease(notifyOwner);
        if (notifyOwner)
        {
            ReleaseEvent?.Invoke(skill_name_, this);
        }

        ReleaseEvent = null;
        TaskManager.removeTask(delay_action_);
        delay_action_ = null;

        // An inactive one is on its way back already.
        if (Object.Alive() && Object.Active)
        {
            Object.Recycle();
        }
    }

    /// <summary>
    /// Its unit falls. What lasts or shows on the body goes with it. A blast and a blow go on where they are, also when it was they that
    /// killed the unit.
    /// </summary>
    public void outlive()
    {
        if (FitsBody || carrier != null || EffectBatcher.Root is not { } root)
        {
            releaseComponent(false);
            return;
        }

        ReleaseEvent = null;
        Object.Parent = root;
    }

    /// <summary>Takes what the effect shows.</summary>
    protected virtual void onAwake() => takeHolder();

    /// <summary>The effect begins to play.</summary>
    protected virtual void _initComponent()
    {
        countdown_ = DestroyTimer;
        carrier = DestroyTimer >= Lasting ? Object.Parent?.Get<Agent>() : null;
    }

    /// <summary>Once a frame while it plays.</summary>
    protected virtual void _onUpdateEvent()
    {
        countdown_ -= Frame.Delta;
        if (countdown_ <= 0)
        {
            state_ = SkillState.kDeath;
            releaseComponent(true);
        }
    }

    protected virtual void onRelease(bool notifyOwner) { }

    protected override void OnCreated() => onAwake();

    /// <summary>The unit on which it shows has gone.</summary>
    protected override void OnDisabled() => releaseComponent(true);

    protected void clearRenderers()
    {
        foreach (var renderer in renderers_)
        {
            (renderer as LineRenderer)?.Clear();
        }
    }

    /// <summary>After its last hit: its lines go in this frame, it itself in the next.</summary>
    protected void leave()
    {
        if (state_ == SkillState.kDeathing)
        {
            clearRenderers();
            state_ = SkillState.kDeath;
            return;
        }

        releaseComponent(true);
    }

    private void takeHolder()
    {
        effect_holder_ = holderType is { } type ? EffectBatcher.getHolder(Perfab, type) : null;
        if (effect_holder_?.getRenderers() is not { } sources)
        {
            return;
        }

        // Those of an earlier battle have gone with its holder's template, but the copies are as good as new ones.
        for (var i = renderers_.Count; i < sources.Count; i++)
        {
            var source = sources[i];
            var copy = source.Copy(source.Name, Object);
            var renderer = copy.Need<Renderer>();
            renderer.Enabled = false;
            renderers_.Add(renderer);
        }
    }

    private void start()
    {
        delay_action_ = null;
        if (released_)
        {
            return;
        }

        state_ = SkillState.kPlaying;
        size = new Vector3(Size, 1, Size);
        if (FitsBody && Object.GetInAncestors<Agent>() is { } unit)
        {
            size *= unit.bodySize;
            Object.Position = unit.transform.Position;
        }

        (originalPosition, origianlRotation) = (position, rotation);
        stepIndex = 0;
        takeHolder();
        clearRenderers();
        switchRenderers(true);
        _initComponent();
        if (!released_)
        {
            effect_holder_?.addProvider(this);
        }
    }

    private void onUpdateEvent()
    {
        if (!Object.Alive())
        {
            releaseComponent(true);
        }
        else if (state_ == SkillState.kInitialized)
        {
            return;
        }
        else if (carrier is { isSeen: false })
        {
            // Its unit calls it back: until then it costs nothing.
            endUnseen = Frame.Time + countdown_;
            hide();
        }
        else if (carrier == null && !EffectSight.sees(Object.Position))
        {
            releaseComponent(true);
        }
        else
        {
            stepIndex += Frame.EffectSteps;
            _onUpdateEvent();
        }
    }

    private void hide()
    {
        switchRenderers(false);
        effect_holder_?.removeProvider(this);
        OrbitManager.removeOrbitMover(updater);
    }

    private void switchRenderers(bool on)
    {
        foreach (var renderer in renderers_)
        {
            if (renderer.Alive())
            {
                renderer.Enabled = on;
                if (on)
                {
                    Tween.RestartAll(renderer.Object);
                }
            }
        }
    }
}

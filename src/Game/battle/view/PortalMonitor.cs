namespace Ostrel.Game;

/// <summary>The portal at a lane's end.</summary>
public sealed partial class PortalMonitor : Component
{
    /// <summary>Where fighters come out: the middle of the ground before their king. Its yaw is how they stand there.</summary>
    public SceneObject teleporter;

    /// <summary>Where fighters from the bar between the lanes turn to first; may be missing.</summary>
    public SceneObject? waypoint;

    private const string Flash = "effects/mark/portal";
    private const float EffectSeconds = 3;

    /// <summary>Whoever follows closely finds the portal open.</summary>
    private const float OpenSeconds = 4;

    private static readonly int opening = AudioElement.idOf("portal opens");

    private readonly List<SceneObject> shown = [];
    private float openUntil;

    internal void describe(SeatPlan plan)
    {
        plan.portal = PlayerController.placeOf(Object);
        plan.portalWaypoint = waypoint.Alive() ? PlayerController.placeOf(waypoint) : null;
        plan.gathering = PlayerController.placeOf(teleporter);
        plan.gatheringYaw = (int)teleporter.Yaw;
    }

    /// <summary>A fighter goes through.</summary>
    public void emitEffect(Vector3 point)
    {
        if (Frame.Time > openUntil && !AudioManager.isPlaying(opening))
        {
            AudioManager.playAudioAt(opening, point, 0);
        }

        openUntil = Frame.Time + OpenSeconds;

        if (EffectSight.sees(point))
        {
            var flash = Templates.Load(Flash).Copy(parent: Object, position: point);
            shown.Add(flash);
            StartRoutine(release(flash));
        }
    }

    public void clearEffect()
    {
        shown.ForEach(ProtoExtension.releaseImmediate);
        shown.Clear();
    }

    protected override void OnDisabled() => clearEffect();

    private IEnumerator release(SceneObject flash)
    {
        yield return Wait.Seconds(EffectSeconds);
        shown.Remove(flash);
        flash.releaseImmediate();
    }
}

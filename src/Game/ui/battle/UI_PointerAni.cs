namespace Ostrel.Game;

/// <summary>Shows where the field was tapped: a light, and sparks that fly off for a moment and fade.</summary>
public partial class UI_PointerAni : Component
{
    /// <summary>So long the last sparks need at most.</summary>
    private const float FadeSeconds = 1.2f;

    public Particle2D effect;

    private float timeA, timeB;

    /// <summary>So long sparks come.</summary>
    protected virtual float EmissionSeconds => 0.32f;

    public void Play()
    {
        timeA = EmissionSeconds;
        Object.Active = effect.enableEmit = true;
        Tween.RestartAll(Object);
    }

    public void PlayAtFinger()
    {
        Object.Position = InterfaceRoot.ToWorld(Touches.Position);
        Play();
    }

    protected override void OnUpdate()
    {
        if (timeA > 0)
        {
            timeA -= Frame.Delta;
            if (timeA <= 0)
            {
                effect.enableEmit = false;
                timeB = FadeSeconds;
            }
        }
        else if ((timeB -= Frame.Delta) <= 0)
        {
            Object.Active = false;
        }
    }
}

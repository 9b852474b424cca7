namespace Ostrel.Game;

/// <summary>
/// A fighter's death as it is seen: effect and sound, the animation, then the body sinks away. Each unit's view keeps one of its own.
/// </summary>
public sealed class AgentDeath : AgentDead
{
    public enum DeathStepper { kNotDead, kAnimation, kMoveDown, kDone }

    /// <summary>How long the body sinks, in milliseconds.</summary>
    private const int kDeathMS = 500;

    /// <summary>A boss lies there so much longer: everybody has struck at him, and wants to see it.</summary>
    private const int kBossMS = 1300;

    /// <summary>World units in each effect step.</summary>
    private const float kMoveDownSpeed = 0.3f;

    private Vector3 moveStep_;

    /// <summary>When the current step ends, in milliseconds since the death.</summary>
    private int intervalMS_;
    private float startTime_;

    public DeathStepper stepper_ { get; private set; }

    /// <summary>Called by the view once a frame until the steps are done.</summary>
    public void update(Agent agent)
    {
        switch (stepper_)
        {
            case DeathStepper.kNotDead:
                onUIEnter(agent);
                startTime_ = Frame.RealTime;
                if (agent.animation is not null)
                {
                    intervalMS_ = (int)(agent.animation.getDieLength() * 1000);
                    agent.animation.die(1);
                }

                if (agent.getMonsterData().isBoss)
                {
                    intervalMS_ += kBossMS;
                    agent.shakeWhenDown();
                }

                stepper_ = DeathStepper.kAnimation;
                break;
            case DeathStepper.kAnimation:
                doUpdateAnimationTimesup();
                break;
            case DeathStepper.kMoveDown:
                doMoveDown(agent);
                break;
        }
    }

    public void onUIEnter(Agent agent)
    {
        agent.leaveSkills();
        agent.getEmitter()?.excuteDeathEffect();
        if (!agent.transform.Alive())
        {
            return;
        }

        var position = agent.transform.Position;
        if (Camera.Main is { } camera)
        {
            moveStep_ = Vector3.Normalize(position - camera.Object.Position) * kMoveDownSpeed;
        }

        if (agent.getSoundProvider() is { } sounds)
        {
            EffectSight.sound(sounds.DeathID, position, sounds.DeathDelay);
        }
    }

    public void doUpdateAnimationTimesup()
    {
        if (!stepIsOver())
        {
            return;
        }

        intervalMS_ += kDeathMS;
        stepper_ = DeathStepper.kMoveDown;
    }

    /// <summary>Moves by effect steps, not by frames, or a fast screen would throw the body off the field.</summary>
    public void doMoveDown(Agent agent)
    {
        if (stepIsOver())
        {
            stepper_ = DeathStepper.kDone;
        }
        else if (agent.transform.Alive())
        {
            agent.transform.Position += moveStep_ * Frame.EffectSteps;
        }
    }

    private bool stepIsOver() => (Frame.RealTime - startTime_) * 1000 >= intervalMS_;
}

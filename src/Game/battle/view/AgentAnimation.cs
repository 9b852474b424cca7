/*
 * Decides which of a unit's clips runs, so that idle and walk can be asked for anew every frame
 * without starting over. The constructor looks the clips up once and starts the waiting pose.
 * Later requests go one of two ways: switchTo replaces at once whatever plays, while
 * crossFadeQueued fades over if something still does. Both keep pendingType_ up to date, and
 * isIdle and isWalking read it to tell whether a request is already under way. Agent asks for idle
 * or walk from the logic's state and for attacks from messages, calling checkAttackPeriod first
 * when the attack rate or the play speed has changed.
 */
using Type = Ostrel.Game.AnimationDefine.Type;

namespace Ostrel.Game;

/// <summary>A unit's clips: standing by, walking, striking, dying. A missing clip is left out.</summary>
public sealed class AgentAnimation
{
    private const float WalkScale = 1.1f;
    private const float Fade = 0.3f;

    private readonly ModelAnimation impl_;
    private readonly ClipState? walkState_, standbyState_, idleState_, dieState_;
    private readonly string[] attackNames_;
    /// <summary>
    /// Runs parallel to attackNames_, with null where the model lacks the clip.
    /// </summary>
    private readonly ClipState?[] attackStates_;

    /// <summary>What was asked for while something else still played.</summary>
    private Type pendingType_;

    /// <param name="attackNames">None for the one clip "attack".</param>
    public AgentAnimation(ModelAnimation impl, string[]? attackNames)
    {
        impl_ = impl;
        standbyState_ = impl[AnimationDefine.kStandby];
        idleState_ = impl[AnimationDefine.kIdle];
        walkState_ = impl[AnimationDefine.kWalk];
        dieState_ = impl[AnimationDefine.kDie];
        attackNames_ = attackNames ?? [AnimationDefine.kAttack];
        attackStates_ = Array.ConvertAll(attackNames_, name => impl[name]);
        // Works here because the initializer of enable has run before the constructor's body.
        standby();
    }

    public ModelAnimation impl => impl_;

    /// <summary>Off while something else moves the model's legs.</summary>
    public bool enable { get; set; } = true;

    /// <summary>How fast the legs go, so that the feet stay on the ground: 1 for the speed that the walk was made for.</summary>
    public float pace
    {
        get;
        set
        {
            if (walkState_ != null)
            {
                // Scales by the ratio of new to old pace, which keeps the random share that walk
                // gave this unit: 1.15 at pace 1 becomes 2.3 at pace 2. The pace must stay above
                // zero, as the next change divides by it; Agent clamps it to 0.8 at least.
                walkState_.Speed *= value / field;
            }

            field = value;
        }
    } = 1;

    public bool isPlaying => impl_.Clips.Exists(static clip => clip.Playing);
    public bool isIdle => isOn(idleState_, Type.Idle);
    public bool isWalking => isOn(walkState_, Type.Walk);
    [NoCaller("for figures that wait in two ways; today's have one")]
    public bool hasStandbyState => standbyState_ != null;
    public bool isStandby => standbyState_ is { Playing: true };

    /// <summary>Of all attack clips.</summary>
    public float attackSpeed
    {
        get => attackStates_ is [{ } first, ..] ? first.Speed : 1;
        set
        {
            foreach (var state in attackStates_)
            {
                if (state != null)
                {
                    state.Speed = value;
                }
            }
        }
    }

    public float getDieLength() => dieState_?.Length ?? 0;
    public float getAttackLength() => attackStates_.Length > 0 ? attackStates_[0]?.Length ?? 0 : 0;

    public void standby()
    {
        if (!enable)
        {
            return;
        }

        if (standbyState_ == null)
        {
            idle(true);
            return;
        }

        switchTo(standbyState_, true);
    }

    /// <param name="force">Also cuts an attack or a skill off.</param>
    public void idle(bool force)
    {
        // Unforced, idle replaces only a walk or stillness. Asked for each frame during an attack,
        // it is refused until the attack clip has run out.
        if (!enable || isIdle || (!force && isPlaying && !isWalking))
        {
            return;
        }

        if (idleState_ == null)
        {
            impl_.Stop();
            return;
        }

        switchTo(idleState_, true);
    }

    public void walk()
    {
        if (!enable || isWalking)
        {
            return;
        }

        // Gives 1.1 to 1.199 times the pace, set outright so that repeated starts don't add up.
        if (walkState_ != null)
        {
            // Nobody walks in step.
            walkState_.Speed = (WalkScale + Random.Shared.Next(100) / 1000f) * pace;
        }

        crossFadeQueued(Type.Walk, null);
    }

    public void stop()
    {
        if (enable)
        {
            impl_.Stop();
            pendingType_ = Type.None;
        }
    }

    public void attack(int index)
    {
        if (enable && index < attackNames_.Length)
        {
            crossFadeQueued(Type.Attack, attackNames_[index]);
        }
    }

    public void die(float speed)
    {
        // A death clip that already plays is left alone, so asking again doesn't restart it.
        if (!enable || dieState_ is not { Playing: false })
        {
            return;
        }

        if (speed == 1)
        {
            crossFadeQueued(Type.Die, null);
            return;
        }

        dieState_.Speed = speed;
        switchTo(dieState_, false);
    }

    public void win()
    {
        if (impl_["win"] is { Playing: false } state)
        {
            state.Loop = true;
            impl_.CrossFade(state.Name);
            pendingType_ = Type.None;
        }
    }

    public void emitSkill(string skillName)
    {
        if (impl_[skillName] != null)
        {
            crossFadeQueued(Type.Skill, skillName);
        }
    }

    /// <summary>Makes one attack clip last as long as the monster's attack does, and tells that time in logic frames.</summary>
    public static int checkAttackPeriod(AgentAnimation animation, Monster monster, bool speedChanged)
    {
        var interval = monster.attackIntervalFrames;
        var length = animation.getAttackLength();
        // A clip that is short enough keeps its speed, unless the play speed has changed or the
        // monster is of the air.
        if (interval > 0 && length > 0
            && (speedChanged || (int)(length * FrameManager.adjustedFrameCount) > interval || monster.monsterBasic.landOrAir == MonsterBasic.AIR))
        {
            // A clip of 1.2 seconds for an interval of 0.8 gets speed 1.5, and 3 when playSpeed is
            // 2. The returned interval stays in logic frames, whatever the play speed.
            var seconds = FrameManager.fixedFrameToMS(interval) / 1000f / (int)FrameManager.playSpeed;
            animation.attackSpeed = length / seconds;
        }

        return interval;
    }

    /// <summary>
    /// A pending type counts only while some clip plays, so one left over after everything has
    /// ended does no harm.
    /// </summary>
    private bool isOn(ClipState? state, Type type) => state != null && (state.Playing || (pendingType_ == type && isPlaying));

    private void switchTo(ClipState state, bool loops)
    {
        state.Loop = loops;
        impl_.Play(state.Name);
        pendingType_ = Type.None;
    }

    private void crossFadeQueued(Type type, string? name)
    {
        name ??= AnimationDefine.name(type);
        if (impl_[name] is not { } wanted)
        {
            return;
        }

        if (!isPlaying)
        {
            wanted.Loop = type is Type.Idle or Type.Walk;
            impl_.Play(name);
            pendingType_ = Type.None;
            return;
        }
        // What loops would never make room.
        foreach (var state in (ReadOnlySpan<ClipState?>)[idleState_, walkState_])
        {
            if (state != null)
            {
                state.Loop = false;
            }
        }

        // A faded walk runs only once. When it ends nothing plays, isWalking turns false, and the
        // next call of walk starts it looping through the branch above.
        wanted.Loop = false;
        impl_.CrossFade(name, Fade);
        pendingType_ = type;
    }
}

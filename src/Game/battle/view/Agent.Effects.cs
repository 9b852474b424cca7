namespace Ostrel.Game;

// What the unit's weapon sends off, and what skills show on it.
public abstract partial class Agent
{
    /// <summary>From a boss's last blow until the ground feels his weight.</summary>
    public const float BossFallSeconds = 0.5f;

    private static readonly List<Agent> agent_buffer_ = [];

    /// <summary>Emptied lists of <see cref="skills_"/>, for the next skill on any unit.</summary>
    private static readonly Stack<List<SkillController>> spareLists = [];

    private readonly Dictionary<string, List<SkillController>> skills_ = [];
    private readonly Action<string, SkillController> forget;

    /// <summary>How often each skill has ended on this unit.</summary>
    private readonly Dictionary<string, int> endings_ = [];
    private Emitter? weapon_emitter_;

    protected Agent() => forget = onSkillControllerReleaseEvent;

    public virtual Emitter? getEmitter() => weapon_emitter_;

    /// <summary>Something leaves the unit's weapon for the target.</summary>
    public virtual void playAttackEffect(Monster target)
    {
        // Kings are struck, too, but have no view of this sort.
        var struck = viewOf(target);
        if (!weapon_emitter_.Alive() || monster_data is not { isDead: false, destroyed: false } || !needRender_ || (struck == null && target is not { isKing: true }))
        {
            return;
        }

        syncPositionFromLogic();
        struck?.syncPositionFromLogic();
        soundAttack();
        weapon_emitter_.setSpeedScale(swingScale());
        weapon_emitter_.excuteAttack(target);
    }

    /// <summary>Who strikes faster than his kind also swings faster, and so does everybody in a fast battle.</summary>
    private float swingScale()
    {
        int usual = monster_data.monsterBasic.attackRate;
        return usual > 0 ? (float)monster_data.attackRate / usual / (int)FrameManager.playSpeed : 1;
    }

    /// <summary>Something heavy falls.</summary>
    public void shakeWhenDown() => StartRoutine(shakeAfter(BossFallSeconds));

    private IEnumerator shakeAfter(float seconds)
    {
        yield return Wait.Seconds(seconds);
        (Object.Get<SkillCameraShake>() ?? Object.Add<SkillCameraShake>()).shake();
    }

    /// <summary>The fallen don't rise for it.</summary>
    public void playSkillAnimation(string name)
    {
        if (monster_data is { isDead: false })
        {
            animation?.emitSkill(name);
        }
    }

    /// <summary>An effect of a skill shows on this unit.</summary>
    public void appendSkillWithName(string skillName, SkillController? controller)
    {
        if (controller == null)
        {
            return;
        }

        // The news of it may come after that of the death.
        if (monster_data is { isDead: true })
        {
            controller.outlive();
            return;
        }

        if (!skills_.TryGetValue(skillName, out var controllers))
        {
            skills_.Add(skillName, controllers = spareLists.TryPop(out var spare) ? spare : []);
        }

        controllers.Add(controller);
        controller.ReleaseEvent += forget;
    }

    /// <summary>The skill no longer works on this unit.</summary>
    public void removeSkill(string skillName)
    {
        endings_[skillName] = timesEnded(skillName) + 1;
        if (skills_.Remove(skillName, out var controllers))
        {
            controllers.ForEach(static controller => controller.releaseComponent(false));
            controllers.Clear();
            spareLists.Push(controllers);
        }
    }

    public int timesEnded(string skillName) => endings_.GetValueOrDefault(skillName);

    /// <summary>A skill's effect has come, a frame or more after it was asked for. If the skill has ended meanwhile, nobody else would end what lasts.</summary>
    /// <param name="endedBefore">How often it had ended when the effect was asked for.</param>
    public void endIfLate(string skillName, int endedBefore)
    {
        if (timesEnded(skillName) == endedBefore || !skills_.TryGetValue(skillName, out var controllers))
        {
            return;
        }

        // Those that end leave the list.
        for (var i = controllers.Count - 1; i >= 0; i--)
        {
            if (controllers[i].lasts)
            {
                controllers[i].releaseComponent(true);
            }
        }
    }

    public void removeAllSkillEmitter()
    {
        while (skills_.Count > 0)
        {
            removeSkill(skills_.Keys.First());
        }
    }

    /// <summary>The unit falls.</summary>
    public void leaveSkills()
    {
        foreach (var controllers in skills_.Values)
        {
            controllers.ForEach(static controller => controller.outlive());
            controllers.Clear();
            spareLists.Push(controllers);
        }

        skills_.Clear();
    }

    private void onSkillControllerReleaseEvent(string skillName, SkillController controller)
    {
        if (skills_.TryGetValue(skillName, out var controllers) && controllers.Remove(controller) && controllers.Count == 0)
        {
            skills_.Remove(skillName);
            spareLists.Push(controllers);
        }
    }

    private void showSkillsAgain()
    {
        foreach (var controllers in skills_.Values)
        {
            // Those that are over leave the list.
            for (var i = controllers.Count - 1; i >= 0; i--)
            {
                controllers[i].showAgain();
            }
        }
    }

    /// <summary>A skill doesn't show twice on one unit. What has ended while nobody looked makes room.</summary>
    private bool showsAlready(string skillName)
    {
        if (!skills_.TryGetValue(skillName, out var controllers))
        {
            return false;
        }

        if (!controllers.TrueForAll(static controller => controller.isOver))
        {
            return true;
        }

        removeSkill(skillName);
        return false;
    }

    /// <summary>A skill of this unit has reached another, or itself.</summary>
    public void showSkill(Monster target, string skillName, Monster.SkillType type)
    {
        if (isSeenNow(type))
        {
            emitSkillEffect(target, skillName);
        }
    }

    public void showSkill(Monster[] targets, string skillName, Monster.SkillType type)
    {
        if (isSeenNow(type))
        {
            emitSkillEffect(targets, skillName);
        }
    }

    /// <summary>Misses and critical hits are numbers, not effects. Heroes show their skills while building, too.</summary>
    private bool isSeenNow(Monster.SkillType type) => type is not (Monster.SkillType.kMiss or Monster.SkillType.kCrit)
        && (monster_data.isHero || ComputeContext.battleManager.table?.isFighting() == true);

    private void emitSkillEffect(Monster target, string skillName)
    {
        if (needRender_ && viewOf(target) is { } receiver && !receiver.showsAlready(skillName))
        {
            TriggerProtoManager.fireLater(skillName, this, receiver);
        }
    }

    private void emitSkillEffect(Monster[] targets, string skillName)
    {
        if (!needRender_)
        {
            return;
        }

        foreach (var target in targets)
        {
            if (viewOf(target) is { } receiver && !receiver.showsAlready(skillName))
            {
                agent_buffer_.Add(receiver);
            }
        }

        if (agent_buffer_.Count == 0)
        {
            return;
        }

        var receivers = agent_buffer_.ToArray();
        var ended = Array.ConvertAll(receivers, receiver => receiver.timesEnded(skillName));
        agent_buffer_.Clear();
        TriggerProtoManager.spawnAsync(skillName, trigger =>
        {
            if (trigger != null && trigger.initComponent(this))
            {
                trigger.trigger(receivers);
                for (var i = 0; i < receivers.Length; i++)
                {
                    receivers[i].endIfLate(skillName, ended[i]);
                }
            }
        });
    }

    /// <summary>Somebody whom this unit has summoned appears.</summary>
    public void doEmitBodyguardEffect(string skillName, Vector3 position)
    {
        if (needRender_)
        {
            // Nobody casts it, so it sounds from where the trigger itself is.
            TriggerProtoManager.spawnAsync(skillName, position, trigger => trigger?.trigger(position));
        }
    }

    public static void removeSkill(Monster target, string skillName) => viewOf(target)?.removeSkill(skillName);

    public static void removeSkill(Monster[] targets, string skillName)
    {
        foreach (var target in targets)
        {
            removeSkill(target, skillName);
        }
    }

    private static Agent? viewOf(Monster? monster) => monster?.agent is { } view && view.Alive() ? view : null;
}

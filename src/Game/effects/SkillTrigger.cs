namespace Ostrel.Game;

/// <summary>What a skill shows on its caster, on the way and on those whom it reaches. It is fired once and goes back to its pool.</summary>
public sealed class SkillTrigger : Component
{
    private const string MyFileName = "SkillTrigger";

    public string skill_name_ = "";

    /// <summary>Shows on the caster.</summary>
    public SceneObject? owner_;

    /// <summary>Flies to each receiver.</summary>
    public SceneObject? trail_;

    /// <summary>Shows on each receiver.</summary>
    public SceneObject? receiver_;

    /// <summary>Leaps from receiver to receiver.</summary>
    public SceneObject? catapult_trail_;

    /// <summary>Runs in a line through all receivers.</summary>
    public SceneObject? add_line_;

    /// <summary>What the caster does with it; a model without that clip goes on as before.</summary>
    public string clip_ = "";
    public int normal_audio_id_ = -1;
    public float audio_delay_;

    /// <summary>Heard where the skill strikes.</summary>
    public int strike_audio_id_ = -1;

    private Agent? owner_agent_;

    [Authored]
    public SoundName? Sound { get => null; set => normal_audio_id_ = value?.ID ?? normal_audio_id_; }

    [Authored]
    [NoCaller("for effects that sound with their skill")]
    public SoundName? StrikeSound { get => null; set => strike_audio_id_ = value?.ID ?? strike_audio_id_; }

    [NoCaller("for effects that sound with their skill")]
    public int NormalAudioID => normal_audio_id_;
    [NoCaller("for effects that sound with their skill")]
    public float NormalDelay => audio_delay_;

    private SceneObject? caster => owner_agent_.Alive() && owner_agent_.transform.Alive() ? owner_agent_.transform : null;

    /// <summary>Names the caster; false without one.</summary>
    public bool initComponent(Agent agent)
    {
        if (!agent.Alive())
        {
            Logger.Log($"{MyFileName}: failed init skill trigger. the agent is null");
            return false;
        }

        owner_agent_ = agent;
        return true;
    }

    public void trigger(Agent receiver)
    {
        receiver.syncPositionFromLogic();
        _onTriggerOwner();
        _onTriggerOwnerTrail(receiver);
        _onTriggerReceiver(receiver);
        if (add_line_ != null)
        {
            _onTriggerAddLine([receiver]);
        }

        playAudios();
        playStrike(receiver.Object.Position);
        Object.Recycle();
    }

    public void trigger(IReadOnlyList<Agent> receivers)
    {
        if (receivers.Count > 0)
        {
            _onTriggerOwner();
            foreach (var receiver in receivers)
            {
                if (receiver.Alive())
                {
                    receiver.syncPositionFromLogic();
                    _onTriggerOwnerTrail(receiver);
                    _onTriggerReceiver(receiver);
                }
            }

            _onTriggerCatapultTrail(receivers);
            _onTriggerAddLine(receivers);
            playAudios();
            if (receivers.FirstOrDefault(static receiver => receiver.Alive()) is { } first)
            {
                playStrike(first.Object.Position);
            }
        }

        Object.Recycle();
    }

    /// <summary>Shows the caster's effect at a place.</summary>
    public void trigger(Vector3 position)
    {
        if (owner_ != null)
        {
            // No unit ends it, so a battle that is over takes it along.
            start<SkillController>(owner_.Spawn(EffectBatcher.Root, position, true))?.initComponent(skill_name_);
        }

        playAudios();
        playStrike(position);
        Object.Recycle();
    }

    protected override void OnCreated()
    {
        owner_?.CreatePool(ObjectPool.kMinPoolLength);
        receiver_?.CreatePool(ObjectPool.kMinPoolLength);
        trail_?.CreatePool(ObjectPool.kMinPoolLength);
        catapult_trail_?.CreatePool(ObjectPool.kMinPoolLength);
        add_line_?.CreatePool(ObjectPool.kMinPoolLength);
    }

    /// <summary>Triggers outlive the battle in their pool, and a caster would keep its whole map alive.</summary>
    protected override void OnDisabled() => owner_agent_ = null;

    private void _onTriggerOwner()
    {
        if (clip_ != "" && owner_agent_.Alive())
        {
            owner_agent_.playSkillAnimation(clip_);
        }

        if (owner_ == null || caster is not { } place)
        {
            return;
        }

        var effect = start<SkillController>(owner_.Spawn(place, place.Position, place.Rotation, true));
        effect?.initComponent(skill_name_);
        owner_agent_?.appendSkillWithName(skill_name_, effect);
    }

    private void _onTriggerOwnerTrail(Agent receiver)
    {
        if (trail_ == null || fromCaster<TrailSkillController>(trail_) is not { } effect)
        {
            return;
        }

        var monster = receiver.getMonsterData();
        effect.TargetPosition = monster.transformPosition + new Vector3(0, monster.centerYOffset * 0.5f, 0);
        effect.HitAudioID = strike_audio_id_;
        effect.initComponent(skill_name_);
    }

    private void _onTriggerReceiver(Agent receiver)
    {
        if (receiver_ == null || receiver.getMonsterData() is not { } monster)
        {
            return;
        }

        // The templates stand three units higher.
        var place = monster.transformPosition + new Vector3(0, monster.centerYOffset - 3, 0);
        var effect = start<SkillController>(receiver_.Spawn(receiver.transform, place, receiver.transform.Rotation, true));
        effect?.initComponent(skill_name_);
        receiver.appendSkillWithName(skill_name_, effect);
    }

    private void _onTriggerCatapultTrail(IReadOnlyList<Agent> receivers)
    {
        if (catapult_trail_ == null || fromCaster<CatapultTrailSkillController>(catapult_trail_) is not { } effect)
        {
            return;
        }

        foreach (var receiver in receivers)
        {
            if (receiver.Alive() && receiver.getMonsterData() is { } monster)
            {
                effect.addTraget(monster.transformPosition);
            }
        }

        effect.HitAudioID = strike_audio_id_;
        effect.initComponent(skill_name_);
    }

    private void _onTriggerAddLine(IReadOnlyList<Agent> receivers)
    {
        if (add_line_ == null || fromCaster<AddLineNSkillController>(add_line_) is not { } effect)
        {
            return;
        }

        foreach (var receiver in receivers)
        {
            if (receiver.Alive() && receiver.getMonsterData() is { } monster)
            {
                effect.addTarget(monster.transformPosition);
            }
        }

        effect.initComponent(skill_name_);
    }

    /// <summary>
    /// An effect that sets off where the caster is and goes its own way. He doesn't keep it: the same skill of another may reach him, and
    /// end on him, in the meantime.
    /// </summary>
    private T? fromCaster<T>(SceneObject template) where T : SkillController =>
        caster is { } place ? start<T>(template.Spawn(EffectBatcher.Root, place.Position, place.Rotation, true)) : null;

    private T? start<T>(SceneObject effect) where T : SkillController
    {
        var controller = effect.Get<T>();
        if (controller == null)
        {
            Logger.Log($"{MyFileName}: failed getController, skillName={skill_name_}, type={typeof(T).Name}");
            effect.Recycle();
        }

        return controller;
    }

    private void playAudios()
    {
        if (normal_audio_id_ != -1)
        {
            EffectSight.sound(normal_audio_id_, (caster ?? Object).Position, audio_delay_);
        }
    }

    /// <summary>What flies is heard when it arrives.</summary>
    private void playStrike(Vector3 position)
    {
        if (trail_ == null && catapult_trail_ == null)
        {
            EffectSight.sound(strike_audio_id_, position, 0);
        }
    }
}

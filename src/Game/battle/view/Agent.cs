using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Game;

/// <summary>
/// The view of one unit: stands where the logic has it, walks, strikes and falls. It never changes the battle, so it can
/// go and come back at any time.
/// </summary>
public abstract partial class Agent : Component
{
    private const float SmallMapScale = 0.9f;
    private const float SoldierHalf = 1.1f;

    /// <summary>The base of whoever has so little of his life left blinks.</summary>
    private const int LastPartOfLife = 5;
    private const float BlinksPerSecond = 2.5f;

    /// <summary>World units a second that a figure of its own size walks when its clip runs at normal speed.</summary>
    private const float WalkClipSpeed = 2.4f;

    /// <summary>World units a second for each point of a kind's speed.</summary>
    private const float SpeedUnit = 0.011f;
    private const byte MostReports = 3;
    private const byte BuildEndStep = (byte)RoundStep.BuildEnd;

    /// <summary>The views that are on the field now.</summary>
    public static readonly List<Agent> shown = [];

    private static readonly MsgTable<Agent, MsgID> messages = new MsgTable<Agent, MsgID>()
        .on<Monster[], string, Monster.SkillType>(MsgID.SkillInits, (view, targets, skill, type) =>
        {
            view.onTriggerSkillEvent(type);
            view.showSkill(targets, skill, type);
        })
        .on<Monster, string, Monster.SkillType, int>(MsgID.SkillInit, (view, target, skill, type, point) =>
        {
            view.onTriggerSkillEvent(target, type, point);
            view.showSkill(target, skill, type);
        })
        .on<Monster[], string, Monster.SkillType>(MsgID.SkillRemoves, (_, targets, skill, _) => removeSkill(targets, skill))
        .on<Monster, string, Monster.SkillType, int>(MsgID.SkillRemove, (_, target, skill, _, _) => removeSkill(target, skill))
        .on<string, Vector3>(MsgID.BodyguardEffect, (view, skill, position) => view.doEmitBodyguardEffect(skill, position))
        .on<Monster>(MsgID.AttackAnimation, (view, target) => view.playAttackAnimation(target))
        .on<Monster>(MsgID.AttackEffect, (view, target) => view.playAttackEffect(target))
        .on(MsgID.StopAnimation, view => view.stopAnimation());

    /// <summary>What a unit out of sight has to do: its skills end on others, whoever looks.</summary>
    private static readonly MsgTable<Agent, MsgID> endings = new MsgTable<Agent, MsgID>()
        .on<Monster[], string, Monster.SkillType>(MsgID.SkillRemoves, (_, targets, skill, _) => removeSkill(targets, skill))
        .on<Monster, string, Monster.SkillType, int>(MsgID.SkillRemove, (_, target, skill, _, _) => removeSkill(target, skill));

    public Monster monster_data;

    /// <summary>None for a model without clips.</summary>
    public AgentAnimation? animation;

    private AgentLogic? logic_;
    private AgentDeath? death_to_update_;
    private Renderer? renderer_, teamBase;
    private AgentShadow? shadow_;
    private readonly List<AuraParticleBatcher> auras = [];

    /// <summary>What was last written to the object; of the angles only the yaw changes.</summary>
    private Vector3 v3;
    private Vector3 angle_;

    /// <summary>The unit fell while the network was away: nobody saw it, so nobody sees it fall now.</summary>
    private bool deadWhenDisconn_;
    private bool needRender_;

    /// <summary>What the renderer was last told.</summary>
    private bool renderer_enable_;
    private bool kingAttackerAdd_;

    /// <summary>For whoever looks for a fault with a debugger: the unit's logic halts there, see <see cref="Monster.debug"/>.</summary>
    public bool debug_;

    /// <summary>How often it was found below the ground; the log hears of the first times.</summary>
    private byte invalidYTimes_;

    /// <summary>What the attack clips were last timed for.</summary>
    private int attackRate_;
    private int pace;
    private FrameManager.PlaySpeed speed_ = FrameManager.PlaySpeed.Normal;

    public SceneObject transform => Object;

    /// <summary>Beside a grown soldier, for what shows on the whole body.</summary>
    public float bodySize => Math.Clamp(monster_data.position.boundsExtends.Y / SoldierHalf, 0.85f, 2.2f);
    public bool isDrawn => needRender_;

    /// <summary>It is drawn, and the camera looks that way.</summary>
    public bool isSeen { get; private set; }

    /// <summary>A skill hides it, from friends too.</summary>
    private bool isHidden => (logic_ ??= monster_data.getLogicBehaviour<AgentLogic>())?.CurrentStateID == AgentStateID.kHideState;
    private bool isAboutToFall => monster_data.residualHP_ * (long)LastPartOfLife < monster_data.hp;
    public bool isWalking => animation is { isWalking: true };
    public Monster getMonsterData() => monster_data;
    public Renderer? getRenderer() => renderer_;

    /// <summary>The ring below it while it is selected.</summary>
    public AgentShadow getShadow() => shadow_ ??= new AgentShadow(Object, monster_data, 1);

    /// <summary>From now on the aura shows exactly when one sees the unit live.</summary>
    public void registerAura(AuraParticleBatcher aura) => auras.Add(aura);

    public void removeAura(AuraParticleBatcher aura) => auras.Remove(aura);

    /// <summary>Binds the view to its monster; false when they don't fit.</summary>
    public virtual bool loadMonsterData(Monster monster)
    {
        monster_data = monster;
        monster.agent = this;
        sounds = UnitSounds.giveTo(Object, monster.basicName);
        if (SceneSwitcher.is1V1 && monster.isPlayerMonster)
        {
            Object.LocalScale *= SmallMapScale;
        }

        keepPace();

        renderer_ = Get<Renderer>();
        if (renderer_ is { } renderer)
        {
            monster.saveRenderBounds(renderer, Object);
            renderer.Enabled = false;
            teamBase = TeamBase.put(Object, monster);
            TeamBase.tint(renderer, monster);
        }

        if (!monster.updateUIPosition(ref v3))
        {
            v3 = monster.transformPosition;
        }

        if (!monster.updateUIAngle(ref angle_))
        {
            angle_.Y = monster.eulerAngleY;
        }

        Object.Position = v3;
        Object.Angles = angle_;
        return true;
    }

    /// <summary>Takes the place and the facing that the logic has moved on to.</summary>
    public void syncPositionFromLogic()
    {
        if (monster_data.updateUIPosition(ref v3))
        {
            Object.Position = v3;
        }

        if (ComputeContext.HPAndSkillDebug && v3.Y < 0 && invalidYTimes_ < MostReports && !monster_data.isDead)
        {
            invalidYTimes_++;
            Logger.LogError($"{monster_data.name} invalid Y");
        }

        if (monster_data.updateUIAngle(ref angle_))
        {
            Object.Angles = angle_;
        }
    }

    /// <summary>Where its way leads now; false for nowhere.</summary>
    public bool getTargetPosition(out Vector3 place)
    {
        logic_ ??= monster_data.getLogicBehaviour<AgentLogic>();
        var target = logic_?.getTarget();
        place = target?.monster is { } prey ? prey.transformPosition : AstarDef.v2ToV3(target?.transformPos_ ?? AstarDef.v2Zero, 0);
        return target?.monster is not null || place != Vector3.Zero;
    }

    public void playAttackAnimation(Monster target)
    {
        if (animation == null)
        {
            return;
        }

        int rate = monster_data.attackRate;
        if (rate != attackRate_ || speed_ != FrameManager.playSpeed)
        {
            AgentAnimation.checkAttackPeriod(animation, monster_data, speed_ != FrameManager.playSpeed);
            (attackRate_, speed_) = (rate, FrameManager.playSpeed);
        }

        animation.attack(0);
    }

    public void stopAnimation() => animation?.stop();

    /// <summary>Once a frame while the monster is dead: lets it fall if anybody is to see it, then takes the view away.</summary>
    public void tryToDestroy(byte battleStep)
    {
        if (monster_data == null)
        {
            Logger.Log($"tryToDestroy:{Object.Name} monster_data_ == null");
            return;
        }

        var fights = battleStep is BuildEndStep or (byte)RoundStep.Battle or >= (byte)RoundStep.PKBuildEnd;
        if (fights && monster_data.isDead && death_to_update_ == null && ComputeContext.battleManager.networkDisconnected_)
        {
            // It stands there until the player is connected again, like all that he sees.
            deadWhenDisconn_ = true;
            return;
        }

        needRender_ = monster_data.needRender;
        teamBase?.Enabled = false;
        showAuras(false);
        if (!deadWhenDisconn_ && needRender_ && fights)
        {
            death_to_update_ ??= new AgentDeath();
            if (death_to_update_.stepper_ != AgentDeath.DeathStepper.kDone)
            {
                death_to_update_.update(this);
                return;
            }
        }

        if (monster_data.destroyed || !monster_data.isPlayerMonster)
        {
            Object.release();
        }
        else
        {
            hidePlayerMonster();
        }
    }

    /// <summary>The monster begins another round.</summary>
    public virtual void respawn()
    {
        deadWhenDisconn_ = false;
        death_to_update_ = null;
    }

    /// <summary>A fallen fighter keeps its view for the next round.</summary>
    protected virtual void hidePlayerMonster() { }

    protected virtual void onUpdate() { }

    protected override void OnCreated()
    {
        weapon_emitter_ = Object.GetInTree<Emitter>(true);
        if (Get<ModelAnimation>() is { } clips)
        {
            animation = new AgentAnimation(clips, null);
        }
    }

    protected override void OnEnabled() => shown.Add(this);

    protected override void OnDisabled()
    {
        shown.Remove(this);
        updateRenderer(false);
    }

    protected override void OnUpdate()
    {
        if (monster_data == null)
        {
            return;
        }

        monster_data.debug = debug_;
        var battle = ComputeContext.battleManager;
        var disconnected = battle is { networkDisconnected_: true };
        if (monster_data.isDead)
        {
            tryToDestroy(battle.table?.roundInfo.step_ ?? 0);
            return;
        }

        // Whoever rises again dies afresh.
        death_to_update_ = null;
        needRender_ = monster_data.needRender && !isHidden;
        soundBlows();
        if (!disconnected)
        {
            followLogic();
        }

        if (needRender_ && !disconnected)
        {
            readMessages(battle.table);
        }
        else
        {
            monster_data.readMsgs(MsgDir.Logic2UI, endings, this);
        }

        // Who sees everything doesn't look everywhere at once.
        var wasSeen = isSeen;
        isSeen = needRender_ && EffectSight.sees(Object.Position);
        if (isSeen && !wasSeen)
        {
            showSkillsAgain();
        }

        showAuras(isSeen);
        if (renderer_ != null)
        {
            updateRenderer(isSeen);
            show(teamBase, isSeen && !(isAboutToFall && Frame.Time * BlinksPerSecond % 1 < 0.4f));
        }

        onUpdate();
    }

    protected override void OnDestroyed()
    {
        if (monster_data is { } monster && monster.agent == this)
        {
            monster.agent = null;
        }
    }

    /// <summary>The picture of all its kind shows the unit. Where there is none, and until it is in there, it shows itself.</summary>
    private void updateRenderer(bool visible)
    {
        if (visible == renderer_enable_ || !renderer_.Alive())
        {
            return;
        }

        renderer_enable_ = visible;
        if (renderer_ is SkinnedRenderer body)
        {
            if (visible)
            {
                CombinerManager.addRenderer(body);
            }
            else
            {
                CombinerManager.removeRenderer(body);
            }

            // Nobody needs bones to move that he doesn't see.
            animation?.impl.RunsUnseen = visible;
        }

        renderer_.Enabled = visible;
    }

    private void showAuras(bool shown)
    {
        foreach (var aura in auras)
        {
            aura.show(shown);
        }
    }

    private static void show(Renderer? part, bool shown)
    {
        if (part != null && part.Enabled != shown)
        {
            part.Enabled = shown;
        }
    }

    private void followLogic()
    {
        if (!needRender_)
        {
            if (monster_data.syncUIPosition(ref v3))
            {
                Object.Position = v3;
            }

            return;
        }

        syncPositionFromLogic();
        logic_ ??= monster_data.getLogicBehaviour<AgentLogic>();
        if (logic_ == null || animation == null)
        {
            return;
        }

        if (!kingAttackerAdd_ && monster_data.leaked && !monster_data.isCountMonster && logic_.getKingAttacker() != null)
        {
            Object.Add<KingAttacker>().init(monster_data, animation);
            kingAttackerAdd_ = true;
        }

        animateState(animation, logic_);
    }

    /// <summary>The legs follow the ground.</summary>
    private void keepPace()
    {
        if (animation != null && pace != monster_data.moveSpeed)
        {
            pace = monster_data.moveSpeed;
            animation.pace = Math.Clamp(pace * SpeedUnit / (WalkClipSpeed * Object.LocalScale.Y), 0.8f, 2.2f);
        }
    }

    private void animateState(AgentAnimation animation, AgentLogic logic)
    {
        keepPace();
        var state = logic.CurrentStateID;
        switch (state)
        {
            case AgentStateID.Walk:
            case AgentStateID.WalkToPortal:
            case AgentStateID.WalkToPKPoint:
                if (App._pvcPaused)
                {
                    if (animation.isWalking)
                    {
                        animation.stop();
                    }
                }
                else if (state == AgentStateID.WalkToPortal && logic.reachedTargetWhenLeakedCreepAlive_ != null)
                {
                    animation.idle(false);
                }
                else if (!animation.isWalking && monster_data.uiPosV2 != logic.walkEnterPos)
                {
                    animation.walk();
                }

                break;
            case AgentStateID.Idle:
            case AgentStateID.kSkillState:
                animation.idle(false);
                break;
        }
    }

    private void readMessages(Table? table)
    {
        monster_data.readMsgs(MsgDir.Logic2UI, messages, this);
        if (animation is { isStandby: true } && (RoundStep)(table?.roundInfo.step_ ?? 0) is RoundStep.Battle or RoundStep.PK)
        {
            animation.idle(true);
        }
    }
}

/*
 * Plays what a fight at a king looks like, for the king and for the units that face him. After
 * init has bound a unit to its animation, every OnUpdate reads the messages of its logic, where a
 * strike leads to strike and strikeAsKing, and then animateState follows the logic's state. Win
 * and death share endPlayed, so one ending is shown and the other is shut out. While the network
 * is lost, messages, states and life reports wait, but a king may still rejoice. OnLateUpdate
 * tells the screen of a king's life when it has changed.
 */
using Status = Ostrel.KingAttackerLogic.Status;

namespace Ostrel.Game;

/// <summary>Shows a fight at a king: on the king himself, and on every unit that has come to one.</summary>
public sealed partial class KingAttacker : Component
{
    /// <summary>By <see cref="AttackAnimationType"/>.</summary>
    public static readonly string[] AttackAnimationNames = ["near", "far", "blow"];

    /// <summary>
    /// In the order of AttackAnimationType: init turns each name into the emitter that strikeAsKing
    /// picks by the number of the type.
    /// </summary>
    private static readonly string[] AttackEmitNames = ["AttackShootEmitter_near", "AttackTrialEmitter_far", "AttackShootEmitter_blow"];

    /// <summary>Whoever reaches no farther stands within a king's arm.</summary>
    private const int ArmsLength = 249;

    /// <summary>A king falls slowly.</summary>
    private const float KingDeathSpeed = 0.3f;

    private static readonly MsgTable<KingAttacker, MsgID> messages = new MsgTable<KingAttacker, MsgID>()
        .on<Monster>(MsgID.KingAttackEffect, (view, target) => view.strike(target));

    /// <summary>
    /// The numbers matter: they go to the animation as they are and index kingAttackEmits_. A new
    /// type needs its name at the same place in both arrays.
    /// </summary>
    private enum AttackAnimationType { Near, Far, NearBlow }

    private Monster myData_;
    private KingAttackerLogic? logic_;
    private SoundProvider sounds;

    /// <summary>A king's, by the type of his attack.</summary>
    private KingEmit?[] kingAttackEmits_ = [];

    /// <summary>Stands on whomever the king strikes.</summary>
    private KingTrailTarget? kingAttackTarget_;
    private AgentAnimation animation_;
    /// <summary>
    /// The rate and game speed of the last strike that was shown; strike compares them to see
    /// whether the attack animation has to be timed again.
    /// </summary>
    private int attackRate_;
    private FrameManager.PlaySpeed speed_ = FrameManager.PlaySpeed.Normal;

    /// <summary>His end has been shown, whatever it was.</summary>
    private bool endPlayed;

    /// <summary>What the screen was last told of the king's life.</summary>
    private (long left, long all) shownLife;

    private static KingBattle battle => KingBattle.Instance;
    private static bool isDisconnected => ComputeContext.battleManager.networkDisconnected_;

    /// <summary>
    /// Holds only for a king, whose monsterID is the number of his side. Ask isKing first.
    /// </summary>
    private KingBattle.KingPos side => (KingBattle.KingPos)myData_.monsterID;

    public void init(Monster data, AgentAnimation animation)
    {
        (myData_, animation_) = (data, animation);
        sounds = UnitSounds.giveTo(Object, data.basicName);
        if (!data.isKing)
        {
            return;
        }

        // The target hangs beside the king, under the same parent. Without it strikeAsKing still
        // plays sound and animation, but sends nothing off.
        kingAttackTarget_ = Object.Parent?.Child(side == KingBattle.KingPos.East ? AstarDbgStr.EastAttackTarget : AstarDbgStr.WestAttackTarget)?.Get<KingTrailTarget>();
        Logger.Assert(kingAttackTarget_ != null, "kingAttackTarget_ no KingTrailTarget");
        kingAttackEmits_ = Array.ConvertAll(AttackEmitNames, name => Object.Below(name)?.Get<KingEmit>());
    }

    /// <summary>A king's fall decides the battle: everybody sees it.</summary>
    public void playDeadAnimation()
    {
        // During a lost network endPlayed stays false, so that the fall can still be shown later:
        // animateState asks again in each frame in which a king's state is DEAD.
        if (endPlayed || isDisconnected)
        {
            return;
        }

        endPlayed = true;
        animation_.die(myData_.isKing ? KingDeathSpeed : 1);
        if (myData_.isKing)
        {
            Object.Below("DieEmitter")?.Get<KingEmit>()?.post(false, null);
            zoomIn();
        }
    }

    public void playWinAnimation()
    {
        // Unlike a fall, this doesn't ask for the network. OnUpdate calls it frame after frame,
        // and the flag lets the first call through.
        if (!endPlayed)
        {
            endPlayed = true;
            animation_.win();
        }
    }

    protected override void OnUpdate()
    {
        if (myData_ == null || animation_ == null)
        {
            return;
        }

        logic_ ??= myData_.getLogicBehaviour<KingAttackerLogic>()!;
        // Comes before the question of the network, so a living king whose opponent is dead
        // rejoices even without one. From then on he reads no more messages here.
        if (myData_.isKing && battle.getKingMonster(KingBattle.opposite(side)) is { isDead: true } && !myData_.isDead)
        {
            playWinAnimation();
        }
        else if (!isDisconnected)
        {
            myData_.readMsgs(MsgDir.Logic2UI, messages, this);
            animateState();
        }
    }

    protected override void OnLateUpdate()
    {
        if (myData_ is { isKing: true } && !isDisconnected)
        {
            // Below zero counts as zero, so the casts to uint can't wrap: -40 of 900 is told as 0
            // of 900. The whole is at least 1 and shownLife starts at (0, 0), so the first pass
            // reports in any case.
            var life = (left: myData_.isDead ? 0 : Math.Max(0, myData_.residualHP), all: Math.Max(1, (long)myData_.hp));
            if (life != shownLife)
            {
                shownLife = life;
                UIManager.SetKingHp(side, (uint)life.left, (uint)life.all);
            }
        }
    }

    /// <summary>
    /// A swing cut off halfway would leave the battle screen hidden and the camera's near plane
    /// changed; stopZoom puts both back.
    /// </summary>
    protected override void OnDisabled() => stopZoom();

    private void animateState()
    {
        if (logic_ == null || !myData_.needRender)
        {
            return;
        }

        // States without a case leave the animation alone. A king no longer idles once his end has
        // played, or idling would replace it, and a unit that walks already isn't started anew.
        switch (logic_.State)
        {
            case Status.NONE when myData_.isKing && !endPlayed:
                animation_.idle(false);
                break;
            case Status.WALK when !myData_.isKing && !animation_.isWalking:
                animation_.walk();
                break;
            case Status.DEAD when myData_.isKing:
                playDeadAnimation();
                break;
        }
    }

    private void strike(Monster target)
    {
        // One of the two in the picture is enough for the strike to be shown.
        if (!myData_.needRender && !target.needRender)
        {
            return;
        }

        // Timing is checked again only when rate or speed has changed. The fields are set after
        // the call, because its last argument still needs the old speed.
        if (attackRate_ != myData_.attackRate || speed_ != FrameManager.playSpeed)
        {
            AgentAnimation.checkAttackPeriod(animation_, myData_, speed_ != FrameManager.playSpeed);
            (attackRate_, speed_) = (myData_.attackRate, FrameManager.playSpeed);
        }

        if (myData_.isKing)
        {
            AudioManager.playAudioAt(sounds.NormalID, Object.Position, sounds.NormalDelay);
            strikeAsKing(target);
        }
        else
        {
            animation_.attack(0);
            myData_.agent?.playAttackEffect(target);
        }
    }

    /// <summary>With his hammer whoever fights him from close by, now and then with both arms; all others from afar.</summary>
    private void strikeAsKing(Monster target)
    {
        const int OneOf = 5;
        // The target's number decides, not chance, so the same opponent gets the same blow each
        // time: at a range of 249 or less, 4, 9 and 14 get NearBlow, and 7 gets Near. A range of
        // 250, or a fight with somebody else, means Far.
        var type = target.imFighting != myData_ || target.attackRange > ArmsLength ? AttackAnimationType.Far
            : target.monsterID % OneOf == OneOf - 1 ? AttackAnimationType.NearBlow : AttackAnimationType.Near;
        animation_.attack((int)type);
        if (kingAttackTarget_.Alive() && kingAttackEmits_[(int)type] is { } emitter)
        {
            // Who has never been in the picture has no view: the logic knows where he stands.
            target.agent?.syncPositionFromLogic();
            var feet = target.agent.Alive() ? target.transformPosition : AstarDef.v2ToV3(target.logicPosV2, target.logicPosY / (float)AstarDef.Scale);
            // Raised from the feet by the target's own offset, and moved before the emitter is
            // posted. The emitter gets its target at each strike, since KingController gives the
            // emitters it finds the wave's target.
            kingAttackTarget_.Object.Position = feet + new Vector3(0, target.centerYOffset, 0);
            emitter.m_target = kingAttackTarget_;
            emitter.setSpeed((int)FrameManager.playSpeed);
            emitter.post(false, null);
        }
    }
}

namespace Ostrel.Game;

/// <summary>
/// Lets the player place a fighter on his build areas: its object follows the pointer with a footprint below it until he lets
/// go. There is at most one at a time.
/// </summary>
public sealed class AgentMoveController : Component
{
    /// <summary>A fighter in hand is smaller, so that one sees the blocks around it.</summary>
    public const float kMoveSacle = 0.7f;

    private string monster_name_;
    private Barrack[] barracks_ = [];
    private Chassis chassis_;
    private Vector3 original_scale_;
    private Action<MoveDoneHandler>? onMoveDoneEvent_;

    public static bool isMoving => last_mover_.Alive();

    /// <summary>The fighter that is moved; 0 for none.</summary>
    internal static int movingID => last_mover_ is { } mover && mover.Alive() && mover.chassis_.Alive() ? mover.chassis_.movingID : 0;

    public Chassis chassis => chassis_;
    public Barrack[] barracks => barracks_;

    /// <summary>The fighter that the player has in hand, if any.</summary>
    private sealed class InHand
    {
        public AgentMoveController? mover;
    }

    private static AgentMoveController? last_mover_ { get => Battle.Current.part<InHand>().mover; set => Battle.Current.part<InHand>().mover = value; }

    public static bool isMovingMonster(Monster monster) => movingID == monster.monsterID;

    /// <summary>Gives up what the player has in hand.</summary>
    public static void cancel()
    {
        if (last_mover_ is not { } mover || !mover.Alive())
        {
            return;
        }

        FighterMoverManager.publishCancelMove();
        mover.showBlocks(false);
        if (mover.chassis_.Alive())
        {
            mover.chassis_.monsterID = -1;
        }

        mover.Object.ReleaseNow();
    }

    public void initMoveController(Table table, string monsterName, Barrack[] barracks, Action<MoveDoneHandler> callback)
    {
        (monster_name_, barracks_, onMoveDoneEvent_) = (monsterName, barracks, callback);
        showBlocks(true);
        Get<ModelAnimation>()?.Stop();
        chassis_ = Chassis.createInstance(Object, follow, drop);
        chassis_.setBarracks(barracks);
        chassis_.select();
    }

    protected override void OnCreated()
    {
        if (last_mover_ is { } former && former.Alive())
        {
            former.showBlocks(false);
            former.Object.ReleaseNow();
        }

        original_scale_ = Object.LocalScale;
        Object.LocalScale *= kMoveSacle;
        last_mover_ = this;
    }

    protected override void OnDestroyed()
    {
        PlayersHelper.hideMoveSelfEffect();
        if (last_mover_ == this)
        {
            last_mover_ = null;
        }
    }

    private void follow(Vector3 place) => Object.Position = place with { Y = Object.Position.Y };

    private void drop(Chassis footprint)
    {
        PlayersHelper.hideMoveSelfEffect();
        if (footprint is { monsterID: 0, movingID: 0 })
        {
            footprint.monsterID = Chassis.NewMonster;
        }

        var fits = footprint.isValid();
        if (fits)
        {
            footprint.setDone();
            footprint.Object.Active = false;
        }

        Object.Position = MathHelper.Floor3(Object.Position);
        Object.LocalScale = original_scale_;
        showBlocks(false);
        onMoveDoneEvent_?.Invoke(new MoveDoneHandler
        {
            gameObject = Object,
            chassis = footprint,
            position = Object.Position,
            monsterName = monster_name_,
            valid = !fits,
            moveController = this,
        });

        // Whoever was told may have destroyed the object; a new fighter keeps it, and no longer needs to be placed.
        if (fits && this.Alive())
        {
            footprint.removeEvent();
            ReleaseNow();
        }
    }

    private void showBlocks(bool visible)
    {
        foreach (var barrack in barracks_)
        {
            if (visible)
            {
                barrack.showBlocks();
            }
            else
            {
                barrack.hideBlocks();
            }
        }
    }
}

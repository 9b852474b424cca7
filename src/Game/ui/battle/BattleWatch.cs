using KingPos = Ostrel.Game.KingBattle.KingPos;

namespace Ostrel.Game;

/// <summary>
/// Shows a battle that nobody plays: leads the camera to where something happens, unless the onlooker moves it, and tells
/// how it stands.
/// </summary>
public sealed class BattleWatch : Component
{
    /// <summary>After the onlooker has moved the camera it stays his for so long.</summary>
    private const float HandsOnSeconds = 12;

    private const float LookAgainSeconds = 2.5f;
    private const float Calm = 1.1f;

    public Label Round, WinnerText;
    public ProgressBar West, East;
    public SceneObject Winner;

    public ComputerBattle battle;

    private readonly LifeBars bars_ = new();
    private Vector3 goal_;
    private float handsOn_;
    private float lookAgain_;
    private Vector2 pointer_;
    private int shownRound_ = -1;

    protected override void OnEnabled() => Drawing.Interface += bars_.draw;

    protected override void OnDisabled() => Drawing.Interface -= bars_.draw;

    protected override void OnUpdate()
    {
        if (battle?.table is not { } table || !CameraHelper.MainCamera.Alive())
        {
            return;
        }
        moveByHand();
        if (handsOn_ <= 0)
        {
            follow(table);
        }
        stayOnField();
        tell(table);
    }

    private void moveByHand()
    {
        handsOn_ -= Frame.Delta;
        if (Input.Wheel != 0)
        {
            CameraHelper.zoomOut(Input.Wheel);
            handsOn_ = HandsOnSeconds;
        }
        if (Input.IsHeld(Key.MouseLeft) && !Input.WentDown(Key.MouseLeft) && Input.Pointer != pointer_)
        {
            // The ground stays below the pointer.
            Vector3 moved = groundAt(pointer_) - groundAt(Input.Pointer);
            CameraHelper.MainCamera.Object.Position += moved with { Y = 0 };
            handsOn_ = HandsOnSeconds;
        }
        pointer_ = Input.Pointer;
    }

    /// <summary>Only ground where something can happen comes into the middle of the view.</summary>
    private static void stayOnField()
    {
        var (from, to) = SceneSwitcher.is1V1 ? (new Vector2(50, 80.5f), new Vector2(224.5f, 162.5f)) : (new Vector2(37, 15.5f), new Vector2(405.5f, 265.5f));
        Vector3 centre = CameraHelper.getCurrentCenter();
        Vector3 allowed = new(Math.Clamp(centre.X, from.X, to.X), centre.Y, Math.Clamp(centre.Z, from.Y, to.Y));
        if (allowed != centre)
        {
            CameraHelper.mainCameraLookAt(allowed);
        }
    }

    private static Vector3 groundAt(Vector2 point)
    {
        var ray = CameraHelper.MainCamera.ScreenRay(point);
        return ray.Direction.Y < 0 ? ray.At(-ray.Origin.Y / ray.Direction.Y) : ray.Origin;
    }

    private void follow(Table table)
    {
        lookAgain_ -= Frame.Delta;
        if (lookAgain_ <= 0 || goal_ == default)
        {
            lookAgain_ = LookAgainSeconds;
            bool first = goal_ == default;
            goal_ = mostInteresting(table);
            if (first)
            {
                CameraHelper.mainCameraLookAt(goal_);
            }
        }
        Vector3 centre = CameraHelper.getCurrentCenter();
        CameraHelper.mainCameraLookAt(Vector3.Lerp(centre, goal_, 1 - MathF.Exp(-Frame.Delta * Calm)));
    }

    /// <summary>Where most units fight; before that, where the first player builds.</summary>
    private Vector3 mostInteresting(Table table)
    {
        const float Reach = 12;
        Vector3 best = goal_;
        float most = 0;
        foreach (var view in Agent.shown)
        {
            if (view.getMonsterData() is not { isDead: false } monster)
            {
                continue;
            }
            float weight = 0;
            foreach (var other in Agent.shown)
            {
                if (Vector3.DistanceSquared(other.transform.Position, view.transform.Position) < Reach * Reach)
                {
                    weight += other.isFighting ? 4 : other.isWalking ? 1 : 0.25f;
                }
            }

            // Rather stay than jump between two equal sights.
            weight /= 1 + Vector3.Distance(goal_, view.transform.Position) / 60;
            if (weight > most)
            {
                (most, best) = (weight, view.transform.Position);
            }
        }
        return most > 0 ? best with { Y = 0 } : App.Instance.players[0].barracks[0].Object.Position;
    }

    private void tell(Table table)
    {
        West.Value = lifeOf(KingPos.West);
        East.Value = lifeOf(KingPos.East);
        if (shownRound_ != table.roundInfo.curround_)
        {
            shownRound_ = table.roundInfo.curround_;
            Round.Text = string.Format(Texts.Get("watch.round"), shownRound_);
        }
        if (battle.isOver && !Winner.Active)
        {
            WinnerText.Text = Texts.Get(battle.winner switch { KingPos.West => "watch.west", KingPos.East => "watch.east", _ => "watch.nobody" });
            Winner.Active = true;
        }
    }

    private static float lifeOf(KingPos side) =>
        KingBattle.Instance.getKingMonster(side) is { } king ? king.residualHP_ / (float)Math.Max(1, (int)king.hp) : 1;
}

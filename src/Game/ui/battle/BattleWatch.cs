using KingPos = Ostrel.KingBattle.KingPos;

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

    /// <summary>In world units. Over more than this one would fly for seconds and see nothing but meadows.</summary>
    private const float FarthestGlide = 35;

    public Label Round, WinnerText;
    public ProgressBar West, East;
    public SceneObject Winner;
    public Image MusicButton;

    /// <summary>Who puts the watch up gives it its battle.</summary>
    public ComputerBattle? battle;

    private readonly LifeBars bars = new();
    private readonly BattleSights sights = new();
    private Vector3 goal;

    private float handsOn;
    private float lookAgain;
    private Vector2 pointer;
    private int shownRound = -1;

    public void SwitchMusic()
    {
        AudioConfigurator.Instance.Background = !AudioConfigurator.Instance.Background;
        showMusic();
    }

    protected override void OnEnabled() => showMusic();

    protected override void OnDisabled() => bars.clear();

    protected override void OnUpdate()
    {
        if (battle is not { table: { } table } watched || CameraHelper.MainCamera is not { } camera)
        {
            return;
        }

        Agent.showFallen(ComputeContext.battleManager);
        moveByHand(camera);
        if (handsOn <= 0)
        {
            follow(watched, table);
        }

        stayOnField();
        showBars(table);
        tell(watched, table);
    }

    /// <summary>Blue for the west, red for the east.</summary>
    private void showBars(Table table)
    {
        if (table.isFighting())
        {
            foreach (var view in Agent.shown)
            {
                if (view is { isDrawn: true } && view.getMonsterData() is { isDead: false } monster && EffectSight.sees(monster.transformPosition))
                {
                    var colour = monster.kingPos == KingPos.West ? UIManager.DotColor_Green : UIManager.DotColor_Red;
                    bars.put(view, colour, monster.isHero ? (byte)monster.level : (byte)0, monster.residualHP_ / (float)Math.Max(1, (int)monster.hp), Frame.Number);
                }
            }
        }

        bars.endPass(Frame.Number);
        bars.show(InterfaceRoot.Main.Object);
    }

    private void showMusic() => MusicButton.Colour = new Vector4(1, 1, 1, AudioConfigurator.Instance.Background ? 1 : 0.45f);

    private void moveByHand(Camera camera)
    {
        handsOn -= Frame.Delta;
        if (Input.Wheel != 0)
        {
            CameraHelper.zoomOut(Input.Wheel);
            handsOn = HandsOnSeconds;
        }

        if (Input.IsHeld(Key.MouseLeft) && !Input.WentDown(Key.MouseLeft) && Input.Pointer != pointer)
        {
            // The ground stays below the pointer.
            var moved = groundAt(camera, pointer) - groundAt(camera, Input.Pointer);
            camera.Object.Position += moved with { Y = 0 };
            handsOn = HandsOnSeconds;
        }

        pointer = Input.Pointer;
    }

    /// <summary>Only ground where something can happen comes into the middle of the view.</summary>
    private static void stayOnField()
    {
        if (Participant.getInstance is not { cameraFrom: var from, cameraTo: var to })
        {
            return;
        }

        var centre = CameraHelper.getCurrentCenter();
        Vector3 allowed = new(Math.Clamp(centre.X, from.X, to.X), centre.Y, Math.Clamp(centre.Z, from.Y, to.Y));
        if (allowed != centre)
        {
            CameraHelper.mainCameraLookAt(allowed);
        }
    }

    private static Vector3 groundAt(Camera camera, Vector2 point)
    {
        var ray = camera.ScreenRay(point);
        return ray.Direction.Y < 0 ? ray.At(-ray.Origin.Y / ray.Direction.Y) : ray.Origin;
    }

    private void follow(ComputerBattle battle, Table table)
    {
        lookAgain -= Frame.Delta;
        if (battle.isOver && fallenOf(battle) is { } king)
        {
            goal = CameraHelper.groundBehind(king.transformPosition);
        }
        else if (PKManagerLogic.cameraToPKGround)
        {
            // Both sides are on their way there.
            goal = AstarDef.v2ToV3(PKManagerLogic.pkGround, 0);
        }
        else if (lookAgain <= 0 || goal == default)
        {
            lookAgain = LookAgainSeconds;
            goal = mostInteresting(table);
        }

        var centre = CameraHelper.getCurrentCenter();
        var isNear = VectorHelper.DistanceIgnoreY(centre, goal) < FarthestGlide;
        CameraHelper.mainCameraLookAt(isNear ? Vector3.Lerp(centre, goal, 1 - MathF.Exp(-Frame.Delta * Calm)) : goal);
    }

    /// <summary>The king whose fall has ended the battle.</summary>
    private static Monster? fallenOf(ComputerBattle battle) => battle.winner == KingPos.Unk ? null : KingBattle.Instance.getKingMonster(KingBattle.opposite(battle.winner));

    /// <summary>Where most units fight, on the whole field; before that, where most stand.</summary>
    private Vector3 mostInteresting(Table table) => sights.find(table, goal == default ? null : goal, static monster =>
            monster.imFighting != null || (monster.leaked && !monster.isCountMonster) ? 4 : monster.isPlayerMonster ? 0.25f : 1)
        ?? App.Instance.players[0].barracks[0].Object.Position;

    private void tell(ComputerBattle battle, Table table)
    {
        West.Value = lifeOf(KingPos.West);
        East.Value = lifeOf(KingPos.East);
        if (shownRound != table.roundInfo.curround_)
        {
            // Whoever fought far away stands at home again.
            (shownRound, lookAgain) = (table.roundInfo.curround_, 0);
            Round.Text = string.Format(Texts.Get("watch.round"), shownRound);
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

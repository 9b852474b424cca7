namespace Ostrel.Game;

/// <summary>
/// The footprint of a fighter on two by two blocks. While the player places a fighter it follows the pointer from corner to
/// corner and shows where there is room. Below a built fighter it is hidden and holds the blocks.
/// </summary>
public sealed class Chassis : Component
{
    /// <summary>What a new fighter holds its blocks with before it has an id.</summary>
    public const int NewMonster = 1;

    private const float CellExtend = 0.75f;

    /// <summary>A finger hides what it carries: so far before it a new fighter goes. A mouse hides nothing.</summary>
    private const float kOffsetZ = 5;

    private const float Above = 0.2f;

    /// <summary>Between two cells, so that one counts them.</summary>
    private const float Gap = 0.06f;

    private static readonly Vector4 free = new(0.45f, 0.85f, 0.3f, 0.62f), taken = new(0.81f, 0.2f, 0.16f, 0.62f);

    private readonly Chunk[] chunks_ =
    [
        new(new Vector3(-CellExtend, 0, -CellExtend)), new(new Vector3(-CellExtend, 0, CellExtend)),
        new(new Vector3(CellExtend, 0, CellExtend)), new(new Vector3(CellExtend, 0, -CellExtend)),
    ];

    private Barrack[] barracks_ = [];
    private Action<Vector3>? on_moving_handler_;
    private Action<Chassis>? on_move_done_handler_;
    private MeshRenderer renderer_;
    private bool initialized_;

    /// <summary>It follows the pointer.</summary>
    private bool selected_;

    /// <summary>When it began to. A button that begins a move does so as the pointer lets go of it: that is no drop.</summary>
    private int selected_frame;
    private Vector3 target_position_;

    /// <summary>Where the pointer was when the footprint last found a block; zero for never.</summary>
    private Vector2 last_mouse_position_;

    /// <summary>What the blocks are held with; 0 for nothing, -1 after a move was given up.</summary>
    public int monsterID;

    /// <summary>The press that began the move still goes on. If the pointer never moved before it ends, that is no drop.</summary>
    public bool filterFirst { get; set; }

    /// <summary>The player let go over his cards: he has thought better of it. Ground lies there, too, but nobody would see the fighter.</summary>
    public bool isTakenBack { get; private set; }

    /// <summary>He was let go by the same press that took him.</summary>
    public bool isCarried { get; private set; }

    /// <summary>The fighter that is moved. Its own blocks count as free.</summary>
    public int movingID { get; set; }

    private static bool isReplaying => ComputeContext.battleManager._replay;

    /// <summary>A footprint that follows the pointer.</summary>
    /// <param name="movingEvent">Hears where the fighter is to stand.</param>
    public static Chassis createInstance(SceneObject parent, Action<Vector3> movingEvent, Action<Chassis> moveDoneEvent)
    {
        var chassis = create(parent);
        (chassis.on_moving_handler_, chassis.on_move_done_handler_) = (movingEvent, moveDoneEvent);
        return chassis;
    }

    /// <summary>The footprint of a fighter that is or will be built.</summary>
    public static Chassis createInstance(SceneObject parent, Barrack[] barracks)
    {
        var chassis = create(parent);
        chassis.barracks_ = barracks;
        return chassis;
    }

    public void setBarracks(Barrack[] barracks)
    {
        Logger.Assert(barracks.Length > 0, "a footprint without build areas");
        barracks_ = barracks;
    }

    /// <summary>Begins to follow the pointer.</summary>
    public void select()
    {
        (selected_, selected_frame) = (true, Frame.Number);
        target_position_ = Object.Position;
        show();
    }

    /// <summary>Shows below its fighter, whoever moves it.</summary>
    public void show()
    {
        initialized_ = true;
        renderer_.Enabled = true;
        paint();
    }

    public void removeEvent()
    {
        on_moving_handler_ = null;
        on_move_done_handler_ = null;
    }

    public bool isValid() => !isTakenBack && Array.TrueForAll(chunks_, static chunk => chunk.isValid);

    /// <summary>Takes the blocks below.</summary>
    public void setDone()
    {
        foreach (var chunk in chunks_)
        {
            chunk.setDone(monsterID);
        }

        renderer_.Enabled = false;
    }

    /// <summary>Takes the blocks at a place.</summary>
    /// <param name="hides">The fighter stands there from now on.</param>
    public void _makeChunkDone(Vector3 basePosition, bool hides)
    {
        BarrackLogic? area = null;
        foreach (var chunk in chunks_)
        {
            if (!chunk.locate(basePosition, barracks_, area))
            {
                Logger.Assert(false, $"no validBarrack monsterID:{monsterID} pos:{basePosition}");
                area = null;
                continue;
            }

            area = chunk.barrack;
            chunk.isValid = true;
            chunk.setDone(monsterID);
        }

        if (hides)
        {
            selected_ = false;
            renderer_.Enabled = false;
            Object.Active = false;
        }
    }

    /// <summary>Gives the monster's blocks back and takes those at its new place.</summary>
    public void modifyChunkDone(int monsterID, V2 posV2)
    {
        release(monsterID);
        _makeChunkDone(AstarDef.v2ToV3(posV2, 0), false);
    }

    protected override void OnCreated()
    {
        renderer_ = Object.Add<MeshRenderer>();
        renderer_.SharedMaterial = BarrackManager.getChassisMaterial();
        renderer_.CastsShadow = false;
        renderer_.Enabled = false;
    }

    protected override void OnUpdate()
    {
        if (selected_ && !doMoveDone())
        {
            doMove();
        }
    }

    /// <summary>Blocks lie straight, whichever way the fighter looks and however large it is.</summary>
    protected override void OnLateUpdate()
    {
        if (!selected_)
        {
            return;
        }

        if (target_position_ != Object.Position)
        {
            on_moving_handler_?.Invoke(target_position_);
        }

        lie();
    }

    protected override void OnDestroyed() => release(monsterID);

    private static Chassis create(SceneObject parent)
    {
        var chassis = new SceneObject($"_{parent.Name}_chassis_", parent).Add<Chassis>();
        chassis.lie();
        return chassis;
    }

    private void lie()
    {
        Object.LocalPosition = Vector3.Zero;
        Object.Position += new Vector3(0, Above, 0);
        Object.Rotation = Quaternion.Identity;
        Object.takeTrueSize();
    }

    private void release(int holder)
    {
        foreach (var chunk in chunks_)
        {
            chunk.reset(holder);
        }
    }

    private void doMove()
    {
        if (Input.Pointer == last_mouse_position_ || !CameraHelper.getPointerRay(out var ray))
        {
            return;
        }

        new Plane3(Vector3.UnitY, Object.Position).Hit(ray, out var distance);
        var before = movingID == 0 && Input.Touches is [{ Id: > 0 }, ..] ? kOffsetZ : 0;
        place(ray.At(distance) with { Y = Object.Position.Y } + new Vector3(0, 0, before));
    }

    /// <summary>Jumps to the nearest blocks below the point, and shows which of them are free.</summary>
    private void place(Vector3 candidate)
    {
        Chunk? onBlock = null;
        foreach (var chunk in chunks_)
        {
            if (chunk.locate(candidate, barracks_))
            {
                onBlock ??= chunk;
                chunk.isValid = isReplaying || isFree(chunk);
            }
            else
            {
                chunk.leave();
                chunk.isValid = isReplaying;
            }
        }

        paint();
        target_position_ = candidate;
        if (onBlock != null)
        {
            target_position_ = AstarDef.v2ToV3(onBlock.getBlockCenter(), 0);
            last_mouse_position_ = Input.Pointer;
        }
    }

    private bool isFree(Chunk chunk) => chunk.usedBy is var holder && (holder == 0 || holder == movingID);

    /// <summary>Whether the player let go, or ran out of time.</summary>
    private bool doMoveDone()
    {
        if (!FighterMoverManager.isMovable() || PlayerControllerLogic.timeCountDown < 1)
        {
            filterFirst = false;
            monsterID = 0;
            foreach (var chunk in chunks_)
            {
                chunk.isValid = false;
            }

            drop();
            return true;
        }

        // Somebody else may have built here meanwhile.
        var changed = false;
        foreach (var chunk in chunks_)
        {
            if (chunk.isValid && chunk.barrack != null && !isFree(chunk) && !isReplaying)
            {
                chunk.isValid = false;
                changed = true;
            }
        }

        if (changed)
        {
            paint();
        }

        isCarried |= filterFirst && Vector2.Distance(Input.Pointer, Touches.Start) > Touches.Still * InterfaceRoot.PixelsPerUnit;
        if (!Input.WentUp(Key.MouseLeft) || (Frame.Number == selected_frame && !isCarried))
        {
            return false;
        }

        if (filterFirst)
        {
            filterFirst = false;
            if (!isCarried)
            {
                return false;
            }
        }

        isTakenBack = !isReplaying && Touches.At(Input.Pointer)?.Object.GetInAncestors<UI_BattlefieldBtn>() != null;

        // The pointer may have moved in the very frame in which it let go.
        doMove();
        on_moving_handler_?.Invoke(target_position_);
        drop();
        return true;
    }

    private void drop()
    {
        last_mouse_position_ = default;
        selected_ = false;
        var done = on_move_done_handler_;
        on_moving_handler_ = null;
        done?.Invoke(this);
    }

    private void paint()
    {
        if (!initialized_)
        {
            return;
        }

        MeshBuilder cells = new();
        const float Half = CellExtend - Gap;
        foreach (var chunk in chunks_)
        {
            var middle = chunk.center;
            cells.Quad(middle + new Vector3(-Half, 0, -Half), middle + new Vector3(-Half, 0, Half), middle + new Vector3(Half, 0, Half),
                middle + new Vector3(Half, 0, -Half), chunk.isValid ? free : taken);
        }

        renderer_.Mesh = cells.Build("Footprint");
    }
}

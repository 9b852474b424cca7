/*
 * Shows a seat's lumberjacks as models and lets their wood fly up when a message reports it.
 * setPlayer must come first; from then on OnUpdate reads the player's messages, sounds the axes
 * and compares the logic's count with the models it has asked for. Models load asynchronously, so
 * felling_objs_ holds an id with null until its model arrives. Disabling forgets the player, which
 * turns away models that come late.
 */
namespace Ostrel.Game;

/// <summary>A seat's forest. It must stand below the seat's <see cref="PlayerController"/>.</summary>
public sealed partial class FellerSpawner : Component
{
    private const string FellerModel = "Lumberjack";
    private const string ChopClip = "chop";

    private static readonly MsgTable<FellerSpawner, MsgID> messages = new MsgTable<FellerSpawner, MsgID>()
        .on<int, int>(MsgID.FellerFlyNum, (view, id, lumber) => view.showLumber(id, lumber));

    /// <summary>Its children are the trees, one for each lumberjack, in this order.</summary>
    public SceneObject the_forest;

    private Player? player_;
    private SceneObject? feller_root_;
    private FellerSpawnerLogic? logic_;

    /// <summary>By the lumberjack's id.</summary>
    private readonly Dictionary<int, SceneObject?> felling_objs_ = [];
    private readonly List<int> ids_ = [];
    private readonly List<Vector3> positions_ = [], angles_ = [];

    internal void describe(SeatPlan plan)
    {
        // Outside 1v1 the height is dropped and the trees are planned at 0.
        plan.trees = [.. the_forest.Children.Select(tree => new Vector3(tree.Position.X, SceneSwitcher.is1V1 ? tree.Position.Y : 0, tree.Position.Z))];
        plan.treeAngles = [.. the_forest.Children.Select(tree => new Vector3(0, tree.Yaw, 0))];
    }

    public void setPlayer(SceneObject fellerRoot, Player player, FellerSpawnerLogic logic)
    {
        Enabled = true;
        player_ = player;
        feller_root_ = fellerRoot;
        logic_ = logic;
    }

    protected override void OnUpdate()
    {
        // The && binds first: a forest of the other side is skipped unless everything is visible.
        // Its messages stay unread by this view meanwhile.
        if (logic_ == null || player_ == null || player_.eastOrWest != PlayerManager.player?.eastOrWest && !App.allVisible)
        {
            return;
        }

        player_.readMsgs(MsgDir.Logic2UI, messages, this);
        soundChopping();
        // Models still loading are counted too, so the lists are fetched only when the numbers
        // differ.
        if (logic_.totalFellingMachine == felling_objs_.Count)
        {
            return;
        }

        logic_.getFellers(ids_, positions_, angles_);
        for (var i = 0; i < ids_.Count; i++)
        {
            if (!felling_objs_.ContainsKey(ids_[i]))
            {
                spawn(ids_[i], positions_[i], angles_[i]);
            }
        }
    }

    private void showLumber(int id, int lumber)
    {
        // An unknown id and a model still loading both give null here, and the wood is then not
        // shown.
        if (felling_objs_.GetValueOrDefault(id) is { } feller && feller.Alive() && CameraHelper.isInVision(feller.Position, false))
        {
            UIManager.FlyItem(UIManager.FlyItemType.Wood, feller.Position, lumber);
        }
    }

    /// <summary>Until he is there the place is his already.</summary>
    private void spawn(int id, Vector3 position, Vector3 angles)
    {
        // Reserves the id at once. Without the entry OnUpdate would ask for another model in each
        // frame until the first arrived.
        felling_objs_[id] = null;
        var player = player_;
        ModelPrefabs.spawnFellerAsync(FellerModel, position, feller =>
        {
            // The model may arrive after the forest was disabled or given to another player. It
            // has no place then and must be released here, since nothing else holds it.
            if (player_ != player || !feller_root_.Alive())
            {
                feller.ReleaseNow();
                return;
            }

            felling_objs_[id] = feller;
            feller.Parent = feller_root_;
            feller.Angles = angles;
            chopWhileWatched(feller);
            if (CameraHelper.isInVision(position, false))
            {
                PlayersHelper.showBuildEffectAt(position, false);
            }
        });
    }

    /// <summary>There are many of them, and mostly nobody looks.</summary>
    private static void chopWhileWatched(SceneObject feller)
    {
        var clips = feller.Need<ModelAnimation>();
        var checker = feller.Add<VisibleChecker>();
        checker.onVisible = () => clips.Play(ChopClip);
        checker.onInvisible = clips.Stop;
    }

    protected override void OnCreated() => Object.GetInAncestors<PlayerController>()?.setFellerSpawner(this);

    protected override void OnDisabled()
    {
        // Makes the comparison in spawn fail for models that are still on their way.
        player_ = null;
        feller_root_ = null;
        felling_objs_.Clear();
        logic_?.logicDestroy();
    }
}

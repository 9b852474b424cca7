namespace Ostrel.Game;

/// <summary>A seat's forest. It must stand below the seat's <see cref="PlayerController"/>.</summary>
public sealed partial class FellerSpawner : Component
{
    /// <summary>Its children are the trees, one for each lumberjack, in this order.</summary>
    public SceneObject the_forest;

    private Player player_;
    private SceneObject feller_root_;
    private FellerSpawnerLogic logic_;

    public FellerSpawnerLogic setPlayer(SceneObject fellerRoot, Player player)
    {
        Enabled = true;
        if (!the_forest.Alive() || the_forest.Children.Count == 0)
        {
            Logger.Assert(false, "var not set");
            return null;
        }
        player_ = player;
        feller_root_ = fellerRoot;
        logic_ = new FellerSpawnerLogic();
        logic_.init(
            [.. the_forest.Children.Select(tree => new Vector3(tree.Position.X, SceneSwitcher.is1V1 ? tree.Position.Y : 0, tree.Position.Z))],
            [.. the_forest.Children.Select(tree => new Vector3(0, tree.Yaw, 0))]);
        return logic_;
    }

    protected override void OnCreated() => Object.GetInAncestors<PlayerController>()?.setFellerSpawner(this);

    protected override void OnDisabled()
    {
        player_ = null;
        feller_root_ = null;
        logic_?.logicDestroy();
    }
}

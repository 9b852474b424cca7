namespace Ostrel.Game;

/// <summary>
/// One build area of a seat: a flat mesh of 1 x 1 unit, unturned, whose scale is its size. It shows only while a
/// fighter is placed or moved.
/// </summary>
public sealed partial class Barrack : Component
{
    /// <summary>Tints the ground; without alpha the material's own colour stays.</summary>
    public Vector4 color;

    private MeshRenderer renderer_;

    /// <summary>Stands at the origin: the area's own object is stretched.</summary>
    private SceneObject taken_;

    public BarrackLogic logic { get; private set; }

    /// <summary>World bounds.</summary>
    public Bounds bounds { get; private set; }

    public void showBlocks() => show(true);

    public void hideBlocks() => show(false);

    protected override void OnCreated()
    {
        renderer_ = Get<MeshRenderer>();
        bounds = renderer_.WorldBounds;
        logic = new BarrackLogic(bounds, Object.LocalScale);
        renderer_.Enabled = false;
    }

    protected override void OnDestroyed() => taken_.releaseImmediate();

    private void show(bool visible)
    {
        if (renderer_.Alive())
        {
            renderer_.Enabled = visible;
        }

        taken_.releaseImmediate();
        taken_ = null;
        if (visible)
        {
            taken_ = new SceneObject("Taken blocks");
            taken_.Add<TakenBlocks>().area = logic;
        }
    }
}

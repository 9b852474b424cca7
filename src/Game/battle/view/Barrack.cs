namespace Ostrel.Game;

/// <summary>
/// One build area of a seat: a flat mesh of 1 x 1 unit, unturned, whose scale is its size. It shows only while a
/// fighter is placed or moved.
/// </summary>
public sealed partial class Barrack : Component
{
    /// <summary>Tints the ground; without alpha the material's own colour stays.</summary>
    public Vector4 color;

    /// <summary>What shows: every block, or all of it as one.</summary>
    internal Mesh? blocks, outline;

    private MeshRenderer renderer_;
    private MeshAlpha? mesh_alpha_;
    private float outlineSeconds;

    /// <summary>Stands at the origin: the area's own object is stretched.</summary>
    private SceneObject? taken;

    public BarrackLogic logic { get; private set; }

    /// <summary>World bounds.</summary>
    public Bounds bounds { get; private set; }

    public void showBlocks() => show(true);

    public void hideBlocks() => show(false);

    /// <summary>Lets the whole area shine up and fade again, also after its blocks have been shown.</summary>
    /// <param name="duration">Seconds from one time to the next; 0 lets it rest as it is.</param>
    public void setOutline(float duration)
    {
        outlineSeconds = duration;
        if (duration <= 0)
        {
            rest();
            return;
        }

        mesh_alpha_ ??= Object.Add<MeshAlpha>();
        (mesh_alpha_.from, mesh_alpha_.to, mesh_alpha_.Duration, mesh_alpha_.Loop) = (1, 0.25f, duration / 2, TweenLoop.Back);
        mesh_alpha_.Restart();
        renderer_.Mesh = outline ?? renderer_.Mesh;
        renderer_.Enabled = true;
    }

    protected override void OnCreated()
    {
        renderer_ = Need<MeshRenderer>();
        bounds = renderer_.WorldBounds;
        logic = new BarrackLogic(bounds, Object.LocalScale);
        renderer_.Enabled = false;
    }

    protected override void OnDestroyed() => taken.releaseImmediate();

    private void rest()
    {
        if (mesh_alpha_.Alive() && mesh_alpha_.Playing)
        {
            mesh_alpha_.Stop();
            mesh_alpha_.value = 1;
        }
    }

    private void show(bool visible)
    {
        rest();
        if (renderer_.Alive())
        {
            renderer_.Mesh = blocks ?? renderer_.Mesh;
            if (color.W > 0)
            {
                renderer_.Material.Colour = color;
            }

            renderer_.Enabled = visible;
        }

        taken.releaseImmediate();
        taken = null;
        if (visible)
        {
            taken = new SceneObject("Taken blocks");
            taken.Add<TakenBlocks>().area = logic;
        }
        else if (outlineSeconds > 0)
        {
            setOutline(outlineSeconds);
        }
    }
}

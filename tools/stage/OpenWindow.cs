using Ostrel.Game;

namespace Ostrel.Stage;

/// <summary>A window in one state of its sample, opened as in the game, so that its own code fills it.</summary>
public sealed class OpenWindow : Component
{
    /// <summary>The sample is through.</summary>
    public bool Ready { get; private set; }

    public static OpenWindow Open(string path, Sample sample, string state)
    {
        Ground.Prepare(sample.GroundOf(state));
        sample.Prepare(state);
        var ground = new SceneObject("Ground", UI_Root.Instance.go);
        var opened = ground.Add<OpenWindow>();
        opened.Paint();

        var window = UI_PrefabMgr.showWnd(Path.GetFileName(path)) ?? Templates.Load(path).Copy(parent: UI_Root.Instance.go);
        opened.StartRoutine(opened.Play(sample, state, window));
        return opened;
    }

    /// <summary>With everything that it opened itself.</summary>
    public static void CloseAll() => UI_Root.End();

    /// <summary>Some windows bring a scene of their own, which then shows instead.</summary>
    protected override void OnUpdate() => Get<Image>()!.Enabled = Camera.Main == null;

    private IEnumerator Play(Sample sample, string state, SceneObject window)
    {
        // By then the window's code has started and listens.
        yield return null;
        yield return null;
        yield return sample.Play(state, window);
        Ready = true;
    }

    private void Paint()
    {
        var image = Object.Add<Image>();
        (image.Picture, image.Size, image.Depth) = ("plain", new Vector2(3000, 2000), -1000);
        (image.Colour, image.LowerColour) = (new Vector4(0.56f, 0.72f, 0.78f, 1), new Vector4(0.85f, 0.95f, 0.62f, 1));
    }
}

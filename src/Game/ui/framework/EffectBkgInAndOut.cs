namespace Ostrel.Game;

/// <summary>
/// Opens and closes a window. Tweens of group 1 on the window and below it show the opening, those of group 2 the closing. It opens
/// whenever the window is shown; <see cref="ShowEffectOut"/> closes it, and <see cref="Closed"/> tells what happens then.
/// </summary>
public class EffectBkgInAndOut : Component
{
    private const int Opening = 1;
    private const int Closing = 2;
    private const int CoverDepth = 1000;

    /// <summary>When the closing has been seen. Without anything here a part of another window is hidden, and other windows are destroyed.</summary>
    public Handlers Closed = new();

    private readonly List<Tween> playing = [];

    /// <summary>
    /// Lies over a window that closes: its buttons have done their work, and the second half of a double tap must neither press
    /// them again nor go through to what lies behind.
    /// </summary>
    private SceneObject? cover;
    private int group;
    private bool closesNext;

    public bool isHandling => group != 0;

    public void ShowEffectIn()
    {
        if (isHandling)
        {
            return;
        }

        // What the last closing made small or pale starts as it was.
        foreach (var tween in tweensOf(Closing))
        {
            tween.Reset();
        }

        play(Opening);
        UISoundManager.soundOpening();
    }

    /// <summary>While the window still opens, it closes right after that. A part that is away already would close at its next opening.</summary>
    public void ShowEffectOut()
    {
        if (isHandling)
        {
            closesNext = group == Opening;
        }
        else if (Object.Active || !isPart)
        {
            play(Closing);
        }
    }

    /// <summary>Whether touches beside the window stop at it.</summary>
    public void isEnableOrDisableColliderMask(bool isOpenCollider)
    {
        if (Get<TouchArea>() is { } colliderMask)
        {
            colliderMask.Enabled = isOpenCollider;
        }
    }

    public void CloseThisGo() => Object.Active = false;

    public void DestroyThisGo() => Object.ReleaseNow();

    [NoCaller("for templates: a window after which the lobby comes")]
    public void OnEffectFinishReturnLobby() => UI_PrefabMgr.setState(UISTATE.LOBBY, false);

    protected override void OnEnabled() => ShowEffectIn();

    protected override void OnDisabled()
    {
        (group, closesNext) = (0, false);
        uncover();
    }

    protected override void OnUpdate()
    {
        if (isHandling && playing.TrueForAll(static tween => !tween.Alive() || !tween.Playing))
        {
            end();
        }
    }

    private void play(int group)
    {
        this.group = group;
        playing.Clear();
        playing.AddRange(tweensOf(group));
        foreach (var tween in playing)
        {
            tween.Restart();
        }

        isEnableOrDisableColliderMask(group == Opening);
        uncover();
        if (group == Closing && Get<Widget>() is { } frame)
        {
            cover = new SceneObject("Cover", Object);
            var area = frame.Area;
            cover.LocalPosition = new Vector3(area.Middle, 0);
            (cover.Add<Image>().Size, cover.Need<Image>().Depth) = (new Vector2(area.Width, area.Height), CoverDepth);
            cover.Add<TouchArea>();
        }
    }

    private void uncover()
    {
        if (cover.Alive())
        {
            cover.Release();
        }

        cover = null;
    }

    private void end()
    {
        var closed = group == Closing;
        group = 0;
        if (closesNext)
        {
            closesNext = false;
            play(Closing);
        }
        else if (closed && Closed.Any)
        {
            Closed.Run(Object);
        }
        else if (closed && isPart)
        {
            CloseThisGo();
        }
        else if (closed)
        {
            DestroyThisGo();
        }
    }

    /// <summary>It belongs to the window of a room, and isn't one that opens in front of all.</summary>
    internal static bool IsPart(SceneObject window) => !UI_PrefabMgr.isWnd(window) && window.Parent?.GetInAncestors<UI_Window>() != null;

    private bool isPart => IsPart(Object);

    private IEnumerable<Tween> tweensOf(int group) => Object.GetAllInTree<Tween>().Where(tween => tween.Group == group);
}

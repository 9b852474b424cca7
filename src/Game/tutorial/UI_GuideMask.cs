namespace Ostrel.Game;

/// <summary>Darkens the screen and points at one widget of it, or at a rectangle. It follows its target, and hides while there is none.</summary>
public class UI_GuideMask : UI_Window
{
    private const float SearchSeconds = 0.4f, SteadySeconds = 0.6f;
    private const float Bounce = 60, Near = 1;

    /// <summary>In a battle the cards take so much of the height.</summary>
    private const float BattleHeight = 423;

    /// <summary>The arrow, which moves to and fro, and the text below the guide's figure.</summary>
    public Image wgtNotice;
    public TweenPosition noticeWay;
    public SceneObject goTxt, goOkBtn;
    public Label lblTxt;

    /// <summary>What is pointed at, by its object's name.</summary>
    public string? targetName = "";

    /// <summary>Left, top, right and bottom of what is pointed at without a name.</summary>
    public Vector4 customRact;

    private float delta, deltaToShowMask = SteadySeconds;

    /// <summary>Middle and size of the target that is shown; none while nothing is.</summary>
    private Vector4? savedRc;
    private Widget? savedWgt;
    private bool catchedTarget;

    public event Action? onOkClicked;

    /// <param name="goUiName">May be none: then the rectangle counts.</param>
    public void Setup(string? goUiName, string guideTxt, bool enableOkBtn)
    {
        customRact = goUiName == null ? customRact : default;
        targetName = goUiName;
        goOkBtn.Active = enableOkBtn;
        lblTxt.Text = guideTxt;
    }

    public void OnOkClicked()
    {
        goOkBtn.Active = false;
        onOkClicked?.Invoke();
    }

    protected override void OnCreated() => clear();

    protected override void OnUpdate()
    {
        delta -= Frame.Delta;
        if (deltaToShowMask > 0 && (deltaToShowMask -= Frame.Delta) >= 0)
        {
            return;
        }

        if (delta < 0)
        {
            SetupGuide();
        }
        else if (catchedTarget && savedWgt is not { Enabled: true, Object.ActiveInTree: true })
        {
            clear();
        }
    }

    private void clear()
    {
        (savedRc, savedWgt, catchedTarget, deltaToShowMask) = (null, null, false, 0);
        wgtNotice.Object.Active = goTxt.Active = false;
    }

    private void SetupGuide()
    {
        delta = SearchSeconds;
        var widget = string.IsNullOrEmpty(targetName) ? null : UI_Root.Instance.go.Below(targetName)?.Get<Widget>();
        if (placeOf(widget) is not { } place)
        {
            clear();
            return;
        }

        if (savedRc is { } shown && Vector4.Distance(shown, place) < Near)
        {
            return;
        }

        savedWgt = widget;
        if (!catchedTarget && widget != null)
        {
            // Whatever only flits past isn't pointed at.
            (deltaToShowMask, catchedTarget) = (SteadySeconds, true);
            return;
        }

        (savedRc, catchedTarget) = (place, widget != null);
        wgtNotice.Object.Active = goTxt.Active = true;
        pointAt(place);
    }

    private Vector4? placeOf(Widget? widget)
    {
        if (widget is { Object.ActiveInTree: true })
        {
            var middle = Object.ToLocal(widget.Object.ToWorld(new Vector3(widget.Area.Middle, 0)));
            return new Vector4(middle.X, middle.Y, widget.Area.Width, widget.Area.Height);
        }

        var (left, top, right, bottom) = (customRact.X, customRact.Y, customRact.Z, customRact.W);
        return customRact == default || targetName != null ? null : new Vector4((left + right) / 2, (top + bottom) / 2, right - left, top - bottom);
    }

    /// <summary>From beside it, or from above or below, wherever there is more room.</summary>
    private void pointAt(Vector4 place)
    {
        var (x, y, width, height) = (place.X, place.Y, place.Z, place.W);
        var half = UI_PrefabMgr.isBattle() != null ? BattleHeight : InterfaceRoot.ScreenSize.Y / 2;
        var isBeside = InterfaceRoot.ScreenSize.X / 2 + Math.Abs(x) - width > half + Math.Abs(y) - height;

        // Towards the middle of the screen.
        var away = isBeside ? new Vector3(x > 0 ? -1 : 1, 0, 0) : new Vector3(0, y > 0 ? -1 : 1, 0);
        var distance = ((isBeside ? width : height) + wgtNotice.Size.Y) / 2;
        noticeWay.From = new Vector3(x, y, 0) + away * distance;
        noticeWay.To = noticeWay.From + away * Bounce;
        noticeWay.Restart();
        wgtNotice.Object.LocalAngles = new Vector3(0, 0, isBeside ? (x > 0 ? 0 : 180) : y > 0 ? 90 : -90);
    }
}

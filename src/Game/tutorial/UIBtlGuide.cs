namespace Ostrel.Game;

/// <summary>A round or square light around a button of the battle screen, with a text on its inner side.</summary>
public class UIBtlGuide : Component
{
    public enum KEY
    {
        OPEN_HERO_WND = 0,
        DRAG_MONSTER_1 = 1,
        DRAG_MONSTER_2 = 2,
        DRAG_MONSTER_3 = 3,
        DRAG_MONSTER_4 = 4,
        DRAG_MONSTER_5 = 5,
        DRAG_MONSTER_6 = 6,
        DRAG_HERO = 7,
        UP_MONSTER = 8,
        UP_HERO = 9,
        OPEN_COLLECT_MONSTER_LIST = 10,
        UP_WOOD = 11,
        UP_TEK = 12,
        UP_POPULATION = 13,
        WOOD_NOTIFY = 14,
        OPEN_WOOD_MONSTER_WND = 15,
        SEND_WOOD_MONSTER = 16,
        SWITCH_HOME_AND_KING = 17,
        UP_KING_HP = 18,
        UP_KING_ATK = 19,
        UP_KING_REC = 20,
        TREAT_KING = 21,
        USE_KING_SKILL = 22,
        OPEN_INFO_PAN = 23,
        PROMPT_UP = 24,
        INVALID = 25,
    }

    private const float Distance = 125;

    public Label lblTxt;
    public SceneObject scalPin;

    /// <summary>Played when it goes.</summary>
    public TweenScale closeTss;
    public TweenAlpha closeTaa;

    public KEY myKey = KEY.INVALID;

    /// <param name="txtPivot">The corner or side of the text that turns to the button.</param>
    /// <param name="matchTransform">It stays where it is when the button moves.</param>
    public void init(SceneObject tsParemt, KEY key, string text, Pivot txtPivot, float effectScale, bool matchTransform)
    {
        Object.Parent = tsParemt;
        Object.LocalPosition = Vector3.Zero;
        myKey = key;
        (lblTxt.Text, lblTxt.Pivot) = (text, txtPivot);
        scalPin.LocalScale = new Vector3(effectScale, effectScale, 1);

        // A text whose pivot is in its middle hangs below.
        var share = txtPivot == Pivot.Centre ? Pivot.Top.Share() : txtPivot.Share();
        lblTxt.Object.LocalPosition = new Vector3(1 - 2 * share.X, 1 - 2 * share.Y, 0) * Distance;
        if (matchTransform)
        {
            Object.Parent = UI_Root.Instance.go;
        }
    }

    [NoCaller("for templates: a guide's mark that fades")]
    public void StartCloseEffect()
    {
        closeTaa.Restart();
        closeTss.Restart();
    }

    public void OnCloseEffectFinish()
    {
        Logger.Log("OnCloseEffectFinish destroy wnd");
        UI_PrefabMgr.destroyWnd(WND.EFFECT_GUIDE_CIRCLE, WND.EFFECT_GUIDE_SQUARE);
    }
}

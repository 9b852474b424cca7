namespace Ostrel.Game;

// What the player must notice in the middle of a battle.
public partial class UIManager
{
    private static readonly Vector4 warning = new(0.95f, 0.57f, 0.53f, 1), warningFoot = new(0.95f, 0.38f, 0.33f, 1);
    private static readonly Vector4 news = new(0.46f, 1, 1, 1), newsFoot = new(0.02f, 0.70f, 0.87f, 1);

    /// <summary>The sounds that screens ask for by name.</summary>
    private static readonly Dictionary<string, int> AudioKeyDic = new()
    {
        ["CombatModeErr"] = -1918875325,
        ["CombatModeNoMove"] = -1472658552,
        ["MaxNumReached"] = -1584577087,
        ["MoveMonsterTimeout"] = -138215015,
        ["NeedMoreFood"] = -1978910136,
        ["NeedMoreGold"] = -1094177018,
        ["NeedMoreTroop"] = 86086858,
        ["NeedMoreWood"] = 223750553,
        ["guide_txt"] = -1411120828,
        ["king_hp_warning"] = 1971596876,
        ["up_success"] = 1969839207,
        ["up_king_success"] = 1969839207,
        ["up_farmer_success"] = 1968677358,
        ["get_wellcom_gift_105"] = 897323006,
        ["treat_king_success"] = 1971626667,
    };

    /// <summary>A text in the middle of the screen; a later one takes its place.</summary>
    /// <param name="colorYellow">It warns. Otherwise it only tells.</param>
    public static void ShowAlertMsgAtCenter(string str, bool colorYellow) => OpenNote(str, colorYellow).SetAutoClose();

    /// <summary>The same, but it stays until somebody closes it.</summary>
    public static UI_Timer OpenNote(string str, bool colorYellow)
    {
        UI_PrefabMgr.destroyWnd(WND.ALERT_MSG);
        UI_PrefabMgr.showWnd(WND.ALERT_MSG);
        var alert = UI_PrefabMgr.getWndComponent<UI_Timer>(WND.ALERT_MSG);
        alert.lbl.Text = str;
        (alert.lbl.Colour, alert.lbl.LowerColour) = colorYellow ? (warning, warningFoot / warning) : (news, newsFoot / news);
        return alert;
    }

    /// <summary>It stands in the middle now.</summary>
    internal static bool IsNoted(string text) => UI_PrefabMgr.getShownComponent<UI_Timer>(WND.ALERT_MSG)?.lbl.Text == text;

    /// <summary>Something is short, or the king can't do what is asked.</summary>
    /// <param name="num">How much is needed; 0 says nothing of it.</param>
    public static void AlertLabel(EM_BATTLEFIELD_LABEL_ID labelID, int num)
    {
        if (hud == null || !novicePacksStateInLogin)
        {
            return;
        }

        switch (labelID)
        {
            case EM_BATTLEFIELD_LABEL_ID.WOOD:
                alertShortage("NeedMoreWood", num);
                break;
            case EM_BATTLEFIELD_LABEL_ID.GAME_MONEY:
                alertShortage("NeedMoreGold", num);
                break;
            case EM_BATTLEFIELD_LABEL_ID.POPULATION:
                hud.OnAlertPopuLack();
                alertShortage("NeedMoreFood", num);
                break;
            case EM_BATTLEFIELD_LABEL_ID.TROOPS:
                alertShortage("NeedMoreTroop", num);
                break;
            case EM_BATTLEFIELD_LABEL_ID.NO_NEED_TREATMENT_KING:
                ShowAlertMsgAtCenter(Texts.Get("NoNeedTreatment"), true);
                break;
            case EM_BATTLEFIELD_LABEL_ID.NEED_CONTROL_KING_FIRST:
                ShowAlertMsgAtCenter(Texts.Get("NeedGetKingCtlFirst"), true);
                break;
            case EM_BATTLEFIELD_LABEL_ID.MOVE_MONSTER_TIMEOUT:
                ShowAlertMsgAtCenter(Texts.Get("MoveMonsterTimeout"), true);
                break;
        }
    }

    public static void PlayAudioByName(string str)
    {
        if (AudioKeyDic.TryGetValue(str, out var sound) && !AudioManager.isPlaying(sound))
        {
            UISoundManager.playInstead(sound);
        }
    }

    /// <param name="needed">All that it takes, not what is missing.</param>
    internal static string shortageText(string key, int needed) => Texts.Get(key) + remark(string.Format(Texts.Get("NeedMoreRes"), amount(needed)));

    private static void alertShortage(string key, int needed)
    {
        ShowAlertMsgAtCenter(needed == 0 ? Texts.Get(key) : shortageText(key, needed), true);
        PlayAudioByName(key);
    }
}

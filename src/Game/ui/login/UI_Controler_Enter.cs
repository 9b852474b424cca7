using ModelType = Ostrel.ModelType;

namespace Ostrel.Game;

/// <summary>The choice of what to play.</summary>
public partial class UI_Controler_Enter : UI_Window
{
    public const int RL_1V1 = Table.Rule1V1, RL_2V2 = Table.Rule2V2, RL_4V4 = Table.Rule4V4, RL_PVC = Table.RulePVC;

    /// <summary>What was chosen last, for another time.</summary>
    private enum Choice { Room, Personal, Group, Custom, Computer, Race }

    private const float PenaltySeconds = 4;

    private const string LockedFace = "button_plain";

    /// <summary>A newcomer is shown the way until he has played so often.</summary>
    private const int BattlesWithHand = 2;

    private static RoomVisit visit => Session.Current.Part<RoomVisit>();

    public static int ruleID { get => visit.rule; set => visit.rule = value; }
    public static int prevOperation { get => visit.prevOperation; set => visit.prevOperation = value; }
    public static ModelType saveTypeID { get => visit.mode; set => visit.mode = value; }

    /// <summary>Seconds for which the player may not play, because he left others alone.</summary>
    public static int punishSec { get => visit.punishSec; set => visit.punishSec = value; }

    private static float fPunishSec { get => visit.fPunishSec; set => visit.fPunishSec = value; }

    /// <summary>The choices one by one: all of them, with friends, custom rooms, against the computer.</summary>
    public SceneObject[] pages = [];

    /// <summary>Points to a match.</summary>
    public SceneObject handQuickStart;

    /// <summary>Before the very first battle the guided one comes first, and what would lead past it stays away.</summary>
    public SceneObject first;
    public SceneObject[] later = [];

    /// <summary>How often the player fought with two, four and eight.</summary>
    public Label[] battleCounts = [];

    /// <summary>On the cards of fields that are open but that he has never fought on, in the same order.</summary>
    public SceneObject[] newMarks = [];

    /// <summary>What a player of too low a level can't choose yet.</summary>
    public Button[] _2v2Btns = [], _4v4Btns = [];

    private int page;

    /// <summary>Whoever has chosen waits for what he chose.</summary>
    private bool onceTriger;

    public void On1v1_Fast_Clicked() => enter(RL_1V1, ModelType.Personal);

    public void On2v2_Fast_Clicked() => enter(RL_2V2, ModelType.Personal);

    public void On4v4_Fast_Clicked() => enter(RL_4V4, ModelType.Personal);

    public void On2v2GroupClicked() => enter(RL_2V2, ModelType.Group);

    public void On4v4GroupClicked() => enter(RL_4V4, ModelType.Group);

    public void On1v1Clicked() => enter(RL_1V1, ModelType.Custom);

    public void On2v2Clicked() => enter(RL_2V2, ModelType.Custom);

    public void On4v4Clicked() => enter(RL_4V4, ModelType.Custom);

    /// <param name="difficulty">1 alone, 2 with three allies; 3 and 4 the same, easier and harder.</param>
    public void OnPvcClicked(int difficulty)
    {
        if (!onceTriger)
        {
            onceTriger = true;
            ruleID = difficulty % 2 == 1 ? RL_1V1 : RL_4V4;
            App.pvcDifficulty = (byte)difficulty;
            PvC();
        }
    }

    /// <summary>The guided first battle, also for those who know it.</summary>
    public void OnOpenGuildeWnd()
    {
        if (!onceTriger)
        {
            onceTriger = true;
            UIManager.SetGuildSetting();
            PvC();
        }
    }

    public void OnOpenRuleWnd() => UI_PrefabMgr.showWnd(WND.ENTER_RULE);

    /// <summary>Once the one before has faded.</summary>
    public void ShowPage(int which)
    {
        page = which;
        var shown = pages.First(static each => each.Active);
        shown.Need<TweenAlpha>().Play(forward: shown == pages[which]);
    }

    /// <summary>A page has come or gone. Where it has gone, the next one comes.</summary>
    public void TurnPage()
    {
        if (pages[page].Active)
        {
            return;
        }

        for (var i = 0; i < pages.Length; i++)
        {
            pages[i].Active = i == page;
        }

        pages[page].Need<TweenAlpha>().PlayForward();
        var isNew = page == 0 && PlayerManager.player is { } player && player.wins + player.losts < BattlesWithHand;
        var knowsNothing = !UIManager.noviceGainedTag && !UIManager.enteredBattle;
        handQuickStart.Active = isNew && !knowsNothing;
        first.Active = isNew && knowsNothing;
        Array.ForEach(later, thing => thing.Active = !first.Active);
        if (page == 0)
        {
            HeroLobbyController.instance?.CameraHeroBack();
        }
        else
        {
            HeroLobbyController.instance?.CameraHeroPush();
        }
    }

    public void ReturnLobby()
    {
        if (onceTriger)
        {
            return;
        }

        if (page != 0)
        {
            ShowPage(0);
        }
        else
        {
            UI_PrefabMgr.WndReturn();
        }
    }

    /// <summary>Once, wherever the player is by then.</summary>
    public static void ShowPenalty()
    {
        if (punishSec <= 0)
        {
            return;
        }

        (fPunishSec, punishSec) = (punishSec, 0);
        UIManager.CreatMessageBoxAndUpdateTitle(false, true, "", null, true, getPunishAlertDlgTitle, PenaltySeconds);
    }

    protected override void OnCreated()
    {
        App._pvc = false;
        (ruleID, saveTypeID, prevOperation) = (RL_4V4, ModelType.Custom, (int)Choice.Room);
        showLocks(_2v2Btns, RL_2V2, WND.ENTER_LOCK_SMALL_BTN);
        showLocks(_4v4Btns, RL_4V4, WND.ENTER_LOCK_BIG_BTN);
        if (PlayerManager.Instance.playerInfo is { } info)
        {
            int[] battles = [info.wins1v1_ + info.losts1v1_, info.wins2v2_ + info.losts2v2_, info.wins4v4_ + info.losts4v4_];
            foreach (var (label, count) in battleCounts.Zip(battles))
            {
                label.Text = string.Format(Texts.Get(count == 1 ? "enter.battle" : "enter.battles"), count);
            }

            newMarks[0].Active = battles[1] == 0 && !isLocked(RL_2V2);
            newMarks[1].Active = battles[2] == 0 && !isLocked(RL_4V4);
        }

        TurnPage();
        ShowPenalty();
    }

    protected override void OnStarted()
    {
        var hub = UI_TolvManager._instance;
        if (!hub.IsFirstInBat)
        {
            UI_OnlineTimeCtl.OnLoginOk((int)hub.onlineSec);
            hub.IsFirstInBat = true;
        }
    }

    /// <summary>The largest field that a player may fight on at one level and not yet at the other; none if there is none.</summary>
    internal static string? FieldOpenedBetween(int before, int now) =>
        new[] { (RL_4V4, "enter.4v4"), (RL_2V2, "enter.2v2") }.Where(field => before < neededLevel(field.Item1) && now >= neededLevel(field.Item1))
            .Select(static field => Texts.Get(field.Item2)).FirstOrDefault();

    private static int neededLevel(int rule) => ComputeContext.scriptDataManager.comData is not { } settings ? 0
        : rule switch { RL_2V2 => settings.join2v2needlevel_, RL_4V4 => settings.join4v4needlevel_, _ => 0 };

    private static bool isLocked(int rule) => PlayerManager.player?.level < neededLevel(rule);

    /// <param name="first">The lock of the first button; the others have small ones.</param>
    private static void showLocks(Button[] buttons, int rule, WND first)
    {
        foreach (var button in buttons.Where(_ => isLocked(rule)))
        {
            // It is no invitation, and all that are locked look alike. Whoever presses it is told what is missing.
            var face = button.Need<Image>();
            (face.Picture, face.Grey, face.Colour) = (LockedFace, true, button.UnusableColour);
            var text = button.Object.GetAllInTree<Label>(true).First();
            (text.Text, text.Colour, text.Outline) = (string.Format(Texts.Get("enter.level"), neededLevel(rule)), Styles.Colour("ink"), 0);
            UI_PrefabMgr.getPrefab(button == buttons[0] ? first : WND.ENTER_LOCK_SMALL_BTN).Copy(parent: button.Object);
        }
    }

    private static string getPunishAlertDlgTitle()
    {
        fPunishSec -= Frame.Delta;
        return fPunishSec < 1 ? "" : string.Format(Texts.Get("PlayerBtlEnterPunishAlert"), UI_Controler_Planting.getTimeResult((int)fPunishSec));
    }

    private void enter(int rule, ModelType mode)
    {
        if (onceTriger)
        {
            return;
        }

        if (isLocked(rule))
        {
            UIManager.CreatMessageBox(false, string.Format(Texts.Get("EnterLockTag"), neededLevel(rule)), null, 1);
            return;
        }

        UIManager.LeaveBattleFor(rule, mode, () =>
        {
            onceTriger = true;
            UI_WndReadyControler.ClearFaileSavePack();
            ruleID = rule;
            goToRoom(mode);
        });
    }
}

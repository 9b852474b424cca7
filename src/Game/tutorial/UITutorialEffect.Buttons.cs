/*
 * Turns the guide's requests into changes on the battle screen. dragEffect and clickEffect first
 * clear the current note through fallSilent, then find their target by monster name or ButtonType
 * with cardOf, buttonOf or one of the window properties; a target that isn't found is passed over
 * without an error. The show methods hide a control or bring it back, while the enable methods
 * leave it in its place and only switch its state. A further ButtonType with a button of its own
 * needs an arm in buttonOf, and the default branches of clickEffect and closeEffect then reach it.
 */
namespace Ostrel.Game;

// The battle screen's buttons: which there are, which can be used, and what the guide points at.
public sealed partial class UITutorialEffect
{
    private const string HeroMark = "h_";
    private const string SwitchSign = "_tutorial_switch";

    /// <summary>So long a button that was never explained before can't be pressed: the player is to read first.</summary>
    private const float ReadingSeconds = 3;

    /// <summary>By <see cref="ButtonType"/>: the guide has pointed at it once.</summary>
    private readonly bool[] clickedBtn_ = new bool[100];

    /// <summary>
    /// Null while the window isn't visible, so guide marks meant for a closed window are dropped
    /// and not kept for later.
    /// </summary>
    private static UI_WndWoodMonsterControler? woodWindow => window<UI_WndWoodMonsterControler>(WND.CHOOSE_WOOD_MONSTER);

    private static UI_ControlerBtlCollectedMonster? slotWindow => window<UI_ControlerBtlCollectedMonster>(WND.WND_BTL_SEL_MONSTER);

    /// <summary>
    /// An empty name returns before fallSilent, so the current note stays. A name without a card
    /// still clears the note, though nothing is marked.
    /// </summary>
    public void dragEffect(string? monsterName, int txtID, bool effectAutoClose)
    {
        if (string.IsNullOrEmpty(monsterName))
        {
            return;
        }

        fallSilent();
        if (isHero(monsterName))
        {
            btlCtl.SetChooseHeroBtnIcoName(monsterName);
        }

        cardOf(monsterName)?.SetDragAni(textOf(txtID), effectAutoClose);
    }

    public void closeDragEffect(string? monsterName) => cardOf(monsterName)?.HideDragGuide();

    /// <summary>
    /// The order of the cases matters: a guard that fails lets the button fall through to a later
    /// case or to the default.
    /// </summary>
    public void clickEffect(int txtID, bool effectAutoClose, ButtonType button, string? monsterName)
    {
        var text = textOf(txtID);
        fallSilent();
        switch (button)
        {
            case ButtonType.UpgradeOnMenu:
                btlCtl.menuUpItem?.SetGuideAni(text, effectAutoClose);
                break;
            case ButtonType.SelectMonstInSlot:
                slotWindow?.SetGuideAni(monsterName, text, effectAutoClose);
                break;
            // Without a name this ends in the default, where buttonOf gives null and nothing is
            // marked.
            case ButtonType.SelectWoodMonster when !string.IsNullOrEmpty(monsterName):
                woodWindow?.SetGuideAni(monsterName, text, effectAutoClose);
                break;
            // The king's buttons are marked only in king mode and the monster slot only outside
            // it; in the other mode the request is dropped.
            case ButtonType.HealKing or ButtonType.UpgradeKingHealth or ButtonType.UpgradeKingAttack or ButtonType.UpgradeKingRegeneration
                when !UI_Controler_BattleField.kingModeStore:
            case ButtonType.MonsterSlot when UI_Controler_BattleField.kingModeStore:
                break;
            case ButtonType.MonsterSlot:
                // The other cards stay dark.
                btlCtl.btnCreatMonster[^1].SetActive(true, 0);
                btlCtl.btnCreatMonster[^1].SetGuideAni(text, effectAutoClose);
                break;
            // The first mark on one of these five holds the button for ReadingSeconds. A second
            // one, or one that closes by itself, takes the default and doesn't wait.
            case ButtonType.SummonWood or ButtonType.UpgradeFood or ButtonType.UpgradeLumbering or ButtonType.OpenPlayerInfo or ButtonType.Prophsy
                when !effectAutoClose && !clickedBtn_[(int)button]:
                buttonOf(button, monsterName)?.SetGuideAniWait(text, ReadingSeconds, false);
                break;
            default:
                buttonOf(button, monsterName)?.SetGuideAni(text, effectAutoClose);
                break;
        }

        // Set on all paths, even where nothing was marked, but read only for the five buttons
        // above. The enum's value is the index, so it must stay below 100.
        clickedBtn_[(int)button] = true;
    }

    /// <summary>
    /// Looks the target up anew, so MonsterToBuild needs the same name as when it was marked. The
    /// note stays open.
    /// </summary>
    public void closeEffect(ButtonType button, string? monsterName)
    {
        switch (button)
        {
            case ButtonType.UpgradeOnMenu:
                btlCtl.menuUpItem?.goGuideAni?.Active = false;
                break;
            case ButtonType.SelectMonstInSlot when !string.IsNullOrEmpty(monsterName):
                slotWindow?.CloseGuideAni();
                break;
            case ButtonType.SelectWoodMonster:
                woodWindow?.CloseGuideAni();
                break;
            default:
                buttonOf(button, monsterName)?.HideGuide();
                break;
        }
    }

    public void enableBuildBar(OpenOrClose op, string? ignoreMonsterName)
    {
        foreach (var card in btlCtl.btnCreatMonster)
        {
            // Close with "1_jiaoying" leaves just the cards of that name usable. The null test
            // keeps a card whose strName is null from matching when no name is given.
            card.SetActive(op == OpenOrClose.Open || (ignoreMonsterName != null && ignoreMonsterName == card.strName), 0);
        }

        // Happens for Open as well, so a caller who wants the hero button must call showHeroBar
        // afterwards.
        showHeroBar(OpenOrClose.Close);
    }

    public void showMonsterSlot(OpenOrClose op) => show(btlCtl.btnCreatMonster[^1].Object, op);

    public void showPlayerInfoBtn(OpenOrClose op) => show(btlCtl.goInfoBtn.Object, op);

    public void showHeroBar(OpenOrClose op)
    {
        if (op == OpenOrClose.Open)
        {
            btlCtl.SetKingMode(false);
        }

        show(btlCtl.btnChooseHero.Object, op);
    }

    public void showSummonButton(OpenOrClose op) => show(btlCtl.btnOpenWoodMonsterWnd.Object, op);

    /// <summary>Against the computer there is nobody to talk to.</summary>
    public void showChatButton(OpenOrClose op)
    {
    }

    public void showProphesyButton(OpenOrClose op) => show(btlCtl.btnRandom.Object, op);

    /// <summary>When it comes, a hand says what it is for.</summary>
    public void showViewSwitchButton(OpenOrClose op)
    {
        show(btlCtl.btnSwitchHomeAndKing, op);
        // Looking for the named child keeps repeated Open calls from stacking hands; once
        // onViewSwitch has removed it, the next Open adds a new one.
        if (op == OpenOrClose.Open && btlCtl.btnSwitchHomeAndKing.Child(SwitchSign) == null)
        {
            var sign = pointAt(btlCtl.btnSwitchHomeAndKing, Texts.Get("guide.king"));
            sign.Name = SwitchSign;
            sign.Add<UI_Timer>().Setup(0);
        }
    }

    /// <summary>Then the hand has done its work.</summary>
    public void onViewSwitch() => btlCtl.btnSwitchHomeAndKing.Child(SwitchSign)?.ReleaseNow();

    public void showBuildLumbermenButton(OpenOrClose op) => show(btlCtl.btnFarmer.Object, op);

    public void showUpgradeLumberingButton(OpenOrClose op) => show(btlCtl.btnWood.Object, op);

    public void showUpgradeFoodButton(OpenOrClose op) => show(btlCtl.btnPopulation.Object, op);

    public void enableBuildLumbermenButton(OpenOrClose op) => enable(btlCtl.btnFarmer, "ico-farmer", op);

    public void enableUpgradeLumberingButton(OpenOrClose op) => enable(btlCtl.btnWood, "ico-wood", op);

    public void enableUpgradeFoodButton(OpenOrClose op) => enable(btlCtl.btnPopulation, "ico-people", op);

    public void enableSummonButton(OpenOrClose op) => btlCtl.btnOpenWoodMonsterWnd.SetActive(op == OpenOrClose.Open, 0);

    /// <summary>
    /// The sign becomes a child of the thing it points at; the caller gets it back to name it,
    /// adjust it or release it later.
    /// </summary>
    private static SceneObject pointAt(SceneObject thing, string text)
    {
        var sign = Templates.Load("ui/battle/guide/sign").Copy(parent: thing);
        UI_BattlefieldBtn.write(sign, text);
        return sign;
    }

    /// <summary>
    /// The thing must have a parent, but the parent needs no GridLayout.
    /// </summary>
    private static void show(SceneObject thing, OpenOrClose op)
    {
        thing.Active = op == OpenOrClose.Open;

        // Its neighbours make room.
        thing.Parent!.Get<GridLayout>()?.LayOutSoon();
    }

    /// <summary>
    /// Both pictures must exist under matching names: "ico-wood" turns into "ico-wood-gray" when
    /// closed.
    /// </summary>
    private static void enable(UI_BattlefieldBtn button, string picture, OpenOrClose op)
    {
        button.SetActive(op == OpenOrClose.Open, 0);
        button.Sprite?.Picture = op == OpenOrClose.Open ? picture : picture + "-gray";
    }

    private static T? window<T>(WND which) where T : class => UI_PrefabMgr.getWndVisable(which) ? UI_PrefabMgr.getWndComponent<T>(which) : null;

    private static bool isHero(string monsterName) => monsterName.StartsWith(HeroMark, StringComparison.Ordinal);

    /// <summary>The card that builds a kind; heroes have one of their own.</summary>
    private UI_BattlefieldBtn? cardOf(string? monsterName) =>
        string.IsNullOrEmpty(monsterName) ? null : isHero(monsterName) ? btlCtl.btnChooseHero : Array.Find(btlCtl.btnCreatMonster, card => card.strName == monsterName);

    /// <summary>
    /// Null means there is nothing to mark: menu and window buttons are handled by the callers' own
    /// cases, and a MonsterToBuild may have no name or no matching card. Unlike cardOf, the search
    /// here leaves out the last card.
    /// </summary>
    private UI_BattlefieldBtn? buttonOf(ButtonType button, string? monsterName) => button switch
    {
        ButtonType.SummonWood => btlCtl.btnOpenWoodMonsterWnd,
        ButtonType.HealKing => btlCtl.btnKingTreatment,
        ButtonType.UpgradeKingHealth => btlCtl.btnKingLife,
        ButtonType.UpgradeKingAttack => btlCtl.btnKingAtk,
        ButtonType.UpgradeKingRegeneration => btlCtl.btnKingRecovery,
        ButtonType.BuildLumbermen => btlCtl.btnFarmer,
        ButtonType.UpgradeFood => btlCtl.btnPopulation,
        ButtonType.UpgradeLumbering => btlCtl.btnWood,
        ButtonType.OpenPlayerInfo => btlCtl.goInfoBtn,
        ButtonType.MonsterSlot => btlCtl.btnCreatMonster[^1],
        ButtonType.Prophsy => btlCtl.btnRandom,

        // The player's own card isn't one of those that are dealt.
        ButtonType.MonsterToBuild when !string.IsNullOrEmpty(monsterName) => Array.Find(btlCtl.btnCreatMonster[..^1], card => card.strName == monsterName),
        _ => null,
    };
}

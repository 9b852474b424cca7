/*
 * Runs the panel in which a hero is picked for the battle screen, which hands itself over in Init.
 * Show slides the panel in, OnItemClicked marks a card and passes its name to the screen's hero
 * button, and OnCloseBtnClicked slides the panel out. Two cards are remembered: the one marked
 * last, and the one that is fixed once the hero stands in the field. Until then the fixed one is
 * null and each click on an owned hero moves the choice.
 */
namespace Ostrel.Game;

/// <summary>Chooses the hero of a battle. Once he stands in the field the choice is fixed, and other cards only tell about theirs.</summary>
public partial class UI_WndHeroController : Component
{
    public UI_BattlefieldBtn[] itemList = [];

    /// <summary>Forward it comes in, in reverse it goes.</summary>
    public TweenPosition tweener;
    public Image portrait;
    public Label lblHeroName, lblSkillType, lblSkillNames;

    private UI_Controler_BattleField screen;
    private UI_BattlefieldBtn? currentChoosenHeroItem, prevPressHeroItem;
    /// <summary>
    /// showMode is the state aimed at, tweening says the slide is still under way; Show needs both
    /// to be false, closing only needs showMode.
    /// </summary>
    private bool showMode, tweening;

    public bool isOpen => showMode;

    public void Init(UI_Controler_BattleField ctlBtl)
    {
        screen = ctlBtl;
        var owned = PlayerManager.Instance.heroEquipmentPacks.Select(static pack => pack.heroname_).ToHashSet();
        // Cards and heroes are paired by index, and Zip ends with the shorter list, so surplus
        // cards are left untouched.
        foreach (var (card, hero) in itemList.Zip(UIAction.Instance.getHeros()))
        {
            card.SetIco(hero.name);
            card.strName = hero.name;
            card.LabelA?.Text = $"{hero.gold}";
            card.lockedHero = !owned.Contains(hero.name);
            card.padlock?.Active = card.lockedHero;
            card.SetActive(!card.lockedHero, 0);
        }

        Object.Active = false;
    }

    /// <summary>Gold comes and goes.</summary>
    public void ShowWhetherPaid()
    {
        foreach (var (card, hero) in itemList.Zip(UIAction.Instance.getHeros()))
        {
            // Once the hero stands, prices no longer depend on the gold at hand and take the
            // payable colour.
            card.LabelA?.Colour = UI_BtlCards.heroStands ? screen.cards.payable : screen.cards.ColourOf(hero.gold);
        }
    }

    public void Show()
    {
        if (tweening || showMode)
        {
            return;
        }

        UI_PrefabMgr.destroyWnd(WND.DETIAL_INFO);
        showMode = tweening = true;
        Object.Active = true;
        ShowWhetherPaid();
        tweener.PlayForward();
        if (prevPressHeroItem == null && screen.btnChooseHero.strName is { Length: > 0 } ready)
        {
            // His card may have him from the last battle.
            prevPressHeroItem = Array.Find(itemList, item => item.strName == ready);
            prevPressHeroItem?.SetAsSelected(true);
        }

        if (UI_BtlCards.heroStands)
        {
            // The card marked when the hero went into the field becomes the fixed one; ??= keeps
            // it from being replaced on later openings.
            currentChoosenHeroItem ??= prevPressHeroItem;
        }

        SetupHeroInfo((prevPressHeroItem ?? itemList[0]).strName);
    }

    public void OnItemClicked(UI_BattlefieldBtn item)
    {
        SetupHeroInfo(item.strName);
        // A locked hero can be read about, but the mark and the button stay as they were; in a
        // replay he can be marked too.
        if (item.lockedHero && !screen.replay)
        {
            return;
        }

        // The fixed card keeps its mark while others are looked at. With A fixed, clicking B
        // leaves A marked; clicking C then unmarks B only.
        if (prevPressHeroItem != currentChoosenHeroItem)
        {
            prevPressHeroItem?.SetAsSelected(false);
        }

        item.SetAsSelected(true);
        prevPressHeroItem = item;
        if (screen.replay || !UI_BtlCards.heroStands)
        {
            screen.SetChooseHeroBtnIcoName(item.strName);
        }
    }

    public void OnCloseBtnClicked()
    {
        if (!showMode)
        {
            return;
        }

        // Looking around ends here: with A fixed and C marked last, C loses its mark and the
        // details return to A. Clearing prevPressHeroItem lets Show find the card again by the
        // button's name.
        if (prevPressHeroItem != currentChoosenHeroItem)
        {
            if (currentChoosenHeroItem != null)
            {
                prevPressHeroItem?.SetAsSelected(false);
                prevPressHeroItem = null;
                SetupHeroInfo(currentChoosenHeroItem.strName);
            }
            else if (UI_BtlCards.heroStands)
            {
                // The hero was placed while the panel was open, so the card marked last is now the
                // fixed one.
                currentChoosenHeroItem = prevPressHeroItem;
            }
        }

        showMode = false;
        tweening = true;
        UI_PrefabMgr.destroyWnd(WND.DETIAL_INFO);
        tweener.PlayReverse();
    }

    public void OnTweenerFinished()
    {
        tweening = false;
        // Serves both directions: the panel stays active after sliding in and is switched off only
        // after sliding out, so the slide remains visible.
        Object.Active = showMode;
    }

    private void SetupHeroInfo(string heroName)
    {
        // A name without data leaves the details of the hero shown before.
        if (UIAction.Instance.getMonsterBasic(heroName) is { } hero)
        {
            portrait.Picture = hero.name;
            lblHeroName.Text = Texts.Get(hero.name);
            lblSkillType.Text = Texts.Get($"AttackType{hero.attackType}");
            lblSkillNames.Text = string.Join('\n', hero.skillNames!.Select(static skill => $"[={skill}] {Texts.Get(skill)}"));
        }
    }
}

namespace Ostrel.Game;

/// <summary>Brings what the cards build into the field, and says why not. With it: the heroes to choose from, and the end of the time to build.</summary>
public class UI_BtlBuilding : UI_BtlPart
{
    private const string HeroMark = "h_";
    private const int OwnCard = 7;
    private const int HeroEntry = 20;

    /// <summary>Points to the build area.</summary>
    public SceneObject arrow;

    /// <summary>Begins the fight at once.</summary>
    public SceneObject ready;

    /// <summary>Made when it is first needed.</summary>
    public UI_WndHeroController? heroes;

    /// <summary>The kind in the own card, and whether one was built already.</summary>
    public short ownKind;
    public bool isOwnBuilt;

    private bool isArmourNoted;

    /// <summary>In the training modes the player can begin the fight himself.</summary>
    private static bool canHurry => screen.isTraining && App.pvcDifficulty is 3 or 4;

    private static string savedHeroKey => screen._myPlayer.playerID + "saved_hero_name";

    /// <summary>Leads to the kind that he has built with his own card in the last battle among people.</summary>
    private static string savedOwnKey => screen._myPlayer.playerID + "own_fighter";

    /// <summary>The hero that he built last stands ready, if he owns him: on another server somebody else has had his number.</summary>
    public void OfferLastHero()
    {
        if (Preferences.GetText(savedHeroKey) is { Length: > 0 } hero && PlayerManager.Instance.getHeroEquipment(hero) != null)
        {
            screen.cards.SetHero(hero);
        }
    }

    /// <summary>Only one kind a battle: whoever starts his game anew amid one finds it in the card again.</summary>
    public void RecallOwnFighter()
    {
        if (!Session.Current.Part<RoomVisit>().isCalledBack)
        {
            Preferences.Remove(savedOwnKey);
        }
        else if (Preferences.GetText(savedOwnKey) is { Length: > 0 } built && UIAction.Instance.getMonsterBasic(built) is { } kind)
        {
            screen.cards.SetOwn(kind.name, kind.gold);
            (ownKind, isOwnBuilt) = (kind.mID, true);
        }
    }

    public void ShowReady(bool isTimeToBuild) => ready.Active = isTimeToBuild && canHurry;

    public void HurryUp()
    {
        ready.Active = false;
        View.PlayerManager.Instance.CurrentPlayer?.DebugStartNow();
    }

    /// <summary>In the fight nothing can be built.</summary>
    public void Allow(bool active)
    {
        screen.cards.hero.SetActive(active, 0);
        foreach (var card in screen.cards.cards)
        {
            card.SetActive(active, 0);
        }

        if (heroes.Alive())
        {
            allowHeroes(heroes, active);
        }
    }

    /// <summary>Whether the player sees where he builds; an arrow shows the way if he doesn't.</summary>
    public bool SeesArea()
    {
        if (ComputeContext.battleManager.table == null || screen.replay)
        {
            return false;
        }

        if (PlayerController.isBarracksVisible(out var angle))
        {
            return true;
        }

        arrow.Active = true;
        arrow.LocalAngles = new Vector3(0, 0, angle);
        arrow.Need<TweenScale>().Restart();
        return false;
    }

    public void HideArrow() => arrow.Active = false;

    public void DropFighter(string kindName, int card)
    {
        var isHero = kindName.StartsWith(HeroMark, StringComparison.Ordinal);
        if (canBuild(kindName, isHero))
        {
            View.PlayerManager.Instance.CurrentPlayer?.onUIBuildMonsterEvent(Touches.Position.X, Touches.Position.Y, kindName, isHero, card);
        }
    }

    /// <summary>Where there is room.</summary>
    public void BuildAnywhere(string kindName, bool isHero, int card)
    {
        if (ComputeContext.battleManager.table is { isTutorial: false } && canBuild(kindName, isHero))
        {
            View.PlayerManager.Instance.CurrentPlayer?.onUISmartBuildMonsterEvent(kindName, isHero, card);
        }
    }

    /// <param name="built">None when nothing was built.</param>
    public void OnBuilt(int card, Monster? built)
    {
        screen.tuhook.buildFinishedAction(built);
        if (built != null)
        {
            noteArmour(built);
            if (UI_Controler_BattleField.isNormalMode)
            {
                screen.cards.HideDragHints();
            }

            if (card == OwnCard && !screen.replay)
            {
                rememberOwnFighter(built);
            }
        }

        switch (card)
        {
            case >= 1 and <= OwnCard:
                screen.cards.cards[card - 1].ShowFlash();
                return;
            case HeroEntry:
                heroes?.OnCloseBtnClicked();
                break;
            case 0:
                screen.cards.hero.ShowFlash();
                break;
            default:
                return;
        }

        if (built != null && !screen.replay)
        {
            Preferences.SetText(savedHeroKey, built.basicName);
        }
    }

    /// <summary>The player's own, once he stands in the field.</summary>
    public static Monster? hero => UIAction.Instance.getPlayerMonsters(true, false).Find(static fighter => fighter.isHero);

    /// <summary>While none stands one chooses; later the card leads to him and his next level.</summary>
    public void OpenHeroes()
    {
        if (heroes is not { isOpen: true })
        {
            screen.CloseSheets();
        }

        if (!screen.replay && screen.roundCountDown > 0 && hero is { } standing)
        {
            View.PlayerManager.Instance.CurrentPlayer?.selectCallback(standing, false, out _, true, null, 0);
            return;
        }

        if (UI_Controler_BattleField.isNormalMode)
        {
            // The sheet of heroes rises over the card that the hand points at.
            screen.cards.own.HideGuide();
        }

        LoadHeroes();
        heroes?.Show();
    }

    public void LoadHeroes()
    {
        if (heroes.Alive())
        {
            return;
        }

        heroes = UI_PrefabMgr.getPrefab(WND.BTL_CHOOSE_HERO).Copy(parent: screen.Object).Need<UI_WndHeroController>();
        heroes.Init(screen);
        allowHeroes(heroes, screen.roundCountDown > 0);
    }

    private static void allowHeroes(UI_WndHeroController heroes, bool active)
    {
        foreach (var hero in heroes.itemList)
        {
            if (!hero.lockedHero)
            {
                hero.SetActive(active, 0);
            }
        }
    }

    private static bool canBuild(string kindName, bool isHero)
    {
        if (!screen.tuhook.preDragToBuildAction(kindName))
        {
            return false;
        }

        UI_PrefabMgr.destroyWnd(WND.DETIAL_INFO);
        var kind = UIAction.Instance.getMonsterBasic(kindName);
        if (kind == null || ComputeContext.battleManager.table == null)
        {
            return false;
        }

        if (isHero && View.PlayerManager.Instance.CurrentPlayer?.isHeroCreated() == true)
        {
            UIManager.ShowAlertMsgAtCenter(Texts.Get("ChooseHeroExist"), true);
            return false;
        }

        // A fighter's card has asked for his gold already.
        var player = screen._myPlayer;
        if (isHero && player.golds < kind.gold)
        {
            UIManager.ShowAlertMsgAtCenter(UIManager.shortageText("NeedMoreGold", kind.gold), true);
            return false;
        }

        if (player.maxFoods - player.foods < kind.food)
        {
            screen.economy.PointToFood();
            UIManager.ShowAlertMsgAtCenter(Texts.Get("NeedMoreFood"), true);
            return false;
        }

        return true;
    }

    /// <summary>Once in a battle: creeps are harder to hurt in a part of some maps.</summary>
    private void noteArmour(Monster built)
    {
        if (isArmourNoted)
        {
            return;
        }

        if (AstarViewCompute.XAlongArmor < 1)
        {
            isArmourNoted = true;
        }
        else if (AstarObstacles.inArmorPlane(AstarDef.pointToGrid(built.logicPosV2)))
        {
            isArmourNoted = true;
            screen.showNote(Texts.Get("guide_txt_121"));
            TutorialIDHelper.playAudio2d(121);
        }
    }

    /// <summary>What the player likes to build comes first the next time.</summary>
    private void rememberOwnFighter(Monster built)
    {
        if (!App._pvc && !isOwnBuilt)
        {
            PlayerManager.player.postMsg(LogicInfo.MsgDir.UI2Logic, LogicInfo.MsgID.RepSelectMonster, LogicInfo.MsgLevel.CannotDiscard, true, built.monsterBasic.mID);
            Preferences.SetText(savedOwnKey, built.basicName);
        }

        isOwnBuilt = true;
        var order = UI_ControlerBtlCollectedMonster.readFromLocalPlayerprefs();
        order.Remove(built.basicName);
        Preferences.SetText(UI_ControlerBtlCollectedMonster.playerPrefsCollectedMonster, string.Join(',', order.Prepend(built.basicName)));
    }
}

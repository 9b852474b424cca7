namespace Ostrel.Game;

/// <summary>
/// The battle screen, one for each battle. Each of its parts is a component with a template of its own, and keeps what it shows. Here stands what
/// concerns several of them; in the other file the names by which everybody else calls them.
/// </summary>
public partial class UI_Controler_BattleField : UI_Window
{
    private const int BeginnerLevel = 5;

    public UI_MiniMap minimap;
    public UI_BtlPurse purse;
    public UI_BtlKingBars kingBars;
    public UI_BtlClock clock;
    public UI_BtlRounds rounds;
    public UI_BtlLines lines;
    public UI_BtlPlayers players;
    public UI_BtlWords words;
    public UI_BtlPause pause;
    public UI_BtlModes modes;
    public UI_BtlCreeps creeps;
    public UI_BtlEconomy economy;
    public UI_BtlCards cards;
    public UI_BtlBuilding building;
    public UI_BtlKingTools kingTools;
    public UI_BtlMenu menu;

    public UITutorialHook tuhook;
    public UITutorialEffect tueffect;

    public Player _myPlayer;
    public int myPosition;
    public bool replay;

    private BattleEnd end;

    /// <summary>Outside the guided first battle everything is shown and explained by the screen itself.</summary>
    internal static bool isNormalMode => UIManager.novicePacksStateInLogin;

    /// <summary>Against the computer; in the guided first battle the guide says what can be done.</summary>
    internal bool isTraining => App._pvc && isNormalMode && !replay;

    /// <summary>How much of the battle's time passes in this picture. A record may run faster, and a break would bring creeps and skills for nothing.</summary>
    internal float battleSeconds => (isTraining || replay) && App._pvcPaused ? 0 : Frame.Delta * (int)FrameManager.playSpeed;

    internal static SeatedPlayers seats => Session.Current.Part<SeatedPlayers>();

    /// <summary>The battle is left: no rule of the guide reaches the screen any more.</summary>
    public void FiniGuide()
    {
        TuMain.endTutorial();
        tueffect = new UITutorialEffect(this);
        tuhook = new UITutorialHook();
    }

    /// <param name="step">3 for a round, 6 for a duel.</param>
    public void OnBuildStart(LevelInfo levelInfo, byte step)
    {
        tuhook.buildStartAction();
        (clock.secondsLeft, clock.wave) = (UI_BtlClock.Unknown, levelInfo.level);
        OnMenuCloseClicked(true);
        forgetRefusal();
        var isGuideSpeaking = levelInfo.level == 1 && ComputeContext.battleManager.table?.isTutorial == true;
        rounds.Begin(levelInfo, step == (byte)CommandLayer.RoundStep.PKBuilding, !isGuideSpeaking);
        creeps.BeginRound(levelInfo.level);
        building.ShowReady(true);
    }

    public void SetLabel(UIManager.EM_BATTLEFIELD_LABEL_ID labelID, int num)
    {
        switch (labelID)
        {
            case UIManager.EM_BATTLEFIELD_LABEL_ID.WAVE_OF_ATTACKS:
                clock.ShowRound(num);
                break;
            case UIManager.EM_BATTLEFIELD_LABEL_ID.ATTACK_COUNT_DOWN:
                countDown(num);
                break;
            case UIManager.EM_BATTLEFIELD_LABEL_ID.MONSTER_WEST:
                clock.ShowWest(num);
                break;
            case UIManager.EM_BATTLEFIELD_LABEL_ID.MONSTER_EAST:
                clock.ShowEast(num);
                break;
        }
    }

    public void SetBtnActive(UIManager.EM_BATTLEFIELD_BTN_ID btnID, bool active, float fCD)
    {
        var guided = tuhook.preShowKingOpMenuAction();
        switch (btnID)
        {
            case UIManager.EM_BATTLEFIELD_BTN_ID.BTN_DRAG_CHOOSE_HERO:
                building.Allow(active);
                break;
            case UIManager.EM_BATTLEFIELD_BTN_ID.BTN_KING_SKILL:
                btnKingSkill.SetActive(active, fCD);
                break;
            case UIManager.EM_BATTLEFIELD_BTN_ID.BTN_KING_CATCH:
                btnKing.SetActive(active, 0);
                break;
            case UIManager.EM_BATTLEFIELD_BTN_ID.BTN_KING_TREATMENT:
                setKingTool(btnKingTreatment, guided?.showHeal);
                break;
            case UIManager.EM_BATTLEFIELD_BTN_ID.BTN_KING_INCREASE_LIFE:
                setKingTool(btnKingLife, guided?.showUpgradeHealth);
                break;
            case UIManager.EM_BATTLEFIELD_BTN_ID.BTN_KING_INCREASE_ATK:
                setKingTool(btnKingAtk, guided?.showUpgradeAttack);
                break;
            case UIManager.EM_BATTLEFIELD_BTN_ID.BTN_KING_INCREASE_RECOVERY:
                setKingTool(btnKingRecovery, guided?.showUpgradeRegeneration);
                break;
        }

        void setKingTool(UI_BattlefieldBtn tool, bool? allowed)
        {
            if (allowed == null || allowed == active)
            {
                tool.SetActive(active, 0);
            }
        }
    }

    /// <summary>Shows a press that a record has.</summary>
    /// <param name="index">1 for lumberjacks, 2 for axes, 3 for food.</param>
    public void BtnAniForReplay(int index)
    {
        var pressed = index switch { 1 => btnFarmer, 2 => btnWood, 3 => btnPopulation, _ => null };
        if (pressed is { ani.selfWorking: false })
        {
            pressed.ani.Enabled = true;
            pressed.ani.Show();
            UI_PrefabMgr.showWnd(WND.HAND_POINT_NOTIFY);
            UI_PrefabMgr.getWndComponent<UI_HandPointNotify>(WND.HAND_POINT_NOTIFY).Setup(pressed.Object.Position);
        }
    }

    /// <summary>The back key gives up the fighter in hand, or closes what lies over the field, or goes back from the king to the lane.</summary>
    /// <returns>False when nothing did.</returns>
    public bool GoBack()
    {
        if (replay)
        {
            return false;
        }

        if (AgentMoveController.isMoving)
        {
            AgentMoveController.cancel();
            return true;
        }

        if (players.isOpen)
        {
            players.Hide();
            return true;
        }

        if (words.Close() || closeSheet())
        {
            return true;
        }

        if (!modes.isKing)
        {
            return false;
        }

        // A window that lies over his tools goes first.
        if (!UI_WayOut.GoBack())
        {
            modes.Switch();
        }

        return true;
    }

    public void OnBtlSceneClicked()
    {
        players.Hide();
        OnMenuCloseClicked(true);
        InputManager.Instance.notifyClickEvent();
    }

    /// <summary>The player turns to something else than the fighter that he moves.</summary>
    public void OnBtlBtnPress()
    {
        tuhook.moveStateEndAction(null);
        AgentMoveController.cancel();
    }

    /// <summary>A text in the middle of the screen, for some seconds.</summary>
    public void showNote(string text)
    {
        UI_PrefabMgr.destroyWnd(WND.ALERT_MSG);
        UI_PrefabMgr.showWnd(WND.ALERT_MSG);
        var note = UI_PrefabMgr.getWndComponent<UI_Timer>(WND.ALERT_MSG);
        note.Setup(0);
        note.lbl.Text = text;
    }

    protected override void OnCreated()
    {
        Logger.Log("awake");
        UI_PrefabMgr.ctlBtl = this;
        UI_SaveUIRootGameObject.bkg();
        replay = ComputeContext.battleManager._replay;
        _myPlayer = PlayerManager.player;
        myPosition = _myPlayer.position;
        UI_WndReadyControler.ClearFaileSavePack();
        UIManager.enteredBattle |= !replay;
        tueffect = new UITutorialEffect(this);
        tuhook = new UITutorialHook();
        offerTools(isNormalMode);
        if (!isNormalMode)
        {
            TuMain.startTutorial(TuMain.BattleID.First, tuhook, tueffect);
        }
        else if (!replay)
        {
            rounds.HintAtOwnFighter(_myPlayer);
        }

        beginParts();

        // What players said while the map loaded is heard at once, and needs their names.
        seats.Take(ComputeContext.battleManager.table);
        listen();

        // The link may have broken while the map loaded.
        SetOnlineNotice(!ComputeContext.battleManager.networkDisconnected_);
        OnMenuCloseClicked(true);
    }

    protected override void OnStarted()
    {
        if (UI_WndFinalControler.pvc || replay)
        {
            UI_Controler3DLoading.StartCloseTaa();
        }

        minimap.UpdateMapCamFream();
        if (!replay && isNormalMode)
        {
            building.OfferLastHero();
            if (!App._pvc)
            {
                building.RecallOwnFighter();
            }
        }

        economy.ShowCosts();
        if (isNormalMode)
        {
            economy.ShowWhatCanBeBought();
        }

        // While the others build, whoever has been away finds an empty field and nothing to build with.
        if (!replay && !UI_WndFinalControler.pvc && Session.Current.Part<RoomVisit>().isCalledBack)
        {
            AddAlertMsg(Texts.Get("SystemMsgTitle") + Texts.Get("battle.back"), null, -1);
        }

        // The battle may have ended while it was loaded. The result can only take the place of a screen that has been entered.
        LogicEventListener.addObserver(null, end.OnReport, null, null, null);
    }

    protected override void OnUpdate()
    {
        economy.ShowNumbers();
        followPlayer();
        cards.FollowHero();
        kingTools.Follow();
        if (players.isOpen)
        {
            players.Follow();
        }

        btnKingSkill.UpdateCd(battleSeconds);
        tuhook.updateAction();
        if (tuhook.preViewZoomAction())
        {
            CameraHelper.checkZoom();
        }
    }

    protected override void OnDestroyed()
    {
        // The interface may end without the battle being left.
        TuMain.endTutorial();
        App._pvcPaused = false;
        if (UI_Root.audioListener.Alive())
        {
            UI_Root.audioListener.Enabled = true;
        }

        UI_PrefabMgr.destroyWnd(WND.WND_QUICKBUY);
    }

    /// <summary>The guided first battle brings them one by one.</summary>
    private void offerTools(bool visible)
    {
        btnSwitchHomeAndKing.Active = modes.offersHero = modes.offersKing = visible;
        foreach (var button in new[] { goInfoBtn, btnFarmer, btnWood, btnPopulation, btnOpenWoodMonsterWnd, cards.own, btnChooseHero, btnRandom })
        {
            button.Object.Active = visible;
        }
    }

    private void beginParts()
    {
        var side = _myPlayer.eastOrWest;
        purse.Begin(_myPlayer);
        clock.Begin(side == KingBattle.KingPos.East);
        kingBars.Begin(side);
        cards.Begin();
        kingTools.Begin();
        modes.Begin();
        words.Begin();
        pause.Begin();
        building.ShowReady(true);
        if (replay)
        {
            SetChooseHeroBtnIcoName("h_conglinshouhuzhe");
            UI_PrefabMgr.showWnd(WND.BTL_REPLAY);
        }
    }

    private void listen()
    {
        Listen(() => ref GoodsDelegate.Instance.buyPropResult_, cards.OnBought);
        FighterMoverManager.onMoveDoneEvent += onMoved;
        end = new BattleEnd(this);
        LogicEventListener.addObserver(cards.Take, null, lines.OnTalk, lines.OnNews, end.OnEarned);
        AtEnd(() =>
        {
            FighterMoverManager.onMoveDoneEvent -= onMoved;
            LogicEventListener.removeObserver(cards.Take, end.OnReport, lines.OnTalk, lines.OnNews, end.OnEarned);
            LogicEventListener.finiListener();
        });

        void onMoved(Monster unit) => tuhook.moveStateEndAction(unit);
    }

    /// <summary>Gold, lumber and army, and what they allow.</summary>
    private void followPlayer()
    {
        var changed = false;
        if (cards.isReady && purse.ShowGold(_myPlayer.golds))
        {
            cards.ShowWhetherPaid();
            menu.ShowWhetherPaid();
            changed = true;
        }

        if (cards.isReady && purse.ShowLumber(_myPlayer.lumbers))
        {
            kingTools.ShowPrices();
            changed = true;
        }

        if (purse.ShowArmy(_myPlayer.troops))
        {
            menu.ShowWhetherPaid();
            changed = true;
        }

        if (changed && isNormalMode)
        {
            economy.ShowWhatCanBeBought();
        }

        if (changed)
        {
            economy.ShowCosts();
        }
    }

    private void countDown(int seconds)
    {
        if (seconds == 0)
        {
            tuhook.buildFiniAction();
            building.ShowReady(false);
            cards.own.HideGuide();
            cards.HideDragHints();
            forgetRefusal();
            OnMenuClose();

            // Whom he chose in order to upgrade him would take the camera along, away from the others.
            PlayerController.cleanupPlayerOpt();
        }

        clock.ShowSeconds(seconds);
        if (seconds > 0 && seconds % 10 == 0 && clock.wave == 1 && _myPlayer.level <= BeginnerLevel && !replay && isNormalMode)
        {
            AddAlertMsg(Texts.Get("SystemMsgTitle") + seconds + Texts.Get("BtlMonsterComming"), null, -1);
        }
    }

    /// <summary>Lists, sheets and what a touched unit can do lie on one place: whatever opens there asks for it. In a record the watcher keeps what he has opened.</summary>
    public void CloseSheets()
    {
        if (!replay)
        {
            ClearView();
            if (isNormalMode)
            {
                cards.HideDragHints();
            }
        }
    }

    /// <summary>Nothing covers what everybody wants to see.</summary>
    public void ClearView()
    {
        players.Hide();
        words.Close();
        CloseChoices();
        UI_PrefabMgr.destroyWnd(WND.WND_QUICKBUY);
    }

    /// <summary>Creeps, heroes and own fighters to choose from.</summary>
    public void CloseChoices()
    {
        creeps.Close();
        chooseHeroCtl?.OnCloseBtnClicked();
        UI_ControlerBtlCollectedMonster.Dismiss();
    }

    private bool closeSheet()
    {
        if (UI_WndWoodMonsterControler.showMode || chooseHeroCtl is { isOpen: true } || UI_PrefabMgr.getWndVisable(WND.WND_BTL_SEL_MONSTER))
        {
            CloseChoices();
        }
        else if (UI_PrefabMgr.getWndVisable(WND.DETIAL_INFO) || condition is { selfMst: not null })
        {
            OnMenuCloseClicked(true);
            if (menu.whose == null)
            {
                PlayerController.cleanupPlayerOpt();
            }
        }
        else
        {
            return false;
        }

        return true;
    }

    /// <summary>What the last step refused may be possible now. Notes of the guide stay.</summary>
    private static void forgetRefusal()
    {
        if (UI_PrefabMgr.getShownComponent<UI_Timer>(WND.ALERT_MSG) is { nKey: < 0 })
        {
            UI_PrefabMgr.destroyWnd(WND.ALERT_MSG);
        }
    }
}

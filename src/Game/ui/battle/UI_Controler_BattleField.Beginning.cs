/*
 * Sets the battle screen up in two steps and takes it down again. OnCreated stores the replay flag
 * and the player first, since the guide, the buttons and the labels depend on them, then fills the
 * money, king and button parts and registers the listeners. OnStarted adds the seats and prices.
 * OnDestroyed removes the observers and resets static state, which would otherwise reach the next
 * battle. The seat arrays filled here are read again when the report comes in.
 */
using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Game;

// How the screen of a battle begins and ends: what this battle has and what not.
public partial class UI_Controler_BattleField
{
    private const int OneAgainstOne = 71;
    /// <summary>
    /// Key prefix joined with the player's ID, so accounts on one device keep separate marks; a
    /// value other than 0 means the hint has had its last showing.
    /// </summary>
    private const string OwnFighterHint = "guideFirstLoginMonsterSlot_";

    /// <summary>From this level on the hint comes only once more.</summary>
    private const int HintedLevel = 6;

    /// <summary>The player's level when the battle began.</summary>
    public static int levelCached;

    /// <summary>Who sits at the table, 0 for nobody.</summary>
    public static long[] tablePlayerIds = new long[8];

    public string[] tableAvataNames = new string[8];
    public string[] tableNick = new string[8];
    public int[] tablePlayerVipLv = new int[8];

    /// <summary>Against the computer; in the guided first battle the guide says what can be done.</summary>
    private bool isTraining => App._pvc && isNormalMode && !replay;

    /// <summary>The battle is left: no rule of the guide reaches the screen any more.</summary>
    public void FiniGuide()
    {
        TuMain.endTutorial();
        // Fresh objects rather than null: canBuild, SetKingMode and others call the hook without
        // testing it.
        tueffect = new UITutorialEffect(this);
        tuhook = new UITutorialHook();
    }

    protected override void OnCreated()
    {
        UI_SaveUIRootGameObject.bkg();
        replay = ComputeContext.battleManager?._replay == true;
        _myPlayer = PlayerManager.player;
        UI_PrefabMgr.ctlBtl = this;
        UI_WndReadyControler.joinTableFaileDataNeedSendToServer = null;
        UIManager.enteredBattle = true;
        tueffect = new UITutorialEffect(this);
        tuhook = new UITutorialHook();
        showTools(isNormalMode);
        if (isNormalMode)
        {
            OnMormalModeInit();
        }
        else
        {
            TuMain.startTutorial(TuMain.BattleID.First, tuhook, tueffect);
        }

        network_message_box_.Active = drag_build_err_alert.Active = false;
        myPosition = _myPlayer.position;
        // Compared with the level at the end in OnBattleReport, to tell whether the battle changed
        // it.
        levelCached = _myPlayer.level;
        UI_WndFinalControler.replay = replay;
        showWhatThePlayerHas();
        cards.Begin();
        beginKing();
        showButtons();
        listen();
        OnMenuCloseClicked(true);
    }

    protected override void OnStarted()
    {
        if (UI_WndFinalControler.pvc)
        {
            UI_Controler3DLoading.StartCloseTaa();
        }

        Array.ForEach([btnKingLife, btnKingAtk, btnKingRecovery], static tool => tool.SetLabelAB(0));
        minimap.UpdateMapCamFream();
        // The key is written when a hero is built, so the card opens with the hero built last;
        // with nothing stored it is left alone.
        if (!replay && isNormalMode && Preferences.GetText(savedHeroKey) is { Length: > 0 } hero)
        {
            SetChooseHeroBtnIcoName(hero);
        }

        seatPlayers();
        economy.ShowCosts();
        if (isNormalMode)
        {
            economy.ShowWhatCanBeBought();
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

        // Static, so it outlives the screen: without the reset the next battle would begin with
        // this one's full life.
        kingHpMaxInit = DefaultKingHp;
        UI_SceneCamCtl.pausDrag = UI_SceneCamCtlDrager.pausDrag = false;
        UI_PrefabMgr.destroyWnd(WND.WND_QUICKBUY);
        // The same handlers as in listen(); one that is added there has to be removed here too.
        LogicEventListener.removeObserver(cards.Take, OnBattleReport, OnChatResponse, OnShowAlertMsg, OnPvcShowDownRes);
        LogicEventListener.finiListener();
    }

    /// <summary>The guided first battle brings them one by one.</summary>
    private void showTools(bool visible)
    {
        btnSwitchHomeAndKing.Active = heroBtnShow = kingBtnShow = visible;
        foreach (var button in new[] { goInfoBtn, btnFarmer, btnWood, btnPopulation, btnOpenWoodMonsterWnd, btnCreatMonster[^1], btnChooseHero, btnRandom })
        {
            button.Object.Active = visible;
        }
    }

    private void OnMormalModeInit()
    {
        UI_SceneCamCtl.pausDrag = UI_SceneCamCtlDrager.pausDrag = false;
        if (Preferences.GetNumber(OwnFighterHint + _myPlayer.playerID) != 0 || replay || !hasOwnFighters)
        {
            return;
        }

        hintsAtOwnFighter_ = true;
        // At level 5 nothing is stored and the hint returns in the next battle; at level 6 it
        // shows this time and the mark stops it from then on. Replays and players without fighters
        // leave before the mark is set.
        if (_myPlayer.level >= HintedLevel)
        {
            Preferences.SetNumber(OwnFighterHint + _myPlayer.playerID, 1);
        }
    }

    private static bool hasOwnFighters => PlayerManager.Instance is { collectedMonsters: { } collected, treeTryMonstersList: { } lent }
        && collected.Count + lent.Count > 0;

    private void showWhatThePlayerHas()
    {
        preveGolds = _myPlayer.golds;
        woodNum = _myPlayer.lumbers;
        troopsOldNum = _myPlayer.troops;
        lblGameMoney.Text = $"{preveGolds}";
        lblWood.Text = $"{woodNum}";
        lblBingLi.Text = $"{troopsOldNum}";
        lblWave.Text = string.Format(Texts.Get("lblWave"), 1);
        lblWestMonsterNum.Text = lblEastMonsterNum.Text = "00";
    }

    private void beginKing()
    {
        // Static and perhaps left true by the battle before; SetKingMode would then take a switch
        // to the king for no change and return.
        kingModeStore = false;
        kinfo = ComputeContext.scriptDataManager.scriptData.kingUpgradeInfo;
        kingTools.Begin();
        kingBars.Begin(_myPlayer.eastOrWest, kingHpMaxInit);
        kingToolFoldTween.Object.Active = goKingHpWarning.Active = false;
        selfKingControlingTag.Active = goCatchKingCtlNoticeIco.Active = false;
        foreach (var side in (ReadOnlySpan<KingPos>)[KingPos.East, KingPos.West])
        {
            // They tell only what changes, and may have been there before this screen.
            if (KingBattle.Instance.getKingMonster(side) is { } king)
            {
                // Life below zero is cut to 0 before the cast, as a negative number would turn
                // into a huge uint: -30 would become 4294967266.
                SetKingHp((int)side, (uint)Math.Max(0, (int)king.residualHP), (uint)(int)king.hp);
            }
        }

        if (_myPlayer.eastOrWest == KingPos.East)
        {
            (lblWestMonsterNum.Colour, lblEastMonsterNum.Colour) = (lblEastMonsterNum.Colour, lblWestMonsterNum.Colour);
        }
    }

    private void showButtons()
    {
        goAllChatBtnRoot.Active = !replay && !App._pvc && UI_Controler_Enter.ruleID != OneAgainstOne;
        goBtnExit.Active = isTraining || (UIManager.oldNovicePacksStateInLogin && !isNormalMode);
        appPaus.Object.GetInAncestors<Button>().Object.Active = isTraining;
        goFastReadyBtn.Active = canHurry;
        if (replay)
        {
            SetChooseHeroBtnIcoName("h_conglinshouhuzhe");
            UI_PrefabMgr.showWnd(WND.BTL_REPLAY);
        }
    }

    private void listen()
    {
        Listen(() => ref GoodsDelegate.Instance.buyPropResult_, cards.OnBought);
        FighterMoverManager.onMoveDoneEvent += OnFighterMoveFinish;
        // The event is static and would keep calling a destroyed screen, hence the removal handed
        // over along with the subscription.
        AtEnd(() => FighterMoverManager.onMoveDoneEvent -= OnFighterMoveFinish);
        LogicEventListener.addObserver(cards.Take, OnBattleReport, OnChatResponse, OnShowAlertMsg, OnPvcShowDownRes);
    }

    private void seatPlayers()
    {
        var table = ComputeContext.battleManager?.table;
        for (var seat = 0; seat < tablePlayerIds.Length; seat++)
        {
            // Positions count from 1, seats from 0. Without a table or a player the ID becomes 0
            // and the nick empty, while the avatar name keeps what it had.
            var player = table?.getPlayerByPos((byte)(seat + 1));
            tableAvataNames[seat] = player?.avatarName ?? tableAvataNames[seat];
            tablePlayerIds[seat] = player?.playerID ?? 0;
            tableNick[seat] = player?.playerName ?? "";
            tablePlayerVipLv[seat] = player?.vipLv ?? 0;
        }
    }
}

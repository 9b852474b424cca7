namespace Ostrel.Game;

/// <summary>
/// The battle screen, one for each battle. Its parts are components of their own: cards, economy, a unit's menu, the king's tools and bars, the
/// table of players. Here stands what concerns several of them; the other files begin and end it, build, tell news and send creeps.
/// </summary>
public partial class UI_Controler_BattleField : UI_Window
{
    /// <summary>The countdown before its first number.</summary>
    public const int InvalidCountDownValue = 9999;

    private const int LastSeconds = 3;
    private const int BeginnerLevel = 5;

    public UITutorialHook tuhook;
    public UITutorialEffect tueffect;

    public Player _myPlayer;
    public int myPosition;
    public bool replay;

    public Label lblGameMoney, lblWood, lblBingLi;

    /// <summary>Round, build time, and during the fight the creeps left on each side.</summary>
    public Label lblWave, roundTime, lblWestMonsterNum, lblEastMonsterNum;
    public SceneObject goClock, goFight, goFlyTimeRoot, network_message_box_;

    /// <summary>Beats in the last seconds; its clip is for all but the last one.</summary>
    public SoundSource timeCoundDownAudio;
    public SoundClip lastSecondSound;
    public UI_MiniMap minimap;

    /// <summary>Seconds left to build; 0 during the fight.</summary>
    public int roundCountDown = 50;
    public int waveIdx = 1;

    /// <summary>The time to build is over, but the fight hasn't begun.</summary>
    public bool waitingServerBuildEndResponse;

    private int monsterNumL = -1, monsterNumR = -1;
    private int woodNum, troopsOldNum;

    /// <summary>Outside the guided first battle everything is shown and explained by the screen itself.</summary>
    internal static bool isNormalMode => UIManager.novicePacksStateInLogin;

    public void SetOnlineNotice(bool online) => network_message_box_.Active = !online;

    public void SetLabel(UIManager.EM_BATTLEFIELD_LABEL_ID labelID, int num)
    {
        switch (labelID)
        {
            case UIManager.EM_BATTLEFIELD_LABEL_ID.WAVE_OF_ATTACKS:
                waveIdx = num;
                lblWave.Text = num < 1 ? Texts.Get("PKWarningTitle") : string.Format(Texts.Get("lblWave"), num);
                break;
            case UIManager.EM_BATTLEFIELD_LABEL_ID.ATTACK_COUNT_DOWN:
                showCountDown(num);
                break;
            case UIManager.EM_BATTLEFIELD_LABEL_ID.MONSTER_WEST:
                showMonsterCount(lblWestMonsterNum, ref monsterNumL, num);
                break;
            case UIManager.EM_BATTLEFIELD_LABEL_ID.MONSTER_EAST:
                showMonsterCount(lblEastMonsterNum, ref monsterNumR, num);
                break;
        }
    }

    public void SetBtnActive(UIManager.EM_BATTLEFIELD_BTN_ID btnID, bool active, float fCD)
    {
        var guided = tuhook.preShowKingOpMenuAction();
        switch (btnID)
        {
            case UIManager.EM_BATTLEFIELD_BTN_ID.BTN_DRAG_CHOOSE_HERO:
                btnChooseHero.SetActive(active, 0);
                foreach (var card in btnCreatMonster)
                {
                    card.SetActive(active, 0);
                }

                foreach (var hero in chooseHeroCtl.Alive() ? chooseHeroCtl.itemList : [])
                {
                    if (!hero.lockedHero)
                    {
                        hero.SetActive(active, 0);
                    }
                }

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
            UI_PrefabMgr.getWndComponent<UI_HandPointNotify>(WND.HAND_POINT_NOTIFY)?.Setup(pressed.Object.Position);
        }
    }

    protected override void OnUpdate()
    {
        economy.ShowNumbers();
        followPlayer();

        _myKing ??= KingBattle.Instance.getKingMonster(_myPlayer.eastOrWest);
        if (_myKing is { isDead: false })
        {
            UpdateMyKingInfo();
        }

        if (infoPanVisable)
        {
            UpdateInfoPan();
        }

        btnKingSkill.UpdateCd();
        tuhook.updateAction();
        if (tuhook.preViewZoomAction())
        {
            CameraHelper.checkZoom();
        }
    }

    /// <summary>Gold, lumber and army, and what they allow. Labels change only with their numbers.</summary>
    private void followPlayer()
    {
        var changed = false;
        if (ProphesyResultReady && preveGolds != _myPlayer.golds)
        {
            preveGolds = _myPlayer.golds;
            lblGameMoney.Text = $"{preveGolds}";
            cards.ShowWhetherPaid();
            menu.ShowWhetherPaid();
            changed = true;
        }

        if (ProphesyResultReady && woodNum != _myPlayer.lumbers)
        {
            woodNum = _myPlayer.lumbers;
            lblWood.Text = $"{woodNum}";
            kingTools.ShowPrices();
            changed = true;
        }

        if (troopsOldNum != _myPlayer.troops)
        {
            troopsOldNum = _myPlayer.troops;
            lblBingLi.Text = $"{troopsOldNum}";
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

    private void showCountDown(int seconds)
    {
        var fighting = seconds == 0;
        lblWestMonsterNum.Object.Active = lblEastMonsterNum.Object.Active = goFight.Active = fighting;
        roundTime.Object.Active = goClock.Active = !fighting;
        if (fighting)
        {
            tuhook.buildFiniAction();
            goFastReadyBtn.Active = false;
            btnCreatMonster[^1].HideGuide();
            waitingServerBuildEndResponse = true;
            forgetRefusal();
            OnMenuClose();
        }
        else if (roundCountDown is 0 or InvalidCountDownValue)
        {
            roundTime.Get<TweenScale>()?.Restart();
        }

        if (seconds <= LastSeconds)
        {
            beat(seconds);
        }

        roundTime.Text = $"{seconds:D2}";
        roundTime.Colour = Styles.Colour(seconds <= LastSeconds ? "bad_light" : "cream");
        showInfoInMenu = !fighting;
        roundCountDown = seconds;
        if (seconds > 0 && seconds % 10 == 0 && waveIdx == 0 && _myPlayer.level <= BeginnerLevel && !replay && isNormalMode)
        {
            AddAlertMsg(Texts.Get("SystemMsgTitle") + seconds + Texts.Get("BtlMonsterComming"), null, -1);
        }
    }

    /// <summary>What the last step refused may be possible now. Notes of the guide stay.</summary>
    private static void forgetRefusal()
    {
        if (UI_PrefabMgr.getWndVisable(WND.ALERT_MSG) && UI_PrefabMgr.getWndComponent<UI_Timer>(WND.ALERT_MSG) is { nKey: < 0 })
        {
            UI_PrefabMgr.destroyWnd(WND.ALERT_MSG);
        }
    }

    private void beat(int seconds)
    {
        if (seconds > 0)
        {
            timeCoundDownAudio.PlayOnce(seconds == 1 ? lastSecondSound : timeCoundDownAudio.Clip);
        }

        if (roundCountDown == seconds + 1)
        {
            var digit = UI_PrefabMgr.getPrefab(WND.FLY_NUMBER_TIME)?.Copy(parent: goFlyTimeRoot);
            digit?.GetInTree<Image>().Picture = $"tm_{seconds}";
        }
    }

    private void showMonsterCount(Label label, ref int shown, int count)
    {
        if (shown != count)
        {
            waitingServerBuildEndResponse = false;
            shown = count;
            label.Text = $"{count:D2}";
        }
    }
}

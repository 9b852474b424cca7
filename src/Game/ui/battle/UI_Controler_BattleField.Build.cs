/*
 * Checks and passes on the player's wish to build, then reacts to what came of it. A dragged card
 * enters through OnDragCreatMonster and a quick build through OnFastCreatMonster; both ask
 * canBuild before the current player in the field gets the order. OnDragCreateMonsterResult takes
 * the outcome, updates the card and stores the choice for the next battle. Button numbers tie the
 * steps together: 0 is the hero card, 1 to 7 are the fighter cards and 20 stands for the hero
 * window. OnBuildStart prepares the screen for a new build phase.
 */
namespace Ostrel.Game;

// Build cards: what they build, and what a build phase changes.
public partial class UI_Controler_BattleField
{
    private const string HeroMark = "h_";
    private const int HeroEntry = 20;

    public SceneObject goFastReadyBtn;

    /// <summary>Points to the build area.</summary>
    public SceneObject drag_build_err_alert;
    public UI_WndHeroController chooseHeroCtl;

    /// <summary>Of a card's price that the player can and can't pay.</summary>
    public Vector4 creatMonsterLblColorOK = Vector4.One, creatMonsterLblColorNG = Vector4.One;

    /// <summary>The gold that is shown.</summary>
    public int preveGolds = -1;
    public bool showInfoInMenu = true;

    /// <summary>The kind in the own card, and whether one was built already.</summary>
    public short selectedMonsterMId;
    /// <summary>
    /// Set by the first result from the own card, so that the logic side is told of the kind once
    /// and not with later builds.
    /// </summary>
    public bool selectedMonsterBuildSuccess;

    private bool allyArmChecked;

    /// <summary>In the training modes the player can begin the fight himself.</summary>
    private bool canHurry => isTraining && App.pvcDifficulty is 3 or 4;

    private string savedHeroKey => _myPlayer.playerID + "saved_hero_name";

    /// <summary>Whether the player sees where he builds; an arrow shows the way if he doesn't.</summary>
    public bool CheckDragValidForArea()
    {
        if (ComputeContext.battleManager == null || replay)
        {
            return false;
        }

        if (PlayerController.isBarracksVisible(out var angle))
        {
            return true;
        }

        // The angle from isBarracksVisible turns the arrow about z; the tween starts anew on a
        // repeated try, and OnBuildErrorNoticeTweenFinished hides the arrow at its end.
        drag_build_err_alert.Active = true;
        drag_build_err_alert.LocalAngles = new Vector3(0, 0, angle);
        drag_build_err_alert.Get<TweenScale>().Restart();
        return false;
    }

    public void OnBuildErrorNoticeTweenFinished() => drag_build_err_alert.Active = false;

    public void OnDragCreatMonster(string mstName, int uiBtnId)
    {
        var isHero = mstName.StartsWith(HeroMark, StringComparison.Ordinal);
        if (canBuild(mstName, isHero))
        {
            View.PlayerManager.Instance.CurrentPlayer?.onUIBuildMonsterEvent(Touches.Position.X, Touches.Position.Y, mstName, isHero, uiBtnId);
        }
    }

    public void OnFastCreatMonster(string mstName, bool isHero, int uiBtnId)
    {
        // The guide's table is refused before canBuild, which would otherwise put up alerts; a
        // missing table fails the pattern too.
        if (ComputeContext.battleManager?.table is { isTutorial: false } && canBuild(mstName, isHero))
        {
            View.PlayerManager.Instance.CurrentPlayer?.onUISmartBuildMonsterEvent(mstName, isHero, uiBtnId);
        }
    }

    public void OnBtnDragCreatMonsterEnded()
    {
    }

    /// <param name="mst">None when nothing was built.</param>
    public void OnDragCreateMonsterResult(int btnID, Monster mst)
    {
        tuhook.buildFinishedAction(mst);
        if (mst != null)
        {
            noteArmour(mst);
            if (btnID == 7 && !replay)
            {
                rememberOwnFighter(mst);
            }
        }

        // Fighter cards leave early, so the hero's name is stored for 0 and 20 alone. Button 3
        // flashes btnCreatMonster[2], as the array counts from 0.
        switch (btnID)
        {
            case >= 1 and <= 7:
                btnCreatMonster[btnID - 1].ShowFlash();
                return;
            case HeroEntry:
                chooseHeroCtl?.OnCloseBtnClicked();
                break;
            case 0:
                btnChooseHero.ShowFlash();
                break;
            default:
                return;
        }

        if (mst != null && !replay)
        {
            Preferences.SetText(savedHeroKey, mst.basicName);
        }
    }

    /// <summary>In pixels.</summary>
    public Vector2 GetMonsterBuildBtnScreenPos(int btnIdx, out SceneObject ts)
    {
        ts = btnIdx switch { 0 => btnChooseHero.Object, >= 1 and <= 7 => btnCreatMonster[btnIdx - 1].Object, _ => null };
        return ts == null ? default : InterfaceRoot.ToPixel(ts.Position);
    }

    /// <summary>
    /// No match gives 0, which is also the hero card's number.
    /// </summary>
    public int getBtnIdxFromName(string monsterName) => Array.Find(btnCreatMonster, card => card.strName == monsterName)?.idx ?? 0;

    /// <param name="step">3 for a round, 6 for a duel.</param>
    public void OnBuildStart(LevelInfo levelInfo, byte step)
    {
        cachedLevelInfo_ = levelInfo;
        tuhook.buildStartAction();
        roundCountDown = InvalidCountDownValue;
        waveIdx = levelInfo.level;
        // Read before the next line overwrites it: the phase after a duel is announced later than
        // one after an ordinary round.
        var followsDuel = isPkWave;
        isPkWave = step == (byte)CommandLayer.RoundStep.PKBuilding;
        OnMenuCloseClicked(true);
        showInfoInMenu = true;
        forgetRefusal();
        // In the guided first wave nothing below happens: no announcement and no change to the
        // hurry button.
        if (waveIdx == 1 && ComputeContext.battleManager?.table?.isTutorial == true)
        {
            return;
        }

        // Wave 1 takes FirstAlertDelay without regard to a duel; a later wave waits
        // DuelResultDelay after a duel and otherwise not at all.
        StartRoutine(announceRound(waveIdx == 1 ? FirstAlertDelay : followsDuel ? DuelResultDelay : 0));

        if (UI_PrefabMgr.getWndVisable(WND.CHOOSE_WOOD_MONSTER))
        {
            wnd_wood_controller_?.myRoundChange(waveIdx);
        }

        goFastReadyBtn.Active = canHurry;
    }

    public void OnClickFastReady()
    {
        goFastReadyBtn.Active = false;
        View.PlayerManager.Instance.CurrentPlayer?.DebugStartNow();
    }

    public void OnClickOpenHeroWnd()
    {
        if (isNormalMode)
        {
            // The sheet of heroes rises over the card that the hand drags from.
            btnCreatMonster[^1].HideDragGuide();
        }

        LoadChooseHeroWnd();
        chooseHeroCtl?.Show();
    }

    public void LoadChooseHeroWnd()
    {
        // Without a prefab no window is made, hence the ?. at the call in OnClickOpenHeroWnd.
        if (chooseHeroCtl.Alive() || UI_PrefabMgr.getPrefab(WND.BTL_CHOOSE_HERO) is not { } template)
        {
            return;
        }

        chooseHeroCtl = template.Copy(parent: Object).Get<UI_WndHeroController>();
        chooseHeroCtl.Init(this);
        foreach (var hero in chooseHeroCtl.itemList)
        {
            if (!hero.lockedHero)
            {
                // The window can be made in the middle of a round, so its heroes take their state
                // from the countdown: above 0 they are active.
                hero.SetActive(roundCountDown > 0, 0);
            }
        }
    }

    /// <summary>From now on the card builds that hero.</summary>
    public void SetChooseHeroBtnIcoName(string icoName)
    {
        btnChooseHero.SetIco(icoName);
        btnChooseHero.strName = icoName;
        btnChooseHero.LabelA.Text = $"{UIAction.Instance.getMonsterBasic(icoName)?.gold}";
    }

    public void OnHeroWndOpenSuccess()
    {
    }

    /// <summary>The player turns to something else than the fighter that he moves.</summary>
    public void OnBtlBtnPress()
    {
        tuhook?.moveStateEndAction(null);
        AgentMoveController.cancel();
    }

    /// <summary>
    /// The order matters: the guide's veto comes before anything visible happens, missing data ends
    /// the check silently, and the hero, gold and food tests each explain their refusal. Nothing is
    /// paid here; a true answer merely lets the order go out.
    /// </summary>
    private bool canBuild(string mstName, bool isHero)
    {
        if (!tuhook.preDragToBuildAction(mstName))
        {
            return false;
        }

        UI_PrefabMgr.destroyWnd(WND.DETIAL_INFO);
        var kind = UIAction.Instance.getMonsterBasic(mstName);
        if (kind == null || ComputeContext.battleManager?.table == null)
        {
            return false;
        }

        if (isHero && View.PlayerManager.Instance.CurrentPlayer?.isHeroCreated() == true)
        {
            UIManager.ShowAlertMsgAtCenter(Texts.Get("ChooseHeroExist"), true);
            return false;
        }

        // A fighter's card has asked for his gold already.
        if (isHero && _myPlayer.golds < kind.gold)
        {
            UIManager.ShowAlertMsgAtCenter(UIManager.shortageText("NeedMoreGold", kind.gold), true);
            return false;
        }

        // Room left against room needed: with 18 of 20 used, a kind that takes 2 passes and one
        // that takes 3 is refused.
        if (_myPlayer.maxFoods - _myPlayer.foods < kind.food)
        {
            OnAlertPopuLack();
            UIManager.ShowAlertMsgAtCenter(Texts.Get("NeedMoreFood"), true);
            return false;
        }

        return true;
    }

    /// <summary>Once in a battle: creeps are harder to hurt in a part of some maps.</summary>
    private void noteArmour(Monster mst)
    {
        if (allyArmChecked)
        {
            return;
        }

        // Below 1 the position is not looked up and the check is done for this battle. Otherwise
        // it is repeated with each build until a fighter stands in that part, when the note
        // appears once.
        if (AstarViewCompute.XAlongArmor < 1)
        {
            allyArmChecked = true;
        }
        else if (AstarObstacles.inArmorPlane(AstarDef.pointToGrid(mst.logicPosV2)))
        {
            allyArmChecked = true;
            showNote(Texts.Get("guide_txt_121"));
            TutorialIDHelper.playAudio2d(121);
        }
    }

    /// <summary>What the player likes to build comes first the next time.</summary>
    private void rememberOwnFighter(Monster mst)
    {
        if (!App._pvc && !selectedMonsterBuildSuccess)
        {
            PlayerManager.player.postMsg(LogicInfo.MsgDir.UI2Logic, LogicInfo.MsgID.RepSelectMonster, LogicInfo.MsgLevel.CannotDiscard, true, mst.monsterBasic.mID);
        }

        selectedMonsterBuildSuccess = true;
        var order = UI_ControlerBtlCollectedMonster.readFromLocalPlayerprefs();
        // Removed first so that the name is not listed twice: after c is built, a,b,c becomes
        // c,a,b.
        order.Remove(mst.basicName);
        Preferences.SetText(UI_ControlerBtlCollectedMonster.playerPrefsCollectedMonster, string.Join(',', order.Prepend(mst.basicName)));
    }
}

/*
 * Turns presses, taps, double taps and drags on a battle button into calls on the battle screen. A
 * press resets the flags of the last one and lifts the card; the first drag step outside the card
 * goes through dragOut to start a build, and a double tap builds by the faster call. Taps serve
 * the other buttons, except that the king's skill and the entries of the hero list already act on
 * the press. A refused build tells its reason, checked in the order of missing hero, disabled card
 * and lack of gold. In a replay only pause and fast ready still react to a tap.
 */
namespace Ostrel.Game;

// What a touch does. A card that is dragged off its place builds; so do two taps.
public partial class UI_BattlefieldBtn : ITouchListener, IDragListener
{
    /// <summary>A held card rises by so much.</summary>
    private const float Lift = 14;

    private static readonly int fighterLifted = AudioElement.idOf("fighter lifted");

    /// <summary>
    /// True from touching down until release or until a build is tried, whichever comes first.
    /// dragOut demands it, so one press starts at most one build.
    /// </summary>
    private bool pressed;
    /// <summary>
    /// Keeps lift from adding or removing its offset twice.
    /// </summary>
    private bool lifted;

    /// <summary>During this press the touch left the card, and a build began.</summary>
    private bool dragStarted_ForInfo;

    /// <summary>This press was long enough to read about the button.</summary>
    private bool isExplained;

    private static bool isReplay => ComputeContext.battleManager._replay;

    private static bool leadsKing => KingBattle.Instance.hasKingControl(KingBattle.Instance.myKingPos, KingBattle.Instance.curround);

    /// <summary>In the guided first battle the guide speaks instead.</summary>
    private static bool alertsOn => UIManager.novicePacksStateInLogin;

    void ITouchListener.OnPress(bool down)
    {
        // Cards of a record tell about theirs, too.
        dragStarted_ForInfo &= !down;
        // Clears the flag on touching down and leaves it alone on release, because OnReleaseTouch
        // still has to read it then.
        isExplained &= !down;
        if (isReplay || ctlBtl is not { } screen)
        {
            return;
        }

        pressed = down;
        if (down)
        {
            AgentMoveController.cancel();
            screen.OnMenuCloseClicked(false);
            // Only while the countdown runs and no menu belongs to anything is the player's
            // pending action cleaned up.
            if (screen.menu.whose == null && screen.roundCountDown > 0)
            {
                PlayerController.cleanupPlayerOpt();
            }

            // Only cards from Hero to Own rise, and only if they are enabled and name something.
            lift(idx is >= Hero and <= Own && clickEnabled && strName.Length > 0);
            OnPressed(screen);
        }
        else
        {
            lift(false);
            OnReleaseTouch(screen);
            dragStarted_ForInfo = false;
        }
    }

    void ITouchListener.OnTap()
    {
        if (ctlBtl is not { } screen || (isReplay && idx is not (Pause or FastReady)))
        {
            return;
        }

        // These two come before the check of clickEnabled, so their windows open from a dark card
        // as well.
        switch (idx)
        {
            case Own:
                openOwnFighters(screen);
                return;
            case Hero:
                screen.OnClickOpenHeroWnd();
                return;
        }

        if (!clickEnabled || ComputeContext.battleManager.table == null)
        {
            // The guide asks for a longer touch of this card, and goes on asking.
            if (!isPointedAt)
            {
                explainGuide(screen);
            }

            // A disabled treatment button says so if this player has already treated the king;
            // other reasons stay silent here.
            if (idx == KingTreatment && KingBattle.Instance.hasTreated(PlayerManager.player.playerID))
            {
                alert("KingHealedBefore");
            }

            return;
        }

        // Taking control of the king, pausing and fast ready leave the guide's hint in place;
        // other taps that get this far remove it.
        if (idx is not (KingControl or Pause or FastReady))
        {
            HideGuide();
        }

        tap(screen);
    }

    void ITouchListener.OnDoubleTap()
    {
        // A chosen hero who already stands in UI_BtlBuilding.hero isn't built again by the Hero
        // card.
        if (isReplay || !alertsOn || idx == Own || ctlBtl is not { } screen || (idx == Hero && UI_BtlBuilding.hero != null))
        {
            return;
        }

        AgentMoveController.cancel();
        hide(goDragerEffect);
        if (idx == Hero && strName.Length == 0)
        {
            // Needs no check of alertsOn, since the method has returned above without it.
            UI_ErrorNotice.OnNotice(Texts.Get("ChooseHeroFirst"));
        }
        else if (!clickEnabled)
        {
            explainDisabled(screen);
        }
        else if (disableDrag)
        {
            alertGold();
        }
        else if (builds && screen.CheckDragValidForArea())
        {
            // The second argument tells the screen whether a hero is built, which holds for the
            // player's own hero card and for the entries of the hero list.
            screen.OnFastCreatMonster(strName, idx is Hero or HeroEntry, idx);
        }
    }

    /// <summary>Lists of heroes scroll sideways; a drag out of the list builds.</summary>
    bool IDragListener.Accepts(Vector2 direction) => builds;

    /// <summary>
    /// Nothing happens yet: the build waits until the touch leaves the card, which OnDrag checks.
    /// </summary>
    void IDragListener.OnDragStart()
    {
    }

    void IDragListener.OnDrag(Vector2 step)
    {
        // The touch is brought into the card's own coordinates, because the area is measured in
        // those.
        var touch = Object.ToLocal(InterfaceRoot.ToWorld(Touches.Position));
        if (!dragStarted_ForInfo && !Need<TouchArea>().Area.Contains(new Vector2(touch.X, touch.Y)))
        {
            // Set before dragOut, so later steps of the same press don't try again, even if the
            // touch returns to the card and leaves it once more.
            dragStarted_ForInfo = true;
            dragOut();
        }
    }

    /// <summary>
    /// Nothing to undo here, as OnPress resets the state of the press.
    /// </summary>
    void IDragListener.OnDragEnd()
    {
    }

    /// <summary>The player drags what this card builds out of another place.</summary>
    internal void BuildFromElsewhere()
    {
        // No touch went down on this card, yet dragOut refuses without a press, so one is
        // pretended. Resetting it afterwards matters when dragOut gives up early and leaves it
        // true.
        pressed = true;
        dragOut();
        pressed = false;
    }

    private void OnPressed(UI_Controler_BattleField screen)
    {
        if (idx == HeroEntry)
        {
            screen.chooseHeroCtl?.OnItemClicked(this);
        }
        else if (idx == KingSkill && clickEnabled && cd == 0)
        {
            // The skill begins on the press and is finished by OnReleaseTouch. While cd is above 0
            // a press does nothing; at 0 or below a disabled button tells why, if whyNoSkill knows
            // a reason.
            screen.OnPressKingSkill();
        }
        else if (idx == KingSkill && cd <= 0 && !clickEnabled && whyNoSkill(screen.kingTools.skillName) is { } key)
        {
            alert(key);
        }
    }

    private void OnReleaseTouch(UI_Controler_BattleField screen)
    {
        // Who has read what the skill does didn't mean to use it.
        if (idx == KingSkill && clickEnabled && !isExplained)
        {
            screen.OnReleaseKingSkill();
        }
    }

    /// <summary>
    /// OnTap calls this only for an enabled button with a table present, so the cases don't check
    /// that again.
    /// </summary>
    private void tap(UI_Controler_BattleField screen)
    {
        switch (idx)
        {
            case > Hero and <= LastDealt when alertsOn && screen.waveIdx == 1 && strName.Length > 0:
                // Whoever plays for the first time taps a card and waits, and then another one.
                screen.cards.HideDragHints();
                // Comes after the other hints are hidden, or this card's own would go with them.
                SetDragAni(Texts.Get("guide_txt_3"), true);
                break;
            case Farmer:
                screen.OnClickFarmer();
                break;
            case Wood:
                screen.OnClickWood();
                break;
            case Population:
                screen.OnClickPopulation();
                break;
            case KingControl:
                screen.OnClickGetKingControl();
                break;
            case KingTreatment:
                screen.OnClickKingTreatment();
                break;
            case KingAttack:
                screen.OnClickKingIncreaseAtk();
                break;
            case KingRecovery:
                screen.OnClickKingIncreaseRecovery();
                break;
            case KingLife:
                screen.OnClickKingIncreaseLife();
                break;
            case Creeps:
                screen.OnClickOpenWoodMonsterWnd();
                break;
            case Pause:
                screen.OnPausedBtnClicked();
                break;
            case FastReady:
                screen.OnClickFastReady();
                break;
            case Prophecy:
                screen.OnClickRandomCard();
                break;
        }
    }

    private void openOwnFighters(UI_Controler_BattleField screen)
    {
        screen.OnMenuCloseClicked(true);
        screen.condition?.OnForceClose();
        UI_PrefabMgr.destroyWnd(WND.DETIAL_INFO);
        if (alertsOn)
        {
            HideGuide();
        }

        var account = PlayerManager.Instance;
        // The hook is asked only if there are collected fighters. Fighters on trial open the
        // window even when the hook refuses, and missing lists count as empty.
        if ((account.collectedMonsters?.Count > 0 && screen.tuhook.preMonsterSlotOpenAction()) || account.treeTryMonstersList?.Count > 0)
        {
            // The sheets are closed only if the window isn't up yet.
            if (!UI_PrefabMgr.getWndVisable(WND.WND_BTL_SEL_MONSTER))
            {
                screen.CloseSheets();
            }

            UI_PrefabMgr.showWnd(WND.WND_BTL_SEL_MONSTER);
            screen.tuhook.monsterSlotOpenedAction();
        }
        else
        {
            alert("BtlNoCollectedMonster");
        }
    }

    private void dragOut()
    {
        // Stands before the checks, so the effect disappears even if nothing can be built.
        hide(goDragerEffect);

        if (isReplay || !pressed || !builds || ctlBtl is not { } screen)
        {
            return;
        }

        // Must precede the check of clickEnabled, so that an empty hero card asks for a hero
        // instead of explaining why it is disabled.
        if (idx == Hero && strName.Length == 0)
        {
            alert("ChooseHeroFirst");
        }
        else if (!clickEnabled)
        {
            explainDisabled(screen);
        }
        else if (disableDrag)
        {
            alertGold();
        }
        else if (strName.Length > 0)
        {
            // Cleared before the area is checked: a build refused there needs a new press.
            pressed = false;
            if (screen.CheckDragValidForArea())
            {
                AudioManager.playAudio2d(fighterLifted, 0);
                screen.OnDragCreatMonster(strName, idx);
            }
        }
    }

    private void explain()
    {
        // Once the touch has left the card the player is building and no explanation may cover the
        // field. Otherwise isExplained also keeps the release from using the king's skill.
        if (!dragStarted_ForInfo)
        {
            isExplained = true;
            ctlBtl?.OnShowTmpInfo(idx, strName);
        }
    }

    private void explainDisabled(UI_Controler_BattleField screen)
    {
        if (!builds)
        {
            return;
        }

        explainGuide(screen);
        if (idx == HeroEntry && lockedHero)
        {
            alert("BtlLockedHero");
        }
        else if (screen.roundCountDown == 0 && alertsOn)
        {
            // A countdown of 0 means that building is closed for now. With time left, a disabled
            // card that isn't a locked hero gets no alert from here.
            alert("CombatModeErr");
            UIManager.PlayAudioByName("CombatModeErr");
        }
    }

    /// <summary>Why a card stays dark that could be paid.</summary>
    private void explainGuide(UI_Controler_BattleField screen)
    {
        if (TuMain.isRunning && builds && strName.Length > 0)
        {
            UIManager.ShowAlertMsgAtCenter(Texts.Get(screen.roundCountDown == 0 ? "CombatModeErr" : "guide.cards"), true);
        }
    }

    /// <summary>
    /// Null means that there is no reason to tell, and OnPressed then stays silent.
    /// </summary>
    private static string? whyNoSkill(string skill) => skill switch
    {
        "" => "KING_SKILL_EMPTY_DIS",
        KingMananger.King_Immo => "KING_SKILL_XIANJI_DEFAULT",
        KingMananger.king_ShockWave or KingMananger.King_QuakeGround => whyNoCast(),
        _ => null,
    };

    private static string whyNoCast()
    {
        var side = KingBattle.Instance.myKingPos;
        // Whoever neither leads the king this round nor plays alone on his side is told that the
        // skill is another's, before its status matters.
        if (!leadsKing && !KingController.playsAlone(side))
        {
            return "KING_SKILL_OTHER_DEFAULT";
        }

        KingMananger.Instance.getSkillStatus(side, out var skill);
        // An enabled skill that still can't be used lacks a fight; any other status is put down to
        // missing mana.
        return skill == KingMananger.KingSkillStatus.Enabled ? "KingErrorNoFight" : "KingErrorNoMp";
    }

    private void alertGold()
    {
        if (alertsOn)
        {
            // The text is built from numTmp, so it can't go through alert, which takes just a key.
            UIManager.ShowAlertMsgAtCenter(UIManager.shortageText("NeedMoreGold", numTmp), true);
        }
    }

    private static void alert(string key)
    {
        if (alertsOn)
        {
            UIManager.ShowAlertMsgAtCenter(Texts.Get(key), true);
        }
    }

    private void lift(bool up)
    {
        // The offset is relative, so repeated calls must do nothing. From a height of 0 the card
        // goes to 14 and back to 0; a second rise would reach 28 and leave it at 14 after the
        // release.
        if (up == lifted)
        {
            return;
        }

        lifted = up;
        Object.LocalPosition += new Vector3(0, up ? Lift : -Lift, 0);
        SetAsSelected(up);
    }
}

/*
 * Moves the screen between the build cards and the king's tools and shows the king's state.
 * SetKingMode starts a change and OnKingToolFoldTweenFinish completes it; in between
 * homeAndKingToolsTweeing is true and both groups are active. HealBtnAniShow remembers a danger to
 * the own king and can itself force the king's tools open. Upgrades and bars are handed to
 * kingTools and kingBars, while the guide's hook may refuse a switch and is told when it has
 * ended.
 */
namespace Ostrel.Game;

// The king, and the switch between his tools and the build cards. The names by which others know both.
public partial class UI_Controler_BattleField
{
    private const uint DefaultKingHp = 5000;

    /// <summary>Above it nobody urges the player to heal him.</summary>
    private const uint SafeKingHp = 2000;

    /// <summary>The kings' full life, as far as it is known before the screen opens.</summary>
    public static uint kingHpMaxInit = DefaultKingHp;

    /// <summary>The king's tools are shown, not the build cards.</summary>
    public static bool kingModeStore;

    public UI_BtlKingTools kingTools;
    public UI_BtlKingBars kingBars;
    public SceneObject btnSwitchHomeAndKing, goCatchKingCtlNoticeIco, selfKingControlingTag, goKingHpWarning;
    public Image modeBtnSpl;
    public Label modeBtnWord;
    public TweenPosition kingToolFoldTween, monsterToolFoldTween;
    public KingInfo kinfo;
    public King _myKing;
    /// <summary>
    /// The first two are permissions set by showTools; SetKingMode shows a button if both its
    /// permission and the mode allow it.
    /// </summary>
    public bool heroBtnShow, kingBtnShow, homeAndKingToolsTweeing, HealBtnAniShow;

    public UI_BattlefieldBtn btnKing => kingTools.lead;
    public UI_BattlefieldBtn btnKingSkill => kingTools.skill;
    public UI_BattlefieldBtn btnKingTreatment => kingTools.heal;
    public UI_BattlefieldBtn btnKingLife => kingTools.health;
    public UI_BattlefieldBtn btnKingAtk => kingTools.attack;
    public UI_BattlefieldBtn btnKingRecovery => kingTools.recovery;

    public void OnClickGetKingControl()
    {
        if (!replay)
        {
            SetCatchKingControlNoticIcoVisable(false);
            UIManager.InternalNoticeClick_GetKingControl();
        }
    }

    public void OnClickKingTreatment() => kingTools.Heal();

    public void OnClickKingIncreaseAtk() => kingTools.RaiseAttack();

    public void OnClickKingIncreaseRecovery() => kingTools.RaiseRecovery();

    public void OnClickKingIncreaseLife() => kingTools.RaiseHealth();

    public void OnPressKingSkill()
    {
        if (!replay)
        {
            UIManager.InternalNoticeClick_KingSkillStart();
        }
    }

    public void OnReleaseKingSkill()
    {
        if (!replay)
        {
            UIManager.InternalNoticeClick_KingSkillEnd();
        }
    }

    /// <summary>The camera goes along.</summary>
    public void SwitchMode()
    {
        var kingMode = !kingModeStore;
        View.PlayerManager.Instance.CurrentPlayer?.onUISwithHomeKingEvent(kingMode ? 1 : 0);
        SetKingMode(kingMode);
    }

    public void SetKingMode(bool kingMode)
    {
        // Setting the present mode again does nothing and does not ask the guide, since the hook
        // stands second in the test.
        if (kingMode == kingModeStore || !tuhook.preViewSwitchAction(kingMode ? ViewType.King : ViewType.Build))
        {
            return;
        }

        homeAndKingToolsTweeing = true;
        kingModeStore = kingMode;
        tueffect.onViewSwitch();
        if (kingMode)
        {
            if (wnd_wood_controller_.Alive())
            {
                wnd_wood_controller_.OnCloseBtnClicked();
            }

            // The group that comes in has to be active before the tween plays; the one that goes
            // out is switched off when the tween has ended.
            kingToolFoldTween.Object.Active = true;
            kingTools.Enter();
        }
        else
        {
            // Who turns away from a teammate's question lets him have the king.
            KingController.releaseKingControlIfFlashing();
            monsterToolFoldTween.Object.Active = true;
            btnKingTreatment.SetAsSelected(false);
        }

        kingToolFoldTween.Play(kingMode);
        monsterToolFoldTween.Play(kingMode);
        // Picture and word name the view that the button leads to, not the present one.
        modeBtnSpl.Picture = kingMode ? "btl_lbl_home" : "btl_lbl_king";
        modeBtnWord.Key = kingMode ? "battle.base" : "battle.king";
        btnKing.Object.Active = kingMode && kingBtnShow;
        btnChooseHero.Object.Active = !kingMode && heroBtnShow;
    }

    public void OnKingToolFoldTweenFinish()
    {
        homeAndKingToolsTweeing = false;
        // kingModeStore tells which way the tween went. Healing is urged now that the tools stand
        // still.
        if (kingModeStore)
        {
            monsterToolFoldTween.Object.Active = false;
            urgeHealing();
        }
        else
        {
            kingToolFoldTween.Object.Active = false;
        }

        tuhook.viewSwitchedAction(kingModeStore ? ViewType.King : ViewType.Build);
    }

    public void SetKingSkillIco(string name) => kingTools.SetSkill(name);

    public void SetCatchKingControlNoticIcoVisable(bool visible) => goCatchKingCtlNoticeIco.Active = visible;

    /// <summary>The table of players shows who heals the king.</summary>
    public void SetTreatKingTrigered(long playerId)
    {
        if (ComputeContext.battleManager?.table is not { } table)
        {
            return;
        }

        UpdateInfoPan();
        for (var seat = 1; seat <= tablePlayerIds.Length; seat++)
        {
            // Positions start at 1 and the rows at 0, so position 3 marks infoPanList[2]; an empty
            // seat gives null, which matches no ID.
            if (table.getPlayerByPos((byte)seat)?.playerID == playerId)
            {
                infoPanList[seat - 1].goTreatKing.Active = true;
            }
        }
    }

    /// <summary>The own king is in danger, or no longer.</summary>
    public void SetHealBtnAnimation(bool show)
    {
        // Repeated calls with the same value end here, so the switch to the king's tools is forced
        // once per danger and the player may turn back to his cards meanwhile.
        if (show == HealBtnAniShow)
        {
            return;
        }

        HealBtnAniShow = goKingHpWarning.Active = show;
        if (!show)
        {
            btnKingTreatment.SetAsSelected(false);
            btnKingTreatment.HideGuide();
        }
        else if (kingModeStore)
        {
            urgeHealing();
        }
        else
        {
            // HealBtnAniShow is set already, so the healing button is urged by
            // OnKingToolFoldTweenFinish when the tools have come in.
            SetKingMode(true);
        }
    }

    public void SetKingHp(int kingPos, uint curValue, uint maxValue)
    {
        var isOwn = kingPos == (int)_myPlayer.eastOrWest;
        kingBars.Show((KingBattle.KingPos)kingPos, isOwn, curValue, maxValue);
        // Exactly 2000 is not yet enough to calm the tools; 2001 is.
        if (isOwn && _myKing != null && curValue > SafeKingHp)
        {
            kingTools.Calm();
        }
    }

    /// <summary>In each frame while the own king lives.</summary>
    public void UpdateMyKingInfo()
    {
        kingTools.Show(_myKing);
        selfKingControlingTag.Active = KingBattle.Instance.hasKingControl(KingBattle.Instance.myKingPos, KingBattle.Instance.curround);
    }

    public void OnTeamMateUpKing(KingMananger.UPKingType type)
    {
        // In build mode or during the tween the tool is not in its place, so a teammate's upgrade
        // is not pointed out.
        if (isNormalMode && kingModeStore && !homeAndKingToolsTweeing)
        {
            kingTools.PointTo(type);
        }
    }

    /// <summary>
    /// This and the next two tell the guide which upgrade went through.
    /// </summary>
    public void OnClickKingHpSuccess() => tuhook.kingUpgradedAction(UpKingType.Health);

    public void OnClickKingAtkSuccess() => tuhook.kingUpgradedAction(UpKingType.Attack);

    public void OnClickKingRecSuccess() => tuhook.kingUpgradedAction(UpKingType.Regeneration);

    private void urgeHealing()
    {
        if (HealBtnAniShow)
        {
            kingTools.Urge();
        }
    }
}

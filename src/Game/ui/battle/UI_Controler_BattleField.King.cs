namespace Ostrel.Game;

// The king's life, his tools, and the switch between them and the build cards.
public partial class UI_Controler_BattleField
{
    private const uint DefaultKingHp = 5000;

    /// <summary>Above it nobody urges the player to heal him.</summary>
    private const uint SafeKingHp = 2000;

    /// <summary>The kings' full life, as far as it is known before the screen opens.</summary>
    public static uint kingHpMaxInit = DefaultKingHp;

    /// <summary>The king's tools are shown, not the build cards.</summary>
    public static bool kingModeStore;

    public UI_BattlefieldBtn btnKing, btnKingSkill, btnKingTreatment, btnKingLife, btnKingAtk, btnKingRecovery;
    public SceneObject btnSwitchHomeAndKing, goCatchKingCtlNoticeIco, selfKingControlingTag, goKingHpWarning;
    public Image modeBtnSpl;
    public Label modeBtnWord;
    public TweenPosition kingToolFoldTween, monsterToolFoldTween;
    public SceneObject tsKingPbPin;

    /// <summary>By west and east; the bars by own and other side.</summary>
    public Label lblLKingHP, lblRKingHP;
    public ProgressBar hpKingL, hpKingR;

    public string kingSkillName = "";
    public int kingCurHpLv = -1, kingCurAtkLv = -1, kingCurRecLv = -1;
    public KingInfo kinfo;
    public King _myKing;
    public bool heroBtnShow, kingBtnShow, homeAndKingToolsTweeing, HealBtnAniShow;

    public void OnClickGetKingControl()
    {
        if (!replay)
        {
            SetCatchKingControlNoticIcoVisable(false);
            UIManager.InternalNoticeClick_GetKingControl();
        }
    }

    public void OnClickKingTreatment()
    {
        if (!replay && tuhook.preKingHealAction())
        {
            btnKingTreatment.SetAsSelected(false);
            btnKingTreatment.HideGuide();
            UIManager.InternalNoticeClick_KingTreatment();
            tuhook.kingHealedAction();
        }
    }

    public void OnClickKingIncreaseAtk()
    {
        if (!replay && tuhook.preUpgradeKingAction(UpKingType.Attack))
        {
            UIManager.InternalNoticeClick_KingIncreaseATK();
        }
    }

    public void OnClickKingIncreaseRecovery()
    {
        if (!replay && tuhook.preUpgradeKingAction(UpKingType.Regeneration))
        {
            UIManager.InternalNoticeClick_KingIncreaseRecovery();
        }
    }

    public void OnClickKingIncreaseLife()
    {
        if (!replay && tuhook.preUpgradeKingAction(UpKingType.Health))
        {
            UIManager.InternalNoticeClick_KingIncreaseLife();
        }
    }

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

            kingToolFoldTween.Object.Active = true;
            showGuidedTools();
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
        modeBtnSpl.Picture = kingMode ? "btl_lbl_home" : "btl_lbl_king";
        modeBtnWord.Key = kingMode ? "battle.base" : "battle.king";
        btnKing.Object.Active = kingMode && kingBtnShow;
        btnChooseHero.Object.Active = !kingMode && heroBtnShow;
    }

    public void OnKingToolFoldTweenFinish()
    {
        homeAndKingToolsTweeing = false;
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

    public void SetKingSkillIco(string name)
    {
        kingSkillName = name;
        btnKingSkill.SetIco(name);
    }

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
            if (table.getPlayerByPos((byte)seat)?.playerID == playerId)
            {
                infoPanList[seat - 1].goTreatKing.Active = true;
            }
        }
    }

    /// <summary>The own king is in danger, or no longer.</summary>
    public void SetHealBtnAnimation(bool show)
    {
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
            SetKingMode(true);
        }
    }

    public void SetKingHp(int kingPos, uint curValue, uint maxValue)
    {
        (kingPos == (int)KingBattle.KingPos.East ? lblRKingHP : lblLKingHP).Text = $"{UIManager.amount(curValue)}/{UIManager.amount(maxValue)}";
        var isOwn = kingPos == (int)_myPlayer.eastOrWest;
        (isOwn ? hpKingL : hpKingR).Value = curValue / (float)maxValue;
        if (isOwn && _myKing != null && curValue > SafeKingHp)
        {
            btnKingTreatment.SetAsSelected(false);
        }
    }

    /// <summary>In each frame while the own king lives.</summary>
    public void UpdateMyKingInfo()
    {
        showLevel(btnKingLife, ref kingCurHpLv, _myKing.curHPLV);
        showLevel(btnKingAtk, ref kingCurAtkLv, _myKing.curAttackLV);
        showLevel(btnKingRecovery, ref kingCurRecLv, _myKing.curHPRecoverLV);
        selfKingControlingTag.Active = KingBattle.Instance.hasKingControl(KingBattle.Instance.myKingPos, KingBattle.Instance.curround);
    }

    public void OnTeamMateUpKing(KingMananger.UPKingType type)
    {
        var tool = type switch
        {
            KingMananger.UPKingType.UpHP => btnKingLife,
            KingMananger.UPKingType.UpRecover => btnKingRecovery,
            KingMananger.UPKingType.UpAttack => btnKingAtk,
            _ => null,
        };
        if (isNormalMode && kingModeStore && !homeAndKingToolsTweeing && tool is { ClickEnabled: true })
        {
            tool.SetGuideAni("", true);
        }
    }

    public void OnClickKingHpSuccess() => tuhook.kingUpgradedAction(UpKingType.Health);

    public void OnClickKingAtkSuccess() => tuhook.kingUpgradedAction(UpKingType.Attack);

    public void OnClickKingRecSuccess() => tuhook.kingUpgradedAction(UpKingType.Regeneration);

    private void showLevel(UI_BattlefieldBtn tool, ref int shown, int level)
    {
        if (shown != level)
        {
            shown = level;
            tool.SetLabelAB(level);
            showKingPrices();
        }
    }

    /// <summary>The guide may allow only some of the tools.</summary>
    private void showGuidedTools()
    {
        if (tuhook.preShowKingOpMenuAction() is { } tools)
        {
            btnKingTreatment.SetActive(tools.showHeal, 0);
            btnKingAtk.SetActive(tools.showUpgradeAttack, 0);
            btnKingLife.SetActive(tools.showUpgradeHealth, 0);
            btnKingRecovery.SetActive(tools.showUpgradeRegeneration, 0);
        }
    }

    private void showKingPrices()
    {
        show(btnKingLife, kinfo.upHPNeedLumber, kinfo.maxUPHPCount);
        show(btnKingAtk, kinfo.upAttackNeedLumber, kinfo.maxUPAttackCount);
        show(btnKingRecovery, kinfo.upHPRecoverNeedLumber, kinfo.maxUPHPRecoverCount);

        void show(UI_BattlefieldBtn tool, int price, int most)
        {
            var isFull = tool.numTmp >= most;
            tool.LabelB.Text = isFull ? Texts.Get("battle.max") : $"[=icon_wood]{price}";
            tool.LabelB.Colour = Styles.Colour(!isFull && _myPlayer.lumbers < price ? "bad" : "money");
        }
    }

    private void urgeHealing()
    {
        if (HealBtnAniShow && btnKingTreatment.ClickEnabled && !replay)
        {
            btnKingTreatment.SetAsSelected(true);
            btnKingTreatment.SetGuideAni(Texts.Get("guide_txt_46"), false);
            if (isNormalMode)
            {
                UIManager.PlayAudioByName("king_hp_warning");
            }
        }
    }
}

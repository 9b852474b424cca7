namespace Ostrel.Game;

/// <summary>What the own king can be given: health, strength, a skill, and who leads him.</summary>
public class UI_BtlKingTools : Component
{
    /// <summary>Tweens with which the tools come up.</summary>
    private const int EntranceGroup = 20;

    public UI_BattlefieldBtn heal, health, attack, recovery, skill, lead;

    /// <summary>As they are shown.</summary>
    public int healthLevel = -1, attackLevel = -1, recoveryLevel = -1;
    public string skillName = "";

    private static UI_Controler_BattleField screen => UI_PrefabMgr.ctlBtl;

    private static KingInfo prices => screen.kinfo;

    public void Begin()
    {
        health.numTmpMax = prices.maxUPHPCount;
        attack.numTmpMax = prices.maxUPAttackCount;
        recovery.numTmpMax = prices.maxUPHPRecoverCount;
        lead.Object.Active = false;
    }

    public void Heal()
    {
        if (!screen.replay && screen.tuhook.preKingHealAction())
        {
            Calm();
            heal.HideGuide();
            UIManager.InternalNoticeClick_KingTreatment();
            screen.tuhook.kingHealedAction();
        }
    }

    public void RaiseAttack()
    {
        if (!screen.replay && screen.tuhook.preUpgradeKingAction(UpKingType.Attack))
        {
            UIManager.InternalNoticeClick_KingIncreaseATK();
        }
    }

    public void RaiseRecovery()
    {
        if (!screen.replay && screen.tuhook.preUpgradeKingAction(UpKingType.Regeneration))
        {
            UIManager.InternalNoticeClick_KingIncreaseRecovery();
        }
    }

    public void RaiseHealth()
    {
        if (!screen.replay && screen.tuhook.preUpgradeKingAction(UpKingType.Health))
        {
            UIManager.InternalNoticeClick_KingIncreaseLife();
        }
    }

    public void SetSkill(string name)
    {
        skillName = name;
        skill.SetIco(name);
    }

    /// <summary>In each frame while the king lives.</summary>
    public void Show(King king)
    {
        showLevel(health, ref healthLevel, king.curHPLV);
        showLevel(attack, ref attackLevel, king.curAttackLV);
        showLevel(recovery, ref recoveryLevel, king.curHPRecoverLV);
    }

    public void ShowPrices()
    {
        show(health, prices.upHPNeedLumber, prices.maxUPHPCount);
        show(attack, prices.upAttackNeedLumber, prices.maxUPAttackCount);
        show(recovery, prices.upHPRecoverNeedLumber, prices.maxUPHPRecoverCount);

        static void show(UI_BattlefieldBtn tool, int price, int most)
        {
            var isFull = tool.numTmp >= most;
            tool.LabelB.Text = isFull ? Texts.Get("battle.max") : $"[=icon_wood]{price}";
            tool.LabelB.Colour = Styles.Colour(!isFull && screen._myPlayer.lumbers < price ? "bad" : "money");
        }
    }

    public void Enter()
    {
        showGuided();
        Tween.RestartAll(Object, EntranceGroup);
    }

    /// <summary>The king is near his end.</summary>
    public void Urge()
    {
        if (heal.ClickEnabled && !screen.replay)
        {
            heal.SetAsSelected(true);
            heal.SetGuideAni(Texts.Get("guide_txt_46"), false);
            if (UI_Controler_BattleField.isNormalMode)
            {
                UIManager.PlayAudioByName("king_hp_warning");
            }
        }
    }

    /// <summary>Nobody urges the player to heal him any more.</summary>
    public void Calm() => heal.SetAsSelected(false);

    /// <summary>A teammate has done his share.</summary>
    public void PointTo(KingMananger.UPKingType type)
    {
        var tool = type switch
        {
            KingMananger.UPKingType.UpHP => health,
            KingMananger.UPKingType.UpRecover => recovery,
            KingMananger.UPKingType.UpAttack => attack,
            _ => null,
        };
        if (tool is { ClickEnabled: true })
        {
            tool.SetGuideAni("", true);
        }
    }

    /// <summary>The guide may allow only some of the tools.</summary>
    private void showGuided()
    {
        if (screen.tuhook.preShowKingOpMenuAction() is { } tools)
        {
            heal.SetActive(tools.showHeal, 0);
            attack.SetActive(tools.showUpgradeAttack, 0);
            health.SetActive(tools.showUpgradeHealth, 0);
            recovery.SetActive(tools.showUpgradeRegeneration, 0);
        }
    }

    private void showLevel(UI_BattlefieldBtn tool, ref int shown, int level)
    {
        if (shown != level)
        {
            shown = level;
            tool.SetLabelAB(level);
            ShowPrices();
        }
    }
}

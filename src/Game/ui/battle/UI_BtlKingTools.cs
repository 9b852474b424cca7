namespace Ostrel.Game;

/// <summary>What the own king can be given: health, strength, a skill, and who leads him.</summary>
public class UI_BtlKingTools : UI_BtlPart
{
    /// <summary>Tweens with which the tools come up.</summary>
    private const int EntranceGroup = 20;

    /// <summary>Above it nobody urges the player to heal him.</summary>
    private const uint SafeLife = 2000;

    public UI_BattlefieldBtn heal, health, attack, recovery, skill, lead;

    /// <summary>Somebody asks for the king: at the button that answers.</summary>
    public SceneObject isAsked;

    /// <summary>Red light along the edges.</summary>
    public SceneObject danger;

    /// <summary>As they are shown.</summary>
    public int healthLevel = -1, attackLevel = -1, recoveryLevel = -1;
    public string skillName = "";

    private King? king_;

    public static KingInfo prices => ComputeContext.scriptDataManager.scriptData.kingUpgradeInfo;

    public static KingInfo.Price priceOf(KingMananger.UPKingType type) => prices.priceOf(type).GetValueOrDefault();

    public void Begin()
    {
        health.numTmpMax = priceOf(KingMananger.UPKingType.UpHP).maxLevel;
        attack.numTmpMax = priceOf(KingMananger.UPKingType.UpAttack).maxLevel;
        recovery.numTmpMax = priceOf(KingMananger.UPKingType.UpRecover).maxLevel;
        lead.Object.Active = danger.Active = false;
        Array.ForEach([health, attack, recovery], static tool => tool.SetLabelAB(0));
    }

    /// <summary>Asks for the king, or takes him.</summary>
    public void Lead()
    {
        if (!screen.replay)
        {
            screen.modes.ShowAsked(false);
            UIManager.InternalNoticeClick_GetKingControl();
        }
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

    public void AimSkill()
    {
        if (!screen.replay)
        {
            UIManager.InternalNoticeClick_KingSkillStart();
        }
    }

    public void CastSkill()
    {
        if (!screen.replay)
        {
            UIManager.InternalNoticeClick_KingSkillEnd();
        }
    }

    public void SetSkill(string name)
    {
        skillName = name;
        skill.SetIco(name);
    }

    /// <summary>In each frame: how far he is, and whether the player leads him.</summary>
    public void Follow()
    {
        king_ ??= KingBattle.Instance.getKingMonster(screen._myPlayer.eastOrWest)!;
        if (king_ is { isDead: false })
        {
            showLevel(health, ref healthLevel, king_.curHPLV);
            showLevel(attack, ref attackLevel, king_.curAttackLV);
            showLevel(recovery, ref recoveryLevel, king_.curHPRecoverLV);

            // From under the list of creeps its corner would look out.
            screen.modes.leads.Active = screen.modes.offersKing && !UI_WndWoodMonsterControler.showMode
                && KingBattle.Instance.hasKingControl(KingBattle.Instance.myKingPos, KingBattle.Instance.curround);
        }
    }

    public void ShowPrices()
    {
        show(health, KingMananger.UPKingType.UpHP);
        show(attack, KingMananger.UPKingType.UpAttack);
        show(recovery, KingMananger.UPKingType.UpRecover);

        static void show(UI_BattlefieldBtn tool, KingMananger.UPKingType type)
        {
            var (price, _, _, most) = priceOf(type);
            var isFull = tool.numTmp >= most;
            tool.LabelB?.Text = isFull ? Texts.Get("battle.max") : $"[=icon_wood]{UIManager.amount(price)}";
            tool.LabelB?.Colour = Styles.Colour(!isFull && screen._myPlayer.lumbers < price ? "bad" : "money");
        }
    }

    public void Enter()
    {
        showGuided();
        Tween.RestartAll(Object, EntranceGroup);
    }

    /// <summary>The king is near his end, or no longer. His tools come up by themselves.</summary>
    public void Warn(bool isInDanger)
    {
        if (isInDanger == danger.Active)
        {
            return;
        }

        danger.Active = isInDanger;
        if (!isInDanger)
        {
            Calm();
            heal.HideGuide();
        }
        else if (screen.modes.isKing)
        {
            Urge();
        }
        else
        {
            screen.modes.TurnTo(true);
        }
    }

    /// <summary>Points at the button that heals him, if he needs it.</summary>
    public void Urge()
    {
        if (danger.Active && heal.ClickEnabled && !screen.replay)
        {
            heal.SetAsSelected(true);
            heal.SetGuideAni(Texts.Get("guide_txt_46"), false);
            if (UI_Controler_BattleField.isNormalMode)
            {
                UIManager.PlayAudioByName("king_hp_warning");
            }
        }
    }

    public void OnLife(uint life)
    {
        if (life > SafeLife)
        {
            Calm();
        }
    }

    /// <summary>Nobody urges the player to heal him any more.</summary>
    public void Calm() => heal.SetAsSelected(false);

    /// <summary>A teammate has done his share.</summary>
    public void PointTo(KingMananger.UPKingType type)
    {
        if (!UI_Controler_BattleField.isNormalMode || !screen.modes.isKing || screen.modes.isTurning)
        {
            return;
        }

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

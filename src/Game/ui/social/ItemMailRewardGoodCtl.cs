namespace Ostrel.Game;

/// <summary>A thing that the player gets or got. Held, it explains itself.</summary>
public class ItemMailRewardGoodCtl : Component
{
    public Image icon, SpriteEquipLevel;

    /// <summary>The name may be missing.</summary>
    public Label LabelCount;
    public Label? LabelName;

    /// <summary>Glows around fighters; may be missing.</summary>
    public SceneObject? SpriteAnimation;

    /// <summary>The title of the letter or the activity that a chest came with.</summary>
    public string titleBaoxiang = "";

    public RewardInfo? Info { get; private set; }

    public void ShowUI(RewardInfo? info)
    {
        Info = info!;
        Object.Active = info != null;
        if (info == null)
        {
            return;
        }

        icon.Picture = info.spriteString;
        SpriteEquipLevel.Object.Active = info.level > 0;
        ColorHelper.setLevelFrame(info.level, SpriteEquipLevel);
        LabelCount.Text = info.count > 0 ? UIManager.amount(info.count) : "";
        if (LabelName.Alive())
        {
            LabelName.Text = info.title;
        }

        if (SpriteAnimation.Alive())
        {
            SpriteAnimation.Active = info.isMonster;
        }
    }

    public void OnPress()
    {
        if (Info == null)
        {
            return;
        }

        if (Info.isKnownFighter)
        {
            UIManager.OnShowBuildupMonsterHint(Info.spriteString);
        }
        else
        {
            UIManager.OnShowItemHint(Info == RewardInfo.chest && titleBaoxiang != "" ? Markup.Literal(titleBaoxiang) : Info.title, Info.description);
        }
    }
}

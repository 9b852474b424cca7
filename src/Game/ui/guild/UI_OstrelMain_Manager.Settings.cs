namespace Ostrel.Game;

// The guild's badge and name, and from which level on one may join. All three travel together; what isn't changed stays as it is.
public partial class UI_OstrelMain_Manager
{
    public SceneObject UpdatebadgeRoot;
    public RecordList GridBadge;
    public Image currentBadgeSprite;
    public Button BadgeOk;

    public SceneObject GoModifyName;
    public InputField NameInput;
    public Label LabelModifyNameDiamondCount;

    public SceneObject GoJoinOstrelConditon;
    public Label LabelJoinLevel;

    private HeldSteps joinLevelSteps;
    private string selectedBadgeString = "";
    private short joinLevel;

    public void BtnClickMinus() => joinLevelSteps.Tap(-1);

    public void BtnClickPlus() => joinLevelSteps.Tap(1);

    public void SelfMinusPress() => joinLevelSteps.Hold(-1);

    public void SelfPlusPress() => joinLevelSteps.Hold(1);

    public void SelfRelease() => joinLevelSteps.Release();

    /// <summary>The name's field was tapped: whoever can't pay for a new one needn't write it.</summary>
    public void OnNameFocused()
    {
        var price = hub.changeOstrelNamediamond;
        if (!UIManager.CheckDiamondEnough(price))
        {
            NameInput.HasFocus = false;
            UI_ShoppingCenter_Manager.offerDiamonds(string.Format(Texts.Get("imageUpdateNameNeedDiaToast"), price));
        }
    }

    private void openBadges()
    {
        UpdatebadgeRoot.Active = true;
        choose(group.badgepath_);
    }

    private void choose(string badge)
    {
        selectedBadgeString = currentBadgeSprite.Picture = badge;
        BadgeOk.Usable = badge != group.badgepath_;
        GridBadge.Fill(ItemBadgeController.All, (ItemBadgeController cell, string name) => cell.ShowUI(name, name == badge));
    }

    private void changeBadge() => modify(UpdatebadgeRoot, selectedBadgeString, null, group.joinlevel_);

    private void openNaming()
    {
        NameInput.Text = "";
        LabelModifyNameDiamondCount.Text = UIManager.priced("profile.save", "icon_diamond", hub.changeOstrelNamediamond);
        GoModifyName.Active = true;
    }

    private void rename()
    {
        var name = NameInput.Text.Trim();
        if (name == "")
        {
            hub.ToastInfo(Texts.Get("imageToastUnInputName"));
        }
        else if (!hub.IsRefused(ref name, NameInput))
        {
            modify(GoModifyName, group.badgepath_, name, group.joinlevel_);
        }
    }

    private void openJoinLevel()
    {
        setJoinLevel(group.joinlevel_);
        GoJoinOstrelConditon.Active = true;
    }

    private void setJoinLevel(int level)
    {
        // Below it nobody joins any guild.
        joinLevel = (short)Math.Clamp(level, Math.Max(hub.levelJionOstrelNeed, 1), short.MaxValue);
        LabelJoinLevel.Text = $"{joinLevel}";
    }

    private void changeJoinLevel() => modify(GoJoinOstrelConditon, group.badgepath_, group.name_, joinLevel);

    /// <param name="window">Closes with the answer.</param>
    /// <param name="name">None for the one that the guild has.</param>
    private void modify(SceneObject window, string badge, string? name, short joinLevel) =>
        this.Ask(new ChangeGuildBadge(Lobby.Me, guildID, badge, name!, joinLevel), _ =>
        {
            // What was wrong with an earlier name is said until somebody sends it away.
            ToastTipMsgHelper.CloseToastWhenCloseWnd();
            OstrelGlobalInfo();
            close(window);
        });
}

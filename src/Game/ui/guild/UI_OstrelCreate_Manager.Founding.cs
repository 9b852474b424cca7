using System.Globalization;

namespace Ostrel.Game;

// What a guild of one's own takes, and its founding.
public partial class UI_OstrelCreate_Manager
{
    /// <summary>Chosen until the player takes another one.</summary>
    private const string FirstBadge = "varnoktubiao4";

    /// <summary>The level and the diamonds that it takes, on the card and in the window.</summary>
    public Label LabelTipLevel, NeedDiamondTip, NeedDimondLabel;

    public SceneObject secondWndGo;
    public RecordList badges;
    public InputField OstrelName;
    public OstrelCreateSuccessShowInfo InfoSuccess;

    /// <summary>As the last list of guilds came with them.</summary>
    private int NeedLevel = 20, NeedDiamond = 500, PersonLevel;
    private long DiamondCount;
    private string badge;

    private void setPrice(int level, int diamond)
    {
        (NeedLevel, NeedDiamond) = (level, diamond);
        (PersonLevel, DiamondCount) = (PlayerManager.myPlayer.level, PlayerManager.myPlayer.diamonds);
        LabelTipLevel.Text = NeedLevel.ToString(CultureInfo.InvariantCulture);
        NeedDiamondTip.Text = UIManager.amount(NeedDiamond);
        NeedDimondLabel.Text = UIManager.priced("guild.create", "icon_diamond", NeedDiamond);
    }

    private void openFounding()
    {
        if (PersonLevel < NeedLevel)
        {
            hub.ToastInfo(Texts.Get("LevelNotEnough").Replace("{0}", $"{NeedLevel}"));
            return;
        }

        secondWndGo.Active = true;
        choose(FirstBadge);
    }

    private void choose(string badge)
    {
        this.badge = badge;
        badges.Fill(ItemBadgeController.All, (ItemBadgeController cell, string name) => cell.ShowUI(name, name == badge));
    }

    private void found()
    {
        var name = OstrelName.Text.Trim();
        if (DiamondCount < NeedDiamond)
        {
            hub.ToastInfo(Texts.Get("DiamondNotFull"));
        }
        else if (name == "")
        {
            hub.ToastInfo(Texts.Get("OstrelNameCanotEmpty"));
        }
        else if (isFit(name, OstrelName))
        {
            this.Ask(new CreateGuild(Lobby.Me, name, badge), answer => CreateOstrelResponse(answer.guild));
        }
    }

    private void CreateOstrelResponse(OstrelPack guild)
    {
        // What was wrong with an earlier name is said until somebody sends it away.
        ToastTipMsgHelper.CloseToastWhenCloseWnd();
        secondWndGo.Active = false;
        InfoSuccess.Show(guild);
    }
}

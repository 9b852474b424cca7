/*
 * Runs the screen on which a player joins or founds a guild. Lists and searches go through ask,
 * which notes the request, and take, which sets the founding price, brings the answer into guilds
 * and redraws the rows. Clicks come to OnInternalBtnClicked, which finds the guild by the row that
 * was clicked and then applies, cancels or shows it. Founding relies on the price, level and
 * diamonds that take has stored, so it needs an answer first.
 */
using ButtonId = Ostrel.Game.UI_TolvManager.EM_UI_BTN_ID;

namespace Ostrel.Game;

/// <summary>For a player without a guild: all guilds, those of a name, and what it takes to join one or to found one's own.</summary>
public partial class UI_OstrelCreate_Manager : UI_Window
{
    /// <summary>
    /// Counted in UTF-16 units, as string.Length does: 14 pass, 15 don't.
    /// </summary>
    private const int LongestName = 14;

    public RecordList list;
    public InputField CreateSearchInput;
    public SceneObject CtlNoContent;

    private readonly List<OstrelGroupInfo> guilds = [];

    /// <summary>What was asked for last. Answers to anything else come too late.</summary>
    private int currPage;
    /// <summary>
    /// Null for the plain list; kept so that a refused application can repeat the same search.
    /// </summary>
    private string? searched;

    private SecondTap secondTap;

    private ScrollViewDragHandler pages => list.Need<ScrollViewDragHandler>();

    private bool isSearch => currPage == 0;

    private static UI_TolvManager hub => UI_TolvManager._instance;

    public void OnReturnLobbyClicked() => UI_OstrelMain_Manager.Return();

    public void OnSearchInputSubmit()
    {
        var name = CreateSearchInput.Text.Trim();
        if (name == "")
        {
            hub.ToastInfo(Texts.Get("OstrelSearchNameIsNull"));
            ask(1, null);
        }
        else if (isFit(name, CreateSearchInput))
        {
            ask(0, name);
        }
    }

    public override void OnInternalBtnClicked(UI_BtnEventInfo evtInfo)
    {
        switch (evtInfo.btnTolvID)
        {
            case ButtonId.BTN_OSTREL_CREATE_APPLY_JOIN:
                apply(guildOf(evtInfo));
                break;
            // For 0.35 seconds after an answer a tap on cancel is dropped; otherwise a double tap
            // on apply could withdraw the application at once.
            case ButtonId.BTN_OSTRELCREATE_CANCELAPPLY when secondTap.isDue:
                break;
            case ButtonId.BTN_OSTRELCREATE_CANCELAPPLY:
                sendApplication(guildOf(evtInfo), true);
                break;
            case ButtonId.BTN_OSTRELCREATE_ITEM_CLICK:
                var guild = guildOf(evtInfo);
                OtherOstrelManager.Show(guild.ostrelID, guild.overview);
                break;
            case ButtonId.BTN_OSTREL_CREATE_FRISTUI_CREATE:
                openFounding();
                break;
            case ButtonId.BTN_ITEM_ICON_CLICK:
                // The picture's name is the badge's identity: choose marks the cell by it, and
                // found sends it.
                choose(evtInfo.senderObj.Object.Need<ItemBadgeController>().image.Picture);
                break;
            case ButtonId.BTN_OSTREL_CREATE_SECOND_CREATE:
                found();
                break;
            case ButtonId.BTN_OSTRELCREATE_TOAST_SUCCESS:
                UI_PrefabMgr.setState(UISTATE.OSTREL_MEMBER, false);
                break;
        }
    }

    /// <summary>Tells the player why he can't.</summary>
    public static bool MayApply(int members, int mostMembers, int leastLevel)
    {
        if (whyNot(members, mostMembers, leastLevel) is not { } reason)
        {
            return true;
        }

        hub.ToastInfo(reason);
        return false;
    }

    /// <summary>Says nothing to whom a guild has taken before it heard that he withdrew.</summary>
    public static void TellApplication(bool isApplied)
    {
        if (PlayerManager.Instance.group == null)
        {
            hub.ToastInfo(Texts.Get(isApplied ? "OstrelMainApplySuccess" : "OstrelMainCancelSuccess"));
        }
    }

    /// <summary>The button is grey where it would only tell why he can't.</summary>
    public static void ShowWhetherOpen(SceneObject apply, int members, int mostMembers, int leastLevel) =>
        apply.Need<Image>().Grey = whyNot(members, mostMembers, leastLevel) != null;

    protected override void OnCreated()
    {
        // No name goes along, because a search arrives whole and has no further pages to load.
        pages.onLoadItem += () => ask(pages.currPage, null);
        // The guild is full by now, or gone.
        WhenRefused(() => ask(isSearch ? 0 : 1, searched), ApplyForGuild.ID);
        AtEnd(static () =>
        {
            ToastTipMsgHelper.CloseToastWhenCloseWnd();
        });

        // Nothing is said of the price before it is known.
        LabelTipLevel.Text = NeedDiamondTip.Text = "";
    }

    protected override void OnStarted() => ask(1, null);

    /// <summary>
    /// The sender has to lie inside a row with ShowItemInfo, as the result is used without a null
    /// check.
    /// </summary>
    private static OstrelGroupInfo guildOf(UI_BtnEventInfo evtInfo) => evtInfo.senderObj.Object.GetInAncestors<ShowItemInfo>()!.scriptInfo;

    /// <summary>Tells the player when it isn't.</summary>
    private static bool isFit(string name, InputField input)
    {
        if (name.Length > LongestName)
        {
            hub.ToastInfo(Texts.Get("OstrelNameLengthToLong"));
            return false;
        }

        if (hub.IsRefused(ref name, input))
        {
            return false;
        }

        return true;
    }

    /// <param name="page">The first is 1; a search brings all that it finds at once, as page 0.</param>
    private void ask(int page, string? name)
    {
        (currPage, searched) = (page, name);
        this.Ask(new GetGuilds(Lobby.Me, page, name!), answer =>
        {
            // If page 2 was asked for and a search begun since, currPage is 0 and the late answer
            // for page 2 is dropped, so it can't mix with what the search finds.
            if (page == currPage)
            {
                take(answer);
            }
        });
    }

    private void take(GetGuilds.Answer answer)
    {
        // Also stores the player's level and diamonds. Until the first answer PersonLevel is 0,
        // below the preset 20, so openFounding refuses.
        setPrice(answer.neededLevel, answer.diamondPrice);
        // An answer without a page counts as the one asked for. Missing guilds count as an empty
        // list, and missing appliedGuilds mark none as applied to.
        pages.TakePage(
            guilds,
            answer.page ?? new PagePack { curpage_ = currPage },
            (answer.guilds ?? []).Select(pack => new OstrelGroupInfo(pack, answer.appliedGuilds?.Contains(pack.id_) == true)),
            static guild => guild.ostrelID);
        CtlNoContent.Active = guilds.Count == 0;
        if (isSearch && guilds.Count == 0)
        {
            hub.ToastInfo(Texts.Get("OstrelSearchOstrelNull"));
        }

        showList();
    }

    private void showList() => list.Fill(guilds, static (ShowItemInfo row, OstrelGroupInfo guild) => row.showUIInfo(guild), static guild => guild.ostrelID);

    private void apply(OstrelGroupInfo guild)
    {
        // Checked with the figures that the list came with; the server may still refuse, and then
        // the list is asked for anew.
        if (MayApply(guild.currentCount, guild.limitCount, guild.joinlevel_))
        {
            sendApplication(guild, false);
        }
    }

    /// <summary>None for a guild that takes him.</summary>
    private static string? whyNot(int members, int mostMembers, int leastLevel)
    {
        // The hub's minimum is a floor: if a guild asks for 5 and the hub for 10, a player of
        // level 7 is refused and told 10. A full guild is reported before a low level.
        leastLevel = Math.Max(leastLevel, hub.levelJionOstrelNeed);
        return members >= mostMembers ? Texts.Get("OstrelMainPerThr")
            : PlayerManager.myPlayer.level < leastLevel ? Texts.Get("LevelJoinCondition").Replace("{0}", $"{leastLevel}")
            : null;
    }

    private void sendApplication(OstrelGroupInfo guild, bool isCancelOstrel)
    {
        this.Ask(new ApplyForGuild(Lobby.Me, guild.ostrelID, (byte)(isCancelOstrel ? 1 : 0)), () =>
        {
            // The rows hold this same object, so the flag has to change before showList redraws
            // them.
            guild.isApplied = !isCancelOstrel;
            secondTap.Expect();
            TellApplication(guild.isApplied);
            showList();
        });
    }
}

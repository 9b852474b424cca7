/*
 * Shows rankings of players and of guilds in two lists that are filled page by page. A click on a
 * tab sets rankState, resets both pagers and asks for page 1; the drag handlers ask for the pages
 * after it. The choice of request, the rank type and the visible list all follow from rankState,
 * so it must be set before anything is asked. Answers that no longer fit it are dropped, the
 * others are merged into rankedPlayers or rankedGuilds and drawn by fill.
 */
namespace Ostrel.Game;

/// <summary>The best players and guilds, in lists that go on as far as one draws them, and one's own place beside them.</summary>
public partial class UI_RankManager : Tool_MainTab_Btn
{
    /// <summary>The chosen ranking; its tab is the one before.</summary>
    public enum RANKSTATE { UNKOWN, BATPOWER, LEVEL, OSTREL, BATPOWERSOAR }

    /// <summary>A ranking of players, as the server counts them.</summary>
    public enum RankType : byte { POWCAT = 0, LEVEL = 1, POWCATSOAR = 2 }

    public static UI_RankManager? _instance;

    public RecordList players, guilds;
    public SceneObject CtlNoContentToast;
    public RankOwnCard own;
    public RankPlayerCard ToastLevelAndPowRoot;

    /// <summary>Shine over the player's own card, and over the list.</summary>
    public SceneObject EffectCameraGo, EffectCameraRankGo;

    /// <summary>What climbers get.</summary>
    public SceneObject BtnRuleGo, ruleGo;
    public RecordList GridReward;

    /// <summary>
    /// The pagers reset and extend these two lists in place, and fill draws from them, so both
    /// sides must keep working on the same objects.
    /// </summary>
    private readonly List<RankLevelAndBatpowerInfo> rankedPlayers = [];
    private readonly List<RankOstrelInfo> rankedGuilds = [];
    private RANKSTATE rankState;

    private ScrollViewDragHandler playerPages => players.Need<ScrollViewDragHandler>();

    private ScrollViewDragHandler guildPages => guilds.Need<ScrollViewDragHandler>();

    public bool isRuleGoClickOpen => ruleGo.Active;

    /// <summary>A player's row is held, and his card lies over the own one.</summary>
    public bool isItemPressLong => ToastLevelAndPowRoot.Object.Active;

    /// <summary>The badge of the winner, the second or the third moves.</summary>
    public static void SpriteAnimationFirstToThree(string imageName, Image goParent) => UI_TolvManager.SpriteAnimationXunZhang(imageName, goParent);

    public override void Out_OnTabClick(int idx)
    {
        SoundHelper.PlaySoundClick();
        // Tabs count from 0 and UNKOWN takes the 0 of the enum: tab 2 becomes 3, which is OSTREL.
        // A new ranking needs the same place in both orders.
        rankState = (RANKSTATE)(idx + 1);
        playerPages.FirstPageReset(rankedPlayers);
        guildPages.FirstPageReset(rankedGuilds);
        fill();
        players.Object.Parent!.Active = rankState != RANKSTATE.OSTREL;
        guilds.Object.Parent!.Active = rankState == RANKSTATE.OSTREL;
        // Both stay hidden until an answer decides: the notice depends on the number of rows, the
        // rule button on the ranking of climbers.
        CtlNoContentToast.Active = BtnRuleGo.Active = false;
        own.Clear();
        HidePlayer();
        ask(1);
    }

    public void OnReturnLobbyClicked()
    {
        SoundHelper.PlaySoundClick();
        UI_PrefabMgr.setState(UISTATE.LOBBY, false);
    }

    public void ShowPlayer(RankLevelAndBatpowerInfo info)
    {
        ToastLevelAndPowRoot.Object.Active = true;
        ToastLevelAndPowRoot.ShowUI(info);
    }

    /// <param name="isShow">Whether it may be seen.</param>
    /// <param name="isRightCamera">Only the shine over the own card is meant.</param>
    public void showCameraEffect(bool isShow, bool isRightCamera)
    {
        EffectCameraGo.Active = isShow;
        // With isRightCamera the shine over the list keeps its state: (true, true) lights only the
        // own card's, (false, false) puts out both.
        if (!isRightCamera)
        {
            EffectCameraRankGo.Active = isShow;
        }
    }

    public void HidePlayer() => ToastLevelAndPowRoot.Object.Active = false;

    protected override void OnCreated()
    {
        _instance = this;
        WhenRefused(refused, ApplyForGuild.ID);
        // currPage is read when the event comes, not now, so each load asks for the page that the
        // pager has reached by then.
        playerPages.onLoadItem += () => ask(playerPages.currPage);
        guildPages.onLoadItem += () => ask(guildPages.currPage);
    }

    protected override void OnStarted()
    {
        // BATPOWERSOAR is 4, so this is tab 3; Out_OnTabClick adds the 1 again and loads the first
        // page.
        const int Climbers = (int)RANKSTATE.BATPOWERSOAR - 1;
        InitTabs(Climbers);
        Out_OnTabClick(Climbers);
    }

    protected override void OnDestroyed()
    {
        _instance = null;
    }

    /// <summary>
    /// OSTREL and UNKOWN fall to POWCATSOAR as well, so test for the guild ranking before using
    /// this, as ask and PlayersRankResponse do.
    /// </summary>
    private RankType rankType => rankState switch
    {
        RANKSTATE.BATPOWER => RankType.POWCAT,
        RANKSTATE.LEVEL => RankType.LEVEL,
        _ => RankType.POWCATSOAR,
    };

    private void ask(int page)
    {
        if (rankState == RANKSTATE.OSTREL)
        {
            // A player without a guild sends 0 as its id.
            this.Ask(new GetGuildRanking(page, PlayerManager.Instance.group?.id_ ?? 0, Lobby.Me), OstrelsRankResponse);
        }
        else
        {
            this.Ask(new GetPlayerRanking((byte)rankType, page, Lobby.Me, App.systemLanguage), PlayersRankResponse);
        }
    }

    private void PlayersRankResponse(GetPlayerRanking.Answer answer)
    {
        // The tab may have changed since the question. An answer of type LEVEL (1) that comes when
        // BATPOWER (0) is open would mix its rows into the wrong list.
        if (rankState == RANKSTATE.OSTREL || (RankType)answer.type != rankType)
        {
            return;
        }

        // zippedRows go before rows; if both are null, the page counts as empty.
        var (page, ranks, prizes) = (answer.page, answer.zippedRows ?? answer.rows, answer.bonuses);
        var isRise = rankType == RankType.POWCATSOAR;
        playerPages.TakePage(rankedPlayers, page, (ranks ?? []).Select(player => new RankLevelAndBatpowerInfo(asKnownHere(player), rankType != RankType.LEVEL, isRise, prizes)),
            static info => info.player.playerid_);
        fill();
        // Counts the merged list and not the page, so an empty page after full ones doesn't bring
        // up the notice.
        CtlNoContentToast.Active = rankedPlayers.Count == 0;
        own.ShowPlayer(answer.mine, rankType);
        BtnRuleGo.Active = isRise;
        // Without prizes in the answer the grid isn't filled anew and keeps what it had.
        if (prizes is { Count: > 0 })
        {
            GridReward.Fill(prizes, static (ItemPowerSoarInfoController row, RankBonusPack prize) => row.ShowUI(prize));
        }
    }

    private void OstrelsRankResponse(GetGuildRanking.Answer answer)
    {
        if (rankState != RANKSTATE.OSTREL)
        {
            return;
        }

        var page = answer.page;
        // The id tells TakePage which guild a row stands for. If appliedGuilds is null, the
        // comparison with true makes isApplied false.
        guildPages.TakePage(
            rankedGuilds,
            page,
            (answer.zippedRows ?? answer.rows ?? []).Select(guild => new RankOstrelInfo(asKnownHere(guild), answer.appliedGuilds?.Contains(guild.id_) == true)),
            static info => info.guild.id_);
        fill();
        CtlNoContentToast.Active = rankedGuilds.Count == 0;
        own.ShowGuild(answer.mine);
    }

    /// <summary>
    /// Draws both lists whichever tab is open, so a caller needn't know which of them changed. The
    /// ids serve as the keys of the rows.
    /// </summary>
    private void fill()
    {
        players.Fill(rankedPlayers, static (ItemRankLevelManager row, RankLevelAndBatpowerInfo info) => row.ShowUI(info), static info => info.player.playerid_);
        guilds.Fill(rankedGuilds, static (ItemRankOstrelManager row, RankOstrelInfo info) => row.ShowUI(info), static info => info.guild.id_);
    }

    /// <summary>The server's page may be older than a new name or picture.</summary>
    private static RankPlayerInfoPack asKnownHere(RankPlayerInfoPack player)
    {
        // Only the player's own row gets the local name and picture; while myPlayer is null, rows
        // stay as the server sent them.
        if (PlayerManager.myPlayer is { } me && me.playerID == player.playerid_)
        {
            (player.name_, player.image_) = (me.playerName, me.avatarName);
        }

        return player;
    }

    private static RankOstrelInfoPack asKnownHere(RankOstrelInfoPack guild)
    {
        if (PlayerManager.Instance.group is { } mine && mine.id_ == guild.id_)
        {
            (guild.name_, guild.badgepath_) = (mine.name_, mine.badgepath_);
        }

        return guild;
    }
}

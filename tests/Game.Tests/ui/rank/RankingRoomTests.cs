/*
 * Drives the ranking window through its pages, tabs, rows and effect cameras. The constructor
 * opens it; answer then plays the server for one page of one ranking, toTheEnd scrolls down as a
 * player would, and pagesAsked tells which pages were requested, in order. Together they show that
 * scrolling asks for the next page while rows are missing, and that late or repeated pages do no
 * harm. Before a tab is tapped, stopWaiting has to end the wait for an open request.
 */
namespace Ostrel.Game.Tests;

/// <summary>The rankings: lists that come in pages, and go on to their end whatever happens on the way.</summary>
public sealed class RankingRoomTests : LobbyScreenTest
{
    private const byte Power = 0, Rise = 2;
    private const int PageSize = 20;

    public RankingRoomTests()
    {
        open(UISTATE.RANKLIST);
    }

    [Fact]
    public void Drawing_the_list_to_its_end_brings_each_player_once()
    {
        answer(Rise, 1, 45);
        Assert.Equal([1], pagesAsked);
        toTheEnd();
        Assert.Equal([1, 2], pagesAsked);

        answer(Rise, 2, 45);
        // The same page comes twice on purpose. Rows already listed must not be added again, so
        // the count is 40 and not 60.
        answer(Rise, 2, 45);
        Assert.Equal(2 * PageSize, list.Count);
        toTheEnd();
        answer(Rise, 3, 45);
        toTheEnd();
        // 45 players fill pages of 20, 20 and 5. The last scroll finds the list complete and asks
        // for no fourth page.
        Assert.Equal((45, 3), (list.Count, pagesAsked.Length));
    }

    /// <summary>It lay over the first letter of whoever had got it since his line was made.</summary>
    [Fact]
    public void A_new_VIP_level_stands_behind_the_name()
    {
        var name = Templates.Load("ui/rank/rank_name").Copy("Name", UI_Root.Instance.go).GetInTree<RankPlayerName>().Found();
        name.ShowUI("Somebody", 0);
        TestInterface.Wait(0.1f);
        // The same line is used again, now with a level, so the badge has to be placed by the
        // width of a name already laid out.
        name.ShowUI("Somebody", 3);
        TestInterface.Wait(0.1f);
        Assert.True(name.VipSetRoot.LocalPosition.X > name.roleName.Object.LocalPosition.X + name.roleName.Size.X);
        name.Object.Release();
    }

    [Fact]
    public void Another_ranking_begins_at_its_first_page_though_an_old_one_still_arrives()
    {
        answer(Rise, 1, 45);
        toTheEnd();
        stopWaiting();
        tap(UI_PrefabMgr.getWnd(WND.RANKLIST).ChildByPath("TabPower"));
        // This is the page asked for before the tab changed. It belongs to the other ranking and
        // must leave the new list empty.
        answer(Rise, 2, 45);
        Assert.Equal(0, list.Count);
        answer(Power, 1, 20);
        Assert.Equal((PageSize, 1), (list.Count, pagesAsked[^1]));
        // All 20 of 20 players are there, so the end of the list asks for nothing more.
        toTheEnd();
        Assert.Equal([1, 2, 1], pagesAsked);
    }

    [Fact]
    public void Guilds_take_applications_of_those_they_have_room_for()
    {
        stopWaiting();
        tap(UI_PrefabMgr.getWnd(WND.RANKLIST).ChildByPath("TabGuilds"));
        Lobby.Tell(new GetGuildRanking.Answer(
            new([new() { rank_ = 1, id_ = 7, persons_ = 30, personsthr_ = 30 }, new() { rank_ = 2, id_ = 8, persons_ = 29, personsthr_ = 30 }]), null,
            new PagePack { curpage_ = 1, pagesize_ = PageSize, totalcount_ = 2 }, [], null));
        var guilds = UI_PrefabMgr.getWndComponent<UI_RankManager>(WND.RANKLIST).guilds;
        // Guild 7 is full with 30 of 30, so this tap must send nothing. Guild 8 has 29, and its
        // request is the single one.
        tap(guilds.RowOf(7L).Found().ChildByPath("Apply"));
        tap(guilds.RowOf(8L).Found().ChildByPath("Apply"));
        Assert.Equal(8, asked<ApplyForGuild>().Single().guildID);

        reply<ApplyForGuild>(static _ => true);
        var row = guilds.RowOf(8L).Found();
        Assert.Equal((false, true), (row.Child("Apply").Found().Active, row.Child("Withdraw").Found().Active));
    }

    [Fact]
    public void The_first_three_move_and_nothing_shines_through_what_lies_over_it()
    {
        answer(Rise, 1, 5);
        Assert.Equal([true, true, true, false, false], Enumerable.Range(1, 5).Select(static place => badge(place) is { Active: true } worn && worn.Children.Any()));

        var rankings = UI_RankManager._instance.Found();
        rankings.showCameraEffect(true, false);
        rankings.showCameraEffect(false, true);
        Assert.Equal((false, true), (rankings.EffectCameraGo.Active, rankings.EffectCameraRankGo.Active));
        rankings.showCameraEffect(false, false);
        Assert.False(rankings.EffectCameraRankGo.Active);

        // The badge may be missing; the pattern above then counts it as not worn.
        static SceneObject? badge(long place) => list.RowOf(place).Found().ChildByPath("Place/Badge");
    }

    private static RecordList list => UI_PrefabMgr.getWndComponent<UI_RankManager>(WND.RANKLIST).players;

    private int[] pagesAsked => [.. asked<GetPlayerRanking>().Select(static question => question.page)];

    private static void toTheEnd()
    {
        list.Need<ScrollView>().Position = Vector2.One;
        TestInterface.Wait(0.1f);
    }

    private void answer(byte ranking, int page, int total)
    {
        var first = (page - 1) * PageSize;
        // The last page is shorter: page 3 of 45 starts after 40 and takes min(20, 5) = 5 rows,
        // places 41 to 45. A page starting beyond the total would make the count negative, and
        // Range would throw.
        var rows = Enumerable.Range(first + 1, Math.Min(PageSize, total - first)).Select(static place => new RankPlayerInfoPack { rank_ = place, playerid_ = place });
        reply<GetPlayerRanking>(
            question => question.type == ranking && question.page == page,
            new GetPlayerRanking.Answer(ranking, new(rows), new(), new PagePack { curpage_ = page, pagesize_ = PageSize, totalcount_ = total }, null, null));
    }
}

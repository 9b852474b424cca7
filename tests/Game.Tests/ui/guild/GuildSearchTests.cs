/*
 * Plays a player at the guild search screen and answers its GetGuilds questions in the server's
 * place. The constructor opens the screen anew for each test; bring then hands over a page of
 * guilds, and the tests check the pages asked for, the list, or the requests sent. Page 0 carries
 * what a search by name found, pages from 1 up the plain list. An answer is matched to its
 * question by page, so the step that asks comes first.
 */
namespace Ostrel.Game.Tests;

/// <summary>Looking for a guild, applying to it, and founding one.</summary>
public sealed class GuildSearchTests : LobbyScreenTest
{
    private const int All = 30, PerPage = 20;

    /// <summary>
    /// Both theories measure against these: a guild for level 11 or a price of 101 is just out of
    /// reach.
    /// </summary>
    public GuildSearchTests()
    {
        (PlayerManager.player.level, PlayerManager.player.diamonds) = (10, 100);
        open(UISTATE.OSTREL_CREATE);
    }

    [Fact]
    public void The_list_goes_on_to_its_end_and_shows_each_guild_once()
    {
        bring(1, 1, PerPage);
        toEnd();
        Assert.Equal([1, 2], pages);

        // One moved down to the second page meanwhile, and the answer comes twice.
        bring(2, PerPage, All);
        bring(2, PerPage, All);
        // 1 to 20 and then 20 to 30 are 31 guilds with number 20 twice, so 30 stay.
        Assert.Equal(All, list.Count);
        // The list now holds all 30 of totalcount_, so its end asks for no page 3.
        toEnd();
        Assert.Equal([1, 2], pages);
    }

    [Fact]
    public void What_a_search_found_is_all_there_is()
    {
        bring(1, 1, PerPage);
        part("Search").Need<InputField>().Text = "Guild";
        tap(part("Look"));
        bring(0, 1, PerPage);
        // The answer speaks of 30 guilds and brought 20, yet a search asks for no further page.
        toEnd();
        Assert.Equal([1, 0], pages);
    }

    [Fact]
    public void A_refused_application_leaves_the_player_at_his_search()
    {
        bring(1, 1, PerPage);
        part("Search").Need<InputField>().Text = "Guild";
        tap(part("Look"));
        bring(0, 1, 4);
        refuse(ApplyForGuild.ID, ErrorCodes.Ec_Already_Handled);
        // The second 0 is the same search asked again after the refusal, instead of page 1 of the
        // plain list.
        Assert.Equal([1, 0, 0], pages);
        Assert.Equal("Guild", asked<GetGuilds>()[^1].name);
    }

    [Fact]
    public void A_page_that_comes_after_a_search_changes_nothing()
    {
        bring(1, 1, PerPage);
        toEnd();
        stopWaiting();
        part("Search").Need<InputField>().Text = "Guild";
        tap(part("Look"));
        // Asked for before the search, so its 11 guilds must not join the 2 found.
        bring(2, PerPage, All);
        bring(0, 3, 4);
        Assert.Equal(2, list.Count);
    }

    [Theory]
    [InlineData(10, 9, true)]
    [InlineData(11, 9, false)]
    [InlineData(10, 10, false)]
    public void Only_a_guild_that_can_take_the_player_is_asked(short joinLevel, int members, bool isAsked)
    {
        // The player is at level 10 and a guild holds 10: (10, 9) fits, (11, 9) wants a higher
        // level, (10, 10) is full.
        Lobby.Tell(new GetGuilds.Answer(new([guild(1, joinLevel, members)]), 5, 100, new(), [], 0));
        TestInterface.Wait(0.1f);
        Assert.Equal(isAsked, !part("Guilds/Rows/1/Apply").Need<Image>().Grey);
        tap(part("Guilds/Rows/1/Apply"));
        Assert.Equal(isAsked, asked<ApplyForGuild>().Length > 0);
        if (isAsked)
        {
            reply<ApplyForGuild>(static _ => true);
            Assert.True(part("Guilds/Rows/1/Withdraw").Active);

            // The rest of a double tap takes nothing back.
            tap(part("Guilds/Rows/1/Withdraw"));
            Assert.Single(asked<ApplyForGuild>());
            TestInterface.Wait(0.5f);
            tap(part("Guilds/Rows/1/Withdraw"));
            // Withdrawing sends ApplyForGuild as well, hence two.
            Assert.Equal(2, asked<ApplyForGuild>().Length);
        }
    }

    [Theory]
    [InlineData(" Night Watch ", 100, true)]
    [InlineData("Night Watch", 101, false)]
    [InlineData("Night*Watch", 100, false)]
    [InlineData("  ", 100, false)]
    public void A_guild_is_founded_when_it_has_a_name_and_can_be_paid(string name, int price, bool isFounded)
    {
        Lobby.Tell(new GetGuilds.Answer([], 5, price, new(), [], 0));
        TestInterface.Wait(0.1f);
        tap(part("Card/Go"));
        TestInterface.Wait(0.5f);
        part("Found/Content/Name").Need<InputField>().Text = name;
        tap(part("Found/Content/Badges/2"));
        tap(part("Found/Content/Go"));
        Assert.Equal(isFounded, asked<CreateGuild>().Length > 0);
        if (isFounded)
        {
            // Spaces around the name are cut off before it is sent.
            Assert.Equal(("Night Watch", "varnoktubiao2"), asked<CreateGuild>().Select(static question => (question.name, question.badge)).Single());
        }
    }

    private static RecordList list => part("Guilds/Rows").Need<RecordList>();

    private IEnumerable<int> pages => asked<GetGuilds>().Select(static question => question.page);

    private static SceneObject part(string path) => UI_PrefabMgr.getWnd(WND.OSTRELCREATE).ChildByPath(path).Found();

    /// <summary>
    /// Both ends count: 20 to 30 gives 30 - 20 + 1 = 11 guilds.
    /// </summary>
    private void bring(int page, int first, int last)
    {
        var guilds = Enumerable.Range(first, last - first + 1).Select(static id => guild(id, 0, 1));
        reply<GetGuilds>(question => question.page == page, new GetGuilds.Answer(new(guilds), 5, 100, new PagePack { curpage_ = page, pagesize_ = PerPage, totalcount_ = All }, [], 0));
    }

    private static OstrelPack guild(int id, short joinLevel, int members) =>
        new() { id_ = id, index_ = id, name_ = $"Guild {id}", badgepath_ = "varnoktubiao1", joinlevel_ = joinLevel, persons_ = members, personsthr_ = 10 };

    private static void toEnd()
    {
        part("Guilds/Rows").Need<ScrollView>().Position = new(0, 1);
        TestInterface.Wait(0.1f);
    }
}

/*
 * Takes package offers from a TestServer and follows them through the client until the lobby shows
 * an icon for them. Each test connects as "ann", reads the server's answer and hands it to the
 * client with tell, after the lobby has been opened. Loading goes on over several frames, so
 * results are awaited with waitFor, which steps the game between looks. ActivitySystem and
 * UI_TolvManager are reached statically, so what one step leaves in them shapes the next.
 */
namespace Ostrel.Game.Tests;

/// <summary>The game's own package, from the server's offer to its windows.</summary>
public sealed class PackageInLobbyTests : LobbyScreenTest
{
    private const short RedPacket = 76;

    private readonly TemporaryFolder folder = new();
    private readonly TestServer server = new();

    public override void Dispose()
    {
        // The activities are ended first, while the lobby and the server still stand.
        ActivitySystem.finiSystem();
        base.Dispose();
        server.Dispose();
        folder.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Only what comes over a network is asked about.</summary>
    [Theory]
    [InlineData("10.0.0.1", 1)]
    [InlineData("127.0.0.1", 0)]
    public void What_the_server_offers_is_soon_in_the_lobby_and_opens(string gateway, int questions)
    {
        NetPerference.Instance.load([new("G00001", gateway, 80)]);
        var ann = server.Connect("ann");
        var offered = GetClientPackages.Answer.read(ann.Ask(new GetClientPackages(ann.PlayerID, 10, 0))).packages;
        open(UISTATE.LOBBY);
        tell(new GetClientPackages.Answer(offered));
        // Without a question the icon may be there already; with one it must not appear before the
        // answer.
        Assert.True(icon == null || questions == 0);
        // The boxes are copied into an array before they are answered, because answering may take
        // them out of the scene.
        var asking = Scenes.All<UI_MessageBoxBtnHandler>().ToArray();
        Assert.Equal(questions, asking.Length);
        Array.ForEach(asking, static question => question.OnMessageBoxWndOkBtnClicked());
        waitFor(static () => icon != null);

        // What it adds to the game's goods is asked for by its number, and then has a name everywhere.
        waitFor(() => asked<GetGoodsTexts>().Length > 0);
        var question = asked<GetGoodsTexts>().Single();
        // The client's question is put to the server in ann's name, and the real answer goes back
        // to the client, so the text checked next has come from the package on the server.
        tell(GetGoodsTexts.Answer.read(ann.Ask(question with { playerID = ann.PlayerID, language = 10 })));
        Assert.Equal("Festival Lantern", Texts.Get(new Goods(Goods.GoodsType.Prop, question.goodsID, 1).name + "selfName"));

        // The chat line carries the id of the package in objectid_, which ties the red packet to
        // it.
        var line = new ChartPack { name_ = "Bob", objectid_ = offered.First.Found().Value.id_, sendtime_ = 1 };
        answers.worldChartRes(new([new MessagePack { messagetype_ = RedPacket }]), line);
        waitFor(static () => UI_TolvManager._instance.goRedPacketUI != null);
        // Once its object is released, the manager must give null for it and not a dead object.
        UI_TolvManager._instance.goRedPacketUI.Found().ReleaseNow();
        Assert.Null(UI_TolvManager._instance.goRedPacketUI);

        tap(icon.Found().Object);
        waitFor(static () => wnd_Activity_SpecialActivity_Manager.instance_ != null);
        // Opening the lobby again has to close the activity's window.
        open(UISTATE.LOBBY);
        Assert.Null(wnd_Activity_SpecialActivity_Manager.instance_);
    }

    /// <summary>The lobby stays while the player is elsewhere, and packages end and change meanwhile.</summary>
    [Fact]
    public void A_picture_goes_with_its_package_and_the_next_one_brings_its_own()
    {
        NetPerference.Instance.load([new("G00001", "127.0.0.1", 80)]);
        var ann = server.Connect("ann");
        var offered = GetClientPackages.Answer.read(ann.Ask(new GetClientPackages(ann.PlayerID, 10, 0))).packages;
        comeBack();
        waitFor(static () => icon != null);
        // The package is deleted while its icon stands in the lobby. The same offer, told again,
        // doesn't bring it back as long as isDownloaded is set.
        ActivitySystem.deleteActivity(icon.Found().activityIns.Found().ID);
        comeBack();
        Assert.Null(icon);

        // Until then nothing more was offered.
        UI_TolvManager._instance.isDownloaded = false;
        comeBack();
        waitFor(static () => icon != null);

        // Whoever runs the server has put another one in its place.
        var next = offered.First.Found().Value;
        // The id stays the same and just the name changes, so the wait below has to compare names
        // to notice the exchange.
        next.name_ = "next";
        comeBack();
        waitFor(() => ActivitySystem.getActivityById(next.id_)?.Meta.name_ == next.name_);

        void comeBack()
        {
            // The detour through the mail makes the lobby open anew, and the offer follows once it
            // is open.
            open(UISTATE.MAIL);
            open(UISTATE.LOBBY);
            tell(new GetClientPackages.Answer(offered));
        }
    }

    [Fact]
    public void After_a_change_of_the_language_the_goods_of_activities_are_asked_for_anew()
    {
        NetPerference.Instance.load([new("G00001", "127.0.0.1", 80)]);
        var ann = server.Connect("ann");
        var offered = GetClientPackages.Answer.read(ann.Ask(new GetClientPackages(ann.PlayerID, 10, 0))).packages;
        open(UISTATE.LOBBY);
        tell(new GetClientPackages.Answer(offered));
        waitFor(() => asked<GetGoodsTexts>().Length == 1);
        UI_PrefabMgr.showWnd(WND.SETTINGS);
        UI_PrefabMgr.getWnd(WND.SETTINGS).GetInTree<SettingsManager>(hiddenToo: true).Found().OnLanguageBtnClicked();
        // The click stores a language, which would otherwise stay for later tests.
        Preferences.Remove("Language");
        open(UISTATE.MAIL);
        open(UISTATE.LOBBY);
        tell(new GetClientPackages.Answer(offered));
        // The questions add up over the test, so two means one more since the change.
        waitFor(() => asked<GetGoodsTexts>().Length == 2);
    }

    /// <summary>
    /// Looked up afresh at each use, since the icon comes and goes with its package; null while
    /// there is none.
    /// </summary>
    private static LobbyIconActivity? icon => UI_PrefabMgr.getWnd(WND.LOBBY).GetInTree<LobbyIconActivity>();

    private static void waitFor(Func<bool> isThere) => Patience.Until(() =>
    {
        // The frame comes before the look, so a condition that already holds still costs one step
        // of 0.02 seconds.
        Frame.Step(0.02f);
        return isThere();
    });
}

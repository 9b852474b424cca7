/*
 * Checks the record window: battles kept on this device, battles listed by the server, and the
 * choice between playing a kept file and downloading it. Kept battles are written below
 * App.persistentPath, which is static, so each test gets a temporary folder of its own and Dispose
 * puts the old path back. Tests write their records first and open the window afterwards; the list
 * then comes from the disk, or from a reply to GetRecords.
 */
namespace Ostrel.Game.Tests;

public sealed class RecordScreenTests : LobbyScreenTest
{
    /// <summary>
    /// Field initializers run before the constructor's body, so this still reads the old path.
    /// </summary>
    private readonly string before = App.persistentPath;
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();

    public RecordScreenTests() => App.persistentPath = folder.FullName;

    public override void Dispose()
    {
        base.Dispose();
        // The path is put back before the folder is deleted, so it never points to a folder that
        // is gone.
        App.persistentPath = before;
        folder.Delete(recursive: true);
    }

    /// <summary>The battle was kept before the server had counted it.</summary>
    [Fact]
    public void Whoever_has_won_his_first_battle_reads_so_beside_it()
    {
        OwnRecords.keep(new RecordPack { name_ = "Rowan", image_ = "", firstperspective_ = PlayerManager.myPlayer.playerID }, new byte[8]);
        open(UISTATE.LOBBY);
        open(UISTATE.RECORD);
        // The rate changes after the window has opened, so the line has to read it from the player
        // when the tab is drawn, not from the kept record.
        PlayerManager.myPlayer.winRate = 100;
        var room = UI_PrefabMgr.getWndComponent<UI_Record_Manager>(WND.RECORD);
        room.Out_OnTabClick(3);
        TestInterface.Wait(0.1f);
        Assert.Contains("100", room.Object.GetInTree<Item_RecordController>().Found().LabelWinRate.Text);
    }

    [Fact]
    public void Whoever_took_part_explains_himself_while_he_is_pressed()
    {
        var kinds = ComputeContext.scriptDataManager.scriptData;
        MonsterBasic[] tookPart = [kinds.playerMonsterBasics[0], kinds.woodBasics[0]];
        open(UISTATE.LOBBY);
        open(UISTATE.RECORD);
        reply<GetRecords>(static _ => true, new GetRecords.Answer(new([new RecordPack { id_ = 3, name_ = "Rowan", image_ = "", playermst_ = new([tookPart[0].mID]), woodmst_ = new([tookPart[1].mID]) }])));
        TestInterface.Wait(0.5f);
        var pictures = UI_PrefabMgr.getWnd(WND.RECORD).GetAllInTree<ItemGoodSoliderManager>();
        // Zip stops at the shorter list, so without this check a missing picture would go
        // unnoticed. The pictures are expected in the order of tookPart, the player's unit before
        // the one of the woods.
        Assert.Equal(tookPart.Length, pictures.Count);
        foreach (var (kind, picture) in tookPart.Zip(pictures))
        {
            var touched = Touches.At(InterfaceRoot.ToPixel(picture.Object.Position)).Found();
            touched.Pressed.Run(touched.Object);
            Assert.Equal(kind.name, UI_PrefabMgr.getWndComponent<MonsterDetailControll>(WND.BUILDUP_MONSTER_DETAIL).monsterName);
            // Closes the explanation before the next picture is pressed, so that each name read
            // belongs to its own press.
            UI_PrefabMgr.OnToolTipEnd();
            TestInterface.Wait(0.5f);
        }
    }

    /// <summary>An update may have changed how units fight. Whoever tapped once more read that the record was damaged.</summary>
    [Fact]
    public void An_own_battle_of_an_older_version_leaves_the_list_when_the_player_has_read_why()
    {
        OwnRecords.keep(new RecordPack { name_ = "Rowan", image_ = "" }, new byte[8]);
        open(UISTATE.LOBBY);
        open(UISTATE.RECORD);
        var room = UI_PrefabMgr.getWndComponent<UI_Record_Manager>(WND.RECORD);
        room.Out_OnTabClick(3);
        TestInterface.Wait(0.1f);
        // The fault has to be announced before the tap that causes it.
        Faults.Expect("another version");
        room.Object.GetInTree<Item_RecordController>().Found().OnPlayBtnClicked();
        TestInterface.Wait(0.1f);
        // It was the one battle in the list, so its removal leaves the list empty and shows the
        // note for that.
        Assert.True(room.GoNoList.Active);
        Assert.Equal(Texts.Get("record.outdated"), UI_PrefabMgr.getWndComponent<ErrorValidManager>(WND.ERRORVALID).LabelError.Text);
    }

    /// <summary>Each server counts from 1 on. Whoever plays at two saw battles of the first one at the second.</summary>
    [Theory]
    [InlineData(70, 0)]
    [InlineData(90, 1)]
    public void A_kept_record_is_played_only_if_it_is_the_one_of_the_list(int seconds, int downloads)
    {
        if (downloads == 0)
        {
            // This one is read, and has nobody to show.
            Faults.Expect("have no places");
        }

        // The kept battle ends at frame 65 * kFixedFrameCount. A listed duration of 70 is near
        // enough to be the same battle, 90 is not and leads to a download. The player, 5, agrees
        // in both rows, so the length alone decides.
        var kept = new Record { startInfo = new() { myPlayerID = 5 }, showdown = new() { frame = 65 * FrameManager.kFixedFrameCount } };
        var bytes = new NetBuf();
        kept.pack(bytes);
        // The file gets the id 3 of the listed record, so it is found in both cases and has to be
        // told apart by its content.
        ReplayFile.writeReplay(3, [.. bytes.copy(), .. new byte[5]]);
        open(UISTATE.LOBBY);
        open(UISTATE.RECORD);
        reply<GetRecords>(static _ => true, new GetRecords.Answer(new([new RecordPack { id_ = 3, firstperspective_ = 5, duration_ = seconds, name_ = "Rowan", image_ = "" }])));

        UI_PrefabMgr.getWndComponent<UI_Record_Manager>(WND.RECORD).Object.GetInTree<Item_RecordController>().Found().OnPlayBtnClicked();

        Assert.Equal(downloads, asked<DownloadRecord>().Length);
    }
}

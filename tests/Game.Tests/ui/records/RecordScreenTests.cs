namespace Ostrel.Game.Tests;

public sealed class RecordScreenTests : LobbyScreenTest
{
    private readonly string before = App.persistentPath;
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();

    public RecordScreenTests() => App.persistentPath = folder.FullName;

    public override void Dispose()
    {
        base.Dispose();
        App.persistentPath = before;
        folder.Delete(recursive: true);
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
        Faults.Expect("another version");
        room.Object.GetInTree<Item_RecordController>().Found().OnPlayBtnClicked();
        TestInterface.Wait(0.1f);
        Assert.True(room.GoNoList.Active);
        Assert.Equal(Texts.Get("record.outdated"), UI_PrefabMgr.getWndComponent<ErrorValidManager>(WND.ERRORVALID).LabelError.Text);
    }
}

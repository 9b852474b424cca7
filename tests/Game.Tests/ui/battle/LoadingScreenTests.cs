namespace Ostrel.Game.Tests;

/// <summary>Covers the screen until a battle is there.</summary>
public sealed class LoadingScreenTests
{
    public LoadingScreenTests() => ComputeContext.scriptDataManager = ScriptDataManagerTests.load();

    /// <summary>Who chose the computer has come from there, and its window is closed.</summary>
    [Fact]
    public void A_battle_that_doesnt_load_leads_back_to_the_choice_of_battles()
    {
        using var ui = new TestInterface();
        UI_PrefabMgr.setState(UISTATE.ENTER, false);
        UI_PrefabMgr.destroyWnd(WND.ENTER);
        UI_Controler3DLoading.Show(true, false);
        TestInterface.Wait(35);
        Assert.True(UI_PrefabMgr.getWndVisable(WND.WND_3DLOADING));
        TestInterface.Wait(2);
        Assert.Equal((false, true), (UI_PrefabMgr.getWndVisable(WND.WND_3DLOADING), UI_PrefabMgr.getWndVisable(WND.ENTER)));
    }

    /// <summary>The map of a slow disk comes late, and the screen still fades over it.</summary>
    [Fact]
    public void Who_loads_long_stays_in_the_battle_that_has_come()
    {
        using var ui = new TestInterface();
        ComputeContext.getInstance().begin();
        UI_PrefabMgr.setState(UISTATE.READY, false);
        UI_Controler3DLoading.Show(true, false);
        TestInterface.Wait(35);
        App.battleStarted_ = true;
        TestInterface.Wait(2);
        App.battleStarted_ = false;
        Assert.Equal(UISTATE.READY, UI_PrefabMgr.getCurState());
    }

    /// <summary>Records come from other players. While one is played, no battle can be entered.</summary>
    [Fact]
    public void A_record_whose_battle_never_begins_is_given_up()
    {
        Faults.Expect("a record can't be played");
        using var ui = new TestInterface();
        ComputeContext.getInstance().begin();
        ComputeContext.battleManager._replay = true;
        UI_Controler3DLoading.Show(true, false);
        TestInterface.Wait(37);
        Assert.Equal((false, false), (UI_PrefabMgr.getWndVisable(WND.WND_3DLOADING), ComputeContext.battleManager._replay));
    }
}

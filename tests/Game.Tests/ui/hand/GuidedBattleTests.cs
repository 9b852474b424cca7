namespace Ostrel.Game.Tests;

/// <summary>The guided first battle, played by somebody who only does what it tells him.</summary>
public sealed class GuidedBattleTests : IDisposable
{
    private const float Patience = 60;

    private readonly string language = Texts.Language;
    private readonly VirtualScreen screen = new(960, 540);
    private readonly Window window = Window.Open("Ostrel", 960, 540);
    private readonly PlayedBattle played;
    private readonly Beginner beginner;

    public GuidedBattleTests()
    {
        played = new PlayedBattle(window, quick: true);
        beginner = new Beginner(new Hand(screen), window);
        (Texts.Language, UIManager.novicePacksStateInLogin) = ("en", true);
        UIManager.SetGuildSetting();
        played.begin(0);
    }

    private static Table table => ComputeContext.battleManager?.table;

    private static int round => table?.roundInfo.curround_ ?? 0;

    public void Dispose()
    {
        played.end();
        UIManager.novicePacksStateInLogin = false;
        played.Dispose();
        screen.Dispose();
        Texts.Language = language;
    }

    [Fact]
    [Trait("Takes", "minutes")]
    public void Who_does_only_what_he_is_told_wins_in_time()
    {
        var last = 0;
        try
        {
            while (UI_PrefabMgr.getCurState() == UISTATE.BATTLE)
            {
                last = round;
                playOn();
            }
        }
        finally
        {
            TMP();
        }

        Assert.InRange(last, 14, 16);
        Assert.False(KingBattle.Instance.getKingMonster(KingBattle.KingPos.West)?.isDead);
    }

    private int told; private float toldAt, stuck;
    private void TMP()
    {
        while (told < beginner.did.Count) { stuck = Frame.Time; File.AppendAllText("/tmp/beginner.txt", beginner.did[told++] + "\n"); }
        if (Frame.Time > toldAt + 15)
        {
            toldAt = Frame.Time;
            var me = PlayerManager.player;
            File.AppendAllText("/tmp/beginner.txt", $"   {DateTime.Now:mm:ss} t{Frame.Time:F0} round {round} step {table?.roundInfo.step_} left {PlayerControllerLogic.timeCountDown} gold {me.golds} lumber {me.lumbers} food {me.foods}/{me.maxFoods} troops {me.troops} paused {App._pvcPaused} {App.countPaused} kings {KingBattle.Instance.getKingMonster(KingBattle.KingPos.West)?.residualHP_} {KingBattle.Instance.getKingMonster(KingBattle.KingPos.East)?.residualHP_} note {(UI_PrefabMgr.getWndVisable(WND.ALERT_MSG) ? UI_PrefabMgr.getWnd(WND.ALERT_MSG).Get<UI_Timer>().lbl.Text : null)}\n"); Assert.True(Frame.Time < 2400 && !(App._pvcPaused && Frame.Time > stuck + 100));
        }
    }

    private void playOn()
    {
        window.Draws = false;
        TMP();
        if (!beginner.ActOnce())
        {
            PlayedBattle.step();
        }
    }
}

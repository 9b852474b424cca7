namespace Ostrel.Game;

/// <summary>The result of a battle: who has won, a line for each seat, and the ways on.</summary>
public partial class UI_WndFinalControler : UI_Window
{
    /// <summary>How far the legend of the medals lies beside the finger, towards the middle.</summary>
    private const float LegendDistance = 200;

    /// <summary>Of the paper, above and below its lines.</summary>
    private const float HeadHeight = 110;
    private const float FootHeight = 34;

    /// <summary>The battle is against the computer; set by whoever starts it.</summary>
    public static bool pvc { get => Session.Current.Part<RoomVisit>().isAgainstComputer; set => Session.Current.Part<RoomVisit>().isAgainstComputer = value; }

    /// <summary>Set by the room.</summary>
    public static bool iAmIsInvitedIn { get => Session.Current.Part<RoomVisit>().isInvited; set => Session.Current.Part<RoomVisit>().isInvited = value; }

    /// <summary>By seat.</summary>
    public UI_WndFinalLineItem[] lines = [];

    /// <summary>As high as its lines.</summary>
    public Widget paper;
    public SceneObject[] winObjs = [], loseObjs = [];

    /// <summary>Everything that is seen; it waits until victory or defeat has been celebrated.</summary>
    public SceneObject goSubWnd;
    public SceneObject escapeLbl, btnRetry, btnReturnLobby;

    /// <summary>The way on after a battle of race teams.</summary>
    public SceneObject btnReturnLobby_t;

    /// <summary>What the medals mean.</summary>
    public SceneObject tsDlgDisBingShaMu;

    /// <summary>Of the player's own numbers.</summary>
    public Vector4 txtColorOfSelf = Vector4.One;
    public bool OtherTeamEscaped;

    /// <summary>A record was played.</summary>
    public bool replay;

    private bool exitBtnClicked, reEnterClicked;

    protected override void OnCreated() => goSubWnd.Active = false;

    /// <param name="race">Race teams have met; their way leads back to the team.</param>
    public void SetSelfWin(bool win, bool race)
    {
        if (iAmIsInvitedIn || !UIManager.novicePacksStateInLogin || replay)
        {
            btnRetry.Active = false;
        }

        escapeLbl.Active = OtherTeamEscaped;
        Array.ForEach(winObjs, shown => shown.Active = win);
        Array.ForEach(loseObjs, shown => shown.Active = !win);
        if (Get<SoundProvider>() is { } sounds)
        {
            AudioManager.playAudioAt(win ? sounds.NormalID : sounds.BornID, Vector3.Zero, 0);
        }

        if (race)
        {
            btnRetry.Active = btnReturnLobby.Active = false;
            btnReturnLobby_t.Active = true;
        }
    }

    public void ShowSides(int mySeat)
    {
        for (var i = 0; i < lines.Length; i++)
        {
            lines[i].Need<Image>().Colour = SeatedPlayers.GroundOf(i + 1, mySeat);
        }
    }

    /// <param name="bing">The strongest army; then the most kills, the most lumber, and the spirit.</param>
    public void SetLineInfo(int lineIdx_0_7, bool mySelf, string nick, bool bing, bool sha, bool mu, bool hun, int tekA, int tekB, int wood, int army,
        int income, int reword, string avata, long PlayerId, int vipLv)
    {
        if (lineAt(lineIdx_0_7) is not { } line)
        {
            return;
        }

        var medals = new[] { (hun, "BtlReptHun"), (sha, "BtlReptSha"), (mu, "BtlReptMu"), (bing, "BtlReptBing") };
        line.medals.Text = string.Concat(medals.Where(static medal => medal.Item1).Select(static medal => Texts.Get(medal.Item2)));
        line.ShowPlayer(PlayerId, nick, avata, vipLv);
        line.ShowNumbers($"{tekA}-{tekB}", wood, army, income, reword);
        if (mySelf)
        {
            line.ColourNumbers(txtColorOfSelf);
        }
    }

    public void SetMvp(int lineIdx_0_7, bool mvp) => lineAt(lineIdx_0_7)?.goMvp.Active = mvp;

    public void SetLineInfoHint(int lineIdx_0_7, ShowDownPack info, string icoName) => lineAt(lineIdx_0_7)?.SetRecord(info, icoName);

    public void ClearLineInfo(int lineIdx_0_7) => lineAt(lineIdx_0_7)?.Clear();

    /// <summary>The paper follows its lines.</summary>
    public void OnLinesLaidOut() => paper.Height = HeadHeight + Widget.BoundsOf(lines[0].Object.Parent!).Height + FootHeight;

    public void OnBtnExit_Clicked()
    {
        if (!exitBtnClicked)
        {
            exitBtnClicked = true;
            UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        }
    }

    public void OnBtnReEnter_Clicked()
    {
        if (reEnterClicked)
        {
            return;
        }

        reEnterClicked = true;
        UI_Controler_Enter.ReTriger();
    }

    /// <summary>Back to the race team. It may have been dropped meanwhile.</summary>
    public void OnBtnTeam_Clicked()
    {
        if (!reEnterClicked)
        {
            reEnterClicked = true;
            UI_PrefabMgr.setState(UIManager.getLobbyData().raceTeamID != 0 ? UISTATE.RACE_MANAGE : UISTATE.LOBBY, false);
        }
    }

    public void OnBingShaMuLongPress()
    {
        var finger = Object.ToLocal(InterfaceRoot.ToWorld(Touches.Position));
        tsDlgDisBingShaMu.LocalPosition = new Vector3(finger.X + (finger.X > 0 ? -LegendDistance : LegendDistance), finger.Y, 0);
        tsDlgDisBingShaMu.Active = true;
    }

    public void OnBingShaMuRelease() => tsDlgDisBingShaMu.Active = false;

    private UI_WndFinalLineItem? lineAt(int index) => index >= 0 && index < lines.Length ? lines[index] : null;
}

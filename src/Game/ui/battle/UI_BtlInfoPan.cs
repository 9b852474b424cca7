/*
 * Shows a table with one line per seat, a heading for each side and the announced wave. Begin must
 * come first, because it stores the screen from which the player's side is known. ShowPlayers then
 * goes through the seats, and showLine compares each with what shownLines remembers before
 * touching its labels. Whenever a line or the wave appears or goes, Fit lays out the rows and
 * measures the sheet again.
 */
namespace Ostrel.Game;

/// <summary>The table of all players and what the wave is.</summary>
public class UI_BtlInfoPan : Component
{
    private const int SeatsOfSide = 4;
    private const float HeadHeight = 18;
    private const float FootHeight = 22;

    /// <summary>Stands for numbers that the other side keeps to itself.</summary>
    private const string Hidden = "*";

    public Label lblSysMonsterName, lblSysMonsterCbtNum, lblSysMonsterCharactor;

    /// <summary>Eight seats, then the headings of both sides.</summary>
    public UI_InfoPanLine[] infoPanList;

    /// <summary>The paper is as high as its rows.</summary>
    public Widget Sheet;
    public TableLayout Rows;

    /// <summary>Hidden until a wave has been announced.</summary>
    public SceneObject Wave;

    /// <summary>
    /// An entry is null until its line is first written. Null differs from any tuple, even that of
    /// an empty seat, so the first pass writes every line.
    /// </summary>
    private readonly (Player? player, bool open, int numbers)?[] shownLines = new (Player?, bool, int)?[2 * SeatsOfSide];
    private UI_Controler_BattleField screen;

    public void Begin(UI_Controler_BattleField screen)
    {
        this.screen = screen;
        // The last two entries are the headings: the first of them for seats 1 to 4, the second
        // for 5 to 8. The player's own side is marked.
        infoPanList[^2].SetColor(screen.myPosition <= SeatsOfSide);
        infoPanList[^1].SetColor(screen.myPosition > SeatsOfSide);
        infoPanList[^2].Need<Image>().Colour = SeatedPlayers.GroundOf(1, screen.myPosition);
        infoPanList[^1].Need<Image>().Colour = SeatedPlayers.GroundOf(SeatedPlayers.Count, screen.myPosition);
        Fit();
        if (screen.replay)
        {
            // Eight players would reach below the replay's own bar.
            (Object.LocalPosition, Object.LocalScale) = (new Vector3(0, -18, 0), new Vector3(0.93f));
        }
    }

    public void Close() => screen.players.Hide();

    public void ShowWave(string name, string army, string kind)
    {
        (lblSysMonsterName.Text, lblSysMonsterCbtNum.Text, lblSysMonsterCharactor.Text) = (name, army, kind);

        // Before a showdown there is no wave to number.
        lblSysMonsterCbtNum.Object.Active = army.Length > 0;
        // The comparison with 0 binds first: this asks whether the wave's visibility differs from
        // there being a name. The sheet is measured again only on such a change.
        if (Wave.Active != name.Length > 0)
        {
            Wave.Active = name.Length > 0;
            Fit();
        }
    }

    public void ShowPlayers(Table table)
    {
        for (var line = 0; line < shownLines.Length; line++)
        {
            showLine(line, table.getPlayerByPos((byte)(line + 1)));
        }
    }

    /// <summary>Seats that nobody took leave no gap.</summary>
    public void Fit()
    {
        // The rows have to be in place before they are measured. Rows 160 high make a sheet of 18
        // + 160 + 22 = 200.
        Rows.LayOut();
        Sheet.Height = HeadHeight + Widget.BoundsOf(Rows.Object).Height + FootHeight;
    }

    private bool isOwnSide(int line) => line < SeatsOfSide == screen.myPosition <= SeatsOfSide;

    /// <summary>Lines are written anew only when something in them has changed.</summary>
    private void showLine(int line, Player? player)
    {
        // An invisible player is treated like an empty seat from here on, so his line is hidden.
        if (player?.playerType == Player.PlayerType.Invisible)
        {
            player = null;
        }

        var open = screen.rounds.isDuel || isOwnSide(line) || screen.replay || App.allVisible;
        var hasHealed = player != null && KingBattle.Instance.hasTreated(player.playerID);
        // One hash stands for all that can change in the line. A new column has to be added here
        // too, or its changes wouldn't be noticed; Combine takes eight values at most, and these
        // are eight.
        var numbers = player == null ? 0 : HashCode.Combine(player.sprits.Count, player.techs, player.troops, player.incomes, player.lumbers, player.militaryExploit, player.golds, hasHealed);
        if (shownLines[line] == (player, open, numbers))
        {
            return;
        }

        shownLines[line] = (player, open, numbers);
        var shown = infoPanList[line];
        // Only a line that comes or goes changes the height; new numbers don't need a new layout.
        if (shown.Object.Active != (player != null))
        {
            shown.Object.Active = player != null;
            Fit();
        }

        shown.goTreatKing?.Active = hasHealed;
        if (player == null)
        {
            shown.nick.Text = "";
            shown.SetNumbers("");
            return;
        }

        if (shown is { ico: { } picture, vipFream: { } frame })
        {
            VipInfoHelper.GetInstance().PlayerImageNameAndImageFrame(player.avatarName, picture, frame, false);
        }

        shown.nick.Text = Markup.Literal(player.playerName);
        shown.nick.Colour = VipInfoHelper.GetInstance().ColourOnPaper(player.vipLv);
        shown.SetColor(line + 1 == screen.myPosition);
        // By now name, picture and the mark for healing the king are set, so the other side's
        // lines show these and hide only the numbers.
        if (!open)
        {
            shown.SetNumbers(Hidden);
            return;
        }

        // Lumberjacks and level of axes share one column: 5 of them at level 3 read 5-3.
        shown.tek.Text = $"{player.sprits.Count}-{player.techs}";
        shown.army.Text = UIManager.amount(player.troops);
        shown.income.Text = "+" + UIManager.amount(player.incomes);
        shown.wood.Text = UIManager.amount(player.lumbers);
        shown.reword.Text = UIManager.amount(player.militaryExploit);
        shown.lblGolds.Text = UIManager.amount(player.golds);
    }
}

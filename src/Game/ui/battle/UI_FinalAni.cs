namespace Ostrel.Game;

/// <summary>Celebrates a victory, or tells a defeat, and shows what the player gained.</summary>
public partial class UI_FinalAni : Component
{
    private const float FirstMedal = 2.4f;
    private const float BetweenMedals = 0.35f;

    /// <summary>Where the gains lie when no medals hang below them.</summary>
    public const float y = -44;

    /// <summary>What the player gained, or his race team.</summary>
    public SceneObject panelAwardA, racePanelAwardA;

    /// <summary>Each with its picture and word below it, so that they go with it.</summary>
    public Label lblExp, lblCbt, lblHun, lblGoods;
    public Image icoGoods;
    public Label teamScoreTitle, teamScore, teamScoreChange;

    /// <summary>Medals for the spirit, the most kills, the most lumber and the strongest army.</summary>
    public SceneObject goHun, goSha, goMu, goBing;
    public SceneObject tsRootA, goHideAll, goNextPage, goResult, goMvp;

    /// <summary>What ended the battle.</summary>
    public Label lblWhy;

    /// <summary>The level that the battle brought, and what it opens.</summary>
    public Label lblLevel;
    public TweenPosition aniTp;
    public TweenScale aniTs;

    /// <summary>The battle was against the computer.</summary>
    public bool pvc;

    public void OnEnableNext() => goNextPage.Active = true;

    public void OnTriger()
    {
        if (pvc)
        {
            UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        }
        else if (UI_PrefabMgr.getCurState() == UISTATE.FINAL)
        {
            UI_PrefabMgr.getWndComponent<UI_WndFinalControler>(WND.FINAL).goSubWnd.Active = true;
            UI_PrefabMgr.destroyWnd(WND.FINAL_WIN_EFFACT, WND.FINAL_LOST_EFFACT, WND.FINAL_RACETEAMWIN_EFFACT);
        }
    }

    /// <summary>Fills the window before it is shown.</summary>
    public void Show(ShowDownPack mine, ShowDownTeamPack? team)
    {
        panelAwardA.Active = team == null;
        racePanelAwardA.Active = false;
        if (team != null)
        {
            teamScoreTitle.Text = Texts.Get("raceTeamScore");
            teamScoreChange.Text = signed(team.addscore_);
            TaskManager.scheduler().StartCoroutine(ScoreChange(racePanelAwardA, teamScore, team.score_, team.addscore_, teamScoreChange));
        }

        var gained = showGain(lblExp, mine.expadded_, mine.expadded_ != 0)
            | showGain(lblHun, mine.spiritsouladded_, mine.spiritsouladded_ > 0)
            | showGain(lblCbt, mine.poweradded_, mine.poweradded_ != 0)
            | showGoods(mine.goods_?.First?.Value);
        var honoured = showMedals(mine);
        foreach (var row in Object.GetAllInTree<GridLayout>(true))
        {
            row.LayOut();
        }

        if (!gained && !honoured && team == null)
        {
            aniTp.Enabled = aniTs.Enabled = false;
            goHideAll.Active = false;
            goNextPage.LocalPosition = goHideAll.LocalPosition;
        }
        else if (!honoured)
        {
            tsRootA.LocalPosition = tsRootA.LocalPosition with { Y = y };
        }

        if (mine is { mvpmedal_: 1, win_: not 0 })
        {
            goMvp.Active = true;
            goResult.Active = false;
        }
    }

    /// <summary>Counts from the old score to the new one, a point a step, in one and a half seconds.</summary>
    public static IEnumerator ScoreChange(SceneObject panel, Label score, int newScore, int change, Label changeLabel)
    {
        const float Waits = 1;
        const float Counts = 1.5f;

        var shown = newScore - change;
        yield return Waits;
        if (!panel.Alive() || !score.Alive())
        {
            yield break;
        }

        panel.Active = changeLabel.Object.Active = true;
        if (change < 0)
        {
            changeLabel.Colour = Styles.Colour("bad");
        }

        score.Text = UIManager.amount(shown);
        while (score.Alive() && shown != newScore)
        {
            shown += Math.Sign(change);
            score.Text = UIManager.amount(shown);
            yield return Counts / Math.Abs(change);
        }
    }

    private static string signed(long value) => value > 0 ? $"+{value}" : $"{value}";

    private static bool showGain(Label label, long value, bool visible)
    {
        label.Object.Active = visible;
        label.Text = signed(value);
        return visible;
    }

    private bool showGoods(GoodsPack? gained)
    {
        var visible = false;
        if (gained is { quantity_: > 0 })
        {
            if (UI_TolvManager.getNewGoodsListByGoodId(gained.id_) is { } special)
            {
                (icoGoods.Atlas, icoGoods.Picture) = (special.atlas, special.spriteName);
                visible = true;
            }
            else
            {
                icoGoods.Picture = new Goods((Goods.GoodsType)gained.type_, gained.id_, (int)gained.quantity_).name;
                visible = icoGoods.Picture != "" && UI_TolvManager.IsFindFromLocalAtlas(icoGoods.Atlas, icoGoods.Picture);
            }
        }

        return showGain(lblGoods, gained?.quantity_ ?? 0, visible);
    }

    /// <summary>They appear one after another.</summary>
    private bool showMedals(ShowDownPack mine)
    {
        var delay = FirstMedal - BetweenMedals;
        foreach (var (medal, won) in new[] { (goHun, mine.spiritmedal_), (goSha, mine.killmedal_), (goMu, mine.woodhighestmedal_), (goBing, mine.powerfullmedal_) })
        {
            medal.Active = won == 1;
            if (medal.Active)
            {
                delay += BetweenMedals;
                foreach (var tween in medal.GetAllInTree<Tween>(true))
                {
                    // A medal's word comes after it.
                    tween.Delay += delay;
                }
            }
        }

        return delay >= FirstMedal;
    }
}

namespace Ostrel.Game;

// The table of all players, and what a held button explains.
public partial class UI_Controler_BattleField
{
    private const int SeatsOfSide = 4;

    /// <summary>Stands for numbers that the other side keeps to itself.</summary>
    private const string Hidden = "*";

    public UI_BattlefieldBtn goInfoBtn;

    /// <summary>Made when it is first needed.</summary>
    public SceneObject goInfoPan;
    public UI_BtlInfoPan ctlInfoPan;

    /// <summary>Eight seats, then the headings of both sides.</summary>
    public UI_InfoPanLine[] infoPanList;
    public bool infoPanVisable;

    private readonly (Player player, bool open, int numbers)?[] shownLines_ = new (Player, bool, int)?[8];

    /// <summary>The button shows the table and hides it again.</summary>
    public void SwitchInfoPan()
    {
        if (infoPanVisable)
        {
            onHideInfoPan();
        }
        else
        {
            onShowInfoPan();
        }
    }

    public void onShowInfoPan()
    {
        if (!tuhook.prePlayerInfoOpenAction())
        {
            return;
        }

        if (wnd_wood_controller_.Alive())
        {
            // Both are wide: they would lie on each other.
            wnd_wood_controller_.OnCloseBtnClicked();
        }

        infoPanVisable = true;
        UpdateInfoPan();
        goInfoPan.Active = true;
        tuhook.playerInfoOpenedAction();
    }

    public void onHideInfoPan()
    {
        if (!infoPanVisable || !tuhook.prePlayerInfoCloseAction())
        {
            return;
        }

        infoPanVisable = goInfoPan.Active = false;
        tuhook.playerInfoClosedAction();
    }

    public void UpdateInfoPan()
    {
        if (!goInfoPan.Alive())
        {
            goInfoPan = UI_PrefabMgr.getPrefab(WND.BTL_INFO_PAN).Copy(parent: Object);
            ctlInfoPan = goInfoPan.Get<UI_BtlInfoPan>();
            infoPanList = ctlInfoPan.infoPanList;
            infoPanList[^2].SetColor(myPosition <= SeatsOfSide);
            infoPanList[^1].SetColor(myPosition > SeatsOfSide);
            goInfoPan.Active = infoPanVisable;
            ctlInfoPan.Fit();
            if (replay)
            {
                // Eight players would reach below the replay's own bar.
                (goInfoPan.LocalPosition, goInfoPan.LocalScale) = (new Vector3(0, -18, 0), new Vector3(0.93f));
            }
        }

        ctlInfoPan.ShowWave(lblSysMonsterName, lblSysMonsterCbtNum, lblSysMonsterCharactor);
        if (ComputeContext.battleManager?.table is not { } table)
        {
            return;
        }

        for (var line = 0; line < shownLines_.Length; line++)
        {
            showLine(line, table.getPlayerByPos((byte)(line + 1)));
        }
    }

    public void OnShowTmpInfo(int btnIdx, string icoName)
    {
        if (btnIdx is (>= 0 and <= 7) or 20 && icoName.Length > 0)
        {
            UIManager.ShowDetialInfo(icoName);
        }
        else if (btnIdx == 12)
        {
            if (UIAction.Instance.getMonster((int)KingBattle.Instance.myKingPos) is { } king)
            {
                UIManager.ShowDetialInfo(king.basicName);
            }
        }
        else if (explanation(btnIdx) is { } text)
        {
            UIManager.ShowTmpInfo(text);
        }
    }

    private bool isOwnSide(int line) => line < SeatsOfSide == myPosition <= SeatsOfSide;

    /// <summary>Lines are written anew only when something in them has changed.</summary>
    private void showLine(int line, Player player)
    {
        if (player?.playerType == Player.PlayerType.Invisible)
        {
            player = null;
        }

        var open = isPkWave || isOwnSide(line) || replay || App.allVisible;
        var numbers = player == null ? 0 : HashCode.Combine(player.sprits.Count, player.techs, player.troops, player.incomes, player.lumbers, player.militaryExploit, player.golds);
        if (shownLines_[line] == (player, open, numbers))
        {
            return;
        }

        shownLines_[line] = (player, open, numbers);
        var shown = infoPanList[line];
        if (shown.Object.Active != (player != null))
        {
            shown.Object.Active = player != null;
            ctlInfoPan.Fit();
        }

        if (player == null)
        {
            shown.nick.Text = "";
            shown.goTreatKing.Active = false;
            shown.SetNumbers("");
            return;
        }

        VipInfoHelper.GetInstance().PlayerImageNameAndImageFrame(player.avatarName, shown.ico, shown.vipFream, false);
        shown.nick.Text = Markup.Literal(player.playerName);
        shown.nick.Colour = VipInfoHelper.GetInstance().ColourOnPaper(tablePlayerVipLv[line]);
        shown.SetColor(line + 1 == myPosition);
        if (!open)
        {
            shown.SetNumbers(Hidden);
            return;
        }

        shown.tek.Text = $"{player.sprits.Count}-{player.techs}";
        shown.army.Text = $"{player.troops}";
        shown.income.Text = $"+{player.incomes}";
        shown.wood.Text = $"{player.lumbers}";
        shown.reword.Text = $"{player.militaryExploit}";
        shown.lblGolds.Text = $"{player.golds}";
    }

    private string explanation(int btnIdx) => btnIdx switch
    {
        0 when !replay => Texts.Get("ChooseHeroBtn_Discription"),
        7 when !replay => Texts.Get("BtlSelectBuildMonsterBtn"),
        8 => say("FarmerBtn_Discription", FarmerBtnValue[2], FarmerBtnValue[0], FarmerBtnValue[1], FarmerBtnValue[3]),
        9 when WoodBtnValue[0] >= WoodBtnValue[1] => say("WoodBtn_DiscriptionMax", WoodBtnValue[1]),
        9 => say("WoodBtn_Discription", WoodBtnValue),
        10 => say("PopulationBtn_Discription", PopulationBtnValue),
        11 when kingSkillName.Length == 0 => Texts.Get("KING_SKILL_EMPTY_DIS"),
        11 => Texts.Get("KingSkillBtn_Discription") + Texts.Get(kingSkillName),
        13 => say("KingTreatmentBtn_Discription", kinfo.maxKingTreatCount, kinfo.kingTreatAddHP),
        14 => say("KingAddAtkBtn_Discription", kinfo.upAttackNeedLumber, kinfo.upLVAddAttack, kinfo.upAttackAddGold, kingCurAtkLv, kinfo.maxUPAttackCount),
        15 => say("KingAddRecoveryBtn_Discription", kinfo.upHPRecoverNeedLumber, kinfo.upLVAddHPRecover, kinfo.upHPRecoverAddGold, kingCurRecLv, kinfo.maxUPHPRecoverCount),
        16 => say("KingAddLifeBtn_Discription", kinfo.upHPNeedLumber, kinfo.upLVAddHP, kinfo.upHPAddGold, kingCurHpLv, kinfo.maxUPHPCount),
        17 => Texts.Get("WoodMonsterWnd_Discription"),
        19 => Texts.Get("HomeModeBtn_Discription"),
        26 when !App._pvc => say("RandomBtn_DiscriptionCur", randomCardMax),
        26 when RandomCardInited => say(curProphesyIndex < randomCardMax ? "RandomBtn_Discription" : "RandomBtn_DiscriptionMax", curProphesyIndex, randomCardMax),
        _ => null,
    };

    private static string say(string key, params int[] values) => string.Format(Texts.Get(key), [.. values.Cast<object>()]);
}

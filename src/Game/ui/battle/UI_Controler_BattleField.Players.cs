/*
 * Opens, fills and closes the table of players, and picks the explanation for a held button.
 * Opening goes through UpdateInfoPan, which makes the table from its prefab when there is none and
 * then fills it. infoPanVisable holds whether the table is open, and the guide's hook can refuse
 * both opening and closing. OnShowTmpInfo chooses by button index between a fighter's details, the
 * king's details and a text from explanation.
 */
namespace Ostrel.Game;

// The table of all players, and what a held button explains.
public partial class UI_Controler_BattleField
{
    public UI_BattlefieldBtn goInfoBtn;

    /// <summary>Made when it is first needed.</summary>
    public SceneObject goInfoPan;
    /// <summary>
    /// Set together with goInfoPan in UpdateInfoPan. infoPanList reads through it, so it can be
    /// used only after the table has been made.
    /// </summary>
    public UI_BtlInfoPan ctlInfoPan;

    /// <summary>
    /// Kept apart from goInfoPan.Active because UpdateInfoPan may make the table while it is
    /// closed, and the new copy takes its visibility from here.
    /// </summary>
    public bool infoPanVisable;

    /// <summary>Eight seats, then the headings of both sides.</summary>
    public UI_InfoPanLine[] infoPanList => ctlInfoPan.infoPanList;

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
        // The guide is asked before anything changes, so a refusal leaves the creeps and the table
        // as they were.
        if (!tuhook.prePlayerInfoOpenAction())
        {
            return;
        }

        if (wnd_wood_controller_.Alive())
        {
            // Both are wide: they would lie on each other.
            wnd_wood_controller_.OnCloseBtnClicked();
        }

        // Set before UpdateInfoPan, which copies it to a table it has just made.
        infoPanVisable = true;
        UpdateInfoPan();
        // UpdateInfoPan sets this for a new copy only; a table that was hidden earlier is shown
        // here, after its lines are filled.
        goInfoPan.Active = true;
        tuhook.playerInfoOpenedAction();
    }

    public void onHideInfoPan()
    {
        // A closed table ends the test first, so the guide hears nothing when this is called just
        // to be sure.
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
            goInfoPan.Active = infoPanVisable;
            ctlInfoPan.Begin(this);
        }

        ctlInfoPan.ShowWave(lblSysMonsterName, lblSysMonsterCbtNum, lblSysMonsterCharactor);
        // Without a table of the battle the player lines keep what they showed.
        if (ComputeContext.battleManager?.table is { } table)
        {
            ctlInfoPan.ShowPlayers(table);
        }
    }

    public void OnShowTmpInfo(int btnIdx, string icoName)
    {
        // The name is required for 0 to 7 as well as for 20. Button 3 with an empty name therefore
        // shows nothing, while 0 and 7 fall through to their texts, except in a record.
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

    /// <summary>
    /// The arms are tried from above, so the guarded ones must stay before the general ones. For
    /// button 9, WoodBtnValue starting 5, 5 gives the text for the maximum and 4, 5 the usual one.
    /// Null means that nothing is shown.
    /// </summary>
    private string explanation(int btnIdx) => btnIdx switch
    {
        0 when !replay => Texts.Get("ChooseHeroBtn_Discription"),
        7 when !replay => Texts.Get("BtlSelectBuildMonsterBtn"),
        8 => say("FarmerBtn_Discription", FarmerBtnValue[2], FarmerBtnValue[0], FarmerBtnValue[1], FarmerBtnValue[3]),
        9 when WoodBtnValue[0] >= WoodBtnValue[1] => say("WoodBtn_DiscriptionMax", WoodBtnValue[1]),
        9 => say("WoodBtn_Discription", WoodBtnValue),
        10 => say("PopulationBtn_Discription", PopulationBtnValue),
        11 when kingTools.skillName.Length == 0 => Texts.Get("KING_SKILL_EMPTY_DIS"),
        11 => Texts.Get("KingSkillBtn_Discription") + Texts.Get(kingTools.skillName),
        13 => say("KingTreatmentBtn_Discription", kinfo.maxKingTreatCount, kinfo.kingTreatAddHP),
        14 => say("KingAddAtkBtn_Discription", kinfo.upAttackNeedLumber, kinfo.upLVAddAttack, kinfo.upAttackAddGold, kingTools.attackLevel, kinfo.maxUPAttackCount),
        15 => say("KingAddRecoveryBtn_Discription", kinfo.upHPRecoverNeedLumber, kinfo.upLVAddHPRecover, kinfo.upHPRecoverAddGold, kingTools.recoveryLevel, kinfo.maxUPHPRecoverCount),
        16 => say("KingAddLifeBtn_Discription", kinfo.upHPNeedLumber, kinfo.upLVAddHP, kinfo.upHPAddGold, kingTools.healthLevel, kinfo.maxUPHPCount),
        17 => Texts.Get("WoodMonsterWnd_Discription"),
        19 => Texts.Get("HomeModeBtn_Discription"),
        26 when !App._pvc => say("RandomBtn_DiscriptionCur", randomCardMax),
        26 when RandomCardInited => say(curProphesyIndex < randomCardMax ? "RandomBtn_Discription" : "RandomBtn_DiscriptionMax", curProphesyIndex, randomCardMax),
        _ => null,
    };

    /// <summary>
    /// Each number is boxed by itself, since string.Format would take an int[] as one single
    /// argument. The order of values is the order of the placeholders: for button 8, {0} gets
    /// FarmerBtnValue[2].
    /// </summary>
    private static string say(string key, params int[] values) => string.Format(Texts.Get(key), [.. values.Cast<object>()]);
}

namespace Ostrel.Game;

/// <summary>
/// The battle screen, one for each battle. The other files of this class hold one concern each: what is told, the table of players,
/// building, the economy, a unit's menu, the king, the prophecy, creeps to send, chat, and the end.
/// </summary>
public partial class UI_Controler_BattleField : UI_Window
{
    /// <summary>The countdown before its first number.</summary>
    public const int InvalidCountDownValue = 9999;

    /// <summary>The player's level when the battle began.</summary>
    public static int levelCached;

    /// <summary>Who sits at the table, 0 for nobody.</summary>
    public static long[] tablePlayerIds = new long[8];

    public UITutorialHook tuhook;
    public UITutorialEffect tueffect;

    public string[] tableAvataNames = new string[8];
    public string[] tableNick = new string[8];
    public int[] tablePlayerVipLv = new int[8];

    public Player _myPlayer;
    public int myPosition;
    public bool replay;

    public Label lblGameMoney, lblWood, lblBingLi;

    /// <summary>Round, build time, and during the fight the creeps left on each side.</summary>
    public Label lblWave, roundTime, lblWestMonsterNum, lblEastMonsterNum;
    public SceneObject goClock, goFight, goFlyTimeRoot, network_message_box_;
    public UI_MiniMap minimap;
    public UI_BtlCondition condition;

    protected override void OnCreated()
    {
        tueffect = new UITutorialEffect(this);
        tuhook = new UITutorialHook();
        UI_PrefabMgr.ctlBtl = this;
    }

    /// <summary>The battle is left: no rule of the guide reaches the screen any more.</summary>
    public void FiniGuide()
    {
        TuMain.endTutorial();
        tueffect = new UITutorialEffect(this);
        tuhook = new UITutorialHook();
    }

    public void SetOnlineNotice(bool online)
    {
    }

    public void SetBtnActive(UIManager.EM_BATTLEFIELD_BTN_ID btnID, bool active, float fCD)
    {
    }

    public void SetLabel(UIManager.EM_BATTLEFIELD_LABEL_ID labelID, int num)
    {
    }

    /// <summary>Shows a press that a record has.</summary>
    public void BtnAniForReplay(int index)
    {
    }
}

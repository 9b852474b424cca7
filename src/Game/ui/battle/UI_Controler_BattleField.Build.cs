namespace Ostrel.Game;

// Build cards: what they build, and what a build phase changes.
public partial class UI_Controler_BattleField
{
    public UI_BattlefieldBtn btnChooseHero;

    /// <summary>Six kinds of the prophecy, then the player's own one.</summary>
    public UI_BattlefieldBtn[] btnCreatMonster;
    public SceneObject goFastReadyBtn;

    /// <summary>Points to the build area.</summary>
    public SceneObject drag_build_err_alert;
    public UI_WndHeroController chooseHeroCtl;

    /// <summary>Of a card's price that the player can and can't pay.</summary>
    public Vector4 creatMonsterLblColorOK = Vector4.One, creatMonsterLblColorNG = Vector4.One;

    /// <summary>Seconds left to build; 0 during the fight.</summary>
    public int roundCountDown = 50;

    /// <summary>The gold that is shown.</summary>
    public int preveGolds = -1;
    public bool showInfoInMenu = true;

    /// <summary>The kind in the own card, and whether one was built already.</summary>
    public short selectedMonsterMId;
    public bool selectedMonsterBuildSuccess;

    public bool CheckDragValidForArea() => false;

    public void OnDragCreatMonster(string mstName, int uiBtnId)
    {
    }

    public void OnFastCreatMonster(string mstName, bool isHero, int uiBtnId)
    {
    }

    public void OnBtnDragCreatMonsterEnded()
    {
    }

    public void OnDragCreateMonsterResult(int btnID, Monster mst)
    {
    }

    public Vector2 GetMonsterBuildBtnScreenPos(int btnIdx, out SceneObject ts)
    {
        ts = null;
        return default;
    }

    public int getBtnIdxFromName(string monsterName) => 0;

    public void OnBuildStart(LevelInfo levelInfo, byte step)
    {
    }

    public void OnBuildErrorNoticeTweenFinished() => drag_build_err_alert.Active = false;

    public void OnClickFastReady()
    {
    }

    public void OnClickOpenHeroWnd()
    {
    }

    public void LoadChooseHeroWnd()
    {
    }

    public void SetChooseHeroBtnIcoName(string icoName)
    {
    }
}

namespace Ostrel.Game;

/// <summary>The battle screen.</summary>
public partial class UI_Controler_BattleField : UI_Window
{
    /// <summary>The kings' full life, as far as it is known before the screen opens.</summary>
    public static uint kingHpMaxInit = 5000;

    public UI_MiniMap minimap;
    public int roundCountDown = 50;

    /// <summary>Whether another lumberjack can be hired.</summary>
    public static bool checkFarmerValid() => false;

    public bool ShowMenu(int monsterId, int salePrice, Dictionary<string, int> dicUpgradeList) => true;

    public int getBtnIdxFromName(string monsterName) => 0;

    public Vector2 GetMonsterBuildBtnScreenPos(int btnIdx, out SceneObject ts)
    {
        ts = null;
        return default;
    }

    public void FiniGuide()
    {
    }

    public void OnBuildStart(LevelInfo levelInfo, byte step)
    {
    }

    public void SetOnlineNotice(bool online)
    {
    }

    public void SetKingMode(bool kingMode)
    {
    }

    public void SetCatchKingControlNoticIcoVisable(bool visible)
    {
    }

    public void SetBtnActive(UIManager.EM_BATTLEFIELD_BTN_ID btnID, bool active, float fCD)
    {
    }

    public void SetHealBtnAnimation(bool show)
    {
    }

    public void AddAlertMsg(string title, string text, int vipLevel)
    {
    }

    public void OnNoticeWoodMonsterLaunched()
    {
    }

    public void SetTreatKingTrigered(long playerId)
    {
    }

    public void ShowMonsterCondition(int monsterId)
    {
    }

    public void SetKingHp(int kingPos, uint curValue, uint maxValue)
    {
    }

    public void SetLabel(UIManager.EM_BATTLEFIELD_LABEL_ID labelID, int num)
    {
    }

    public void OnDragCreateMonsterResult(int btnID, Monster mst)
    {
    }

    public void SetKingSkillIco(string name)
    {
    }

    public void OnAlertPopuLack()
    {
    }

    public void OnClickKingHpSuccess()
    {
    }

    public void OnClickKingAtkSuccess()
    {
    }

    public void OnClickKingRecSuccess()
    {
    }
}

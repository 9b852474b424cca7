namespace Ostrel.Game;

/// <summary>The small map on the battle screen.</summary>
public partial class UI_MiniMap : Component
{
    public void ForceClearMiniMapItems()
    {
    }

    public void ShowLeakAni(int kingPos)
    {
    }

    public void UpdateMiniMapDots(UIManager.MiniDotInfo[] allMiniDotInfos, int count)
    {
    }

    public void UpdateMapCamFream()
    {
    }

    /// <summary>Somebody of the own side has sent creeps.</summary>
    public void OnNoticeWoodMonsterLaunched()
    {
    }
}

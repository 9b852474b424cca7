namespace Ostrel.Game;

/// <summary>The guild's main window.</summary>
public partial class UI_OstrelMain_Manager : Tool_MainTab_Btn
{
    public static UI_OstrelMain_Manager _instance;

    public void TransferToHead(OstrelPack ostrelPack)
    {
    }

    public void OstrelMemberToAppoint(OstrelPack ostrelPack)
    {
    }

    public void MessageTriggerRedDot()
    {
    }
}

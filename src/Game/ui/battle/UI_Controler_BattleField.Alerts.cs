namespace Ostrel.Game;

// What the battle and other players say.
public partial class UI_Controler_BattleField
{
    /// <summary>Three lines of alerts and chat, the newest first.</summary>
    public SceneObject tsChatMsgPin;
    public Label[] msg0;
    public UISymbolLabel[] msg1;

    /// <summary>The lobby's chat, then the guide's note.</summary>
    public Label[] lblSysMsgs;
    public UISymbolLabel[] lblSysMsgSymbol;
    public TweenAlpha[] lblSysMsgTaa;

    public void AddAlertMsg(string title, string text, int vipLevel)
    {
    }

    /// <summary>A note of the guide.</summary>
    public void OnAlertMsg(string text)
    {
    }

    public void WorldChartResponse(MessagePack message, ChartPack chart)
    {
    }

    public void OnLogicNoticeUIVoiceChatEnd()
    {
    }
}

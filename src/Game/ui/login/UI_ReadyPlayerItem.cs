namespace Ostrel.Game;

/// <summary>A player in the room before a battle.</summary>
public partial class UI_ReadyPlayerItem : Component
{
    public PlayerInfoPack info;
    public SceneObject goOnline;

    public void SetContent(string icoName, string nick, long playerId, int level, int vipLv)
    {
    }
}

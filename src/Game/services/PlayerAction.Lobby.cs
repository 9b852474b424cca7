namespace Ostrel.Game;

/// <summary>What the player says in the lobby's channels, and what waits for him there.</summary>
public partial class PlayerAction
{
    /// <summary>Where something new waits.</summary>
    public void QueryLobbyShowTag(Component asker, Action<LobbyPack> show) => asker.Ask(
        new GetLobbyTags(Lobby.Me, App.Instance.logicVersion, Record.Version), answer => show(answer.tags), quietly: true);

    /// <summary>Also goes out during battles against the computer and while a record plays.</summary>
    public void worldChart(byte type, string context, byte useProp, byte[]? audio)
    {
        if (CommandLayer.Instance.getNetRequestListener() is { } network && PlayerManager.myPlayer is { } me)
        {
            network.worldChart(type, new ChartPack
            {
                playerid_ = me.playerID,
                image_ = me.avatarName,
                name_ = me.playerName,
                level_ = (short)me.level,
                viplv_ = me.vipLv,
                contexttype_ = audio == null ? ChatContent.kText : ChatContent.kAudio,
                context_ = context,
                audio_ = audio!,
                useprop_ = useProp,
            });
        }
    }
}

namespace Ostrel.Game;

/// <summary>The single handler of all server responses.</summary>
public partial class ComputeResponseListener
{
    public static void doShowDown(LinkedList<ShowDownPack> showdownInfos, byte stepBeforeHandleShowdown, byte allEscaped,
        List<PlayerManager.IDAndCount> sortIDACs, long op, ShowDownTeamPack showdownTeamPack) => throw new NotImplementedException();
}

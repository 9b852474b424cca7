namespace Ostrel.Game;

/// <summary>Asks for a place in the next battle of one against one.</summary>
public static class JoinTest
{
    public static void join() => TeamAction.Instance.joinTeam(OstrelTable.OneAgainstOne, (byte)ModelType.Personal, null, 0);
}

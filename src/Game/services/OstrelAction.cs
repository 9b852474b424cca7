namespace Ostrel.Game;

/// <summary>Requests of the guild screens.</summary>
public partial class OstrelAction
{
    public enum OstrelRank { Unknown, ArmyCommander, General, Soldier }
}

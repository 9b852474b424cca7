namespace Ostrel;

/// <summary>A member's place in his guild.</summary>
public enum OstrelRank { Unknown, ArmyCommander, General, Soldier }

namespace Ostrel;

/// <summary>How the local server drives the computer players.</summary>
public interface OstrelRobotIF
{
    void addPlayer(OstrelTableIF table, long playerID, byte position, int ruleid, OstrelDef.DifficultyLevel dl);
    void update(int round, byte step);
    OstrelTableIF getTable();
}

namespace Ostrel;

/// <summary>
/// What the rules ask of the program that shows the battle. Where nobody looks on there is none. All of it is asked on the main thread, unless it
/// says something else.
/// </summary>
public interface IBattleView
{
    /// <summary>Set before the first battle, by the program that can show it.</summary>
    public static IBattleView? Current { get; set; }

    /// <summary>The guided battle takes some kinds only when it has asked for them.</summary>
    bool mayBuild(string monsterName);

    /// <summary>Somebody sees the fighter, and will see him walk. Any thread: it reads one reference.</summary>
    bool shows(Monster monster);

    /// <summary>Whether the computer players may save a king who is near his end.</summary>
    bool mayHealKings { get; }

    /// <summary>The place is in the camera's sight.</summary>
    bool isInVision(Vector3 place);

    /// <summary>Lets a fighter of the build step walk to his new place.</summary>
    void moveFighter(long playerID, Monster monster, V2 place);

    /// <summary>A record can't be played.</summary>
    /// <param name="message">The key of the text that says why.</param>
    void refuseRecord(string message);

    /// <summary>The player can watch his battle again. Called at its end by the battle's thread; it writes files and touches no screen.</summary>
    void keepRecord(RecordPack description, byte[] record);
}

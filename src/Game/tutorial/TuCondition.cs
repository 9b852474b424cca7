namespace Ostrel.Game;

/// <summary>When a step of the guide is due. -1 and none ask for nothing.</summary>
public sealed class TuCondition
{
    public int wave = TuConfig.EmptyValue;

    /// <summary>In the fight, or while there is time to build.</summary>
    public bool battling;
    public bool pk;

    /// <summary>The player has at least so much, but at most so much free food.</summary>
    public int golds = TuConfig.EmptyValue, foods = TuConfig.EmptyValue, troops = TuConfig.EmptyValue, lumbers = TuConfig.EmptyValue;

    /// <summary>He has fewer lumberjacks, and a lower level of axes.</summary>
    public int lumbermen = TuConfig.EmptyValue, lumbering = TuConfig.EmptyValue;

    /// <summary>Of building or fighting; never less than one.</summary>
    public float secondAfterStep = TuConfig.EmptyValue;

    /// <summary>Kinds that all stand where they were built, and kinds of which none lives.</summary>
    public List<string>? existMonsterList, notExistList;

    /// <summary>The player has one more of this kind.</summary>
    public string? newMonster;

    /// <summary>These have just begun.</summary>
    public bool showingHPWarning, leaked;
    public bool enemyKingAttacked;

    /// <summary>Takes the place of all conditions but round, kind of step and time.</summary>
    public Func<bool>? userDefined;
}

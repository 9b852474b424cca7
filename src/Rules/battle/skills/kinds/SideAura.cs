namespace Ostrel;

/// <summary>An aura that the game data turns to the carrier's friends, to their good, or against its enemies.</summary>
public abstract class SideAura : AuraSkill
{
    public ProtectedInt skillToSide = 0;

    public override List<Monster> getMonsters(Monster skillMonster, int caller)
    {
        var friends = skillToSide == FRIENDS;
        return skillMonster.searchSurroundings(!friends, friends, range, caller);
    }

    /// <summary>The value for a friend, or what it takes away from an enemy.</summary>
    protected int signed(int value) => skillToSide == NEUTRALS ? -value : value;
}

namespace Ostrel;

/// <summary>Whenever the holder has the mana, it casts an effect on the next unit in range that doesn't carry it.</summary>
public abstract class SingleCastSkill : LoopSkill
{
    public ProtectedInt mana = 0;

    protected virtual bool toEnemies => true;

    /// <summary>Whether another cast may follow the last one.</summary>
    protected virtual bool isReady => true;

    protected virtual bool canTake(Monster unit) => true;

    protected abstract void cast(Monster holder, Monster unit);

    public override bool loopCompute(Monster skillMonster)
    {
        if (skillMonster.isDead || skillMonster.residualMP < mana || !isReady)
        {
            return false;
        }

        var units = skillMonster.searchSurroundings(toEnemies, false, range, 111128);
        if (units.Count == 0)
        {
            return false;
        }

        foreach (var unit in units)
        {
            if (canTake(unit) && layOnce(unit, skillMonster))
            {
                skillMonster.residualMP -= mana;
                cast(skillMonster, unit);
                break;
            }
        }

        return true;
    }
}

namespace Ostrel;

/// <summary>Spends mana with an attack to hit several enemies around the attacker.</summary>
public abstract class ManaSalvo : HookSkill
{
    public ProtectedInt mana = 0;

    /// <summary>The most enemies that one salvo hits.</summary>
    public ProtectedInt count = 0;
    public ProtectedInt point = 0;

    /// <returns>Whether anybody was hit; otherwise nothing is spent.</returns>
    protected bool fire(Monster monster, int searchCaller, int hitCaller)
    {
        if (monster.residualMP < mana)
        {
            return false;
        }

        using var hits = HitList.take();
        foreach (var unit in monster.searchSurroundings(true, false, range, searchCaller))
        {
            if (unit.isMagicImmune)
            {
                continue;
            }

            unit.queueHP(-point, delayFrame, monster, hitCaller);
            hits.units.Add(unit);
            if (hits.units.Count == count)
            {
                break;
            }
        }

        if (hits.units.Count == 0)
        {
            return false;
        }

        monster.residualMP -= mana;
        show(monster, hits.units, MsgLevel.Animation);
        return true;
    }
}

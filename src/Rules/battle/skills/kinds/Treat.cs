namespace Ostrel;

/// <summary>Spends mana to heal whoever in range misses the most hit points.</summary>
public class Treat : LoopSkill
{
    public ProtectedInt mana = 0;
    public ProtectedInt point = 0;

    /// <summary>The first heal of a round waits for someone who really needs it.</summary>
    private bool isFirst = true;

    public override SkillComputer stubClone() => new Treat { mana = mana, point = point };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && point > 0 && range > 0,
        $"mana={mana} point={point} range={range}");

    public override bool loopCompute(Monster skillMonster)
    {
        if (skillMonster.isDead || skillMonster.residualMP < mana)
        {
            return false;
        }

        var friends = skillMonster.searchSurroundings(false, true, range, 111132);
        if (friends.Count == 0)
        {
            return false;
        }

        var chosen = findNeediest(friends, out var needsAll);
        if (chosen == null || (!needsAll && isFirst && chosen.residualHP > chosen.hp / 2))
        {
            return true;
        }

        isFirst = false;
        skillMonster.residualMP -= mana;
        chosen.queueHP(point, delayFrame, skillMonster, 46);
        if (hasEffects())
        {
            show(skillMonster, chosen);
        }

        return true;
    }

    public override void resetSkill(Monster monster) => isFirst = true;

    /// <summary>The first unit that can use the whole heal, or else the one that misses the most.</summary>
    private Monster? findNeediest(List<Monster> friends, out bool needsAll)
    {
        Monster? neediest = null;
        var mostMissing = 0;
        foreach (var friend in friends)
        {
            var missing = friend.hp - friend.residualHP;
            if (friend.isDead || missing <= mostMissing)
            {
                continue;
            }

            neediest = friend;
            mostMissing = missing;
            if (missing >= point)
            {
                needsAll = true;
                return friend;
            }
        }

        needsAll = false;
        return neediest;
    }
}

using SkillType = Ostrel.Monster.SkillType;

namespace Ostrel.Game;

// What the unit's skills do, in numbers that fly up: a miss, and a blow that counts double.
public abstract partial class Agent
{
    /// <summary>A skill of this unit has reached one monster.</summary>
    private void onTriggerSkillEvent(Monster target, SkillType skillType, int point)
    {
        if (target is not { needRender: true } || !showsSkills())
        {
            return;
        }

        switch (skillType)
        {
            case SkillType.kMiss:
                fly(UIManager.FlyItemType.Miss, target, 0);
                break;
            case SkillType.kCrit when point == short.MaxValue:
                // What kills at once says so: its number means nothing to anybody.
                fly(UIManager.FlyItemType.DeathBlow, target, 0);
                break;
            case SkillType.kCrit:
                fly(UIManager.FlyItemType.CrticalStrike, target, point);
                break;
        }
    }

    /// <summary>A skill of this unit has reached several.</summary>
    private void onTriggerSkillEvent(SkillType skillType)
    {
        if (skillType == SkillType.kMiss && showsSkills())
        {
            fly(UIManager.FlyItemType.Miss, monster_data, 0);
        }
    }

    /// <summary>Heroes show theirs while building, too.</summary>
    private bool showsSkills() => monster_data.isHero || ComputeContext.battleManager.table?.isFighting() == true;

    private static void fly(UIManager.FlyItemType type, Monster over, int number) =>
        UIManager.FlyItem(type, over.transformPosition + new Vector3(0, over.headerYOffset, 0), number);
}

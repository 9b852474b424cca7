namespace Ostrel;

/// <summary>Shoes that strengthen a friend near the wearer, or else the wearer, once in each battle.</summary>
public abstract class CaligaEquipment : EquipmentComputer
{
    private bool isTriggered;

    protected CaligaEquipment() => skillType = SkillType.Loop;

    protected abstract void strengthen(Monster unit);

    public override bool loopCompute(Monster skillMonster)
    {
        if (isTriggered)
        {
            return false;
        }

        isTriggered = true;
        strengthen(AstarMonsterSearch.searchOneMonsterInRange(skillMonster.monsterID, equipment.range * AstarDef.RangeUnit, false, 21345, null) ?? skillMonster);
        return true;
    }

    public override void resetSkill(Monster monster) => isTriggered = false;
}

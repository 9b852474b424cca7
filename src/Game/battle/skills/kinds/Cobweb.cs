/*
 * Catches one enemy per cast and slows both its attack and its movement. loopCompute checks the
 * carrier, searches the range and webs the first enemy that fits; removeTimeLimitSkill later
 * returns both amounts with the opposite sign.
 */
namespace Ostrel.Game;

/// <summary>Spends mana to catch a ground or an air enemy in a web that slows it for a while.</summary>
public class Cobweb : LoopSkill
{
    public ProtectedInt mana = 0;
    public ProtectedInt attackRate = 0;
    public ProtectedInt moveSpeed = 0;
    public ProtectedInt durationMS = 0;
    public byte landOrAir;

    public override SkillComputer stubClone() => new Cobweb
    {
        mana = mana,
        attackRate = attackRate,
        moveSpeed = moveSpeed,
        durationMS = durationMS,
        landOrAir = landOrAir,
    };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && attackRate > 0 && moveSpeed > 0 && durationMS > 0 && range > 0,
        $"mana={mana} attackRate={attackRate} moveSpeed={moveSpeed} durationMS={durationMS} range={range} landOrAir={landOrAir}");

    public override bool loopCompute(Monster skillMonster)
    {
        // Mana equal to the cost is enough: 75 left at a cost of 75 casts and leaves 0.
        if (skillMonster.isDead || skillMonster.residualMP < mana)
        {
            return false;
        }
        var enemies = skillMonster.searchSurroundings(true, false, range, 111117);
        if (enemies.Count == 0)
        {
            return false;
        }
        foreach (var unit in enemies)
        {
            // layOnce stands last, so a unit of the wrong kind or immune to magic does not reach
            // it; mana is spent only when it returns true.
            if (unit.basicLandOrAir == landOrAir && !unit.isMagicImmune && layOnce(unit, skillMonster))
            {
                skillMonster.residualMP -= mana;
                unit.setAttackRate(-attackRate, 19);
                unit.setMoveSpeed(-moveSpeed, 12);
                unit.lastMonster = skillMonster;
                show(skillMonster, unit);
                break;
            }
        }
        // Also reached when enemies were in range but none could be caught; no mana was spent
        // then.
        return true;
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }
        monster.setAttackRate(attackRate, 20);
        monster.setMoveSpeed(moveSpeed, 13);
        hide(monster);
        return true;
    }
}

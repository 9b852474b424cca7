/*
 * The skill acts on both sides of an attack. After the holder's attack, fightEndCompute lays or
 * renews its record on the enemies in range that are not immune to magic. For the attack of a
 * tempted unit, skillCompute rolls the chance and on success clears factor.isContinue. The record
 * ends through removeTimeLimitSkill.
 */
namespace Ostrel;

/// <summary>After each attack the enemies in range are tempted; the attacks of a tempted unit may fail.</summary>
public class Temptation : LoopSkill
{
    public ProtectedInt mana = 0;

    /// <summary>The chance that a tempted unit's attack fails, in percent.</summary>
    public ProtectedInt probability = 0;
    public ProtectedInt durationMS = 0;

    public override SkillComputer stubClone() => new Temptation { mana = mana, probability = probability, durationMS = durationMS };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && probability > 0 && durationMS > 0 && range > 0,
        $"mana={mana} probability={probability} durationMS={durationMS} range={range}");

    public override void fightEndCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (monster.isDead || monster.residualMP < mana)
        {
            return;
        }

        var reached = 0;
        using var tempted = HitList.take();
        foreach (var enemy in monster.searchSurroundings(true, false, range, 111125))
        {
            if (enemy.isMagicImmune)
            {
                continue;
            }

            // Counts renewals too, while the tempted list takes only new ones. Of four enemies,
            // one immune and two already tempted, reached becomes 3 and one unit is shown.
            reached++;
            if (layOrRenew(enemy, monster))
            {
                tempted.units.Add(enemy);
            }
        }

        // With nobody in range, or only immune enemies, the mana is kept; otherwise it is paid
        // once, however many were reached.
        if (reached == 0)
        {
            return;
        }

        monster.residualMP -= mana;
        show(monster, tempted.units, LogicInfo.MsgLevel.Animation);
        logCount("SkillComputer:skillName={0} skillMonster={1} count={2}", monster, reached);
    }

    public override void skillCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (chance(targetMonster, probability, 41))
        {
            show(monster, targetMonster, Monster.SkillType.kMiss);
            factor.isContinue = false;
        }
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo) =>
        endAfter(durationMS, monster, skillInfo);
}

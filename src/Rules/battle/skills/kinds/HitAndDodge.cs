/*
 * Acts on both sides of a fight: fightCompute may raise the percentage of the carrier's own
 * attack, and dodgeCompute may stop an attack aimed at the carrier. Each hook makes its own draw.
 */
namespace Ostrel;

/// <summary>Strengthens the carrier's attacks and lets attacks on it miss, each by its own chance.</summary>
public class HitAndDodge : HookSkill
{
    public ProtectedInt percent = 0;
    public ProtectedInt probability = 0;
    public ProtectedInt dodgeProbability = 0;

    /// <summary>
    /// Built from skillName at the first dodge and then kept, so the name has to be set by then.
    /// </summary>
    private string dodgeEffect => field ??= skillName + DODGE_EFFECT;

    public override SkillComputer stubClone() => new HitAndDodge
    {
        percent = percent,
        probability = probability,
        dodgeProbability = dodgeProbability,
    };

    public override bool checkSub() => SkillParameters.accept(
        percent > 0 && probability > 0 && dodgeProbability > 0,
        $"percent={percent} probability={probability}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (chance(targetMonster, probability, 13))
        {
            factor.increaseAttackPercent += percent;
            // The number is for the notice only: 200 attack points at 50 percent show 300, before
            // armour and other bonuses.
            show(monster, targetMonster, Monster.SkillType.kCrit, factor.attackPoint + share(factor, percent));
        }
    }

    public override void dodgeCompute(Monster targetMonster, ComputeFactor factor)
    {
        if (chance(targetMonster, dodgeProbability, 12))
        {
            // Marks the attack as not to be continued; the carrier is both owner and subject of
            // the miss notice.
            factor.isContinue = false;
            targetMonster.notifyOfAddSkill(targetMonster, dodgeEffect, Monster.SkillType.kMiss, 0);
        }
    }
}

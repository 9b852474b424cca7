/*
 * Replaces an attack with a stomp that damages and freezes nearby enemies. fightCompute checks
 * attack count, mana and cooldown, then goes through the enemies in range, and pays only if at
 * least one was reached. removeTimeLimitSkill later ends the freeze, with a separate limit for
 * bosses, and resetSkill clears the frame from which the cooldown runs.
 */
namespace Ostrel;

/// <summary>Instead of striking, the holder stomps the ground: the enemies in range are hurt and freeze.</summary>
public class WarStomp : HookSkill
{
    public ProtectedInt mana = 0;
    public ProtectedInt point = 0;
    public ProtectedInt durationMS = 0;
    public ProtectedInt bossDurationMS = 0;
    public ProtectedInt cdMS = 0;

    private int lastFrame;

    public override SkillComputer stubClone() =>
        new WarStomp { mana = mana, point = point, durationMS = durationMS, bossDurationMS = bossDurationMS, cdMS = cdMS };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && point > 0 && durationMS > 0 && bossDurationMS > 0 && cdMS > 0 && range > 0,
        $"mana={mana} point={point} durationMS={durationMS} bossDurationMS={bossDurationMS} cdMS={cdMS} range={range}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // Never the first attack of a round.
        if (monster.attackCount < 2 || monster.residualMP < mana || isWithin(lastFrame, cdMS))
        {
            return;
        }

        // Counts the enemies hurt, while stunned takes only those for which layOrRenew returns
        // true: with four in range, one immune and one of the others returning false, reached is 3
        // and stunned holds 2.
        var reached = 0;
        using var stunned = HitList.take();
        foreach (var enemy in monster.searchSurroundings(true, false, range, 111126))
        {
            if (enemy.isMagicImmune)
            {
                continue;
            }

            reached++;
            enemy.queueHP(-point, delayFrame, monster, 41);
            if (layOrRenew(enemy, monster))
            {
                stunned.units.Add(enemy);
            }
        }

        // With nobody reached, mana, lastFrame and factor stay as they were, so a stomp into the
        // void costs nothing.
        if (reached == 0)
        {
            return;
        }

        monster.residualMP -= mana;
        lastFrame = LogicTime.frameCount;
        show(monster, stunned.units, LogicInfo.MsgLevel.Effect, Monster.SkillType.kFreeze);
        factor.isContinue = false;
        logCount("SkillComputer:skillName={0} skillMonster={1} count={2}", monster, reached);
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo) =>
        endAfter(monster.isBoss ? bossDurationMS : durationMS, monster, skillInfo, Monster.SkillType.kFreeze);

    public override void resetSkill(Monster monster) => lastFrame = 0;
}

/*
 * Pays mana when the carrier attacks and summons the unit called monsterName, provided that the
 * carrier has no summoned unit left. The image then gets its hit points through mirrorHP, and
 * beSkillCompute adds damagePercent to the attack it is asked about.
 */
namespace Ostrel;

/// <summary>Spends mana on an attack to call an image of the attacker, one at a time.</summary>
public class Mirror : HookSkill
{
    public ProtectedInt mana = 0;
    public ProtectedInt attackPercent = 0;
    public ProtectedInt damagePercent = 0;
    public string monsterName;

    public override SkillComputer stubClone() => new Mirror
    {
        mana = mana,
        attackPercent = attackPercent,
        damagePercent = damagePercent,
        monsterName = monsterName,
        isShowFlag = false,
    };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && attackPercent > 0 && damagePercent > 0 && !string.IsNullOrEmpty(monsterName),
        $"mana={mana} attackPercent={attackPercent} damagePercent={damagePercent} monsterName={monsterName}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // A missing summon list passes this test just as an empty one does. Mana equal to the
        // price is enough: 50 of 50 leaves the carrier with 0.
        if (monster.residualMP < mana || monster.isDead || monster.summonMonsters is { Count: > 0 } ||
            ComputeContext.battleManager.table == null)
        {
            return;
        }

        // The price is paid before the summon, so the new image never depends on a later mana
        // test.
        monster.residualMP -= mana;
        if (monster.summon(monsterName) is { } image && monster.summonMonsters is { } images)
        {
            image.mirrorHP(monster, 1);
            show(monster, images, MsgLevel.Effect, Monster.SkillType.kSummonFront);
        }
    }

    public override void beSkillCompute(Monster monster, Monster targetMonster, ComputeFactor factor) =>
        factor.increaseAttackPercent += damagePercent;
}

/*
 * Sends one wave of damage through a group of units, by two routes that meet in strike. For a
 * king, doShockWave takes units found elsewhere and queues the mana cost. For any other carrier,
 * fightCompute searches the band itself during an attack and pays directly from residualMP.
 */
namespace Ostrel;

/// <summary>The king's shock wave through the band of enemies ahead of him. Other carriers send it with their attacks.</summary>
public class KingShockWave : HookSkill
{
    public ProtectedInt mana = 0;
    public ProtectedInt point = 0;
    public ProtectedInt cdMS = 0;
    public ProtectedInt width = 0;

    public override SkillComputer stubClone() => new KingShockWave { mana = mana, point = point, cdMS = cdMS, width = width };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && point > 0 && cdMS > 0 && range > 0 && width > 0,
        $"mana={mana} point={point} width={width} cdMS={cdMS} range={range}");

    public override int getCDMS() => cdMS;

    /// <summary>
    /// Only compares: nothing is reserved or spent here, and mana equal to the cost is enough.
    /// </summary>
    public void setSkillStatus(Monster monster, out KingMananger.KingSkillStatus status) =>
        status = monster.residualMP < mana ? KingMananger.KingSkillStatus.Disabled : KingMananger.KingSkillStatus.Enabled;

    /// <summary>Strikes the units that the king's logic twin or the server found; the direction is the view's.</summary>
    public void doShockWave(Monster skillMonster, int xPoint, int zPoint, List<Monster> monsters)
    {
        ComputeContext.battleManager.pendingManager.addPendingKingMP(delayFrame, -mana, skillMonster, null);
        strike(skillMonster, monsters, MsgLevel.Animation);
    }

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // A king's ordinary attack must not release the wave, since his comes through doShockWave.
        if (monster.isKing || monster.residualMP < mana)
        {
            return;
        }

        var distance = range * AstarDef.RangeUnit;
        if (BattleMode.is1V1)
        {
            // Halves only the reach; the width passed to the search stays the same.
            distance /= 2;
        }

        // Points from the carrier to its target, so the band follows the attack.
        var direction = targetMonster.logicPosV2 - monster.logicPosV2;
        AstarMonsterSearch.searchFrontMonsters(monster, distance, width * AstarDef.RangeUnit, true, direction, 111143, out var units);
        // Paid before the hits are known, so a search that finds nobody still costs mana.
        monster.residualMP -= mana;
        strike(monster, units, MsgLevel.Effect);
    }

    /// <summary>
    /// Units immune to magic are neither hurt nor shown; the two routes differ here only in the
    /// message level.
    /// </summary>
    private void strike(Monster skillMonster, List<Monster> monsters, MsgLevel level)
    {
        using var hits = HitList.take();
        foreach (var unit in monsters)
        {
            if (!unit.isMagicImmune)
            {
                hits.units.Add(unit);
                unit.queueHP(-point, delayFrame, skillMonster, 28);
            }
        }

        show(skillMonster, hits.units, level);
    }
}

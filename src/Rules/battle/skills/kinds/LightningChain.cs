namespace Ostrel;

/// <summary>Spends mana to send a lightning that jumps from enemy to enemy.</summary>
public class LightningChain : LoopSkill
{
    /// <summary>Keeps the lightning from units that it has hit and from those immune to magic.</summary>
    public class LightningChainFilter : LinkSputter.LinkSputterFilter
    {
        public override bool ignore(AstarObjInView objFound, long distSqrMagnitude) =>
            base.ignore(objFound, distSqrMagnitude) || objFound?.m?.monster is { isMagicImmune: true };
    }

    private const int framesPerJump = 2;

    private static readonly LightningChainFilter lightningChainFilter = new();

    public ProtectedInt mana = 0;

    /// <summary>The damage of each jump.</summary>
    public ProtectedInt[] point;
    public ProtectedInt skipDistance = 0;

    public override SkillComputer stubClone() => new LightningChain { mana = mana, point = point, skipDistance = skipDistance };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && point != null && range > 0 && skipDistance > 0,
        $"mana={mana} range={range} skipDistance={skipDistance} point={ConvertUtil.convertIntArrayToString(point)}");

    public override bool loopCompute(Monster skillMonster)
    {
        if (skillMonster.isDead || skillMonster.residualMP < mana)
        {
            return false;
        }

        using var hits = HitList.take();
        lightningChainFilter.setIgnoreMonsters(hits.units);
        var from = skillMonster;
        for (var jump = 0; jump < point.Length; jump++)
        {
            // The first bolt looks for an enemy, the next ones for that enemy's friends.
            from = AstarMonsterSearch.searchOneMonsterInRange(from.monsterID, range * AstarDef.RangeUnit, jump == 0, 111144, lightningChainFilter);
            if (from == null)
            {
                break;
            }

            from.queueHP(-point[jump], delayFrame + framesPerJump * jump, skillMonster, 31);
            hits.units.Add(from);
        }

        if (hits.units.Count > 0)
        {
            skillMonster.residualMP -= mana;
            show(skillMonster, hits.units, MsgLevel.Animation);
            if (ComputeContext.HPAndSkillDebug)
            {
                Logger.Log($"LightningChain.addMonsters:{hits.units.Count}");
            }
        }

        return true;
    }
}

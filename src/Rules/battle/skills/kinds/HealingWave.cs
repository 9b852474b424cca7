namespace Ostrel;

/// <summary>Spends mana to heal the most wounded friend; the wave jumps on to others with a shrinking heal.</summary>
public class HealingWave : LoopSkill
{
    private const int framesBetweenWaves = 32;
    private const int framesPerJump = 2;

    public ProtectedInt mana = 0;
    public ProtectedInt skipDistance = 0;
    public ProtectedInt skipCount = 0;
    public ProtectedInt point = 0;

    /// <summary>What each jump heals, as a percentage of the one before.</summary>
    public ProtectedInt pointPercent = 0;

    private int lastFrame;

    public override SkillComputer stubClone() => new HealingWave
    {
        mana = mana,
        skipDistance = skipDistance,
        skipCount = skipCount,
        point = point,
        pointPercent = pointPercent,
    };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && skipDistance > 0 && skipCount > 0 && point > 0 && pointPercent > 0 && range > 0,
        $"mana={mana} skipDistance={skipDistance} skipCount={skipCount} point={point} pointPercent={pointPercent} range={range}");

    public override bool loopCompute(Monster skillMonster)
    {
        if (skillMonster.isDead || skillMonster.residualMP < mana ||
            (lastFrame != 0 && LogicTime.frameCount - lastFrame < framesBetweenWaves))
        {
            return false;
        }

        lastFrame = LogicTime.frameCount;

        // Only units that have lost more than about a third are worth a wave.
        var friends = skillMonster.searchSurroundings(false, true, range, 111139);
        var healed = friends.mostWounded(point, unit => unit.hp - unit.residualHP > unit.residualHP / 2);
        if (healed == null)
        {
            return true;
        }

        using var wave = HitList.take();
        healed.queueHP(point, delayFrame, skillMonster, 24);
        wave.units.Add(healed);
        skillMonster.residualMP -= mana;

        int heal = point;
        for (var jump = 0; jump < skipCount; jump++)
        {
            heal = heal * pointPercent / 100;
            healed = skip(healed, heal, wave.units);
            if (healed == null)
            {
                break;
            }

            wave.units.Add(healed);
        }

        if (hasEffects())
        {
            show(skillMonster, wave.units, MsgLevel.Animation);
        }

        return true;
    }

    /// <summary>Heals a wounded friend near the unit healed last; none when all are well or healed already.</summary>
    public Monster? skip(Monster skillMonster, int point, List<Monster> addMonsters)
    {
        var friends = skillMonster.searchSurroundings(false, false, skipDistance, 111140);
        var healed = friends.mostWounded(point, unit => !addMonsters.Contains(unit));
        healed?.queueHP(point, delayFrame + framesPerJump * addMonsters.Count, skillMonster, 25);
        return healed;
    }

    public override void resetSkill(Monster monster) => lastFrame = 0;
}

/*
 * Heals a badly wounded friend in range, then passes a smaller heal on from each healed friend to
 * another near it. The loop runs only once the cooldown since the last heal is over, and skip
 * finds and queues each further heal. Because every search starts at the friend healed last, the
 * chain can leave the wearer's own range.
 */
namespace Ostrel;

/// <summary>A heal that jumps from friend to friend and shrinks with every jump.</summary>
public class GhostWeapon : EquipmentComputer
{
    private const int framesPerJump = 2;

    private int lastFrame;

    public GhostWeapon() => skillType = SkillType.Loop;

    private int jumps => equipment.points[0];
    private int firstHeal => equipment.points[1];
    private int keptPercent => equipment.points[2];
    private int coolDownMS => equipment.points[3];

    protected override int pointCount => 4;

    public override bool loopCompute(Monster skillMonster)
    {
        if (isWithin(lastFrame, coolDownMS))
        {
            return false;
        }

        var friends = skillMonster.searchSurroundings(false, true, equipment.range, 65842);
        if (friends.Count == 0)
        {
            return false;
        }

        // The first friend must have lost more than half of what it has left: with 300 full hit
        // points, 199 left qualifies and 200 doesn't. If nobody does, the cooldown isn't started.
        var current = friends.mostWounded(firstHeal, friend => friend.hp - friend.residualHP > friend.residualHP / 2);
        if (current == null)
        {
            return true;
        }

        using var healed = HitList.take();
        current.queueHP(firstHeal, delayFrame, skillMonster, 24);
        healed.units.Add(current);
        var heal = firstHeal;
        for (var i = 0; i < jumps; i++)
        {
            // Whole-number division rounds down: 100 at 70 percent gives 70, 49, then 34.
            heal = heal * keptPercent / 100;
            current = skip(current, heal, healed.units);
            if (current == null)
            {
                break;
            }

            healed.units.Add(current);
        }

        lastFrame = LogicTime.frameCount;
        return true;
    }

    public override void resetSkill(Monster monster) => lastFrame = 0;

    /// <summary>The next friend of the chain, near the last one; none ends it.</summary>
    private Monster? skip(Monster current, int heal, List<Monster> healed)
    {
        var friends = current.searchSurroundings(false, true, equipment.range, 65841);
        var next = friends.mostWounded(heal, friend => !healed.Contains(friend));
        // Each jump lands two frames after the one before, as healed grows by one each time.
        next?.queueHP(heal, delayFrame + framesPerJump * healed.Count, current, 25);
        return next;
    }
}

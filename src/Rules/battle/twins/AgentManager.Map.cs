using KingPos = Ostrel.KingBattle.KingPos;
using MapInfo = Ostrel.PlayerControllerLogic.MapInfo;

namespace Ostrel;

/// <summary>What the view wants to know of a seat's units: their dots on the small map, and the creep to follow.</summary>
public sealed partial class AgentManager<T>
{
    /// <summary>Appends a dot for every living unit, as long as there is room.</summary>
    /// <param name="changeDotColorByMyBuilderPos">A seat, or 0: units of the side <paramref name="changeDotColorByMyKingPos"/> show as built by it or by an ally.</param>
    /// <param name="maxY">The greatest height on which one of them stands.</param>
    public void saveMapInfo(bool onlyLeaked, byte dotColor, byte changeDotColorByMyBuilderPos, KingPos changeDotColorByMyKingPos, int maxMapItems,
        MapInfo[] mapInfos, ref int mapI, out int maxY)
    {
        maxY = 0;
        for (var agent = agents_.GetEnumerator(); agent.MoveNext();)
        {
            var monster = agent.Current.Value.getMonsterData();
            if (!isInFight(monster) || (onlyLeaked && !monster.leaked))
            {
                continue;
            }

            if (mapI >= maxMapItems)
            {
                return;
            }

            monster.dotColor = dotColor;
            var color = dotColor;
            if (changeDotColorByMyBuilderPos != 0 && monster.kingPos == changeDotColorByMyKingPos)
            {
                color = monster.builderPos == changeDotColorByMyBuilderPos ? PlayerControllerLogic.Own : PlayerControllerLogic.Ally;
            }

            mapInfos[mapI++] = new MapInfo
            {
                monsterID = monster.monsterID,
                color = color,
                position = monster.position,
                logicPosV2 = monster.logicPosV2,
                level = monster.isHero ? (byte)monster.level : (byte)0,
                hp = shareOfHP(monster),
            };
            maxY = Math.Max(maxY, monster.logicPosY);
        }
    }

    /// <summary>The creep that has come farthest along the lane and isn't fighting; none when there is no such creep.</summary>
    public Monster? getViewFollowCreep(AgentAndTransform[] waypoints)
    {
        if (waypoints is not { Length: > 0 })
        {
            Logger.Assert(false, "invalid waypoints");
            return null;
        }

        Monster? first = null;
        var farthest = -1;
        long nearest = 0;
        for (var agent = agents_.GetEnumerator(); agent.MoveNext();)
        {
            var logic = agent.Current.Value;
            var monster = logic.getMonsterData();
            if (!isInFight(monster) || logic.getTarget() is not { monster: null } target || monster.logicPosV2 == logic.walkEnterPos)
            {
                continue;
            }

            var index = Array.FindIndex(waypoints, waypoint => waypoint == target);
            if (index < 0)
            {
                continue;
            }

            var distance = V2.distSquare(monster.logicPosV2, waypoints[index].posV2);
            if (index > farthest || (index == farthest && distance < nearest))
            {
                first = monster;
                farthest = index;
                nearest = distance;
            }
        }

        return first;
    }

    /// <summary>Units without a radius can't be met.</summary>
    private static bool isInFight(Monster monster) => monster is { destroyed: false, isDead: false, basicAttackRadius: not 0 };

    private static byte shareOfHP(Monster monster) =>
        monster.hp < 1 ? (byte)0 : (byte)(Math.Clamp(monster.residualHP, 0L, monster.hp) * PlayerControllerLogic.MaxHPValue / monster.hp);
}

/*
 * Makes the computer king's decisions in battle and holds no changing state of its own.
 * selectMonsterToAttack ranks the attackers with getOrder, then offers the turn to emitSkill,
 * whose success replaces the plain hit. The round and the frame that govern casting are kept in
 * the battle's side object for that king, so emitSkill has to be called once in a round before it
 * can cast. upgradeKing is a separate entry: it tests round and levels, then the defenders' hit
 * points, then the weight of the attackers, and asks for a level only if they all agree.
 */
namespace Ostrel;

/// <summary>Plays a king for the computer: whom it hits, when it casts its skill, when it is levelled up.</summary>
public static class KingRobotControl
{
    private const string GroundQuake = "k_jianta_xp";
    private const string ShockWave = "k_chongjibo_xp";
    private const string Sacrifice = "k_xianji_xp";

    /// <summary>No skill within two seconds of the first attack in a round.</summary>
    private const int FirstSkillFrames = 64;
    /// <summary>
    /// Rank of what is hit after everything else. Nothing may be added to it, because it is already
    /// the largest int.
    /// </summary>
    private const int Last = int.MaxValue;

    /// <summary>
    /// The index is the rank, so moving a name changes whom the king hits. getOrder lets the first
    /// three (0 to 2) win whatever their hit points or lumber.
    /// </summary>
    private static readonly string[] AttackOrder = ["7_shourenzhanshi", "7_yinshi", "7_keduoshou", "7_diyuhuo", "7_nuche", "7_haiyao", "7_tufu"];
    private const string LastAttackType = "7_bingshuangfashi";

    /// <summary>The eight directions in which a shock wave can go, clockwise from -z.</summary>
    private static readonly AstarDef.V2[] directions =
        [new(0, -1000), new(707, -707), new(1000, 0), new(707, 707), new(0, 1000), new(-707, 707), new(-1000, 0), new(-707, -707)];

    /// <summary>The attacker to hit; none when a skill was cast instead.</summary>
    public static Monster? selectMonsterToAttack(List<Monster> monsters, King king)
    {
        if (monsters.Count == 0)
        {
            return null;
        }

        var skill = firstSkill(king);
        // Zero means no quake and switches off the counting below; nearby then stays 0, which
        // rules out the quake in emitSkill.
        int quakeRange = skill?.skillName == GroundQuake ? skill.range : 0;
        var kingAttack = (king.minAttack + king.maxAttack) / 2;
        var nearby = 0;
        Monster? best = null;
        var bestOrder = 0;
        foreach (var monster in monsters)
        {
            // Nearness is taken from the attacker's own attack range, not from its position: a
            // range shorter than the quake's counts as near.
            if (quakeRange != 0 && monster.attackRange < quakeRange)
            {
                nearby++;
            }

            var order = getOrder(monster.monsterBasic.name, monster.monsterBasic.lumber, monster.residualHP, kingAttack);
            // Equal ranks go to the one with fewer hit points left; if those are equal too, the
            // earlier in the list stays.
            if (best == null || order < bestOrder || (order == bestOrder && monster.residualHP < best.residualHP))
            {
                best = monster;
                bestOrder = order;
            }
        }

        // The skill is tried last because it needs the complete nearby count.
        return emitSkill(monsters, king, nearby, monsters.Count) ? null : best;
    }

    /// <summary>A monster's rank; lower is hit first. Bought monsters that fall to a few hits go before the rest.</summary>
    public static int getOrder(string name, int lumber, int rhp, int kingAttack)
    {
        var bought = name[0] == '7';
        var known = Array.IndexOf(AttackOrder, name);
        // Ranks so far: 0 to 6 for listed names, 7 for other bought ones, 8 for those not bought,
        // Last for LastAttackType.
        var rank = !bought ? AttackOrder.Length + 1 : name == LastAttackType ? Last : known >= 0 ? known : AttackOrder.Length;
        if (rank <= 2)
        {
            return rank;
        }

        // Cheap bought monsters come last even when nearly dead; the top three have already
        // returned.
        if (bought && lumber <= 100)
        {
            return Last;
        }

        // The integer division lets through anything below five average hits: 499 hit points
        // against an attack of 100 give 4. Such monsters keep ranks 3 to 7, and LastAttackType is
        // lifted from Last to 7.
        if (bought && rhp / Math.Max(kingAttack, 1) <= 4)
        {
            return Math.Min(rank, AttackOrder.Length);
        }

        // Healthier ones move behind the weakened: 3 becomes 11, 7 becomes 15, and the unbought 8
        // becomes 16. Last must be returned untouched, since adding to it would overflow to a
        // negative rank, the first to be hit.
        return rank == Last ? Last : AttackOrder.Length + rank + 1;
    }

    /// <summary>Casts the way a player's button does: by a message to the king.</summary>
    public static bool emitSkill(List<Monster> monsters, King king, int nearbyTargets, int targets)
    {
        var round = KingBattle.Instance.curround;
        var side = Battle.Current.side(king.kingPos);
        // The first call of a round only starts the waiting time: begun at frame 1000, it blocks
        // through frame 1064 and allows a cast from 1065.
        if (round != side.skillRound)
        {
            side.skillRound = round;
            side.noSkillUntilFrame = LogicTime.frameCount + FirstSkillFrames;
            return false;
        }

        if (side.noSkillUntilFrame >= LogicTime.frameCount || !canCast(king) || firstSkill(king)?.skillName is not { } skill)
        {
            return false;
        }

        // The half is rounded down, so 2 near ones of 5 suffice. Without the test for at least 1,
        // a lone distant target (1 / 2 = 0) would set off the quake.
        if (nearbyTargets >= 1 && nearbyTargets >= targets / 2)
        {
            KingSkill.notifyLogicToQuakeGround(king);
        }
        else if (skill == ShockWave)
        {
            KingSkill.notifyLogicToWave(king, mostAttackersDirection(monsters, king));
        }
        else
        {
            // No cooldown is started on this path, so the next call may try again.
            return false;
        }

        side.noSkillUntilFrame = LogicTime.frameCount + FrameManager.msToFixedFrames(KingMananger.Instance.getCDMS(skill));
        return true;
    }

    /// <summary>Asks for one level-up when the defenders are nearly gone and the attackers are many.</summary>
    public static void upgradeKing(King king, StableIKeyHash<KingControllerLogic.AttackerInfo> battlingMonsters, string? skillName)
    {
        var table = ComputeContext.battleManager.table;
        if (table == null || table.isTutorial || battlingMonsters.Count == 0)
        {
            return;
        }

        var limits = ComputeContext.scriptDataManager.scriptData.kingUpgradeInfo;
        if (king.curAttackLV >= limits.maxUPAttackCount && king.curHPLV >= limits.maxUPHPCount && king.curHPRecoverLV >= limits.maxUPHPRecoverCount)
        {
            return;
        }

        var round = KingBattle.Instance.curround;
        // mayRaise stands first, so the monsters are not summed up in rounds that forbid a raise.
        if (!mayRaise(round, skillName) || !isDefenceDown(table, king))
        {
            return;
        }

        var players = 0;
        foreach (var player in table.players)
        {
            players += player != null && player.eastOrWest == king.kingPos ? 1 : 0;
        }

        if (isInDanger(battlingMonsters, round, players))
        {
            ServerHelper.Instance.upKing(king);
        }
    }

    /// <summary>Early kings have to do without, and before a boss the lumber is for his round.</summary>
    public static bool mayRaise(int round, string? skillName) => round switch
    {
        < 7 or 9 => false,
        7 => skillName != Sacrifice,
        8 => skillName != ShockWave,
        _ => true,
    };

    /// <summary>
    /// Adds up the hit points of the living player monsters on the king's side. From 600 on the
    /// defence still stands; with no defender left the sum is 0 and it is down.
    /// </summary>
    private static bool isDefenceDown(Table table, King king)
    {
        var hp = 0;
        var defenders = 0;
        foreach (var monster in table.monsters)
        {
            if (monster.kingPos == king.kingPos && !monster.isDead && monster.isPlayerMonster)
            {
                hp += monster.residualHP;
                defenders++;
            }
        }

        if (hp > 599)
        {
            return false;
        }

        Logger.Log($"defenderHP:{hp} defenders:{defenders} kingPos:{king.kingPos}");
        return true;
    }

    /// <summary>
    /// Sums a weight for each attacker, with -1 as the lumber of those that are not wood monsters.
    /// In round 12 with two players, four of these give 4 and are enough; with three or more
    /// players it takes 8.
    /// </summary>
    private static bool isInDanger(StableIKeyHash<KingControllerLogic.AttackerInfo> attackers, int round, int players)
    {
        var crowded = players >= 3;
        var bossRound = round is 10 or 20 or 30;
        float danger = 0;
        var attacker = attackers.GetEnumerator();
        while (attacker.MoveNext())
        {
            var monster = attacker.Current.Value.monster;
            int lumber = monster.isWoodMonster ? monster.monsterBasic.lumber : -1;
            if (bossRound)
            {
                // One attacker with lumber -1, or with 300 and up, weighs 2 and decides alone. Two
                // of 200 weigh 0.67 each, and their 1.33 also passes 1.
                danger += lumber is < 0 or >= 300 ? 2 : lumber > 100 ? lumber / 300f : 0;
                if (danger > 1)
                {
                    return true;
                }
            }
            else if (round is 7 or 8)
            {
                danger += lumber switch { < 0 => 1, >= 240 => 2, >= 100 => 1, _ => 0 };
            }
            else
            {
                danger += lumber switch { < 0 => 1, >= 300 => lumber / 300f, >= 200 => 0.5f, _ => 0 };
            }
        }

        // A boss round that gets here has not passed 1, so it is no danger.
        return !bossRound && danger >= (round is 7 or 8 ? 10 : 4) * (crowded ? 2 : 1);
    }

    /// <summary>Each attacker votes for the compass direction nearest to it; on a tie the one first voted for wins.</summary>
    private static AstarDef.V2 mostAttackersDirection(List<Monster> monsters, King king)
    {
        Span<int> votes = stackalloc int[directions.Length];
        Span<int> first = stackalloc int[directions.Length];
        for (var i = 0; i < monsters.Count; i++)
        {
            var way = directionOf(monsters[i].logicPosV2 - king.logicPosV2);
            // The count is tested before it grows, so first keeps the list index of the earliest
            // voter.
            if (votes[way]++ == 0)
            {
                first[way] = i;
            }
        }

        var best = 0;
        for (var way = 1; way < directions.Length; way++)
        {
            if (votes[way] > votes[best] || (votes[way] == votes[best] && first[way] < first[best]))
            {
                best = way;
            }
        }

        return directions[best];
    }

    /// <summary>Slopes of 22.5 and 67.5 degrees bound the eight sectors; a slope on a bound belongs to the sector below it.</summary>
    private static int directionOf(AstarDef.V2 d)
    {
        const float Low = 0.41421357f;
        const float High = 2.4142137f;
        // Without a difference in x there is no slope to compare; a target on the king's own spot
        // gets direction 4.
        if (d.x == 0)
        {
            return d.z < 0 ? 0 : 4;
        }

        var slope = (float)d.z / d.x;
        var sector = slope <= -High ? 0 : slope <= -Low ? 1 : slope <= Low ? 2 : slope <= High ? 3 : 4;
        // Opposite directions share a slope, so a negative x turns the sector by half a circle:
        // (-300, 300) has slope -1 and sector 1, which becomes 5, the direction (-707, 707).
        return d.x > 0 ? sector : (sector + 4) % directions.Length;
    }

    private static bool canCast(King king)
    {
        KingMananger.Instance.getSkillStatus(king.kingPos, out var status);
        return status == KingMananger.KingSkillStatus.Enabled;
    }

    private static SkillComputer? firstSkill(King king) => king.skillComputers is { Length: > 0 } skills ? skills[0] : null;
}

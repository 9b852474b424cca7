/*
 * Decides, call by call, what one computer player does with its lumber. useWood passes its early
 * refusals, lets upgradesKing claim the lumber, and has keepCycle clear the counts when a new
 * cycle starts. Then arm must find a threshold reached before a later call may ask plan for a
 * kind. createWoodMonster orders that kind and raises the counts which the next plan reads. These
 * counts and the remembered round, step and second belong to one player, so an object can't be
 * shared between players.
 */
namespace Ostrel;

/// <summary>Spends a computer player's lumber: wood monsters by a plan for each round, and levels of its side's king.</summary>
public partial class WoodUse
{
    /// <summary>The plan wants nothing sent in this step.</summary>
    private const int Hold = -2;

    private readonly RobotData data;
    private readonly byte battleStep, pkStep, buildingStep;
    /// <summary>
    /// Orders for each kind since keepCycle last cleared them. The index is the kind, a position in
    /// woodMonsterBasics.
    /// </summary>
    private readonly int[] createdWoodMonsters;
    private int myCreatedWoodMonsters;
    private int lastRound;
    private int lastStep;
    private int createdRound;
    /// <summary>
    /// Second of the arming or of the last call that got past waits, whether or not a monster went.
    /// </summary>
    private int lastCreateSec;

    public WoodUse(OstrelTableIF table)
    {
        init(table);
        data = table.robotData;
        battleStep = table.battleStepValue();
        pkStep = table.pkStepValue();
        buildingStep = table.buildingStepValue();
        createdWoodMonsters = new int[woodMonsterBasics.Length];
    }

    private OstrelDef.KingInfo kingInfo => data.kingInfo ?? throw new InvalidOperationException("The plans haven't been prepared.");
    private OstrelDef.MonsterBasic[] woodMonsterBasics => data.woodMonsterBasics;
    private int[] averageLumbers => data.averageLumbers;
    private int[] sendAverageLumbers => data.sendAverageLumbers;

    public static void init(OstrelTableIF table)
    {
        var data = table.robotData;
        if (data.kingInfo != null)
        {
            return;
        }

        // Kinds are positions in data.woodMonsters, so the plans, which use kinds up to 23, depend
        // on its order and length. kingInfo is set last because it marks the data as prepared.
        data.woodMonsterBasics = [.. data.woodMonsters.Select(name => table.needMonsterBasic(1, name))];
        data.kingInfo = table.getKingInfo();
    }

    /// <summary>One decision; called in every frame.</summary>
    public void useWood(long playerID, byte position, OstrelTableIF table, int round, byte step, OstrelDef.DifficultyLevel dl, long enterMS)
    {
        if (table.isTutorial())
        {
            return;
        }

        var lumber = table.getCurrentLumber(playerID);
        if (lumber <= 0 || (lumber < 80 && step == battleStep))
        {
            return;
        }

        // With little lumber a player sends only in the last seconds of the countdown.
        var left = table.buildingLeftSec();
        // Player 12 in round 4 gets 16 % 5 = 1 and waits until 6 seconds are left. The remainder
        // spreads the players over 5 to 9 seconds.
        if (step != battleStep && lumber < 600 && left > 5 + (playerID + round) % 5)
        {
            return;
        }

        if (round == 1)
        {
            // The order goes straight to the table, so neither the counts nor the check for Idiot
            // take part in round 1.
            if (lumber >= cost(6))
            {
                table.createWoodMonster(playerID, woodMonsterBasics[6].name);
            }

            return;
        }

        if (table.getMyKing(playerID) is not { } king || table.getEnemyKing(playerID) == null)
        {
            table.log(playerID, position, "myKing == null || enemyKing == null");
            return;
        }

        // upgradesKing stands first, so the king can still be upgraded in the battles of rounds 10
        // and 20, where no monsters are sent before the PK step.
        if (upgradesKing(playerID, table, round, lumber, king) || (round is 10 or 20 && step >= battleStep && step < pkStep))
        {
            return;
        }

        keepCycle(round, step);
        var second = table.nowSec();
        var average = table.getAverageLumber(playerID, false);
        var players = table.getPlayers(playerID);
        var staged = table.ourWoodlumbersInStagingArea(playerID) / Math.Max(players, 1);
        // From the battle on, monsters are chosen for the next round: round 5 gives 5 while
        // building and 6 in battle.
        var target = Math.Min(step >= battleStep ? round + 1 : round, RoundPay.LastRound);
        if (createdRound != target)
        {
            arm(target, second, average, staged);
            return;
        }

        if (left <= 3 && waits(playerID, target, second))
        {
            return;
        }

        lastCreateSec = second;
        // The average lumber alone may have armed the round. For two of three remainders of
        // enterMS, target 7 then still waits for the staged lumber while isImmoKing holds.
        if (target == 7 && enterMS % 3 > 0 && staged < sendAverageLumbers[6] && table.isImmoKing(playerID, true, 7))
        {
            return;
        }

        var kind = plan(target, lumber, step);
        if (kind >= 0)
        {
            createWoodMonster(playerID, table, kind, dl, enterMS);
        }
        else if (kind > Hold && left <= 5 && step == buildingStep)
        {
            sendLessThan100(playerID, lumber, table, 0, dl, enterMS);
        }
    }

    /// <summary>A refused order counts as sent, too.</summary>
    public void createWoodMonster(long playerID, OstrelTableIF table, int index, OstrelDef.DifficultyLevel dl, long enterMS)
    {
        if (dl == OstrelDef.DifficultyLevel.Idiot)
        {
            return;
        }

        table.createWoodMonster(playerID, woodMonsterBasics[index].name);
        createdWoodMonsters[index]++;
        myCreatedWoodMonsters++;
    }

    public void sendLessThan100(long playerID, int lumbers, OstrelTableIF table, byte step, OstrelDef.DifficultyLevel dl, long enterMS)
    {
        var kind = firstOf(lumbers, (0, 5), (3, Any), (2, Any), (1, Any));
        if (kind >= 0)
        {
            createWoodMonster(playerID, table, kind, dl, enterMS);
        }
    }

    private int cost(int kind) => woodMonsterBasics[kind].lumber;

    private int sent(int kind) => createdWoodMonsters[kind];

    /// <summary>True when the lumber of this decision belongs to the king.</summary>
    private bool upgradesKing(long playerID, OstrelTableIF table, int round, int lumber, in OstrelDef.OstrelKing king)
    {
        const int Recover = (int)KingMananger.UPKingType.UpRecover;
        const int Attack = (int)KingMananger.UPKingType.UpAttack;
        // In these rounds a king with two or more levels in sum keeps monsters from being sent:
        // true comes back even when both limits are passed and nothing is upgraded.
        if (round <= 6 && king.curAttackLV + king.curHPRecoverLV + king.curHPLV >= 2)
        {
            if (king.curAttackLV <= 16)
            {
                table.upgradeKing(playerID, Attack);
            }
            else if (king.curHPRecoverLV <= 9)
            {
                table.upgradeKing(playerID, Recover);
            }

            return true;
        }

        if (table.getLastUPKingRound(playerID) != round)
        {
            return false;
        }

        // Attack goes before recovery, and recovery before hit points. A type at its maximum or
        // too dear is passed over, and 0 means that none is left.
        var type = king.curAttackLV < kingInfo.maxUPAttackCount && lumber >= kingInfo.upAttackNeedLumber ? Attack
            : king.curHPRecoverLV < kingInfo.maxUPHPRecoverCount && lumber >= kingInfo.upHPRecoverNeedLumber ? Recover
            : king.curHPLV < kingInfo.maxUPHPCount && lumber >= kingInfo.upHPNeedLumber ? (int)KingMananger.UPKingType.UpHP
            : 0;
        if (type != 0)
        {
            table.upgradeKing(playerID, type);
        }

        return type != 0;
    }

    /// <summary>Counting starts anew when a battle or a PK begins.</summary>
    private void keepCycle(int round, byte step)
    {
        // The battle of round 5 and the building of round 6 both have target 6, so that change of
        // round keeps the counts. They are cleared when the battle or PK step is crossed within a
        // round, or when the calls in between were missed.
        var starts = round > lastRound + 1
            || (round == lastRound
                ? (lastStep < battleStep && battleStep <= step) || (lastStep < pkStep && pkStep <= step)
                : lastStep < battleStep || step >= battleStep);
        if (starts)
        {
            Array.Clear(createdWoodMonsters);
            myCreatedWoodMonsters = 0;
        }

        lastStep = step;
        lastRound = round;
    }

    /// <summary>The call that finds a threshold reached only arms the round; sending begins with the next.</summary>
    private void arm(int target, int second, int average, int staged)
    {
        var i = target - 1;
        // An entry of 0 in averageLumbers switches that threshold off and leaves the decision to
        // the staged lumber.
        if ((averageLumbers[i] != 0 && average >= averageLumbers[i]) || staged >= sendAverageLumbers[i])
        {
            createdRound = target;
            lastCreateSec = second;
        }
    }

    /// <summary>In the last seconds monsters go in threes, a second apart.</summary>
    private bool waits(long playerID, int target, int second) => myCreatedWoodMonsters == 0
        ? second >= lastCreateSec && second <= lastCreateSec + (playerID + target) % 3
        : myCreatedWoodMonsters % 3 == 0 && second == lastCreateSec;
}

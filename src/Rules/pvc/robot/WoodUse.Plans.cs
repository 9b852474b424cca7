/*
 * Picks the next wood monster for a computer player. plan chooses the rules by target round, and
 * these weigh the lumber against cost and the counts behind sent, which createWoodMonster raises
 * and keepCycle clears. Nothing is ordered or counted here; useWood gets back one kind per
 * decision. Hold and -1 both mean no planned monster, but only -1 lets useWood fall back on
 * sendLessThan100 at the end of the building step.
 */
namespace Ostrel;

/// <summary>What to send against each round: the first rule that the lumber allows gives the kind, -1 when none does.</summary>
public partial class WoodUse
{
    /// <summary>
    /// A target without an arm, such as 2 or 9, gives Hold, so not even small monsters go. The
    /// rules for 11 to 14 don't look at the step and get 0 for it.
    /// </summary>
    private int plan(int target, int lumbers, byte step) => target switch
    {
        >= 3 and <= 7 => create7(lumbers, step),
        8 => create8(lumbers, step),
        10 => create10(lumbers, step),
        11 => create11(lumbers, 0),
        12 => create12(lumbers, 0),
        13 => create13(lumbers, 0),
        14 => create14(lumbers, 0),
        15 => create15(lumbers, step),
        16 => create16(lumbers, step),
        >= 17 and <= 19 => create17_19(lumbers, step),
        20 => create20(lumbers, step),
        21 or 24 or 28 or 29 => createFar21_29(lumbers, step),
        22 or 23 or 25 or 26 or 27 => createNear21_29(lumbers, step),
        RoundPay.LastRound => create30(lumbers, step),
        _ => Hold,
    };

    public int create7(int lumbers, byte step)
    {
        if (savesForWolf(lumbers, step))
        {
            return Hold;
        }

        // With lumber for everything the order is 11, 8, 5 and then 11 again and again. When the
        // lumber falls short of 11 after that, a single 7 goes, and then further 5s.
        return lumbers >= cost(11) && (sent(11) == 0 || (sent(8) > 0 && sent(5) > 0)) ? 11
            : once(8, lumbers) ? 8
            : lumbers >= cost(5) && (sent(5) == 0 || (sent(11) > 0 && sent(8) > 0 && sent(7) > 0)) ? 5
            : once(7, lumbers) ? 7
            : -1;
    }

    public int create8(int lumbers, byte step)
    {
        if (savesForWolf(lumbers, step))
        {
            return Hold;
        }

        return lumbers >= cost(11) && (sent(11) == 0 || (sent(7) > 0 && sent(5) > 0)) ? 11
            : lumbers >= cost(7) && (sent(7) == 0 || (sent(11) > 0 && sent(5) > 0 && sent(8) > 0)) ? 7
            : firstOf(lumbers, (8, 1), (5, 1));
    }

    public int create10(int lumbers, byte step)
    {
        if (step != buildingStep)
        {
            return Hold;
        }

        // Three 14s open, then come one 17 and one 13. From then on 14 repeats, and 17 steps in
        // when the lumber reaches it but not 14.
        return lumbers >= cost(14) && (sent(14) < 3 || (sent(17) > 0 && sent(13) > 0)) ? 14
            : lumbers >= cost(17) && (sent(17) == 0 || (sent(14) > 2 && sent(13) > 0)) ? 17
            : once(13, lumbers) ? 13
            : -1;
    }

    public int create11(int lumbers, byte step) => firstOf(lumbers, (17, 2), (12, 1), (5, 2), (15, Any));

    /// <summary>
    /// Ample lumber gives 14, 17, 7, 5 and then 14 repeatedly. Once 14 is out of reach, a second 7
    /// needs three 14s sent and a further 17 needs four.
    /// </summary>
    public int create12(int lumbers, byte step) =>
        lumbers >= cost(14) && (sent(14) == 0 || (sent(7) > 0 && sent(5) > 0)) ? 14
        : lumbers >= cost(17) && (sent(14) > 3 || sent(17) == 0) ? 17
        : lumbers >= cost(7) && (sent(7) == 0 || (sent(14) > 2 && sent(7) < 2)) ? 7
        : once(5, lumbers) ? 5
        : -1;

    public int create13(int lumbers, byte step) => firstOf(lumbers, (17, 2), (12, 1), (8, 1), (7, 1), (5, 1), (15, Any));

    public int create14(int lumbers, byte step) => firstOf(lumbers, (17, 2), (13, 1), (12, 1), (8, 1), (7, 1), (5, 1), (15, Any));

    public int create15(int lumbers, byte step) => step != buildingStep
        ? Hold
        : firstOf(lumbers, (22, 1), (21, 1), (20, 2), (17, 1), (8, 1), (7, 1), (5, 1), (12, 1), (13, Any));

    public int create16(int lumbers, byte step)
    {
        if (once(22, lumbers))
        {
            return 22;
        }

        var building = step == buildingStep;
        // Outside the building step the lumber is kept until it reaches a 22. While building, the
        // other kinds may go without it.
        if (sent(22) == 0 && !building)
        {
            return Hold;
        }

        return once(21, lumbers) ? 21 : building ? firstOf(lumbers, (20, 2), (7, 1), (5, 1), (13, Any)) : Hold;
    }

    public int create17_19(int lumbers, byte step) =>
        late(lumbers, step, [(21, 1)], [(20, 1), (17, 1), (7, 1), (5, 1), (13, Any)]);

    public int create20(int lumbers, byte step) => late(lumbers, step, [(21, 1)], [(7, 1), (5, 1), (13, 1)]);

    public int createFar21_29(int lumbers, byte step) => late(lumbers, step, [(21, 2)], [(7, 2), (5, 1), (13, Any)]);

    public int createNear21_29(int lumbers, byte step) => late(lumbers, step, [(20, 1), (21, 2)], [(7, 1), (5, 1), (17, 2), (13, Any)]);

    public int create30(int lumbers, byte step) => late(lumbers, step, [(21, 2)], [(7, 1), (5, 1), (13, 3), (16, Any)]);

    private const int Any = int.MaxValue;

    /// <summary>The late rounds: the chief and frost mages first, the big ones in battle too, the rest only while building.</summary>
    private int late(int lumbers, byte step, ReadOnlySpan<(int kind, int most)> big, ReadOnlySpan<(int kind, int most)> rest)
    {
        var first = firstOf(lumbers, (22, 1), (23, Any));
        if (first >= 0)
        {
            return first;
        }

        var building = step == buildingStep;
        // 23 has no limit, so getting here means the lumber doesn't reach one. Outside the
        // building step a 22 and a 23 must both have gone before other kinds may take lumber.
        if (!building && (sent(22) == 0 || sent(23) == 0))
        {
            return Hold;
        }

        var kind = firstOf(lumbers, big);
        return kind >= 0 ? kind : building ? firstOf(lumbers, rest) : Hold;
    }

    /// <summary>
    /// The later rules of create7 and create8 would otherwise spend the lumber being saved for the
    /// first 11.
    /// </summary>
    private bool savesForWolf(int lumbers, byte step) => step == battleStep && sent(11) == 0 && lumbers < cost(11);

    private bool once(int kind, int lumbers) => lumbers >= cost(kind) && sent(kind) == 0;

    /// <summary>
    /// A kind that is too dear or has reached its limit is passed over, not waited for: in
    /// create11, two 17s sent or lumber below the cost of 17 both lead on to 12.
    /// </summary>
    private int firstOf(int lumbers, params ReadOnlySpan<(int kind, int most)> rules)
    {
        foreach (var (kind, most) in rules)
        {
            if (lumbers >= cost(kind) && sent(kind) < most)
            {
                return kind;
            }
        }

        return -1;
    }
}

/*
 * Decides whether a computer player should now order a technology upgrade or a lumberjack, and
 * gives at most one such order per call of upgrade. The constructor indexes the schedules of the
 * robot data by name. From there upgrade checks the player's state and asks wanted for the number
 * of lumberjacks due, and upgradeTech does the same for technology and checks the price. The
 * schedule's name is put together by wanted from pace, subject, phase and variant, and getLimit
 * picks the value for the round.
 */
namespace Ostrel;

/// <summary>Raises technology and sends lumberjacks by fixed schedules: what a player should have reached by each round.</summary>
public class TechUpgrade
{
    private readonly OstrelDef.SpriteInfo sinfo;
    private readonly Dictionary<string, int[]> schedules = [];

    public TechUpgrade(OstrelTableIF ltable)
    {
        sinfo = OstrelMonsterLimit.getSpriteInfo(ltable);
        foreach (var schedule in ltable.robotData.schedules)
        {
            // Names must be unique, as Add throws on a second one.
            schedules.Add(schedule.name, schedule.values);
        }
    }

    public void upgrade(long playerID, byte position, OstrelDef.OstrelInfo linfo, OstrelTableIF ltable, OstrelDef.DifficultyLevel dl, long enterMS)
    {
        var isBattle = ltable.battleStep(linfo.step) || ltable.pkStep(linfo.step);
        var troops = ltable.getCurrentTroops(playerID);
        // Troops below 0 mean that there is no such player, so the next question is spared and the
        // one check below covers both cases.
        var fellers = troops < 0 ? -1 : ltable.getCurrentFeller(playerID);
        // In the tutorial nothing is bought up to round 4, nor once the player has three
        // lumberjacks.
        if (fellers < 0 || (ltable.isTutorial() && (fellers > 2 || linfo.round <= 4)))
        {
            return;
        }

        // With the lumberjacks at their maximum or too few troops for another, only technology is
        // left to consider.
        if (fellers >= sinfo.maxSprites || troops < sinfo.buildSpriteNeedTroop)
        {
            upgradeTech(playerID, ltable, linfo, isBattle, troops, false, dl, enterMS);
            return;
        }

        var isBuildFeller = fellers < Math.Min(wanted("feller", linfo, isBattle, enterMS), sinfo.maxSprites);

        // A player that is due a lumberjack tries a technology upgrade first.
        var done = upgradeTech(playerID, ltable, linfo, isBattle, troops, isBuildFeller, dl, enterMS);
        if (isBuildFeller && !done && ltable.getCurrentGold(playerID) >= sinfo.buildGold)
        {
            ltable.buildFeller(playerID);
        }
    }

    public bool upgradeTech(long playerID, OstrelTableIF ltable, OstrelDef.OstrelInfo linfo, bool isBattle, int troops, bool isBuildFeller,
        OstrelDef.DifficultyLevel dl, long enterMS)
    {
        var tech = ltable.getCurrentTech(playerID);
        if (tech < 0 || tech >= sinfo.maxTechs)
        {
            return false;
        }

        // While a lumberjack is due the target is 0, which every level meets, so the difficulty
        // decides: Idiot stops and saves for the lumberjack, the others may go beyond the
        // schedule. With none due, a player at level 3 stops when the schedule says 3 and goes on
        // when it says 4.
        var target = isBuildFeller ? 0 : Math.Min(wanted("tech", linfo, isBattle, enterMS), sinfo.maxTechs);
        if (tech >= target && (dl == OstrelDef.DifficultyLevel.Idiot || !isBuildFeller))
        {
            return false;
        }

        // The present level is the index of the next level's price: a player at level 2 pays entry
        // 2. The check against maxTechs above keeps the index in range as long as each list has
        // that many entries.
        if (ltable.getCurrentLumber(playerID) < sinfo.upTechNeedLumber[tech] || ltable.getCurrentGold(playerID) < sinfo.upTechNeedGold[tech]
            || troops < sinfo.upTechNeedTroop[tech])
        {
            return false;
        }

        ltable.upgradeTech(playerID);
        // True means that the order was given, and upgrade then leaves the lumberjack for a later
        // call.
        return true;
    }

    /// <summary>A round beyond the end of a schedule takes its last value.</summary>
    public int getLimit(int[] buildLimits, int[] battleLimits, bool isBattle, int round)
    {
        var limits = isBattle ? battleLimits : buildLimits;
        // Rounds count from 1: with 30 values, round 1 takes index 0 and round 45 takes index 29.
        // Round 0 or an empty schedule would give index -1 and throw.
        return limits[Math.Min(limits.Length, round) - 1];
    }

    private int wanted(string what, OstrelDef.OstrelInfo linfo, bool isBattle, long enterMS)
    {
        var variant = enterMS % 2 == 1 ? "2" : "1";
        // The order of the cases matters. Paces 5 to 7 come first and hold for both subjects; for
        // the other paces lumberjacks look only at bigTech1, and the cases after that serve
        // technology alone.
        var (pace, ending) = linfo.averageTech switch
        {
            5 => ("naive_", variant),
            6 => ("foolish_", variant),
            7 => ("idiot_", ""),
            _ when what == "feller" => (linfo.bigTech1 ? "fast_" : "", ""),
            1 => ("vfast_", ""),
            2 => ("fast_", ""),
            4 => ("slow_", ""),
            _ => ("normal_", ""),
        };
        // With averageTech 5 and an odd enterMS, "tech" reads "naive_techInBuild2" and
        // "naive_techInBattle2". Both are looked up whatever the phase, so a schedule missing for
        // either one throws.
        return getLimit(schedules[pace + what + "InBuild" + ending], schedules[pace + what + "InBattle" + ending], isBattle, linfo.round);
    }
}

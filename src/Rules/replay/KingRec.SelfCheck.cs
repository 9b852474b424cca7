/*
 * Checks that a record of the kings survives being packed and unpacked. test fills one KingRec
 * through the save methods, sends it through a buffer into a second one, and compares the two kind
 * by kind with of and check.
 */
using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

// Tells whether a record of the kings comes back as it was written.
public sealed partial class KingRec
{
    /// <summary>Records one of everything, packs it and reads it again. Each field that has changed fails an assertion.</summary>
    [NoCaller("a record is checked with it")]
    public static void test()
    {
        const int Round = 3;
        const byte Step = 5;
        var written = new KingRec();
        written.saveSkillName(Round, new([skillNames[1]]), new([skillNames[2]]), new([4]));
        // The numbers passed after the side differ within each call, so a value that lands in
        // another field shows up. They are also not 0, which keeps them apart from fields that
        // were never filled.
        written.saveCtrl(Round, Step, KingPos.West, 11);
        written.saveUp(Round, Step, KingPos.West, 12, 2, 3);
        written.saveTarget(Round, Step, KingPos.West, 13);
        written.saveHP(Round, Step, KingPos.West, 14, 1, 2, 3, 15, 16, 17);
        // The negative direction shows whether the sign survives.
        written.saveSkill(Round, Step, KingPos.West, skillNames[3], -18, 19);
        written.saveTreatment(Round, Step, KingPos.West, 20);

        var buffer = new NetBuf();
        written.pack(buffer);
        buffer.flip();
        var read = new KingRec();
        read.unpack(buffer, Record.Version);

        // Both lists must have come back with an entry. An empty one ends the check here with an
        // exception instead of an assertion.
        var (skills, detail) = (read.skillInfos_.First!.Value, read.details_[0]);
        // For a name or start round that got lost, ?.Value gives null, which differs from the
        // expected value and fails the assertion.
        check("skills", (Round, skillNames[1], skillNames[2], 4), (skills.saveRound, skills.eSkillNames.First?.Value, skills.wSkillNames.First?.Value, skills.startRounds.First?.Value));
        check("step", (Round, Step), (detail.round, detail.step));
        var (before, after) = (written.details_[0].side(KingPos.West), detail.side(KingPos.West));
        check("control", of(before.ctrls, static e => (e.frame, e.player)), of(after.ctrls, static e => (e.frame, e.player)));
        check("upgrade", of(before.ups, static e => (e.frame, e.player, e.type, e.curLv)), of(after.ups, static e => (e.frame, e.player, e.type, e.curLv)));
        check("target", of(before.targets, static e => (e.frame, e.targetId)), of(after.targets, static e => (e.frame, e.targetId)));
        check("hit points", of(before.hps, static e => (e.frame, e.kinghp, e.upLVAddHPRecover, e.upLVAddAttack, e.upLVAddHP)),
            of(after.hps, static e => (e.frame, e.kinghp, e.upLVAddHPRecover, e.upLVAddAttack, e.upLVAddHP)));
        check("levels", of(before.hps, static e => (e.kingattacklv, e.kinghplv, e.kinghprecoverlv)), of(after.hps, static e => (e.kingattacklv, e.kinghplv, e.kinghprecoverlv)));
        check("skill", of(before.skills, static e => (e.frame, e.type, e.dirX, e.dirZ)), of(after.skills, static e => (e.frame, e.type, e.dirX, e.dirZ)));
        check("treatment", of(before.treats, static e => (e.frame, e.player)), of(after.treats, static e => (e.frame, e.player)));
    }

    /// <summary>
    /// One entry is expected. A lost or doubled one gives default, which for these tuples is all
    /// zeros: (0, 0) is then compared with a control entry for player 11 and fails.
    /// </summary>
    private static TValues? of<T, TValues>(List<T> entries, Func<T, TValues> values) => entries.Count == 1 ? values(entries[0]) : default;

    /// <summary>
    /// Tuples are equal when their elements are. T gives both sides one type, without which Equals
    /// would be false for the boxed values.
    /// </summary>
    private static void check<T>(string what, T expected, T actual) =>
        Logger.Assert(Equals(expected, actual), $"{what}: {expected} written, {actual} read");
}

/*
 * Adds an entry to the record for each king action reported to it. Apart from saveSkillName, the
 * save methods go through getSide, which finds or creates the detail for the round and step, and
 * stamp the entry with the current frame. Entries are appended, so those of one kind and side
 * stand in the order of the calls.
 */
using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

// Writes down what the kings do.
public sealed partial class KingRec
{
    /// <summary>A step stands in the record once, or the kings would do only the first half of it again.</summary>
    public DetailInStep getDetail(int round, byte step)
    {
        // Searched from the end, where the step added last stands.
        var detail = details_.FindLast(detail => detail.round == round && detail.step == step);
        if (detail == null)
        {
            detail = new DetailInStep { round = round, step = step };
            details_.Add(detail);
        }

        return detail;
    }

    /// <summary>
    /// Keeps the lists themselves, not copies, so changes the caller makes before pack end up in
    /// the record. Calls must come in rising rounds, because playback stops at the first set whose
    /// round lies ahead.
    /// </summary>
    public void saveSkillName(int round, LinkedList<string> strESkill, LinkedList<string> strWSkill, LinkedList<int> startRounds) =>
        skillInfos_.AddLast(new SkillInfo { saveRound = round, eSkillNames = strESkill, wSkillNames = strWSkill, startRounds = startRounds });

    public void saveCtrl(int round, byte step, KingPos kingPos, long player) =>
        getSide(round, step, kingPos)?.ctrls.Add(new() { frame = frame, player = player });

    public void saveUp(int round, byte step, KingPos kingPos, long player, byte type, byte curLv) =>
        getSide(round, step, kingPos)?.ups.Add(new() { frame = frame, player = player, type = type, curLv = curLv });

    public void saveTarget(int round, byte step, KingPos kingPos, int targetId) =>
        getSide(round, step, kingPos)?.targets.Add(new() { frame = frame, targetId = targetId });

    /// <summary>
    /// framesLater dates the entry ahead: 3 at frame 100 has it played at frame 103 of the same
    /// step.
    /// </summary>
    public void saveHP(int round, byte step, KingPos kingPos, int kinghp, byte kingattacklv, byte kinghplv, byte kinghprecoverlv,
        int upLVAddHPRecover, int upLVAddAttack, int upLVAddHP, int framesLater = 0) => getSide(round, step, kingPos)?.hps.Add(new()
        {
            frame = (short)(frame + framesLater),
            kinghp = kinghp,
            kingattacklv = kingattacklv,
            kinghplv = kinghplv,
            kinghprecoverlv = kinghprecoverlv,
            upLVAddHPRecover = upLVAddHPRecover,
            upLVAddAttack = upLVAddAttack,
            upLVAddHP = upLVAddHP,
        });

    public void saveSkill(int round, byte step, KingPos kingPos, string skillname, int dirX, int dirZ) =>
        getSide(round, step, kingPos)?.skills.Add(new() { frame = frame, type = getSkillType(skillname), dirX = dirX, dirZ = dirZ });

    public void saveTreatment(int round, byte step, KingPos kingPos, long player) =>
        getSide(round, step, kingPos)?.treats.Add(new() { frame = frame, player = player });

    /// <summary>
    /// The cast is reached only for frames up to 32767: when getSide gives null, ?. skips the
    /// arguments of Add as well.
    /// </summary>
    private static short frame => (short)Logger.frameID_;

    /// <summary>None where the step has lasted longer than a record can tell.</summary>
    private DetailInStep.Side? getSide(int round, byte step, KingPos kingPos) =>
        Logger.frameID_ > short.MaxValue ? null : getDetail(round, step).side(kingPos);
}

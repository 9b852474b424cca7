/*
 * Hands each king its skills as the rounds come and passes skill actions on to them. The two
 * schedules are stored first; the call for a round then copies the entries that are due into the
 * king's skillComputers. Status queries and actions look at the first skill that the king holds,
 * not at the schedule, so they find nothing until one has been handed out. The length of
 * skillComputers is the record of how far a schedule has been worked through.
 */
using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>Both kings' skill schedules and upgrades.</summary>
public sealed partial class KingMananger
{
    /// <summary>A skill and the round from which its king holds it.</summary>
    public readonly record struct SkillInfo(int round, string skillName);

    public enum KingSkillStatus
    {
        Unknown = 0,
        Disabled = 1,
        Enabled = 2,
        Invisible = 3,
    }

    public enum StartOrStop
    {
        Stop = 0,
        NoNeed = 1,
        Start = 2,
    }

    public const string King_Immo = "k_xianji_xp";
    public const string King_QuakeGround = "k_jianta_xp";
    public const string king_ShockWave = "k_chongjibo_xp";

    /// <summary>
    /// Filled in step, one entry a side for each start round. Rounds must ascend, because handing
    /// out stops at the first later one.
    /// </summary>
    private readonly List<SkillInfo> eastKingSkillInfos = [], westKingSkillInfos = [];

    public static KingMananger Instance => Battle.Current.kingSkills;

    /// <summary>Stores both schedules, once a battle.</summary>
    public void addKingSkill(LinkedList<string> eSkillNames, LinkedList<string> wSkillNames, LinkedList<int> startRounds)
    {
        // A repeated call must not append the entries again, nor record them a second time.
        if (eastKingSkillInfos.Count > 0 || westKingSkillInfos.Count > 0)
        {
            return;
        }

        if (KingBattle.Instance.isNeedRecord)
        {
            KingRec.Instance?.saveSkillName(KingBattle.Instance.curround, eSkillNames, wSkillNames, startRounds);
        }

        // Zip below stops at the shortest list: with 3 east names, 2 west names and 3 rounds, 2
        // entries a side are stored and the error is logged.
        var count = Math.Min(startRounds.Count, Math.Min(eSkillNames.Count, wSkillNames.Count));
        if (count != startRounds.Count || count != eSkillNames.Count || count != wSkillNames.Count)
        {
            Logger.LogError($"king skills of unequal length:east={eSkillNames.Count} west={wSkillNames.Count} rounds={startRounds.Count}");
        }

        foreach (var ((east, west), round) in eSkillNames.Zip(wSkillNames).Zip(startRounds))
        {
            eastKingSkillInfos.Add(new SkillInfo(round, east));
            westKingSkillInfos.Add(new SkillInfo(round, west));
        }
    }

    /// <summary>Gives both kings what their schedules name up to a round.</summary>
    /// <returns>The skill that starts in exactly this round, of the king of side <paramref name="pos"/>.</returns>
    public string? addKingSkill(KingPos pos, int round)
    {
        // Both kings are served whichever side is asked for; pos only picks the name to return.
        var east = addKingSkill(KingBattle.Instance.getKingMonster(KingPos.East), eastKingSkillInfos, round);
        var west = addKingSkill(KingBattle.Instance.getKingMonster(KingPos.West), westKingSkillInfos, round);
        return pos == KingPos.East ? east : west;
    }

    /// <summary>
    /// Without an entry for the round, Find gives a default SkillInfo, whose name is null.
    /// </summary>
    [NoCaller("for tools that try a king's skill in another round")]
    public string getSkillInfo(KingPos pos, int round) => scheduleOf(pos).Find(info => info.round == round).skillName;

    [NoCaller("for tools that try a king's skill in another round")]
    public void setSkillInfoForTest(KingPos pos, int round, string skillName)
    {
        // scheduleOf takes whatever isn't East for West, so Unk would overwrite the west schedule.
        if (pos != KingPos.Unk)
        {
            scheduleOf(pos).Clear();
            scheduleOf(pos).Add(new SkillInfo(round, skillName));
        }
    }

    /// <summary>
    /// Stays Unknown without a king, without a skill or for a skill not listed here. Quake and
    /// shock wave must match in both class and name, and then work out the status themselves.
    /// </summary>
    public void getSkillStatus(KingPos kingPos, out KingSkillStatus status)
    {
        status = KingSkillStatus.Unknown;
        if (KingBattle.Instance.getKingMonster(kingPos) is not { } king)
        {
            return;
        }

        switch (skillOf(king))
        {
            case { skillName: King_Immo }:
                status = KingSkillStatus.Invisible;
                break;
            case KingQuakeGround { skillName: King_QuakeGround } quake:
                quake.setSkillStatus(king, out status);
                break;
            case KingShockWave { skillName: king_ShockWave } wave:
                wave.setSkillStatus(king, out status);
                break;
        }
    }

    /// <summary>The skill that the king holds now, whatever the round.</summary>
    public string? getSkillName(KingPos kingPos, int round) => skillOf(KingBattle.Instance.getKingMonster(kingPos))?.skillName;

    public int getCDMS(string skillName) => ComputeContext.scriptDataManager.getSkillComputer(skillName)?.getCDMS() ?? 0;

    public void shockWave(KingPos kingPos, int xPoint, int zPoint, List<Monster> monsters)
    {
        if (KingBattle.Instance.getKingMonster(kingPos) is { } king)
        {
            (skillOf(king) as KingShockWave)?.doShockWave(king, xPoint, zPoint, monsters);
        }
    }

    public void quakeGround(KingPos kingPos, List<Monster> monsters)
    {
        if (KingBattle.Instance.getKingMonster(kingPos) is { } king)
        {
            (skillOf(king) as KingQuakeGround)?.doQuakeGround(king, monsters);
        }
    }

    /// <summary>
    /// NoNeed matches neither branch and leaves the sacrifice as it is.
    /// </summary>
    public void startOrStopSacrifice(KingPos kingPos, StartOrStop sos)
    {
        if (KingBattle.Instance.getKingMonster(kingPos) is not { } king || skillOf(king) is not KingSacrifice sacrifice)
        {
            return;
        }

        if (sos == StartOrStop.Stop)
        {
            sacrifice.stopSacrifice(king);
        }
        else if (sos == StartOrStop.Start)
        {
            sacrifice.startSacrifice(king);
        }
    }

    private List<SkillInfo> scheduleOf(KingPos pos) => pos == KingPos.East ? eastKingSkillInfos : westKingSkillInfos;

    /// <summary>
    /// Later skills are appended behind the first, so they don't change this answer.
    /// </summary>
    private static SkillComputer? skillOf(King? king) => king?.skillComputers is { Length: > 0 } computers ? computers[0] : null;

    /// <summary>A king holds the schedule's first entries: those it has are skipped.</summary>
    private static string? addKingSkill(King? king, List<SkillInfo> schedule, int round)
    {
        var held = king?.skillComputers?.Length ?? 0;
        // Also ends here when the schedule is empty and the king has no skills.
        if (king == null || held == schedule.Count)
        {
            return null;
        }

        string? starting = null;
        var added = new List<SkillComputer>();
        var visited = 0;
        // With rounds 3, 6 and 9 and one skill held, a call for round 6 skips the first entry,
        // adds the second, stops at the third and returns the second's name. A call for round 9
        // instead would add both missing skills.
        foreach (var info in schedule)
        {
            if (info.round > round)
            {
                break;
            }

            if (info.round == round)
            {
                starting = info.skillName;
            }

            if (++visited <= held || ComputeContext.scriptDataManager.getSkillComputer(info.skillName) is not { } prototype)
            {
                continue;
            }

            // The owner's values go into a copy, so the prototype stays free of them.
            var computer = prototype.clone();
            computer.monsterID = king.monsterID;
            computer.sendToPlayerPos = king.sendToPlayerPos;
            added.Add(computer);
            if (computer.skillType is SkillComputer.SkillType.Aura or SkillComputer.SkillType.Loop)
            {
                ComputeContext.battleManager.skillManager.addAuraOrLoopSkill(computer);
            }
        }

        if (added.Count > 0)
        {
            king.skillComputers = [.. king.skillComputers ?? [], .. added];
        }

        return starting;
    }
}

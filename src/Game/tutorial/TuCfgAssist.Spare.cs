/*
 * Holds more fighter steps, made in the same way as the others: tips and a TuCondition go through
 * build, upgrade, note or add and end as a TuConfig in TuMain.configs. The steps of one line of
 * fighters fit together through their lists, since what one step builds is what the next one asks
 * for in existMonsterList. Where a create method takes both blockUI and delaySecond, the delay
 * counts only if the step doesn't block.
 */
namespace Ostrel.Game;

// Steps about fighters whom the guided battle doesn't deal, for another course of it.
public static partial class TuCfgAssist
{
    /// <summary>
    /// Names that the steps below need in addition to the constants they share with the rest of the
    /// class.
    /// </summary>
    private const string mst_1_xueren = "1_xueren", mst_1_xuerenqiangbing = "1_xuerenqiangbing", mst_1_xueshanfeihu = "1_xueshanfeihu";
    private const string mst_2_shishigui = "2_shishigui", mst_2_shishiguiwang = "2_shishiguiwang";
    private const string mst_2_buqiangbing = "2_buqiangbing", mst_2_leiguangqiangbing = "2_leiguangqiangbing";
    private const string mst_3_jiaorouche = "3_jiaorouche", mst_5_kemoduo = "5_kemoduo";

    /// <summary>
    /// Second stage of a line that createKulou2Kulouwang begins for 105 gold; this one takes 90 and
    /// upgrade2Kulouwang 145, together 340. existMonsterList also names mst_1_kuloushengong, as the
    /// first stage does, and so can't be left to upgrade, which would enter mst_1_kulou alone.
    /// </summary>
    [NoCaller("a ready step for other guided battles")]
    public static void upgrade2Kulouzhanshi()
    {
        var para = atOnce(tips(4, 54));
        para.newMonsterName = mst_1_kulouzhanshi;
        upgrade(mst_1_kulou, 90, para, new TuCondition
        {
            existMonsterList = [mst_1_kulou, mst_1_kuloushengong],
            notExistList = [mst_1_kulouwang, mst_1_kulouzhanshi],
        });
    }

    /// <summary>
    /// Last stage of the line. The empty condition is enough, because upgrade enters
    /// mst_1_kulouzhanshi, whom the stage before has made, as the one who must exist.
    /// </summary>
    [NoCaller("a ready step for other guided battles")]
    public static void upgrade2Kulouwang()
    {
        var para = atOnce(tips(4, 54, 57));
        para.newMonsterName = mst_1_kulouwang;
        upgrade(mst_1_kulouzhanshi, 145, para, new TuCondition());
    }

    [NoCaller("a ready step for other guided battles")]
    public static void upgradeLeiguangqiangbing()
    {
        var para = atOnce(tips(4, 54));
        para.newMonsterName = mst_2_leiguangqiangbing;
        upgrade(mst_2_buqiangbing, 155, para, new TuCondition());
    }

    /// <summary>
    /// Builds nothing in spite of its name: it adds a note, tied to mst_1_xueren through
    /// newMonster. It calls add directly, so neither gold nor blockUI is set.
    /// </summary>
    [NoCaller("a ready step for other guided battles")]
    public static void createMoreXueren()
    {
        var para = tips(74);
        para.monsterName = mst_1_xueren;
        add(new TuCondition { newMonster = mst_1_xueren, existMonsterList = [mst_1_xueren, mst_1_xuerenqiangbing, mst_1_xueshanfeihu] },
            para, TuMain.yorn.noteAfterBuild, "yorn.noteAfterBuild");
    }

    [NoCaller("a ready step for other guided battles")]
    public static void upgradeXueren() =>
        upgrade(mst_1_xueren, 70, atOnce(tips(4, 54, 57)), new TuCondition { notExistList = [mst_1_xueshanfeihu, mst_1_xuerenqiangbing] });

    [NoCaller("a ready step for other guided battles")]
    public static void upgradeXuerenqiangbing() => upgrade(mst_1_xuerenqiangbing, 210, atOnce(tips(4, 54, 57)), new TuCondition());

    /// <summary>
    /// The list is like late, but without mst_6_niutouren. blockInRound isn't touched by upgrade,
    /// so the 9 reaches the step.
    /// </summary>
    [NoCaller("a ready step for other guided battles")]
    public static void upgradeShishigui()
    {
        var para = atOnce(tips(4, 54, 57));
        para.blockInRound = 9;
        upgrade(mst_2_shishigui, 90, para, new TuCondition { notExistList = [mst_4_suduzhishu, mst_6_longluanlingzhu] });
    }

    /// <summary>
    /// atOnce changes only the wait for the last sound; the step still blocks, as build's default
    /// applies.
    /// </summary>
    [NoCaller("a ready step for other guided battles")]
    public static void createXueren(int wave) => build(mst_1_xueren, 350, atOnce(tips(23, 28)),
        new TuCondition { wave = wave, notExistList = [mst_1_xueren, mst_1_xuerenqiangbing, mst_1_xueshanfeihu] });

    /// <summary>
    /// A second mst_1_kulou for another line: mst_1_kuloushengong has to be there already, and none
    /// of the three kinds that this line runs through may be.
    /// </summary>
    [NoCaller("a ready step for other guided battles")]
    public static void createKulou2Kulouwang(int wave) => build(mst_1_kulou, 105, atOnce(tips(22, 28)), new TuCondition
    {
        wave = wave,
        existMonsterList = [mst_1_kuloushengong],
        notExistList = [mst_1_kulou, mst_1_kulouzhanshi, mst_1_kulouwang],
    });

    /// <summary>
    /// A blocking step gets EmptyValue in place of the delay: with blockUI true and delaySecond 8,
    /// the 8 is dropped; with blockUI false it is kept.
    /// </summary>
    [NoCaller("a ready step for other guided battles")]
    public static void createKemoduo(int round, bool blockUI, float delaySecond) => build(mst_5_kemoduo, 180, tips(22, 28), new TuCondition
    {
        wave = round,
        secondAfterStep = blockUI ? TuConfig.EmptyValue : delaySecond,
        notExistList = [mst_5_kemoduo, mst_3_buluoren, mst_4_suduzhishu, mst_6_longluanlingzhu],
    }, blockUI);

    /// <param name="continueBuild">Another one; the player knows why.</param>
    [NoCaller("a ready step for other guided battles")]
    public static void createJiaorouche(int round, bool blockUI, bool continueBuild)
    {
        var para = tips(continueBuild ? 75 : 22, 28);
        // A blocking step gets false here, just as atOnce would set it, and one that doesn't block
        // gets true. build leaves this field alone.
        para.waitingLastSoundEnd = !blockUI;
        build(mst_3_jiaorouche, 60, para, new TuCondition { wave = round }, blockUI);
    }

    /// <summary>
    /// notExistList names his upgraded kind too, and two costlier fighters beside whom he isn't
    /// asked for any more.
    /// </summary>
    [NoCaller("a ready step for other guided battles")]
    public static void createShishigui(int round, bool blockUI, float delaySecond) => build(mst_2_shishigui, 60, tips(22, 28), new TuCondition
    {
        wave = round,
        secondAfterStep = blockUI ? TuConfig.EmptyValue : delaySecond,
        notExistList = [mst_2_shishigui, mst_2_shishiguiwang, mst_4_suduzhishu, mst_6_longluanlingzhu],
    }, blockUI);

    /// <summary>
    /// The first tip is 33 in rounds 4 and 8 and 23 in the others. The delay is dropped when the
    /// step blocks.
    /// </summary>
    [NoCaller("a ready step for other guided battles")]
    public static void createBuqiangbing(int wave, bool blockUI, float delaySecond) => build(mst_2_buqiangbing, 60, tips(wave is 4 or 8 ? 33 : 23, 28), new TuCondition
    {
        wave = wave,
        secondAfterStep = blockUI ? TuConfig.EmptyValue : delaySecond,
        notExistList = [mst_2_buqiangbing],
    }, blockUI);

    /// <summary>
    /// Goes through note and not build, so there is no price, no fighter's name in the parameter
    /// and no blocking set.
    /// </summary>
    [NoCaller("a ready step for other guided battles")]
    public static void showNoteAfterHeroCreate() =>
        note(24, true, new TuCondition { newMonster = mst_h_conglinshouhuzhe, notExistList = [mst_h_conglinshouhuzhe] });
}

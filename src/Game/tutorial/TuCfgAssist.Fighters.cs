/*
 * Describes the guide's steps that have to do with fighters and queues them; nothing is bought,
 * upgraded or moved while these methods run. A create, upgrade, move or view method chooses the
 * tips and a TuCondition that says when its step is due. Most of them go through build or upgrade,
 * which fill in the fighter's name, the gold and the blocking, and from there to add, which wraps
 * it all in a TuConfig and puts it into TuMain.configs. canUpgradeHero is no step but a check that
 * the step of upgradeHero carries with it.
 */
namespace Ostrel.Game;

// Steps about fighters: build, upgrade, move, look at.
public static partial class TuCfgAssist
{
    /// <summary>
    /// exclusive is only passed on by build and add into the TuConfig; where it is left out, it is
    /// false.
    /// </summary>
    public static void createLongluanlingzhu(int wave, bool blockUI, float delaySecond) =>
        build(mst_6_longluanlingzhu, 265, tips(3, 28), new TuCondition { wave = wave, secondAfterStep = delaySecond }, blockUI, exclusive: true);

    /// <summary>
    /// Rounds 4 and 8 have a first tip of their own: round 8 gives 33, round 5 gives 122.
    /// </summary>
    public static void createJiaoying(int round, bool blockUI) =>
        build(mst_1_jiaoying, 20, tips(round is 4 or 8 ? 33 : 122, 28), new TuCondition { wave = round }, blockUI);

    /// <summary>
    /// first is tested before the round: a later one in round 10 gets tip 75, a first one in round
    /// 10 gets 103, a first one in round 7 gets 52.
    /// </summary>
    public static void createBuluoren(int wave, bool first, float delaySecond) => build(
        mst_3_buluoren, 80, tips(!first ? 75 : wave is 10 or 20 ? 103 : 52, 28), new TuCondition { wave = wave, secondAfterStep = delaySecond });

    public static void createSuduzhishu(int round, float delaySecond) => build(mst_4_suduzhishu, 130, tips(25, 28),
        new TuCondition { wave = round, secondAfterStep = delaySecond, notExistList = [mst_4_suduzhishu, mst_4_shiguangzhishu] });

    public static void createKulou(int wave, int golds, float delaySecond) =>
        build(mst_1_kulou, golds, tips(wave is 4 or 8 ? 33 : 52, 28), new TuCondition { wave = wave, secondAfterStep = delaySecond });

    /// <summary>
    /// existMonsterList has to be given here, because build, unlike upgrade, doesn't fill it in.
    /// </summary>
    public static void createWuyixuetu(int wave) => build(mst_4_wuyixuetu, 100, tips(147, 148),
        new TuCondition { wave = wave, existMonsterList = [mst_6_dajiaoguai], notExistList = [mst_4_wuyixuetu, mst_4_dawuyi] });

    /// <summary>
    /// The list names the upgraded mines too, so that one which has already grown counts as well as
    /// a small one.
    /// </summary>
    public static void createDilei(int wave, float delaySecond) => build(mst_1_xiaoxingdilei, 20, tips(117, 28),
        new TuCondition { wave = wave, secondAfterStep = delaySecond, notExistList = [mst_1_xiaoxingdilei, mst_1_zhongxingdilei, mst_1_zhongjidilei] });

    public static void createNiutou(int wave, bool blockUI) =>
        build(mst_6_niutouren, 275, tips(22, 28), new TuCondition { wave = wave, notExistList = [mst_6_niutouren] }, blockUI);

    public static void createHero(int wave, float delaySecond) => build(mst_h_conglinshouhuzhe, 25, tips(51),
        new TuCondition { wave = wave, secondAfterStep = delaySecond, notExistList = [mst_h_conglinshouhuzhe] });

    /// <summary>
    /// The condition doesn't stay empty: upgrade writes 320 into golds and the fighter's own name
    /// into existMonsterList.
    /// </summary>
    public static void upgradeLongluanlingzhu() => upgrade(mst_6_longluanlingzhu, 320, atOnce(tips(4, 54, 57)), new TuCondition());

    /// <param name="wave">-1 for every round.</param>
    public static void upgradeJiaoying(string fromMonsterName, string toMonsterName, int nodeGold, int wave)
    {
        var para = tips(4, 54, 57);
        // Reaches the step unchanged, since upgrade overwrites only blockUI and monsterName of the
        // parameter.
        para.newMonsterName = toMonsterName;
        // mst_1_jiaoyingqishi is left out of notExistList when he is the one to be upgraded,
        // because upgrade puts him into existMonsterList and the two lists would contradict each
        // other. Round 5 brings a delay of 7 seconds, -1 leaves the delay empty too. late is
        // handed over as the shared list itself, so it mustn't be changed.
        upgrade(fromMonsterName, nodeGold, para, new TuCondition
        {
            wave = wave,
            secondAfterStep = wave == TuConfig.EmptyValue ? TuConfig.EmptyValue : 7,
            notExistList = fromMonsterName == mst_1_jiaoyingqishi ? late : [mst_1_jiaoyingqishi, .. late],
        });
    }

    public static void upgradeSuduzhishu() => upgrade(mst_4_suduzhishu, 165, tips(4, 54, 26), new TuCondition());

    /// <summary>
    /// First of two stages: 90 gold from mst_1_kulou to mst_1_kulougongshou, whom
    /// upgrade2Kuloushengong then takes further for 145.
    /// </summary>
    public static void upgrade2Kulougongshou()
    {
        var para = tips(4, 54);
        para.newMonsterName = mst_1_kulougongshou;
        upgrade(mst_1_kulou, 90, para, new TuCondition { notExistList = late });
    }

    public static void upgrade2Kuloushengong()
    {
        var para = tips(4, 54, 57);
        para.newMonsterName = mst_1_kuloushengong;
        upgrade(mst_1_kulougongshou, 145, para, new TuCondition { notExistList = late });
    }

    public static void upgradeWuyixuetu() => upgrade(mst_4_wuyixuetu, 200, atOnce(tips(4, 54, 57)), new TuCondition { notExistList = [mst_4_dawuyi] });

    public static void upgradeDileiToZhongxing() => upgrade(mst_1_xiaoxingdilei, 80, atOnce(tips(4, 54, 57)), new TuCondition { notExistList = late });

    public static void upgradeDileiToZhongji() => upgrade(mst_1_zhongxingdilei, 90, atOnce(tips(4, 54, 57)), new TuCondition { notExistList = late });

    public static void upgradeNiutou() => upgrade(mst_6_niutouren, 325, tips(4, 54, 57), new TuCondition());

    /// <summary>In round 10 the duel is near; otherwise the player may also go on without it.</summary>
    public static void upgradeBuluoren()
    {
        var para = tips(4, 54, 57);
        para.blockInRound = 10;
        para.monsterName = mst_3_buluoren;
        // Goes straight to add, since upgrade would set blockUI in whatever round; that is why
        // name, gold and existMonsterList are filled in by hand here.
        add(new TuCondition { golds = 140, secondAfterStep = 10, existMonsterList = [mst_3_buluoren], notExistList = late }, para, TuMain.jex.upgradeMonster, "jex.upgradeMonster");
    }

    /// <summary>
    /// No golds in the condition, as the price depends on the hero's level. canUpgradeHero is
    /// handed over uncalled, so hero, build time and price are looked up when it is run and not
    /// when the step is made.
    /// </summary>
    public static void upgradeHero() => add(
        new TuCondition { userDefined = canUpgradeHero, secondAfterStep = 15 },
        blocking(tips(34, 55, 76), mst_h_conglinshouhuzhe), TuMain.jex.upgradeMonster, "jex.upgradeMonster");

    /// <param name="monsterName">None for the fighter who stands nearest to the king.</param>
    public static void moveMonster(int wave, bool blockUI, string? monsterName, float delaySecond) => add(
        new TuCondition { wave = wave, secondAfterStep = delaySecond, existMonsterList = monsterName == null ? null : [monsterName] },
        new TuParameter { monsterName = monsterName, txtID = [0, 40, 67], audioID = [monsterName == null ? 112 : 68, 40, 67], blockUI = blockUI },
        TuMain.jex.moveMonster, "jex.moveMonster");

    public static void viewMonsterInfo(string monsterName, int wave, bool battling, float delaySecond)
    {
        var para = tips(58, 62);
        para.monsterName = monsterName;
        add(new TuCondition { wave = wave, battling = battling, secondAfterStep = delaySecond }, para, TuMain.jex.viewMonsterInfo, "jex.viewMonsterInfo");
    }

    /// <summary>Also several levels in a row.</summary>
    public static bool canUpgradeHero() =>
        UIAction.Instance.getPlayerMonsters(true, false).Find(static fighter => fighter.isHero) is { } hero
        && TuMain.comm.isBuildStep
        && BattleOrders.priceOfLevel(PlayerManager.myPlayer, hero).isDone;

    /// <summary>
    /// Replaces monsterName, blockUI and golds, whatever the caller has put there; everything else
    /// in the two objects passes through. A caller who says nothing about blockUI gets a blocking
    /// step.
    /// </summary>
    private static void build(string kind, int golds, TuParameter para, TuCondition condition, bool blockUI = true, bool exclusive = false)
    {
        (para.monsterName, para.blockUI, condition.golds) = (kind, blockUI, golds);
        add(condition, para, TuMain.jex.buildMonster, "jex.buildMonster", exclusive);
    }

    /// <summary>
    /// Makes every step that comes through here a blocking one. monsterName is who is there now;
    /// what he is to become goes into newMonsterName, which the caller sets.
    /// </summary>
    private static void upgrade(string kind, int golds, TuParameter para, TuCondition condition)
    {
        condition.golds = golds;
        // Fills the list only when the caller left it null; upgrade2Kulouzhanshi brings two names
        // of its own, and they stay.
        condition.existMonsterList ??= [kind];
        add(condition, blocking(para, kind), TuMain.jex.upgradeMonster, "jex.upgradeMonster");
    }
}

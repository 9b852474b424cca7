/*
 * Turns calls such as buildLumbermen or summonWood into steps of the guide. Each step pairs a
 * TuCondition, which says when it is due, with a TuParameter, which holds tips, blocking and
 * names, and with the action to run. tips makes the parameter, blocking and atOnce change it and
 * hand it on, and add joins the parts into a TuConfig and gives it to addConfig. TuMain.configs is
 * the one place where the steps gather, in the order in which the methods are called. The fighter
 * steps in the rest of the class use the same helpers and constants.
 */
namespace Ostrel.Game;

/// <summary>
/// Makes the steps of the guide. A step is due while there is time to build, in any round, unless its conditions say otherwise.
/// Numbers of texts and sounds are those of the tips.
/// </summary>
public static partial class TuCfgAssist
{
    /// <summary>
    /// These strings go unchanged into conditions and parameters, so another spelling here changes
    /// whom every step with that constant looks for.
    /// </summary>
    private const string mst_1_jiaoying = "1_jiaoying", mst_1_jiaoyingqishi = "1_jiaoyingqishi";
    private const string mst_1_kulou = "1_kulou", mst_1_kulouzhanshi = "1_kulouzhanshi", mst_1_kulouwang = "1_kulouwang";
    private const string mst_1_kulougongshou = "1_kulougongshou", mst_1_kuloushengong = "1_kuloushengong";
    private const string mst_1_xiaoxingdilei = "1_xiaoxingdilei", mst_1_zhongxingdilei = "1_zhongxingdilei", mst_1_zhongjidilei = "1_zhongjidilei";
    private const string mst_3_buluoren = "3_buluoren";
    private const string mst_4_suduzhishu = "4_suduzhishu", mst_4_shiguangzhishu = "4_shiguangzhishu";
    private const string mst_4_wuyixuetu = "4_wuyixuetu", mst_4_dawuyi = "4_dawuyi";
    private const string mst_6_longluanlingzhu = "6_longluanlingzhu", mst_6_niutouren = "6_niutouren", mst_6_dajiaoguai = "6_dajiaoguai";
    private const string mst_h_conglinshouhuzhe = "h_conglinshouhuzhe";

    /// <summary>While one of these waits for its own upgrade, weaker ones don't get the gold.</summary>
    private static readonly List<string> late = [mst_4_suduzhishu, mst_6_longluanlingzhu, mst_6_niutouren];

    /// <summary>
    /// Public, so a TuConfig made elsewhere can join the same collection; add ends here as well.
    /// </summary>
    public static void addConfig(TuConfig cfg) => TuMain.configs.Add(cfg);

    public static void showEnterNote() => note(81, true, new TuCondition { wave = 1 });

    public static void showNote(int wave, bool battling, bool pk, int id, float delaySecond, bool noteAtCenter) =>
        note(id, noteAtCenter, new TuCondition { wave = wave, battling = battling, pk = pk, secondAfterStep = delaySecond });

    /// <summary>
    /// No round is given, so this one isn't tied to a wave; it hangs on the fight and on
    /// enemyKingAttacked.
    /// </summary>
    public static void showLeakNote() => add(
        new TuCondition { battling = true, enemyKingAttacked = true },
        tips(146), TuMain.jex.showEnemyLeakNote, "jex.showEnemyLeakNote");

    /// <summary>
    /// The tip follows the phase: 145 during the fight, 120 while there is time to build.
    /// </summary>
    public static void seeOppositingPlayer(int wave, bool battling, bool pk, float delaySecond) => add(
        new TuCondition { wave = wave, battling = battling, pk = pk, secondAfterStep = delaySecond },
        tips(battling ? 145 : 120), TuMain.jex.seeOppositingPlayer, "jex.seeOppositingPlayer");

    /// <param name="toContinue">Another one; the player knows why.</param>
    public static void buildLumbermen(int wave, int maxLumbermen, bool battling, bool blockUI, float secondAfterStep, bool toContinue)
    {
        // Whoever has been asked before gets the short tip 87 in place of 10 and 36. The 0 fills
        // the second place for text and sound alike.
        var para = toContinue ? tips(87, 0) : tips(10, 36);
        para.blockUI = blockUI;
        add(new TuCondition { wave = wave, battling = battling, golds = 50, troops = 350, lumbermen = maxLumbermen, secondAfterStep = secondAfterStep },
            para, TuMain.yorn.buildLumbermen, "yorn.buildLumbermen");
    }

    /// <param name="lumbering">The level of the axes that the player is to reach.</param>
    /// <param name="golds">The price, in gold and in lumber.</param>
    public static void upgradeLumbering(int wave, bool battling, bool pk, int lumbering, int troops, int golds) => add(
        new TuCondition { wave = wave, battling = battling, pk = pk, lumbering = lumbering, troops = troops, golds = golds, lumbers = golds },
        blocking(tips(12, 37)), TuMain.yorn.upgradeLumbering, "yorn.upgradeLumbering");

    /// <summary>
    /// blocking and atOnce set different fields of the same parameter, so the order in which they
    /// are nested doesn't matter.
    /// </summary>
    public static void upgradeFood() => add(new TuCondition { golds = 24, foods = 2 }, atOnce(blocking(tips(13))), TuMain.yorn.upgradeFood, "yorn.upgradeFood");

    public static void upgradeKingAttack(int wave, bool leaked) => add(
        new TuCondition { wave = wave, battling = true, lumbers = 100, leaked = leaked },
        blocking(tips(19, 29)), TuMain.yorn.upgradeKingAttack, "yorn.upgradeKingAttack");

    public static void openPlayerInfo(int wave, bool battling, bool blockUI, float delaySecond)
    {
        var para = tips(39);
        para.blockUI = blockUI;
        add(new TuCondition { wave = wave, battling = battling, secondAfterStep = delaySecond }, para, TuMain.yorn.openPlayerInfo, "yorn.openPlayerInfo");
    }

    /// <summary>
    /// The step points at mst_1_kulou, so the list names him and the four he can turn into; once
    /// one of them stands there, the step has lost its point.
    /// </summary>
    public static void openMonsterSlot(int wave, float delaySecond) => add(
        new TuCondition
        {
            wave = wave,
            secondAfterStep = delaySecond,
            notExistList = [mst_1_kulou, mst_1_kuloushengong, mst_1_kulougongshou, mst_1_kulouwang, mst_1_kulouzhanshi],
        },
        blocking(tips(71, 72, 62), mst_1_kulou), TuMain.yorn.openMonsterSlot, "yorn.openMonsterSlot");

    public static void prophesy(int wave, bool battling) =>
        add(new TuCondition { wave = wave, battling = battling }, blocking(tips(114, 115)), TuMain.yorn.prophesy, "yorn.prophesy");

    /// <summary>
    /// The delay is chosen from left to right: 10 in a fight, else 0 if more than 100 lumber is
    /// asked for, else by round. Round 12 with 60 lumber waits 25 seconds, round 9 waits 20 and
    /// round 14 waits 30, with tip 119 in place of 15. Exactly 100 lumber still waits by round.
    /// woodMonsterToSummon draws the same line with RichLumber, so change both together.
    /// </summary>
    public static void summonWood(int wave, int lumbers, bool battling) => add(
        new TuCondition
        {
            wave = wave,
            battling = battling,
            lumbers = lumbers,
            secondAfterStep = battling ? 10 : lumbers > 100 ? 0 : wave switch { < 10 => 20, > 13 => 30, _ => 25 },
        },
        atOnce(blocking(tips(wave >= 14 ? 119 : 15, 64, 65, 62))), TuMain.jex.summonWood, "jex.summonWood");

    /// <summary>
    /// The bare TuParameter means no tip is shown or spoken: after 4 seconds of the fight only the
    /// action runs.
    /// </summary>
    public static void makeMeWinGame(int wave) =>
        add(new TuCondition { wave = wave, battling = true, secondAfterStep = 4 }, new TuParameter(), TuMain.jex.enemyDead, "jex.enemyDead");

    public static void makeMeWinPK() =>
        add(new TuCondition { wave = 10, battling = true, pk = true }, new TuParameter(), TuMain.jex.enemyDead, "jex.enemyDead");

    /// <summary>
    /// Has the same condition as makeMeWinPK; only the action and the tip differ.
    /// </summary>
    public static void playPKResult() =>
        add(new TuCondition { wave = 10, battling = true, pk = true }, tips(113), TuMain.jex.playPKResult, "jex.playPKResult");

    /// <summary>
    /// Leaves blockUI as TuParameter has it, so a note doesn't ask for blocking by itself.
    /// </summary>
    private static void note(int id, bool atCenter, TuCondition condition)
    {
        var para = tips(id);
        para.noteAtCenter = atCenter;
        add(condition, para, TuMain.jex.showNote, "jex.showNote");
    }

    /// <summary>
    /// Every step made by this class passes here. actionName is written by hand next to the method
    /// it stands for, so whoever renames an action has to change the string too. The step is added
    /// last, when it is complete.
    /// </summary>
    private static void add(TuCondition condition, TuParameter para, Action action, string actionName, bool exclusive = false)
    {
        var step = new TuConfig { condition = condition, para = para, exclusive = exclusive };
        step.setAction(action, actionName);
        addConfig(step);
    }

    /// <summary>
    /// Texts and sounds get the same numbers in the same places, but as two collections. Where they
    /// differ, as in moveMonster with text 0 and sound 68 or 112, the parameter has to be made by
    /// hand.
    /// </summary>
    private static TuParameter tips(params int[] ids) => new() { txtID = ids, audioID = [.. ids] };

    /// <summary>
    /// Always writes monsterName, and null if none is passed: a name set on the parameter
    /// beforehand is lost, so give it as the argument.
    /// </summary>
    private static TuParameter blocking(TuParameter para, string? monsterName = null)
    {
        (para.blockUI, para.monsterName) = (true, monsterName);
        return para;
    }

    /// <summary>Doesn't wait until the last tip has been spoken.</summary>
    private static TuParameter atOnce(TuParameter para)
    {
        // Without this call the field keeps the value that TuParameter starts with.
        para.waitingLastSoundEnd = false;
        return para;
    }
}

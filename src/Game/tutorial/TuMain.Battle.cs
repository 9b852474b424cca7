/*
 * Sets up cards, king skills, buttons and build times for the guided battle, then lists its steps;
 * the step calls describe work for later and don't carry it out. In a frame, update may search
 * that list twice, first with forBlock true and then with false, so the place of a call decides
 * only between steps taken up in the same pass. The urgent steps stand on top, the course of the
 * rounds follows, and optional spending comes last.
 */
using static Ostrel.Game.TuCfgAssist;

namespace Ostrel.Game;

// The course of the guided battle, step by step. Where several steps are due at once, the upper one comes first.
public static partial class TuMain
{
    /// <summary>
    /// Ties together endRound, the first makeMeWinGame round and the last upgradeKingAttack round.
    /// Other calls for this round name 14 themselves and don't move with this value.
    /// </summary>
    private const int LastRound = 14;

    /// <summary>
    /// Needs a running guide and rules already read: comm and effect throw while running is null,
    /// and the build times come from rules. startTutorial provides both before it calls.
    /// </summary>
    public static void loadBattleConfig()
    {
        Logger.Log("loadBattleConfig");
        comm.setMonstersToBuild(new(["1_jiaoying", "2_shishigui", "3_buluoren", "4_suduzhishu", "5_kemoduo", "6_longluanlingzhu"]));
        comm.setKingSkill("k_xianji_xp", "k_chongjibo_xp");
        comm.hideButtonsForTu();
        // With no name to spare, all build cards are switched off and the hero button is hidden.
        effect.enableBuildBar(OpenOrClose.Close, null);
        // The index is the round, so entry 0 is skipped; an entry of 0 or less changes nothing for
        // its round.
        for (var round = 1; round < rules.buildSeconds.Length; round++)
        {
            if (rules.buildSeconds[round] > 0)
            {
                comm.changeBuildDuration(round, rules.buildSeconds[round]);
            }
        }

        // With 14, the other king's damage still goes through strengthen in round 13 but passes
        // unchanged from round 14 on, where needHealKing also turns false.
        endRound = LastRound;

        // What matters most in its round.
        summonWood(10, 240, false);
        summonWood(10, 100, false);
        summonWood(14, 300, false);
        summonWood(14, 100, false);
        for (var round = LastRound; round <= TuCommon.Rounds; round++)
        {
            makeMeWinGame(round);
        }

        makeMeWinPK();
        showLeakNote();
        for (var round = 6; round <= LastRound; round++)
        {
            upgradeKingAttack(round, true);
        }

        upgradeFood();
        tech73();
        createSuduzhishu(9, 5);
        upgradeSuduzhishu();
        prophesy(11, false);
        createDilei(11, 5);
        createDilei(12, 5);
        upgradeDileiToZhongxing();
        upgradeDileiToZhongji();
        createNiutou(13, true);
        createNiutou(14, true);

        // Round 1: the first fighter, and the first creep to send.
        showEnterNote();
        showNote(1, false, false, 141, 6, true);
        createLongluanlingzhu(1, true, 11);
        summonWood(1, 120, true);
        showNote(1, true, false, 80, 7, true);
        showNote(1, true, false, 100, 14, false);

        // Round 2: the others.
        openPlayerInfo(2, false, false, 2);
        showNote(2, false, false, 88, 7, true);
        seeOppositingPlayer(2, true, false, 3);
        showNote(2, true, false, 97, 12, false);
        upgradeLongluanlingzhu();

        // Rounds 3 to 5: lumberjacks, as many as the player can pay.
        showNote(3, false, false, 126, 6, false);
        hire(4, 3, true, 5);
        hire(4, 4, false, 2);
        showNote(4, false, false, 149, 4, true);
        hire(4, 4, true, 2);

        // Round 5: the player's own fighter, and axes.
        showNote(5, false, false, 143, 0, true);
        openMonsterSlot(5, 5);
        createKulou(5, 15, 5);
        upgrade2Kulougongshou();
        upgrade2Kuloushengong();
        hire(2, 5, false, 6);
        showNote(5, false, false, 123, 11, false);
        hire(1, 5, true, 5);
        upgradeLumbering(5, true, false, 1, 600, 60);
        showNote(5, true, false, 99, 11, false);
        showNote(6, false, false, 138, 5, false);
        summonWood(6, 240, true);

        // Rounds 7 to 9: fighters are built, upgraded, moved and looked at.
        createJiaoying(7, true);
        upgradeJiaoying("1_jiaoying", "1_jiaoyingqishi", 100, 7);
        moveMonster(7, false, "1_kuloushengong", 7);
        summonWood(7, 100, false);
        showNote(7, true, false, 94, 5, false);
        createKulou(8, 105, 5);
        showNote(8, false, false, 139, 5, false);
        viewMonsterInfo("3_buluoren", 8, false, 10);
        showNote(9, false, false, 144, 0, true);
        showNote(9, true, false, 150, 6, false);

        // Round 10: the hero, and the duel.
        createHero(10, 0);
        createBuluoren(10, false, 0);
        createKulou(10, 105, 5);
        createBuluoren(10, false, 5);
        showNote(10, true, false, 103, 5, false);
        showNote(10, true, false, 91, 10, false);
        showNote(10, true, false, 139, 15, false);
        seeOppositingPlayer(10, false, true, 2);
        playPKResult();

        // From round 11 on: new kinds, and the last assault.
        showNote(11, true, false, 92, 6, true);
        openPlayerInfo(11, true, false, 12);
        createKulou(12, 105, 5);
        moveMonster(12, false, null, 10);
        showNote(12, true, false, 124, 5, false);
        upgradeNiutou();
        viewMonsterInfo("6_niutouren", 13, false, 7);
        showNote(13, true, false, 116, 10, false);
        createWuyixuetu(14);
        upgradeWuyixuetu();
        showNote(14, true, false, 92, 3, false);

        // What is left of the gold.
        upgradeJiaoying("1_jiaoyingqishi", "1_jingyingjiaoyingqishi", 170, -1);
        upgradeJiaoying("1_jiaoying", "1_jiaoyingqishi", 100, -1);
        upgradeBuluoren();
        createBuluoren(7, true, 5);
        upgradeHero();
    }

    /// <summary>Better axes, once the army is large enough.</summary>
    public static void tech73()
    {
        // Gives six steps: in each of the three phases the call with 2 comes before the one with
        // 3.
        foreach (var (round, isBattle, isPK) in ((int, bool, bool)[])[(10, true, false), (10, false, true), (11, false, false)])
        {
            upgradeLumbering(round, isBattle, isPK, 2, 1200, 80);
            upgradeLumbering(round, isBattle, isPK, 3, 1200, 100);
        }
    }

    /// <summary>
    /// Makes one call per lumberman, since update runs at most one step in a frame. The last
    /// argument is false for the first and true for the rest: hire(4, 3, true, 5) passes false once
    /// and true three times.
    /// </summary>
    private static void hire(int count, int round, bool battling, float delay)
    {
        for (var hired = 0; hired < count; hired++)
        {
            buildLumbermen(round, 7, battling, true, delay, hired > 0);
        }
    }
}

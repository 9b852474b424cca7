/*
 * Adds nodes to a battle's tree that may answer events with a voice, a text or both. The
 * UIDelegate handlers and the static marks only record what has happened; the nodes read these
 * records when the tree runs, and several hold back while another voice is playing. Which flags
 * onReset clears decides whether a remark can return in a later round or comes once for each
 * object. The constructor subscribes to UIDelegate, so Dispose has to be called when the battle's
 * tips end.
 */
using KingPos = Ostrel.KingBattle.KingPos;
using MsgType = Ostrel.MsgType;

namespace Ostrel.Game;

/// <summary>Remarks on what the player does and on what happens to him.</summary>
public class PlayerTips : ITips
{
    /// <summary>
    /// The least lumber that isWoodMonsterCanReach asks for, however cheap the unlocked monsters
    /// are.
    /// </summary>
    private const int kWoodMonsterLumber = 120;
    private const int kSelectMonsterID = 84;
    private const int kMoveMonsterID = 68;
    private const int kEnemyLeakMonsterID = 101;
    private const int kMyLeakMonsterID = 102;
    private const int kPKResultID = 113;

    /// <summary>The last round that a showdown follows whose result is worth a word.</summary>
    private const int LastPraisedRound = 11;

    /// <summary>The player looks at a unit; has put down a fighter. Told by the battle's view.</summary>
    public static bool PlayerMonsterChanged { get; set; }
    /// <summary>
    /// Isn't cleared at the start of a round, so a fighter put down earlier still brings the hint
    /// about moving.
    /// </summary>
    public static bool PlayerBuildMonsterDone { get; set; }

    /// <summary>
    /// Changes only in onReset, so between two starts it is the round that started last.
    /// </summary>
    private int roundLevel = 1;
    /// <summary>
    /// The leak flags are cleared at each start; the other two stay set, so their hints come once
    /// for each object.
    /// </summary>
    private bool enemy_leak_tip_done_, my_leak_tip_done_, move_monster_tip_done_, king_skill_acquired_done_;
    /// <summary>
    /// The first says that a result has come and waits, the second that one was dealt with since
    /// the last start.
    /// </summary>
    private bool pk_win_triggered_, pk_win_done;
    private int pkret;
    private string? king_skill_name_;

    public PlayerTips(TreeBuilder builder)
    {
        // Both marks are static and outlive this object, so what an earlier battle left is cleared
        // before a node can read it.
        PlayerMonsterChanged = PlayerBuildMonsterDone = false;
        builder.sequence("monster select sequence")
            .condition("onSelectCondition", _ => isFighting && PlayerMonsterChanged && attackersOf(KingBattle.Instance.myKingPos) < 1)
            .exe("onSelectHandler", onSelectHandler)
            .end()
            .selector("onLeakTips selector")
            .exe("onEnemyLeakHandler", _ => onLeak(ComputeContext.battleManager.table?.enemyKingPos, ref enemy_leak_tip_done_, kEnemyLeakMonsterID))
            .exe("onMyLeakedHandler", _ => onLeak(KingBattle.Instance.myKingPos, ref my_leak_tip_done_, kMyLeakMonsterID))
            .end()
            .exe("onMoveMonsterTipsHandler", onMoveMonsterTipsHandler)
            .exe("onKingSkillAcquiredDone", onKingSkillAcquiredDone)
            .exe("onPkResultDone", onPkResultDone);
        UIDelegate.Instance.start_ += onReset;
        UIDelegate.Instance.msgInfo_ += onMessageHandler;
    }

    /// <summary>
    /// Without a table this is false, not an error.
    /// </summary>
    internal static bool isFighting => ComputeContext.battleManager.table?.isFighting() == true;

    /// <summary>
    /// Until both handlers are removed, UIDelegate keeps this object alive and goes on calling it.
    /// </summary>
    public void Dispose()
    {
        UIDelegate.Instance.start_ -= onReset;
        UIDelegate.Instance.msgInfo_ -= onMessageHandler;
    }

    /// <summary>Whether the player's lumber buys the dearest monster that the round allows.</summary>
    [NoCaller("for a hint at creeps that can get through; no tip asks yet")]
    public bool isWoodMonsterCanReach()
    {
        if (roundLevel is < 1 or 11 or 21 || PlayerManager.player is not { } player)
        {
            return false;
        }

        // Round 1 doesn't read the list. The nullable Max gives null instead of throwing when
        // nothing is unlocked, which becomes 0. If the dearest costs 90, 120 lumber is needed; if
        // it costs 200, 200.
        var dearest = roundLevel == 1
            ? 0
            : UIAction.Instance.getWoodMonsters().Where(monster => monster.unlockRound <= roundLevel).Max(static monster => (int?)monster.lumber) ?? 0;
        return player.lumbers >= Math.Max(kWoodMonsterLumber, dearest);
    }

    private void onReset(LevelInfo round, byte step)
    {
        enemy_leak_tip_done_ = my_leak_tip_done_ = PlayerMonsterChanged = pk_win_done = false;

        // After a showdown its result may still wait for a word.
        if (roundLevel is (>= 12 and <= 19) or (>= 22 and <= 29))
        {
            pk_win_triggered_ = false;
        }

        // Comes last because the test above must see the round that is over: from 11 to 12 a
        // waiting result is kept, from 12 to 13 it is dropped.
        roundLevel = round.level;
    }

    /// <summary>
    /// Only stores the values; the tree's nodes speak later, when no other voice is playing.
    /// </summary>
    private void onMessageHandler(MsgType type, UIList values)
    {
        switch (type)
        {
            case MsgType.KingSkill when values.Count > 0:
                king_skill_name_ = values.getProperty<string>(0);
                break;
            case MsgType.PKResult when roundLevel <= LastPraisedRound:
                (pk_win_triggered_, pkret) = (true, values.getProperty<int>(0));
                break;
        }
    }

    private static int attackersOf(KingPos king) => KingBattle.Instance.getAttackingKingCount((int)king);

    /// <summary>A look at a unit while something else is being said counts no more.</summary>
    private static TreeStatus onSelectHandler(TimeData time)
    {
        PlayerMonsterChanged = false;
        if (TipsAudioPlayer.isPlaying)
        {
            return TreeStatus.kRunning;
        }

        TutorialIDHelper.playAudio(kSelectMonsterID, false);
        return TreeStatus.kSuccess;
    }

    private static TreeStatus onLeak(KingPos? king, ref bool done, int guideID)
    {
        // Failure lets the selector try the next king. Once the enemy's leak has been told, its
        // flag makes this fail, and later passes get to the player's own.
        if (done || !isFighting || king is null or KingPos.Unk || KingBattle.Instance.getGoingToKingCountByKingPos((int)king) < 1)
        {
            return TreeStatus.kFailure;
        }

        done = true;
        TipsManager.tell($"guide_txt_{guideID}", guideID, true);
        return TreeStatus.kSuccess;
    }

    private TreeStatus onMoveMonsterTipsHandler(TimeData time)
    {
        // Success means that the hint was given before, failure that no fighter has been put down
        // yet.
        if (move_monster_tip_done_ || !PlayerBuildMonsterDone)
        {
            return move_monster_tip_done_ ? TreeStatus.kSuccess : TreeStatus.kFailure;
        }

        if (TipsAudioPlayer.isPlaying)
        {
            return TreeStatus.kRunning;
        }

        move_monster_tip_done_ = true;
        TipsManager.tell($"guide_txt_{kMoveMonsterID}", kMoveMonsterID, false);
        return TreeStatus.kSuccess;
    }

    /// <summary>Only the first skill of a battle is explained.</summary>
    private TreeStatus onKingSkillAcquiredDone(TimeData time)
    {
        if (king_skill_acquired_done_ || string.IsNullOrEmpty(king_skill_name_))
        {
            return king_skill_acquired_done_ ? TreeStatus.kSuccess : TreeStatus.kFailure;
        }

        if (TipsAudioPlayer.isPlaying)
        {
            return TreeStatus.kRunning;
        }

        king_skill_acquired_done_ = true;
        // The flag is already set here, so a first skill without an entry uses up the remark in
        // silence. With k_jianta_xp, voice 109 and guide_txt_109 are used.
        var guideID = king_skill_name_ switch { "k_xianji_xp" => 107, "k_chongjibo_xp" => 108, "k_jianta_xp" => 109, _ => 0 };
        if (guideID != 0)
        {
            TipsManager.tell($"guide_txt_{guideID}", guideID, true);
        }

        return TreeStatus.kSuccess;
    }

    private TreeStatus onPkResultDone(TimeData time)
    {
        if (pk_win_done || !pk_win_triggered_)
        {
            return pk_win_done ? TreeStatus.kSuccess : TreeStatus.kFailure;
        }

        if (TipsAudioPlayer.isPlaying)
        {
            return TreeStatus.kRunning;
        }

        (pk_win_triggered_, pk_win_done) = (false, true);
        // A result of 0 or less is used up without a word and still counts as done.
        if (pkret > 0)
        {
            UIManager.ShowAlertMsg(Texts.Get($"guide_txt_{kPKResultID}"));
            TutorialIDHelper.playAudio(kPKResultID, false);
        }

        return TreeStatus.kSuccess;
    }
}

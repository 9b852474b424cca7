/*
 * Runs as a single node that counts quiet seconds and, when the period is full, gives the first
 * piece of advice that fits. A touch, a playing voice or a given hint starts the count again. The
 * warning about food goes before all this: it waits for no period and may come during a fight.
 */
namespace Ostrel.Game;

/// <summary>General advice for new players, a piece at a time while they neither touch anything nor fight. Each comes once a battle.</summary>
public class SystemTips : ITips
{
    private const int kMoreFoodTipsAudioID = 13;
    private const int kMoreFellerAudioID = 10;
    private const int kMoreFellerAudioSpeedID = 12;
    private const int kOpenPlayerInfoAudioID = 39;
    private const int kStrongerFightingAudioID = 134;
    private const int kPolicy2AudioID = 124;
    private const int kSwitchToKingTipsAudioID = 132;

    /// <summary>Food is nearly used up.</summary>
    private const int LittleFood = 2;

    /// <summary>What is still to be said, in this order, each when it fits.</summary>
    private readonly List<(int guideID, Func<bool> fits)> advice =
    [
        (kMoreFellerAudioID, UI_Controler_BattleField.checkFarmerValid),
        (kMoreFellerAudioSpeedID, hasLumberjacks),
        (kOpenPlayerInfoAudioID, static () => true),
        (kStrongerFightingAudioID, static () => ComputeContext.battleManager.table!.is4V4),
        (kPolicy2AudioID, static () => true),
        (kSwitchToKingTipsAudioID, static () => true),
    ];

    /// <summary>
    /// The upper bound is excluded, so this is 10 to 15 whole seconds, drawn once for each object.
    /// </summary>
    private readonly float kTipPeriod = new Random().Next(10, 16);
    private float elapsed_;
    private bool more_food_done_;

    public SystemTips(TreeBuilder builder) => builder.exe("onSystemTipsLoopHandler", onSystemTipsLoopHandler);

    public void Dispose()
    {
    }

    private TreeStatus onSystemTipsLoopHandler(TimeData time)
    {
        if (Input.WentDown(Key.MouseLeft) || Input.WentUp(Key.MouseLeft) || TipsAudioPlayer.isPlaying)
        {
            elapsed_ = 0;
            return TreeStatus.kFailure;
        }

        // With room for 20, the warning comes at 18 used, not at 17.
        if (!more_food_done_ && PlayerManager.myPlayer is { } player && player.maxFoods - player.foods <= LittleFood)
        {
            more_food_done_ = true;
            return tell(kMoreFoodTipsAudioID);
        }

        elapsed_ += time.DeltaTime;
        if (elapsed_ < kTipPeriod)
        {
            return TreeStatus.kRunning;
        }

        elapsed_ = 0;
        // Without a table the comparison is null against false, which also leaves here. So the
        // tests in the list can use the table unchecked.
        if (ComputeContext.battleManager.table?.isFighting() != false)
        {
            return TreeStatus.kFailure;
        }

        // Advice that doesn't fit is passed over but stays in the list, so it can still come after
        // a later period.
        var next = this.advice.FindIndex(static advice => advice.fits());
        if (next < 0)
        {
            return TreeStatus.kFailure;
        }

        var guideID = this.advice[next].guideID;
        this.advice.RemoveAt(next);
        return tell(guideID);
    }

    private TreeStatus tell(int guideID)
    {
        // The warning about food gets here with a partly filled count, which has to start again
        // too.
        elapsed_ = 0;
        TipsManager.tell($"guide_txt_{guideID}", guideID, true);
        return TreeStatus.kSuccess;
    }

    private static bool hasLumberjacks() => PlayerManager.myPlayer is { } player
        && player.sprits.Count > 1 && player.troops >= ComputeContext.scriptDataManager.scriptData.spriteInfo.buildSpriteNeedTroop;
}

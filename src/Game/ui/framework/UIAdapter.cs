namespace Ostrel.Game;

/// <summary>The course of a battle, for whoever shows it.</summary>
public static class UIAdapter
{
    public static event Action? game_start_event_;

    /// <summary>Gives the round.</summary>
    public static event Action<int>? onRoundBattleStartEvent;

    /// <summary>Gives the seconds that are left.</summary>
    public static event Action<int>? updateFinalCountDownTimer;

    public static void notifyGameStart() => game_start_event_?.Invoke();

    [NoCaller("for tips that wait for a round's course")]
    public static void notifyRoundBattleStartEvent(int level) => onRoundBattleStartEvent?.Invoke(level);

    [NoCaller("for tips that wait for a round's course")]
    public static void notifyRefreshFCDRemainingTimer(int remainingTimer) => updateFinalCountDownTimer?.Invoke(remainingTimer);
}

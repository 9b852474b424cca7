/*
 * Passes presses of the king's buttons on: each InternalNoticeClick method raises its own static
 * event synchronously, and nothing happens while that event has no handler.
 */
namespace Ostrel.Game;

// The screen's buttons for the king. The king's own view hears of them, so neither knows the other.
public partial class UIManager
{
    public delegate void OnBtnClickEvent(object? sender);

    /// <summary>
    /// Static, so a handler stays attached and keeps its target alive until it is removed with -=.
    /// </summary>
    public static event OnBtnClickEvent? ui_event_KingSkillStart, ui_event_KingSkillEnd, ui_event_KingGetControlClicked,
        ui_event_KingTreatmentClicked, ui_event_KingIncreaseLifeClicked, ui_event_KingIncreaseATK, ui_event_KingIncreaseRecovery;

    /// <summary>
    /// C# lets only the declaring class raise an event, hence these methods; handlers get null as
    /// sender.
    /// </summary>
    public static void InternalNoticeClick_KingSkillStart() => ui_event_KingSkillStart?.Invoke(null);

    public static void InternalNoticeClick_KingSkillEnd() => ui_event_KingSkillEnd?.Invoke(null);

    public static void InternalNoticeClick_GetKingControl() => ui_event_KingGetControlClicked?.Invoke(null);

    public static void InternalNoticeClick_KingTreatment() => ui_event_KingTreatmentClicked?.Invoke(null);

    public static void InternalNoticeClick_KingIncreaseLife() => ui_event_KingIncreaseLifeClicked?.Invoke(null);

    public static void InternalNoticeClick_KingIncreaseATK() => ui_event_KingIncreaseATK?.Invoke(null);

    public static void InternalNoticeClick_KingIncreaseRecovery() => ui_event_KingIncreaseRecovery?.Invoke(null);
}

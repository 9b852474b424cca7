namespace Ostrel.Game;

/// <summary>Clears the view of what lies behind a window, and covers it again. It turns around wherever it stands.</summary>
public class EffectSwith : Component
{
    private const int Group = 5;

    public void ShowEffectIn() => Tween.PlayAll(Object, group: Group);

    public void ShowEffectOut() => Tween.PlayAll(Object, forward: false, Group);
}

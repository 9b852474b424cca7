namespace Ostrel.Game;

/// <summary>Opens and closes a page of the gallery.</summary>
public class EffectMonsterShowInAndOut : Component
{
    private const int Opening = 1, Closing = 2;

    public void ShowEffectIn() => Tween.RestartAll(Object, Opening);

    public void ShowEffectOut() => Tween.RestartAll(Object, Closing);

    /// <summary>After the closing.</summary>
    [NoCaller("for templates: hides what has faded")]
    public void CloseThisGo() => Object.Active = false;
}

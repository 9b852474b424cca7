namespace Ostrel.Game;

/// <summary>Moves what a hero wears out of the way, and back again.</summary>
public class EffectHeroWearEquipInAndOut : Component
{
    private const int Hide = 3, Seen = 4;

    public void ShowEffectHide() => Tween.RestartAll(Object, Hide);

    public void ShowEffectSeen() => Tween.RestartAll(Object, Seen);

    [NoCaller("for templates: hides what has faded")]
    public void CloseThisGo() => Object.Active = false;

    public void DestroyThisGo() => Object.ReleaseNow();
}

namespace Ostrel.Game;

/// <summary>Lets a page of another guild come in.</summary>
public class PlayOhterOstrelEffect : Component
{
    public void ShowUIEffect() => Tween.RestartAll(Object);
}

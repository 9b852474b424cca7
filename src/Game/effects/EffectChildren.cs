namespace Ostrel.Game;

/// <summary>What an effect shows are its children; they wait hidden until it starts.</summary>
internal static class EffectChildren
{
    internal static void show(this SceneObject effect, bool shown)
    {
        for (var i = 0; i < effect.Children.Count; i++)
        {
            effect.Children[i].Active = shown;
        }
    }
}

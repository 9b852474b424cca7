namespace Ostrel.Game;

/// <summary>A unit's attack, skill and death effects.</summary>
public partial class Emitter : Component
{
    public void excuteDeathEffect() => throw new NotImplementedException();
}

namespace Ostrel.Game;

/// <summary>The sounds of one unit.</summary>
public partial class SoundProvider : Component
{
    public int DeathID;
    public float DeathDelay;
}

namespace Ostrel.Engine;

/// <summary>Particles that come at once, some time after the start of each turn.</summary>
[Authored]
public struct Burst
{
    public float Time;
    public int Count;
}

namespace Ostrel;

/// <summary>Ranges drawn from one generator that the whole battle logic shares.</summary>
public static class AgentHelper
{
    private const float Scale = 100;

    private static StableIRandom generator => Battle.Current.random;

    /// <summary>From the lower bound to below the upper one; an empty range gives the lower bound and draws nothing.</summary>
    public static int RandomRange(int min, int max)
    {
        if (max <= min)
        {
            return min;
        }

        var random = generator;
        lock (random)
        {
            return min + random.Next(max - min);
        }
    }

    /// <summary>In whole hundredths.</summary>
    public static float RandomRange(float min, float max) => RandomRange((int)(min * Scale), (int)(max * Scale)) / Scale;

    /// <summary>A point of the rectangle around the origin with these half sides. Both threads draw, so x and z are one draw.</summary>
    public static (float x, float z) RandomPoint(float halfX, float halfZ)
    {
        lock (generator)
        {
            var x = RandomRange(-halfX, halfX);
            return (x, RandomRange(-halfZ, halfZ));
        }
    }
}

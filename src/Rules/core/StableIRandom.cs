namespace Ostrel;

/// <summary>
/// The random source of everything that must come out the same on every client of a battle: Knuth's subtractive
/// generator over 55 numbers. Its draws depend on the seed and on the number of earlier draws only.
/// </summary>
public class StableIRandom
{
    public const int MaxValue = int.MaxValue;
    public const int MinValue = int.MinValue;
    public const int DefaultSeed = 2016;

    private const int MBIG = int.MaxValue;
    private const int MSEED = 161803398;

    private readonly int[] SeedArray = new int[56];
    private int inext;
    private int inextp;

    public StableIRandom(int seed) => init(seed);

    /// <summary>Starts the sequence of the seed again.</summary>
    public void init(int seed)
    {
        var previous = MSEED - (seed == int.MinValue ? int.MaxValue : Math.Abs(seed));
        SeedArray[55] = previous;
        var current = 1;
        for (var i = 1; i < 55; i++)
        {
            var place = 21 * i % 55;
            SeedArray[place] = current;
            current = previous - current;
            if (current < 0)
            {
                current += MBIG;
            }

            previous = SeedArray[place];
        }

        for (var round = 0; round < 4; round++)
        {
            for (var i = 1; i < 56; i++)
            {
                SeedArray[i] -= SeedArray[1 + (i + 30) % 55];
                if (SeedArray[i] < 0)
                {
                    SeedArray[i] += MBIG;
                }
            }
        }

        inext = 0;
        inextp = 21;
    }

    /// <summary>A number from 0 to 2147483646.</summary>
    public int Next()
    {
        if (++inext >= 56)
        {
            inext = 1;
        }

        if (++inextp >= 56)
        {
            inextp = 1;
        }

        var drawn = SeedArray[inext] - SeedArray[inextp];
        if (drawn == MBIG)
        {
            drawn--;
        }

        if (drawn < 0)
        {
            drawn += MBIG;
        }

        SeedArray[inext] = drawn;
        return drawn;
    }

    /// <summary>A number from 0 to below the bound, for one draw; a bound below 1 gives 0 and draws nothing.</summary>
    public int Next(int excludedMaxValue) => excludedMaxValue < 1 ? 0 : Next() % excludedMaxValue;
}

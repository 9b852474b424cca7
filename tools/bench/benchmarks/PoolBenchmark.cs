namespace Ostrel.Bench;

/// <summary>An effect of a battle appears and goes again: from the pool, beside a copy that is made and destroyed.</summary>
public sealed class PoolBenchmark : Benchmark
{
    private const int Effects = 100;

    public override string Title => "Show and hide an effect of 5 objects";

    public override IEnumerable<Way> Ways()
    {
        var effect = new SceneObject("effect");
        for (var i = 0; i < 4; i++)
        {
            new SceneObject("part", effect).Add<MeshRenderer>();
        }

        effect.Active = false;
        yield return new Way("copied", Effects, () =>
        {
            for (var i = 0; i < Effects; i++)
            {
                effect.Clone().releaseImmediate();
            }

            return effect;
        });

        effect.CreatePool(ObjectPool.kDefaultPoolLength);
        yield return new Way("pooled", Effects, () =>
        {
            for (var i = 0; i < Effects; i++)
            {
                effect.Spawn(true).Recycle();
            }

            return effect;
        });
    }
}

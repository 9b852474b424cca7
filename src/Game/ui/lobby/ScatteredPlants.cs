namespace Ostrel.Game;

/// <summary>Scatters what grows in a scene by chance, but always the same.</summary>
public abstract class ScatteredPlants : Component
{
    protected readonly Random random = new(5);

    /// <summary>Turned anyhow.</summary>
    protected void stand(string model, float x, float z, float size)
    {
        var plant = Model.Load(model)!.Make(model);
        plant.SetParent(Object, keepWorldPlacement: false);
        (plant.LocalPosition, plant.Angles, plant.LocalScale) = (new Vector3(x, 0, z), new Vector3(0, random.Next(360), 0), new Vector3(size));
    }
}

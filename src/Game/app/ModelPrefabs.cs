using System.Text;

namespace Ostrel.Game;

/// <summary>Makes the figures of units: "models/bodies.json" names the model and the size of every kind.</summary>
public static class ModelPrefabs
{
    private sealed class Body
    {
        public string kind = "";
        public string model = "";

        /// <summary>In percent of the model's own.</summary>
        public int size = 100;
    }

    private static Dictionary<string, Body> bodies_;

    /// <summary>Reads a kind's model before somebody has to wait for it.</summary>
    public static void prewarm(string basicName) => bodyOf(basicName, out _);

    /// <summary>None for a kind without a figure.</summary>
    public static SceneObject spawn(string basicName, Vector3 position)
    {
        if (bodyOf(basicName, out var body) is not { } model)
        {
            return null;
        }

        var figure = model.Make(basicName);
        figure.Position = position;
        figure.LocalScale = new Vector3(body.size / 100f);
        Templates.Load("effects/units/" + basicName).Copy("Weapon", figure);
        return figure;
    }

    private static Model bodyOf(string basicName, out Body body)
    {
        bodies_ ??= readBodies();
        return bodies_.TryGetValue(basicName, out body) ? Model.Load(body.model) : null;
    }

    private static Dictionary<string, Body> readBodies() => Files.ReadAsset("models/bodies.json") is { } content
        ? JsonMapper.ToObject<Body[]>(Encoding.UTF8.GetString(content)).ToDictionary(static body => body.kind)
        : [];
}

/*
 * Keeps 33 shots flying in loops over the toy field and starts 52 effects a second. The
 * constructor readies EffectBatcher, adds the shots and creates and releases each effect once;
 * Advance is then called once a frame, and Dispose at the end. Shots take their place from
 * Frame.Time but the effects from the seconds passed in, so both have to run at the same pace.
 */
namespace Ostrel.Bench;

/// <summary>
/// The effects of a fight in the last rounds of eight players, shown as battles show them. The most that the battle camera saw there
/// at a time were 33 shots, 16 trails and 450 particles of 35 systems.
/// </summary>
internal sealed class LateFight : IDisposable
{
    private const int Shots = 33, Effects = 52;
    private const float Seconds = 1, ShotSpeed = 20, ShotWay = 12;
    private static readonly string[] folders = ["hit", "ground", "heal", "shield", "state", "area", "summon", "death"];

    private readonly List<(MotionParticleBatcher Shot, Vector3 From, Vector3 Way)> shots = new();
    private readonly SceneObject[] effects = folders.SelectMany(Named).ToArray();
    private float sinceLast;
    private int shown;

    internal LateFight()
    {
        EffectBatcher.initManager();
        var templates = Named("shot").ToArray();
        for (var i = 0; i < Shots; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * 2.4f);
            var shot = new SceneObject("Shot").Add<MotionParticleBatcher>();
            shot.bullet_prefab_ = templates[i % templates.Length];
            shot.resetComponent();
            shots.Add((shot, PlaceOf(i) + new Vector3(0, 1.2f, 0), new Vector3(sine, 0, cosine) * ShotWay));
        }

        // A late fight has shown all of them before.
        var before = Array.ConvertAll(effects, static effect => SkillHitController.create(effect, default, Quaternion.Identity, Seconds));
        Array.ForEach(before, SkillHitController.release);
    }

    internal void Advance(float seconds)
    {
        for (var i = 0; i < shots.Count; i++)
        {
            var (shot, from, way) = shots[i];
            // The share of its way that a shot has flown, from 0 to below 1. A way of 12 at speed
            // 20 takes 0.6 seconds, and 0.31 for each shot sets them apart: at 0.3 seconds shot 1
            // is at 0.5 + 0.31 = 0.81.
            var part = (Frame.Time * ShotSpeed / ShotWay + i * 0.31f) % 1;
            shot.Object.Place(from + way * part + new Vector3(0, 5 * part * (1 - part), 0), Space.LookAlong(way));
            // A share smaller than one frame's step, 1/36 at 60 frames a second, means that the
            // shot has just begun its way anew. It is reset only after it was placed there.
            if (part < seconds * ShotSpeed / ShotWay)
            {
                shot.resetComponent();
            }
        }

        // The rest is carried over: at 1/60 of a second the first frame starts no effect, the
        // second starts one and keeps about 0.014. A long frame starts several.
        for (sinceLast += seconds; sinceLast >= Seconds / Effects; sinceLast -= Seconds / Effects)
        {
            shown++;
            SkillHitController.create(effects[shown * 7 % effects.Length], PlaceOf(shown), Quaternion.Identity, Seconds);
        }
    }

    public void Dispose()
    {
        foreach (var (shot, _, _) in shots)
        {
            shot.Object.ReleaseNow();
        }

        OrbitManager.cleanupAll();
        EffectBatcher.cleanupManager();
        BatcherManager.resetBatchers();
    }

    /// <summary>
    /// 37 and 600 have no common factor, so 600 numbers in a row reach 600 different places.
    /// </summary>
    private static Vector3 PlaceOf(int effect) => ToyField.PlaceOf(effect * 37 % ToyField.Count).Position;

    private static IEnumerable<SceneObject> Named(string folder) => Files.AssetNames($"effects/{folder}", "*.template").Order(StringComparer.Ordinal)
        .Select(file => Templates.Load($"effects/{folder}/{Path.GetFileNameWithoutExtension(file)}"));
}

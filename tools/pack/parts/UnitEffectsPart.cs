/*
 * Writes the effect templates that units use in battle. Run first wraps each hit and death effect
 * in a template with a controller, then goes through the kinds and picks a weapon, a death and
 * auras for each, writing the weapon's template on the way. The template of the unit refers to all
 * of these by path. Weapon templates carry their settings in their names, so kinds with equal
 * timing arrive at the same name and content. Swing time and missile speed come from the shared
 * UnitTiming, which TimingPart also uses.
 */
using System.Globalization;

namespace Ostrel.Pack;

/// <summary>
/// Gives every kind the effects of its weapon, its auras and its death: a template "effects/units/KIND" that stands on the figure. Shots
/// leave when the swing has come that far, and fly as fast as the battle reckons.
/// </summary>
public sealed class UnitEffectsPart : AssetPart
{
    private const string Table = "effects/skills.json";

    /// <summary>From the middle of a body to its feet.</summary>
    private const string ToFeet = "0 -1.1 0";

    public override void Run(Workshop shop)
    {
        var table = shop.Read(Table);
        var skills = table["skills"]!.AsObject();
        var timing = shop.Shared<UnitTiming>();
        foreach (var hit in shop.List("effects/hit", "*.template").Select(Path.GetFileNameWithoutExtension))
        {
            shop.Write(
                $"effects/attack/hit_{hit}.template",
                $"object Hit\n    HitController\n        death_time_ 0.5\n        hegiht_ 1.2\n    ExplodeParticleBatcher\n        prefab_ template effects/hit/{hit}\n");
        }

        foreach (var death in shop.List("effects/death", "*.template").Select(Path.GetFileNameWithoutExtension))
        {
            // Only the death called "boss" gets the velocity controller and a delay; the others
            // start at once. The number is written with a point whatever the machine's language.
            shop.Write(
                $"effects/attack/death_{death}.template",
                $"object Death\n    position {ToFeet}\n    {(death == "boss" ? nameof(VelocityDeathController) : nameof(DeathController))}\n        delay_timer_ {(death == "boss" ? Agent.BossFallSeconds : 0).ToString(CultureInfo.InvariantCulture)}\n        destroy_timer_ 0.95\n    ExplodeParticleBatcher\n        prefab_ template effects/death/{death}\n");
        }

        foreach (var kind in shop.Shared<GameData>().All)
        {
            var speed = timing.MissileSpeed(kind);
            var delay = timing.SwingMS(kind);
            // A missile comes first, so a kind with both a missile and a lightning skill still
            // shoots. Thunder needs speed 0 and a lightning skill, and a blow is what remains. The
            // slice cuts "shot/steel" to "steel", so each shot in the table has to start with
            // "shot/".
            var weapon = speed > 0 ? WriteShot(ShotOf(kind)["shot/".Length..])
                : kind.Packed.Texts("skillNames").Any(name => (string?)skills[name]?["element"] == "lightning") ? WriteThunder() : WriteBlow();
            // The text ends with a line break and twelve blanks so that the next property lines up
            // with this one in the template.
            var stone = table["stones"]!.AsArray().Any(name => (string?)name == kind.Name) ? $"down_trail_prefab template {WriteStone()}\n            " : "";
            // "death/boss" becomes "effects/attack/death_boss", one of the wrappers written above,
            // so a death named in the table needs its own template in "effects/death".
            var death = "effects/attack/death_" + DeathOf(kind)["death/".Length..];
            shop.Write(
                $"effects/units/{kind.Name}.template",
                $"object Weapon\n    position 0 1.1 0.2\n    object Emitter\n        Emitter\n            {weapon}\n            {stone}death_prefab_ template {death}\n{AurasOf(kind)}");

            string WriteShot(string shot)
            {
                // Shot "bullet" at speed 12 and delay 400 gives
                // "effects/attack/shot_bullet_12_400". Leaving a setting out of the name would let
                // one kind overwrite another's template.
                var name = $"effects/attack/shot_{shot}_{speed}_{delay}";
                // A shot without a hit effect of its own strikes like steel.
                var hit = shop.Exists($"effects/hit/{shot}.template") ? shot : "steel";
                shop.Write(
                    name + ".template",
                    $"""
                    object Shot
                        ShootTrailController
                            speed_ {speed}
                            angle_ 24
                            height_ 0.5
                            delay_timer_ {Seconds(delay)}
                            hit_prefab_ template effects/attack/hit_{hit}
                        MotionParticleBatcher
                            bullet_prefab_ template effects/shot/{shot}

                    """);
                // A bullet also brings a muzzle effect, as a second property of the emitter.
                return "shoot_trail_prefab_ template " + name + (shot == "bullet" ? "\n            hit_prefab_ template " + WriteMuzzle() : "");
            }

            string WriteMuzzle()
            {
                var name = $"effects/attack/muzzle_{delay}";
                shop.Write(
                    name + ".template",
                    $"""
                    object Muzzle
                        HitController
                            delay_timer_ {Seconds(delay)}
                            death_time_ 0.45
                            hegiht_ 1.1
                        ExplodeParticleBatcher
                            prefab_ template effects/muzzle

                    """);
                return name;
            }

            // It falls for as long as the swing takes, so that both strike at once.
            string WriteStone()
            {
                const int Height = 14;
                var name = $"effects/attack/stone_{delay}";
                shop.Write(
                    name + ".template",
                    $"""
                    use effects/meteor as Stone
                        DownTrailController
                            trailHeight {Height}
                            downSpeed {Height * 1000 / delay}

                    """);
                return name;
            }

            string WriteThunder()
            {
                var name = $"effects/attack/thunder_{delay}";
                shop.Write(
                    name + ".template",
                    $"""
                    object Thunder
                        ThunderController
                            shoot_delay_timer_ {Seconds(delay)}
                            shoot_after_time_hit 0.01
                            shoot_destroy_timer_ 0.2
                            hit_prefab_ template effects/attack/hit_lightning
                        ExplodeParticleBatcher
                            prefab_ template effects/spark
                        use effects/thunder as Bolt

                    """);
                // Thunder and blow both fill shoot_prefab_, whereas a shot fills
                // shoot_trail_prefab_.
                return "shoot_prefab_ template " + name;
            }

            string WriteBlow()
            {
                var name = $"effects/attack/blow_{delay}";
                shop.Write(
                    name + ".template",
                    $"""
                    object Blow
                        ShootController
                            shoot_delay_timer_ {Seconds(delay)}
                            shoot_after_time_hit 0.01
                            shoot_destroy_timer_ 0.1
                            hit_prefab_ template effects/attack/hit_steel

                    """);
                return "shoot_prefab_ template " + name;
            }
        }

        // Whoever has a skill that shoots sends the same with every attack.
        string ShotOf(Kind kind)
        {
            // The first trail among the unit's skills. It goes before the tables of races and
            // roles, but a king returns his own shot before it is looked at.
            var own = kind.Packed.Texts("skillNames").Select(name => skills[name]?["trail"]).FirstOrDefault(trail => trail != null);
            var shots = table["shots"]!.AsObject();
            if (kind.Type == MonsterBasic.Type.KING)
            {
                return shots.Text("king");
            }

            var role = kind.Source.Text("role");
            var race = kind.Packed.Whole("ethnicID").ToString(CultureInfo.InvariantCulture);
            // From the special to the general: the skill's trail, the role within the race, the
            // role alone, and steel.
            return (string)(own ?? shots["races"]![race]?[role] ?? shots["roles"]![role] ?? "shot/steel")!;
        }

        // Two skills with the same aura show it once. The indentation puts each aura beside the
        // emitter, under the weapon object.
        string AurasOf(Kind kind) => string.Concat(kind.Packed.Texts("skillNames").Select(name => skills[name]?["aura"]).OfType<JsonNode>().Select(aura => (string)aura!)
            .Distinct().Select(aura => $"    object Aura\n        AuraParticleBatcher\n            bullet_prefab_ template effects/{aura}\n"));

        string DeathOf(Kind kind)
        {
            if (kind.Type == MonsterBasic.Type.BOSS)
            {
                return "death/boss";
            }

            var deaths = table["deaths"]!.AsObject();
            // Starts with the unit's own name and follows its model's "like" lines until a body
            // has an entry, so a variant inherits the death of the body it is built on. The "like"
            // lines must not lead back to an earlier body, since only an entry or a null ends the
            // walk.
            for (var body = kind.Name; body != null; body = LikeOf(body))
            {
                if (deaths[body] is { } death)
                {
                    return (string)death!;
                }
            }

            return "death/plain";
        }

        // Takes the first "like" line whose name has no slash: "like wolf" gives "wolf", while
        // "like parts/axe" is passed over. Without a model file or such a line the result is null.
        string? LikeOf(string body) => shop.ReadText($"models/{body}.model")?.Split('\n')
            .Select(line => line.Trim().Split(' ')).FirstOrDefault(words => words is ["like", var whom, ..] && !whom.Contains('/'))?[1];
    }

    /// <summary>
    /// 350 becomes "0.35", with a point in every culture.
    /// </summary>
    private static string Seconds(int milliseconds) => (milliseconds / 1000.0).ToString(CultureInfo.InvariantCulture);
}

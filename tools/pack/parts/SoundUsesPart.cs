/*
 * Links the numbers of sounds to clips and writes the lists the game plays them by. Run fills the
 * shared sounds dictionary through Add, first from the clips in shop.Output, then from the groups
 * of the table, the named entries and the tips. WriteDescription turns that dictionary into the
 * audio lists, so it has to follow all of these. WriteUnits does not use the dictionary: it finds
 * the sounds of each kind through SoundOf and AuraOf and checks attack and death against the
 * clips. The clips must therefore be in shop.Output before Run starts.
 */
using System.Globalization;

namespace Ostrel.Pack;

/// <summary>
/// The description of all sounds, and what each kind sounds like, out of "sounds/uses.json". A sound has the number of its
/// clip's name, and one more for each name under which the game asks for it.
/// </summary>
public sealed class SoundUsesPart : AssetPart
{
    private const string Table = "sounds/uses.json";
    private const string Clips = "sounds/", ClipEnding = SoundFiles.Ending;

    /// <summary>The word for the staff of a race's element.</summary>
    private const string Staff = "staff";

    private static readonly string[] everywhere = ["event", "ui", "talk"];

    /// <summary>
    /// Keyed by number. The name is that of the first claim, kept for fault messages; the clip has
    /// neither folder nor ending.
    /// </summary>
    private readonly Dictionary<int, (string Name, string Clip)> sounds = [];
    private Workshop shop = null!;
    private JsonObject uses = [];

    /// <summary>Scenes are checked against the names.</summary>
    public override int Order => -4;

    public override void Run(Workshop workshop)
    {
        (shop, uses) = (workshop, workshop.Read(Table));
        foreach (var file in shop.Output.Keys.Where(static file => file.StartsWith(Clips, StringComparison.Ordinal) && file.EndsWith(ClipEnding, StringComparison.Ordinal)))
        {
            var clip = file[Clips.Length..^ClipEnding.Length];
            // A clip claims the number of its own name first, so a later entry with that number
            // must lead to the same clip.
            Add(AudioElement.idOf(clip), clip, clip);
        }

        foreach (var group in new[] { "interface", "moments", "music" })
        {
            foreach (var (name, clip) in uses[group]!.AsObject())
            {
                Add(AudioElement.idOf(name), name, (string)clip!);
            }
        }

        foreach (var (name, entry) in uses["named"]!.AsObject())
        {
            // Here the number is written in the table, as [number, clip], and not derived from the
            // name.
            Add(entry![0]!.GetValue<int>(), name, (string)entry[1]!);
        }

        // Must follow the named sounds, because a tip whose number is already taken is left out.
        AddTips();
        WriteDescription();
        WriteUnits();
        Asset.Register(name => sounds.ContainsKey(AudioElement.idOf(name)) ? new SoundName { Name = name } : null);
    }

    /// <summary>
    /// Two names may share a number as long as both lead to the same clip; the second is then
    /// dropped silently. With different clips the first stays and a fault is reported. A name whose
    /// clip does not exist is reported and gets no number.
    /// </summary>
    private void Add(int number, string name, string clip)
    {
        if (!Exists(clip))
        {
            shop.Fault(Table, name, "", $"there is no sound {clip}");
        }
        else if (!sounds.TryAdd(number, (name, clip)) && sounds[number].Clip != clip)
        {
            shop.Fault(Table, name, "", $"has the number of {sounds[number].Name}, which is another sound");
        }
    }

    /// <summary>Some tips have a sound of their own among the named ones.</summary>
    private void AddTips()
    {
        const string brief = "talk_tip", lengthy = "talk_tell";
        const int briefLetters = 30;
        var texts = shop.Read("text/en.json");
        foreach (var tip in UITutorialEffect.spokenTips)
        {
            var text = (string?)texts[$"guide_txt_{tip}"] ?? "";
            // The key of the first group that lists this tip, or null if none does.
            var mood = uses["tips"]!.AsObject().FirstOrDefault(entry => entry.Value!.AsArray().Any(number => (int)number! == tip)).Key;
            if (UITutorialEffect.getAudioIDWithTutorialID(tip, out var number) && !sounds.ContainsKey(number))
            {
                // Length goes before mood: 31 letters give "talk_tell" whatever the group, while
                // 30 or fewer give the mood's clip, or "talk_tip" without one. A missing text
                // counts as empty.
                Add(number, $"tip {tip}", text.Length > briefLetters ? lengthy : mood ?? brief);
            }
        }
    }

    private bool Exists(string clip) => shop.Output.ContainsKey(Clips + clip + ClipEnding);

    private void WriteDescription()
    {
        var elements = new JsonArray();

        // The screen says these itself, wherever the player's lane is.
        var named = uses["named"]!.AsObject().Select(static entry => entry.Value![0]!.GetValue<int>()).ToHashSet();
        foreach (var (number, (_, clip)) in sounds)
        {
            var group = clip.Split('_')[0];
            // The part of the clip's name before the first "_" decides: "talk_tip" is in group
            // "talk" and so plays in 2D. Music is tested first, so a named piece of music stays in
            // the background.
            var mode = group == "music" ? AudioPlayMode.kBackground
                : everywhere.Contains(group) || named.Contains(number) ? AudioPlayMode.k2DAudio : AudioPlayMode.k3DAudio;
            elements.Add((JsonNode)new JsonObject { ["ID"] = number, ["Name"] = clip, ["PlayMode"] = (int)mode });
        }

        // The toys' language is the same in all countries.
        var description = new JsonObject { ["Name"] = "audios", ["Elements"] = elements }.ToJsonString();
        shop.Write("audios_en.json", description);
        shop.Write("audios_cn.json", description);
    }

    private void WriteUnits()
    {
        var kinds = shop.Shared<GameData>().All;
        foreach (var (name, _) in uses["kinds"]!.AsObject().Where(entry => !kinds.Any(kind => kind.Name == entry.Key)))
        {
            shop.Fault(Table, name, "", "there is no such kind");
        }

        var units = new JsonArray();
        foreach (var kind in kinds)
        {
            var (attack, death) = (SoundOf(kind, 0), SoundOf(kind, 1));
            // A missing clip is only reported; the unit's record is written all the same.
            foreach (var missing in new[] { attack, death }.Where(clip => !Exists(clip)))
            {
                shop.Fault(Table, kind.Name, "", $"there is no sound '{missing}'");
            }

            units.Add((JsonNode)new JsonObject { ["kind"] = kind.Name, ["attack"] = attack, ["death"] = death, ["born"] = AuraOf(kind) });
        }

        var hits = uses.Texts("hits").ToArray();
        foreach (var missing in hits.Where(clip => !Exists(clip)))
        {
            shop.Fault(Table, "hits", "", $"there is no sound '{missing}'");
        }

        // The hits are cloned because a JSON node can have only one parent, and these already
        // belong to the table.
        shop.Write("sounds/units.json", new JsonObject { ["units"] = units, ["hits"] = uses["hits"]!.DeepClone() }.ToJsonString());
    }

    /// <summary>The sound of the first aura that a unit brings with it.</summary>
    private string AuraOf(Kind kind)
    {
        var shown = shop.Read("effects/skills.json")["skills"]!.AsObject();
        // Skills are tried in the unit's own order; without an aura the result is empty.
        return kind.Packed.Texts("skillNames").Where(skill => shown[skill]?["aura"] != null).Select(shop.Shared<SkillSounds>().Begin).FirstOrDefault() ?? "";
    }

    /// <param name="kind">The unit's.</param>
    /// <param name="which">0 for its attack, 1 for its death.</param>
    private string SoundOf(Kind kind, int which)
    {
        var race = kind.Packed.Whole("ethnicID").ToString(CultureInfo.InvariantCulture);
        // The nearest source wins: the kind itself, then its race, then the body it is drawn with.
        var sound = Entry("kinds", kind.Name) ?? Entry("races", race) ?? OfBody(BodyOf(kind)) ?? "";
        if (sound != Staff)
        {
            return sound;
        }

        var elements = uses["elements"]!.AsObject();
        // "staff" is no clip but a stand for one per element; a race without an element takes the
        // one for strangers.
        return $"{Staff}_{(string?)elements[race] ?? elements.Text("strangers")}";

        // An empty string counts as no entry, so a kind can set only its death and leave its
        // attack to the race or body.
        string? Entry(string group, string name) => (string?)uses[group]![name]?[which] is { Length: > 0 } own ? own : null;

        string? OfBody(string model)
        {
            if (Entry("models", model) is { } known)
            {
                return known;
            }

            var alike = shop.ReadLines($"models/{model}.model").Select(static line => line.Split(' ')).Where(static words => words[0] == "like").Select(static words => words[1]).ToArray();
            // Weapons matter for the attack alone, and the last "like" part with a weapon sound
            // wins.
            var weapon = which == 0 ? alike.Select(part => (string?)uses["weapons"]![part]).LastOrDefault(static sound => sound != null) : null;
            // Only names without a slash are followed as whole bodies, each searched in the same
            // way; the first that yields a sound is taken.
            return weapon ?? alike.Where(static other => !other.Contains('/')).Select(OfBody).FirstOrDefault(static sound => sound != null);
        }
    }

    private string BodyOf(Kind kind)
    {
        var bodies = shop.Read("models/bodies.json");
        // Kings take the body listed under "blue"; others use a model of their own name if there
        // is one, and else that of their role.
        return kind.Type == MonsterBasic.Type.KING ? bodies["kings"]!.AsObject().Text("blue")
            : shop.Exists($"models/{kind.Name}.model") ? kind.Name
            : bodies["roles"]!.AsObject().Text(kind.Source.Text("role"));
    }
}

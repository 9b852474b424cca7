namespace Ostrel.Pack;

/// <summary>The clips that "sounds/uses.json" gives each skill.</summary>
public sealed class SkillSounds
{
    private const string Table = "sounds/uses.json";

    /// <summary>Clips of this group are heard where a skill strikes, all others where it begins.</summary>
    private const string Burst = "burst_";

    private readonly ILookup<string, string> clips;

    public SkillSounds(Workshop shop)
    {
        clips = shop.Read(Table)["skills"]!.AsObject()
            .SelectMany(static use => use.Value!.AsArray().Select(skill => (Skill: (string)skill!, Clip: use.Key)))
            .ToLookup(static use => use.Skill, static use => use.Clip);

        // What a skill does later has a name there, too.
        var shown = shop.Read("effects/skills.json")["skills"]!.AsObject();
        foreach (var unknown in clips.Where(skill => !shown.ContainsKey(skill.Key)))
        {
            shop.Fault(Table, unknown.Key, "", "there is no such skill");
        }
    }

    /// <summary>None where the skill begins without a sound.</summary>
    public string? Begin(string skill) => clips[skill].FirstOrDefault(static clip => !IsBurst(clip));

    public string? Strike(string skill) => clips[skill].FirstOrDefault(IsBurst);

    /// <summary>Whether it is heard at all. The steps of a skill have its name and a number.</summary>
    public bool Has(string skill) => clips.Any(use => use.Key.StartsWith(skill, StringComparison.Ordinal) && use.Key.Skip(skill.Length).All(char.IsAsciiDigit));

    private static bool IsBurst(string clip) => clip.StartsWith(Burst, StringComparison.Ordinal);
}

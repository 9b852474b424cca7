using System.Text;

namespace Ostrel.Game;

/// <summary>What units sound like: "sounds/units.json" names the attack, the death and the appearance of every kind, and the hits by armour.</summary>
public static class UnitSounds
{
    /// <summary>A blade is heard before it strikes, in seconds.</summary>
    private const float SwingSeconds = 0.08f;

    /// <summary>First one hears that somebody was set down, then what he brings with him.</summary>
    private const float BirthSeconds = 0.2f;

    private static Dictionary<string, Unit>? byKind;

    /// <summary>By armour type, from the lowest.</summary>
    private static int[] hitSounds = [];

    private sealed class Table
    {
        public Unit[] units = [];
        public string[] hits = [];
    }

    private sealed class Unit
    {
        public string kind = "";
        public string attack = "";
        public string death = "";
        public string born = "";
    }

    /// <summary>Gives a figure the sounds of its kind.</summary>
    public static SoundProvider giveTo(SceneObject figure, string kind)
    {
        var sounds = figure.Get<SoundProvider>() ?? figure.Add<SoundProvider>();
        byKind ??= read();
        if (byKind.TryGetValue(kind, out var unit))
        {
            sounds.NormalID = AudioElement.idOf(unit.attack);
            sounds.DeathID = AudioElement.idOf(unit.death);
            (sounds.BornID, sounds.BornDelay) = (AudioElement.idOf(unit.born), BirthSeconds);
            AttackDelayMetaManager.getAgentMeta(kind, out var delayMS, out _);
            sounds.NormalDelay = Math.Max(0, delayMS / 1000f - SwingSeconds);
        }

        return sounds;
    }

    /// <summary>The sound of a blow on that armour.</summary>
    public static int hitOn(int armorType)
    {
        byKind ??= read();
        return armorType - ScriptData.MinArmorType is var place && place >= 0 && place < hitSounds.Length ? hitSounds[place] : AudioManager.kInvalidAudioID;
    }

    private static Dictionary<string, Unit> read()
    {
        if (Files.ReadAsset("sounds/units.json") is not { } content)
        {
            return [];
        }

        var table = JsonMapper.ToObject<Table>(Encoding.UTF8.GetString(content));
        hitSounds = Array.ConvertAll(table.hits, AudioElement.idOf);
        return table.units.ToDictionary(static unit => unit.kind);
    }
}

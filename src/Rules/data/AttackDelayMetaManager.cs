using System.Text;

namespace Ostrel;

/// <summary>When the blow of a unit or skill lands after its attack began, and how fast its shot flies.</summary>
public static class AttackDelayMetaManager
{
    public const string file = "agent_shoot_trail.bin";

    private static readonly Dictionary<string, WeaponMetaData> metas_ = [];

    /// <summary>Reads the table at start-up, before the logic thread asks for it. Without the file every answer is "no delay".</summary>
    public static void initMetas(string fileName)
    {
        var content = Files.ReadAsset(fileName);
        var records = content == null ? null : WeaponMetaDataManager.createFormJson(Encoding.UTF8.GetString(content))?.weaponRoot;
        if (records == null)
        {
            return;
        }

        foreach (var record in records)
        {
            addMeta(record.name, record);
        }

        Logger.Log($"load meta data done. count={metas_.Count}");
    }

    /// <summary>The first record of a name stays.</summary>
    public static void addMeta(string agentName, WeaponMetaData meta) => metas_.TryAdd(agentName, meta);

    [NoCaller("for tools that look a flight time up by its skill")]
    public static void removeMeta(string agentName) => metas_.Remove(agentName);

    public static bool getAgentMeta(string agentName, out int delayTime, out int speed)
    {
        var known = metas_.TryGetValue(agentName, out var meta);
        delayTime = meta?.startTime ?? 0;
        speed = meta?.speed ?? 0;
        return known;
    }

    [NoCaller("for tools that look a flight time up by its skill")]
    public static bool getSkillMeta(string skillName, out int delayTime, out int speed) => getAgentMeta(skillName, out delayTime, out speed);
}

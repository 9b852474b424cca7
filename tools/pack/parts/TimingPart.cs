/*
 * Writes one record of start time and missile speed for each kind, followed by one for each skill
 * that has a "delayMS". The times of kinds come from the shared UnitTiming, those of skills from
 * their own source.
 */
namespace Ostrel.Pack;

/// <summary>When blows land and how fast missiles fly. A unit or skill without an entry would strike at once.</summary>
public sealed class TimingPart : AssetPart
{
    public override void Run(Workshop shop)
    {
        var timing = shop.Shared<UnitTiming>();
        var records = new JsonArray();
        foreach (var kind in shop.Shared<GameData>().All)
        {
            var speed = timing.MissileSpeed(kind);
            // Speed 0 means no missile, which is a fault only for a kind that fights from afar;
            // its record is added even so.
            if (speed == 0 && kind.Packed.Whole("farOrNear") == MonsterBasic.FAR)
            {
                shop.Fault(kind.File, kind.Name, "missile", "shoots from afar and has no missile");
            }

            add(kind.Name, timing.SwingMS(kind), speed);
        }

        foreach (var skill in shop.Shared<Skills>().All.Where(skill => skill.Source.ContainsKey("delayMS")))
        {
            add(skill.Name, skill.Source.Whole("delayMS"), 0);
        }

        shop.Write("agent_shoot_trail.bin", new JsonObject { ["weaponRoot"] = records }.ToJsonString());

        void add(string name, int startTime, int speed) =>
            records.Add((JsonNode)new JsonObject { ["name"] = name, ["startTime"] = startTime, ["speed"] = speed });
    }
}

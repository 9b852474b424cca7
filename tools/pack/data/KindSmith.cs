namespace Ostrel.Pack;

/// <summary>Works out a unit's values from what it is worth, its role and its skills. What the source gives itself stays as it is.</summary>
public sealed class KindSmith(Workshop shop)
{
    /// <summary>Fields of a source entry that only the tool reads.</summary>
    public static readonly string[] OwnFields = ["role", "worth", "missile"];

    private const int MeleeRange = 90;

    private readonly Balance balance = shop.Shared<Balance>();
    private readonly Skills skills = shop.Shared<Skills>();

    public Kind Make(string file, JsonObject source, double worth, int type, params string[] except)
    {
        var packed = new JsonObject { ["type"] = type };
        if (balance["roles"][source.Text("role")] is not JsonObject role)
        {
            shop.Fault(file, source.Text("name"), "role", $"\"{source.Text("role")}\" is no role of {Balance.File}");
            role = [];
        }

        role.CopyTo(packed, "hp", "damage", "missile");
        source.CopyTo(packed, [.. OwnFields, .. except]);
        var carried = packed.Texts("skillNames").Select(name => skills.Find(name)).OfType<Skill>().ToArray();
        var missile = source.Text("missile") is { Length: > 0 } own ? own : role.Text("missile");
        packed["farOrNear"] ??= missile == "" || packed.Whole("attackRange", MeleeRange) <= MeleeRange ? MonsterBasic.NEAR : MonsterBasic.FAR;
        addStrength(packed, role, worth * (100 - carried.Sum(skill => skill.Source.Number("worth"))) / 100);
        addMana(packed, carried);
        return new Kind(file, source, worth, packed);
    }

    /// <summary>World units a second; 0 for a unit that strikes by hand.</summary>
    public int MissileSpeed(Kind kind)
    {
        var role = balance["roles"][kind.Source.Text("role")] as JsonObject;
        var missile = kind.Source.Text("missile") is { Length: > 0 } own ? own : role?.Text("missile") ?? "";
        return kind.Packed.Whole("farOrNear") == MonsterBasic.FAR ? balance["missiles"].Whole(missile) : 0;
    }

    private void addStrength(JsonObject packed, JsonObject role, double worth)
    {
        var curve = balance["strength"];
        // An armour point saves about as much as six percent more hit points would.
        var hp = (curve.Number("hpBase") + curve.Number("hpPerGold") * worth) * role.Number("hp") / 100 / (1 + 0.06 * packed.Number("armor"));
        packed["hp"] ??= round(hp, hp > 1000 ? 10 : 5);
        var damage = (curve.Number("damageBase") + curve.Number("damagePerGold") * worth) * role.Number("damage") / 100;
        var attack = damage * packed.Number("attackRate", 1000) / 1000;
        var spread = curve.Number("attackSpread") / 100;
        packed["minAttack"] ??= Math.Max(1, round(attack * (1 - spread), 1));
        packed["maxAttack"] ??= Math.Max(1, round(attack * (1 + spread), 1));
        if (packed.Whole("type") is MonsterBasic.HeroType or MonsterBasic.PlayerType)
        {
            packed["hpRecover"] ??= round(packed.Number("hp") * curve.Number("hpRecoverPerThousand") / 1000, 1);
        }
    }

    /// <summary>Enough mana for the dearest skill at once, and as much each second as all of them spend.</summary>
    private static void addMana(JsonObject packed, Skill[] carried)
    {
        var casts = carried.Where(skill => skill.Source.ContainsKey("mana")).ToArray();
        if (casts.Length == 0)
        {
            return;
        }

        packed["mp"] ??= round(casts.Max(skill => skill.Source.Number("mana")) * 1.25, 10);
        packed["mpRecover"] ??= casts.Sum(skill => skill.Source.Number("everySec") is > 0 and var seconds
            ? (int)Math.Ceiling(skill.Source.Number("mana") / seconds)
            : 0);
    }

    private static int round(double value, int step) => (int)Math.Round(value / step) * step;
}

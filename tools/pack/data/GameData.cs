/*
 * Turns the sources of races, heroes, wood monsters, rounds and summons into kinds and the tables
 * that go with them, all within the constructor. Each group works out what a unit is worth, from
 * its source, the balance or the Economy, and hands that to KindSmith.Make together with the
 * source entry. The king alone is built without the smith, from the balance. The add methods also
 * write defaults into the source objects, and do so before Make receives them.
 */
namespace Ostrel.Pack;

/// <summary>Every unit kind and round of the game, worked out from the sources.</summary>
public sealed class GameData
{
    private const int UpperWoodLumber = 200;

    private readonly Workshop shop;
    private readonly KindSmith smith;
    private readonly Balance balance;
    private readonly Economy economy;

    public GameData(Workshop shop)
    {
        this.shop = shop;
        smith = shop.Shared<KindSmith>();
        balance = shop.Shared<Balance>();
        economy = shop.Shared<Economy>();
        foreach (var file in shop.List("data/races", "*.json"))
        {
            addRace(file);
        }

        addHeroes("data/heroes.json");
        addWoodMonsters("data/wood.json");
        addRounds("data/rounds.json");
        foreach (var source in shop.Read("data/summons.json").Objects("kinds"))
        {
            Creeps.Add(smith.Make("data/summons.json", source, source.Number("worth"), MonsterBasic.SummonType));
        }

        var king = new JsonObject { ["name"] = "King", ["type"] = MonsterBasic.Type.KING };
        balance["king"].CopyTo(king, "missile");
        King = new Kind(Balance.File, balance["king"], 0, king);
    }

    public List<Kind> Fighters { get; } = [];

    public List<Kind> Heroes { get; } = [];

    public List<Kind> WoodMonsters { get; } = [];

    /// <summary>Creeps, bosses, the monsters of the PK phases and summoned units.</summary>
    public List<Kind> Creeps { get; } = [];

    public Kind King { get; }

    public List<JsonObject> Rounds { get; } = [];

    public List<JsonObject> WoodOffers { get; } = [];

    public List<JsonObject> HeroLevels { get; } = [];

    public IEnumerable<Kind> All => [.. Fighters, .. Creeps, .. WoodMonsters, .. Heroes, King];

    private void addRace(string file)
    {
        var race = shop.Read(file);
        var sources = race.Objects("kinds").ToArray();
        // Leads from the name of an upgraded form to the source it is upgraded from, so that
        // chains can be followed backwards.
        var before = new Dictionary<string, JsonObject>();
        foreach (var source in sources)
        {
            foreach (var next in source.Texts("upgradeMonsterNames"))
            {
                // The first way to a form stays in force; a second is reported as a fault and the
                // work goes on, so one run can find several.
                if (!before.TryAdd(next, source))
                {
                    shop.Fault(file, next, "upgradeMonsterNames", "can be reached from two kinds");
                }
            }
        }

        foreach (var source in sources)
        {
            // Runs from this kind back to its first form, so chain.Count is 1 just for kinds that
            // nothing upgrades to.
            var chain = new List<JsonObject> { source };
            while (before.TryGetValue(chain[^1].Text("name"), out var earlier))
            {
                // Without this check a circle would never end: if A leads to B and B to A, the
                // chain of A takes in B and then meets A again.
                if (chain.Contains(earlier))
                {
                    throw new InvalidDataException($"{file}: {source.Text("name")}: upgradeMonsterNames: leads back to itself");
                }

                chain.Add(earlier);
            }

            // The name must begin with the digit of its tier. Unless the source says otherwise, a
            // first form costs 2 food above tier 4 and 1 up to it, while an upgrade costs none.
            var tier = source.Text("name")[0] - '0';
            source["food"] ??= chain.Count > 1 ? 0 : tier > 4 ? 2 : 1;
            // A first form that can still be upgraded gets a percentage of its own from the
            // balance. A "strength" in the source takes precedence over either default.
            var usualStrength = chain.Count == 1 && source.Texts("upgradeMonsterNames").Any() ? balance["strength"].Number("firstFormPercent") : 100;
            // Worth counts the gold of the whole chain: a form for 150 upgraded from one for 100,
            // at strength 100, is made for 250.
            var kind = smith.Make(file, source, chain.Sum(step => step.Number("gold")) * source.Number("strength", usualStrength) / 100, MonsterBasic.PlayerType, "strength");
            kind.Packed["ethnicID"] = race.Whole("ethnicID");
            kind.Packed["level"] = chain.Count > 1 ? 0 : tier;
            kind.Packed["destroyGold"] = chain.Sum(step => step.Whole("gold"));
            kind.Packed["destroyFood"] = chain.Sum(step => step.Whole("food", tier > 4 ? 2 : 1));
            Fighters.Add(kind);
        }
    }

    private void addHeroes(string file)
    {
        var levels = balance["heroes"];
        var worth = levels["worth"]!.AsArray().Select(value => value!.Number()).ToArray();
        foreach (var source in shop.Read(file).Objects("heroes"))
        {
            source["armorType"] ??= 6;
            source["gold"] = levels.Whole("gold");
            source["food"] = levels.Whole("food");
            // Makes the hero once for each worth in the balance. The first becomes the listed
            // kind; the others serve only to read off hit points and attack.
            var steps = worth.Select(value => smith.Make(file, source, value, MonsterBasic.HeroType)).ToArray();
            var hero = steps[0];
            hero.Packed["destroyGold"] = levels.Whole("gold");
            hero.Packed["destroyFood"] = levels.Whole("food");
            Heroes.Add(hero);
            // The arrays have one place for each worth, except "troops", which is copied from the
            // balance and must be kept in step there. Attack is the middle of least and greatest,
            // rounded down: 10 and 13 give 11.
            HeroLevels.Add(new JsonObject
            {
                ["name"] = hero.Name,
                ["hps"] = new JsonArray([.. steps.Select(step => (JsonNode)step.Packed.Whole("hp"))]),
                ["attacks"] = new JsonArray([.. steps.Select(step => (JsonNode)((step.Packed.Whole("minAttack") + step.Packed.Whole("maxAttack")) / 2))]),
                ["troops"] = levels["troops"]!.DeepClone(),
                ["golds"] = new JsonArray([.. worth.Select(_ => (JsonNode)levels.Whole("gold"))]),
                ["foods"] = new JsonArray([.. worth.Select(_ => (JsonNode)0)]),
            });
        }
    }

    private void addWoodMonsters(string file)
    {
        var rules = balance["wood"];
        foreach (var source in shop.Read(file).Objects("kinds"))
        {
            var lumber = source.Number("lumber");
            // Cut to whole gold but never below 1: 50 lumber at 5 percent gives 2.5 and so 2, and
            // 10 lumber gives 1 instead of 0.
            source["gold"] ??= Math.Max(1, (int)(lumber * rules.Number("incomePercent") / 100));
            // Exactly 200 lumber already counts as upper.
            var type = lumber < UpperWoodLumber ? MonsterBasic.Type.LOWER_WOOD_MONSTER : MonsterBasic.Type.UPPER_WOOD_MONSTER;
            WoodMonsters.Add(smith.Make(file, source, lumber * rules.Number("worthPerLumber"), type, "count", "cdMS", "unlockRound"));
            WoodOffers.Add(new JsonObject
            {
                ["monsterName"] = source.Text("name"),
                ["count"] = source.Whole("count"),
                ["cdMS"] = source.Whole("cdMS"),
                ["unlockRound"] = source.Whole("unlockRound"),
            });
        }
    }

    /// <summary>Each round has a kind of its own, so that a creep can be as strong as its round asks.</summary>
    private void addRounds(string file)
    {
        var largeMap = balance["rounds"]!["largeMap"]!.AsObject();
        foreach (var source in shop.Read(file).Objects("rounds"))
        {
            var level = source.Whole("level");
            // Levels may be negative, but the Economy is asked by the plain round number. It must
            // not exceed Economy.Rounds, or Invested reads past its array.
            var round = Math.Abs(level);
            // At least 1, since worth and bounty are divided by it.
            var number = Math.Max(1, source.Whole("number"));
            var boss = source.Text("role") == "boss";
            // With 1000 invested, a pressure of 80 and 10 creeps, each is worth 800 / 10 = 80. At
            // a negative level each is worth a tenth of the investment, here 100, however many
            // there are.
            var worth = level < 0 ? economy.Invested(round) * 0.1 : economy.CreepWorth(round) / number;
            worth *= source.Number("strength", 100) / 100;
            source["name"] = source.Text("monsterName");
            // The bounty is shared out and rounded for each creep, halves to the even number: 45
            // among 10 gives 4 each, so the sum paid can differ from the bounty.
            source["gold"] ??= level < 0 ? 0 : (int)Math.Round(economy.Bounty(round) / number);
            Creeps.Add(smith.Make(file, source, worth * (boss ? balance["rounds"].Number("bossPercent") / 100 : 1),
                boss ? MonsterBasic.Type.BOSS : MonsterBasic.Type.COMPUTER_MONSTER, "level", "monsterName", "number", "strength", "bulidSec", "wonRoundGold"));
            var buildSec = source.Whole("bulidSec", balance["rounds"].Whole("buildSec"));
            // The time for large maps stays 0 below "fromRound"; from there on it is a
            // whole-number percentage: 25 seconds at 150 percent give 37.
            Rounds.Add(new JsonObject
            {
                ["level"] = level,
                ["monsterName"] = source.Text("monsterName"),
                ["number"] = number,
                ["bulidSec"] = buildSec,
                ["largeMapBuildSec"] = level < largeMap.Whole("fromRound") ? 0 : buildSec * largeMap.Whole("buildPercent") / 100,
                ["protectKingBonus"] = source.Whole("wonRoundGold", economy.WonRound(round)),
                ["troops"] = economy.Invested(round),
            });
        }
    }
}

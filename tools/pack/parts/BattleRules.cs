/*
 * Compares the packed data with figures that other code takes as given and reports mismatches
 * through shop.Fault, without writing output. Run hands the shared GameData and Balance to three
 * checks: the round table, the balance tables, and the guide, whose prices, times and offers the
 * data must still meet. checkGuide looks rounds up by number, so it leans on the levels that
 * checkRounds asks for.
 */
namespace Ostrel.Pack;

/// <summary>Looks over rounds, prices and limits: what the course of a battle and the guided first battle count on.</summary>
public sealed class BattleRules : AssetPart
{
    private const string Guide = GuidePart.Source;
    private const string RoundsFile = "data/rounds.json";

    public override int Order => 10;

    public override bool OnlyChecks => true;

    public override void Run(Workshop shop)
    {
        var data = shop.Shared<GameData>();
        checkRounds(shop, data);
        checkTables(shop, shop.Shared<Balance>());
        checkGuide(shop, data, shop.Read(Guide));
        if (data.Fighters.All(kind => kind.Packed.Whole("mID") != 106))
        {
            shop.Fault("data/races", "", "mID", "106 is the fighter that new players may try and must exist");
        }

        if (data.WoodMonsters.Count != 24)
        {
            shop.Fault("data/wood.json", "kinds", "", "the computer's plans know 24 kinds, not " + data.WoodMonsters.Count);
        }
    }

    private static void checkRounds(Workshop shop, GameData data)
    {
        // ToDictionary throws when a level stands twice, so a duplicate ends the run here instead
        // of becoming a fault.
        var levels = data.Rounds.ToDictionary(round => round.Whole("level"));
        foreach (var level in Enumerable.Range(1, Economy.Rounds).Concat([-10, -20, -RoundPay.LastRound]).Where(level => !levels.ContainsKey(level)))
        {
            shop.Fault(RoundsFile, $"level {level}", "", "is missing");
        }

        // Negative levels are left out of these limits. Troops of 150 are reported, 151 pass.
        foreach (var (level, round) in levels.Where(entry => entry.Key > 0))
        {
            // The reckoning of a round divides by these, and by the troops less 300 in the hardest training.
            if (round.Whole("troops") <= 150 || round.Whole("troops") * 2 == 300 || round.Whole("protectKingBonus") <= 0 || round.Whole("bulidSec") <= 0)
            {
                shop.Fault(RoundsFile, $"level {level}", "troops, wonRoundGold, bulidSec", "must be above 150, 0 and 0");
            }
        }
    }

    private static void checkTables(Workshop shop, Balance balance)
    {
        foreach (var (attack, row) in balance["attackArmors"])
        {
            // The place in a row is the armour type less one, as BattleTablePart numbers it, so a
            // short row would leave a type without a percentage. Zero is refused like a negative
            // number.
            if (row!.AsArray().Count != ScriptData.MaxArmorType || row.AsArray().Any(percent => percent!.Number() <= 0))
            {
                shop.Fault(Balance.File, "attackArmors", attack, "needs 6 percentages above 0");
            }
        }

        var sprites = balance["spriteInfo"];
        foreach (var key in new[] { "upTechNeedGold", "upTechNeedLumber", "upTechNeedTroop" })
        {
            // With a maxTechs of 5 each list needs 6 entries.
            if (sprites[key]!.AsArray().Count != sprites.Whole("maxTechs") + 1)
            {
                shop.Fault(Balance.File, "spriteInfo", key, "needs an entry for each technology level and one more");
            }
        }

        foreach (var (key, type) in new[] { ("spriteInfo", typeof(SpriteInfo)), ("kingUpgradeInfo", typeof(KingInfo)) })
        {
            // Keys are held against the members of the class that bears them, so a misspelt key
            // comes to light.
            var fields = Json.FieldsOf(type);
            foreach (var (field, _) in balance[key].Where(entry => !fields.Contains(entry.Key)))
            {
                shop.Fault(Balance.File, key, field, "is no field of " + type.Name);
            }
        }

        if (sprites.Whole("cutLumberIntervalMS") <= 0)
        {
            shop.Fault(Balance.File, "spriteInfo", "cutLumberIntervalMS", "must be above 0");
        }
    }

    private static void checkGuide(Workshop shop, GameData data, JsonObject guide)
    {
        var kinds = data.All.ToDictionary(kind => kind.Name);
        foreach (var (field, prices) in new[] { ("gold", guide["gold"]!), ("lumber", guide["lumber"]!) })
        {
            foreach (var (name, price) in prices.AsObject())
            {
                // The guide's price is an upper limit: at 100 a kind may cost 100 but not 101. For
                // an unknown name kind is null, and the fault then points to the guide instead of
                // a race's file.
                if (!kinds.TryGetValue(name, out var kind) || kind.Packed.Whole(field) > price!.Number())
                {
                    shop.Fault(kind?.File ?? Guide, name, field, $"the guided first battle needs it for {price} or less");
                }
            }
        }

        var rounds = data.Rounds.ToDictionary(round => round.Whole("level"));
        foreach (var (round, seconds) in guide["bulidSec"]!.AsObject())
        {
            // More seconds than the guide asks for are fine, fewer are not. The indexer throws if
            // the guide names a round that the table lacks.
            if (rounds[int.Parse(round)].Whole("bulidSec") < seconds!.Number())
            {
                shop.Fault(RoundsFile, "level " + round, "bulidSec", $"the guided first battle needs {seconds}");
            }
        }

        var rules = JsonMapper.ToObject<GuideRules>(guide["battle"]!.ToJsonString());
        // This one must match exactly; a higher bonus is a fault too.
        if (rounds[-10].Whole("protectKingBonus") != rules.pkBonus)
        {
            shop.Fault(RoundsFile, "level -10", "wonRoundGold", "must be " + rules.pkBonus);
        }

        var offers = data.WoodOffers.ToDictionary(offer => offer.Text("monsterName"));
        foreach (var (name, need) in guide["wood"]!.AsObject())
        {
            // Each need is a pair of round and count. For [3, 2] an offer passes if it unlocks in
            // round 3 or earlier and holds 2 or more; one that unlocks in round 4 is reported.
            if (!offers.TryGetValue(name, out var offer) || offer.Whole("unlockRound") > need![0]!.Number() || offer.Whole("count") < need[1]!.Number())
            {
                shop.Fault("data/wood.json", name, "unlockRound, count", $"the guided first battle needs {need![1]} of it by round {need[0]}");
            }
        }
    }
}

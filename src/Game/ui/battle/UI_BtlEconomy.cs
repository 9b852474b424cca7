/*
 * Runs the three purchases of the battle screen, each in two steps. A press goes through
 * startBuying, which checks the price and sets the button's arrows going; when the button is full,
 * buy checks again and only then places the order. The lackFor methods hold the conditions and
 * name the first one that fails, and the may methods add the tutorial hook's consent and the
 * alert. ShowNumbers, ShowWhatCanBeBought and ShowCosts bring the buttons up to date from the same
 * player and prices.
 */
namespace Ostrel.Game;

/// <summary>What gold and lumber buy beside fighters: lumberjacks, axes and food.</summary>
public class UI_BtlEconomy : UI_BtlPart
{
    /// <summary>Why something can't be bought: the text's and sound's key, and how much it takes; 0 where a number says nothing.</summary>
    private readonly record struct Lack(string key, int needed = 0);

    public UI_BattlefieldBtn farmer, wood, population;

    /// <summary>What the buttons' explanations say: number, limit, prices, army.</summary>
    public readonly int[] farmerValues = new int[4], woodValues = new int[5], populationValues = new int[4];

    /// <summary>
    /// The state at the last look, by which follow recognises a change. All start as false, so
    /// whatever can be bought at the first look counts as newly possible.
    /// </summary>
    private bool canHire, canSharpen, canFeed;

    private static Player player => screen._myPlayer;

    private static SpriteInfo prices => ComputeContext.scriptDataManager.scriptData.spriteInfo;

    /// <summary>Whether another lumberjack can be hired.</summary>
    public static bool CanHire() => PlayerManager.myPlayer is { } me && lackForFarmer(me) == null;

    /// <summary>
    /// Unlike maySharpen, this asks neither the hook nor the screen, gives no alert, and is false
    /// while there is no player.
    /// </summary>
    public static bool CanSharpen() => PlayerManager.myPlayer is { } me && lackForWood(me) == null;

    public static bool CanFeed() => PlayerManager.myPlayer is { } me && lackForPopulation(me) == null;

    public void Hire() => startBuying(farmer, mayHire);

    public void Sharpen() => startBuying(wood, maySharpen);

    public void Feed() => startBuying(population, mayFeed);

    /// <summary>The buttons go out of sight: what was ordered is bought now, not when they are back.</summary>
    public void FinishOrders() => Array.ForEach([farmer, wood, population], static button => button.ani?.Finish());

    // The buttons are full.
    public void OnHired() => buy(mayHire, static () => View.PlayerManager.Instance.CurrentPlayer?.buildLumberjack() == true, TechType.Lumberman, "up_farmer_success");

    public void OnSharpened() => buy(maySharpen, UIAction.Instance.upgradeTech, TechType.Lumbering, "up_success");

    public void OnFed() => buy(mayFeed, UIAction.Instance.upgradeFood, TechType.Food, "up_success");

    /// <summary>Food is short: shows where to get more, while there is more.</summary>
    public void PointToFood()
    {
        // The whole step must fit under the limit: with a step of 10 and a limit of 100, a maximum
        // of 90 can still grow, one of 95 can't.
        if (UI_Controler_BattleField.isNormalMode && player.maxFoods + prices.upFoodAddFood <= prices.maxFoods)
        {
            population.SetGuideAni("", true);
        }
    }

    /// <summary>In each frame.</summary>
    public void ShowNumbers()
    {
        showPrice(farmer, farmerValues, player.sprits.Count, prices.maxSprites, prices.buildGold, prices.buildSpriteNeedTroop);
        var level = player.techs;
        // The price lists are indexed by the level already reached, so at the highest level there
        // is no next price to read.
        if (level < prices.maxTechs)
        {
            showPrice(wood, woodValues, level, prices.maxTechs, prices.upTechNeedGold[level], prices.upTechNeedLumber[level], prices.upTechNeedTroop[level]);
        }
        else
        {
            // Only number and limit are compared and copied here; the three prices behind them
            // stay as they were.
            showPrice(wood, woodValues, level, prices.maxTechs);
        }

        showPrice(population, populationValues, player.foods, player.maxFoods, prices.upFoodNeedGold, prices.upFoodNeedLumber);
    }

    /// <summary>Pictures mean what can be bought now; what has just become possible is pointed out until it isn't any more.</summary>
    public void ShowWhatCanBeBought()
    {
        // Even without an alert, mayHire points to the food button when food is what is missing.
        if (follow(farmer, ref canHire, "ico-farmer", mayHire(false)))
        {
            farmer.SetGuideAni("", true);
        }

        // follow stands first because it must run each time, to set the picture and the flag. The
        // axes are pointed out only while no level has been bought, which woodValues knows from
        // ShowNumbers.
        if (follow(wood, ref canSharpen, "ico-wood", maySharpen(false)) && woodValues[0] <= 0)
        {
            wood.SetGuideAni("", true);
        }

        // The result isn't needed, since PointToFood does the pointing; the call still sets the
        // picture and takes the guide away when food can't be bought any more.
        follow(population, ref canFeed, "ico-people", mayFeed(false));

        static bool follow(UI_BattlefieldBtn button, ref bool was, string picture, bool can)
        {
            button.Sprite?.Picture = can ? picture : picture + "-gray";
            if (was && !can)
            {
                button.HideGuide();
            }

            // Worked out before the old state is overwritten: false then true gives true once, and
            // the next look, true then true, gives false.
            var became = can && !was;
            was = can;
            return became;
        }
    }

    public void ShowCosts()
    {
        // Held at the last entry, so that the lists can be read at the highest level too: with 10
        // levels, level 10 reads entry 9. That price isn't shown, as the button then says it is
        // full.
        var axes = Math.Min(player.techs, prices.maxTechs - 1);
        showCost(farmer, player.sprits.Count >= prices.maxSprites, prices.buildGold, 0, prices.buildSpriteNeedTroop, prices.food);
        showCost(wood, player.techs >= prices.maxTechs, prices.upTechNeedGold[axes], prices.upTechNeedLumber[axes], prices.upTechNeedTroop[axes]);
        showCost(population, player.maxFoods + prices.upFoodAddFood > prices.maxFoods, prices.upFoodNeedGold, prices.upFoodNeedLumber);
    }

    private bool mayHire(bool showAlert)
    {
        if (!screen.tuhook.preUpgradeTechAction(TechType.Lumberman))
        {
            return false;
        }

        var lack = lackForFarmer(player);
        // The key is compared as text and has to stay the same as in lackForFarmer; it also picks
        // the message and the sound.
        if (lack?.key == "NeedMoreFood")
        {
            PointToFood();
        }

        return tell(lack, showAlert);
    }

    private bool maySharpen(bool showAlert) =>
        screen.tuhook.preUpgradeTechAction(TechType.Lumbering) && tell(lackForWood(player), showAlert);

    private bool mayFeed(bool showAlert) =>
        screen.tuhook.preUpgradeTechAction(TechType.Food) && tell(lackForPopulation(player), showAlert);

    /// <summary>
    /// The first condition that fails is the one the player hears of, so the order matters: with
    /// both gold and food short, gold is named and the food button isn't pointed at. While the view
    /// has no current player, its living lumberjacks count as 0.
    /// </summary>
    private static Lack? lackForFarmer(Player player) =>
        player.golds < prices.buildGold ? new("NeedMoreGold", prices.buildGold)
        : (View.PlayerManager.Instance.CurrentPlayer?.currentLiveSpriteNum ?? 0) > prices.maxSprites ? new("MaxNumReached")
        : player.maxFoods - player.foods < prices.food ? new("NeedMoreFood", prices.food)
        : player.sprits.Count >= prices.maxSprites ? new("MaxNumReached")
        : player.troops < prices.buildSpriteNeedTroop ? new("NeedMoreTroop", prices.buildSpriteNeedTroop)
        : null;

    /// <summary>
    /// The limit has to be tested first, because the lines below use the level as an index into the
    /// price lists.
    /// </summary>
    private static Lack? lackForWood(Player player) =>
        player.techs is var level && level >= prices.maxTechs ? new("MaxNumReached")
        : player.troops < prices.upTechNeedTroop[level] ? new("NeedMoreTroop", prices.upTechNeedTroop[level])
        : player.golds < prices.upTechNeedGold[level] ? new("NeedMoreGold", prices.upTechNeedGold[level])
        : player.lumbers < prices.upTechNeedLumber[level] ? new("NeedMoreWood", prices.upTechNeedLumber[level])
        : null;

    /// <summary>
    /// Prices come before the limit, so a player at the limit who is short of gold is told about
    /// the gold.
    /// </summary>
    private static Lack? lackForPopulation(Player player) =>
        player.golds < prices.upFoodNeedGold ? new("NeedMoreGold", prices.upFoodNeedGold)
        : player.lumbers < prices.upFoodNeedLumber ? new("NeedMoreWood", prices.upFoodNeedLumber)
        : player.maxFoods + prices.upFoodAddFood > prices.maxFoods ? new("MaxNumReached")
        : null;

    /// <summary>
    /// The result depends on the lack alone; showAlert and the mode decide only whether the player
    /// sees and hears the reason.
    /// </summary>
    private static bool tell(Lack? lack, bool showAlert)
    {
        if (lack is { } missing && showAlert && UI_Controler_BattleField.isNormalMode)
        {
            UIManager.ShowAlertMsgAtCenter(missing.needed == 0 ? Texts.Get(missing.key) : UIManager.shortageText(missing.key, missing.needed), true);
            UIManager.PlayAudioByName(missing.key);
        }

        return lack == null;
    }

    private void startBuying(UI_BattlefieldBtn button, Func<bool, bool> check)
    {
        if (UI_Controler_BattleField.isNormalMode)
        {
            button.HideGuide();
        }

        // Nothing is paid yet. Arrows already at work are left alone, so pressing again doesn't
        // start the filling anew.
        if (!screen.replay && check(true) && button.ani is { selfWorking: false } arrows)
        {
            arrows.Enabled = true;
            arrows.Show();
        }
    }

    /// <summary>The button is full. Meanwhile the money may have gone elsewhere.</summary>
    private void buy(Func<bool, bool> check, Func<bool> order, TechType what, string sound)
    {
        // The order is placed only if the check passes, and it can itself be refused. In either
        // case the hook isn't told and no sound of success is played.
        if (screen.replay || !check(true) || !order())
        {
            return;
        }

        screen.tuhook.techUpgradedAction(what);
        if (UI_Controler_BattleField.isNormalMode)
        {
            UIManager.PlayAudioByName(sound);
        }
    }

    /// <summary>Asked in each frame; texts are made only when a number has changed.</summary>
    private static void showPrice(UI_BattlefieldBtn button, int[] known, params ReadOnlySpan<int> values)
    {
        // Compares just as many entries as were passed, so the array must be at least that long.
        // The label shows only the first two, but a changed price also has to reach the array,
        // from which the explanations are made.
        if (!values.SequenceEqual(known.AsSpan(0, values.Length)))
        {
            values.CopyTo(known);
            button.LabelA?.Text = $"{known[0]}/{known[1]}";
        }
    }

    /// <summary>The whole price, red where it is too dear, and whatever else is missing.</summary>
    private static void showCost(UI_BattlefieldBtn button, bool isFull, int gold, int lumber, int army = 0, int food = 0)
    {
        // Gold is always named and lumber when it costs any; army and food appear only when short.
        // Parts that are null are dropped before joining, so no double spaces arise: 100 gold in
        // hand with food short by the price of one gives two parts.
        button.LabelB?.Text = isFull ? Texts.Get("battle.max") : string.Join(' ', new[]
        {
            part("icon_gold", gold, player.golds >= gold),
            lumber > 0 ? part("icon_wood", lumber, player.lumbers >= lumber) : null,
            player.troops >= army ? null : part("icon_army", army, false),
            player.maxFoods - player.foods >= food ? null : part("ico-people", food, false),
        }.OfType<string>());

        static string part(string picture, int price, bool isThere) => $"[={picture}]{(isThere ? UIManager.amount(price) : Styles.Mark("bad", UIManager.amount(price)))}";
    }
}

namespace Ostrel.Game;

// Lumberjacks, axes and food.
public partial class UI_Controler_BattleField
{
    /// <summary>Why something can't be bought: the text's and sound's key, and how much it takes; 0 where a number says nothing.</summary>
    private readonly record struct Lack(string key, int needed = 0);

    public UI_BattlefieldBtn btnFarmer, btnWood, btnPopulation;

    /// <summary>What the buttons' explanations say: number, limit, prices, army.</summary>
    public int[] FarmerBtnValue = new int[4], WoodBtnValue = new int[5], PopulationBtnValue = new int[4];

    private bool oldFarmerBtnState, oldTekBtnState, oldPopuBtnState;

    private static SpriteInfo prices => ComputeContext.scriptDataManager.scriptData.spriteInfo;

    /// <summary>Whether another lumberjack can be hired.</summary>
    public static bool checkFarmerValid() => PlayerManager.myPlayer is { } player && lackForFarmer(player) == null;

    public static bool checkWoodValid() => PlayerManager.myPlayer is { } player && lackForWood(player) == null;

    public static bool checkClickPopulationValid() => PlayerManager.myPlayer is { } player && lackForPopulation(player) == null;

    public void OnClickFarmer() => startBuying(btnFarmer, CheckClickFarmerValid);

    public void OnClickWood() => startBuying(btnWood, CheckClickWoodValid);

    public void OnClickPopulation() => startBuying(btnPopulation, CheckClickPopulationValid);

    public void OnClickFarmerBtnFinish() =>
        buy(CheckClickFarmerValid, static () => View.PlayerManager.Instance.CurrentPlayer?.buildLumberjack() == true, TechType.Lumberman, "up_farmer_success");

    public void OnClickWoodBtnFinish() => buy(CheckClickWoodValid, UIAction.Instance.upgradeTech, TechType.Lumbering, "up_success");

    public void OnClickPopulationBtnFinish() => buy(CheckClickPopulationValid, UIAction.Instance.upgradeFood, TechType.Food, "up_success");

    /// <summary>Food is short: shows where to get more, while there is more.</summary>
    public void OnAlertPopuLack()
    {
        if (isNormalMode && _myPlayer.maxFoods + prices.upFoodAddFood <= prices.maxFoods)
        {
            btnPopulation.SetGuideAni("", true);
        }
    }

    private bool CheckClickFarmerValid(bool showAlert)
    {
        if (!tuhook.preUpgradeTechAction(TechType.Lumberman))
        {
            return false;
        }

        var lack = lackForFarmer(_myPlayer);
        if (lack?.key == "NeedMoreFood")
        {
            OnAlertPopuLack();
        }

        return tell(lack, showAlert);
    }

    private bool CheckClickWoodValid(bool showAlert) =>
        tuhook.preUpgradeTechAction(TechType.Lumbering) && tell(lackForWood(_myPlayer), showAlert);

    private bool CheckClickPopulationValid(bool showAlert) =>
        tuhook.preUpgradeTechAction(TechType.Food) && tell(lackForPopulation(_myPlayer), showAlert);

    private static Lack? lackForFarmer(Player player) =>
        player.golds < prices.buildGold ? new("NeedMoreGold", prices.buildGold)
        : (View.PlayerManager.Instance.CurrentPlayer?.currentLiveSpriteNum ?? 0) > prices.maxSprites ? new("MaxNumReached")
        : player.maxFoods - player.foods < prices.food ? new("NeedMoreFood", prices.food)
        : player.sprits.Count >= prices.maxSprites ? new("MaxNumReached")
        : player.troops < prices.buildSpriteNeedTroop ? new("NeedMoreTroop", prices.buildSpriteNeedTroop)
        : null;

    private static Lack? lackForWood(Player player) =>
        player.techs is var level && level >= prices.maxTechs ? new("MaxNumReached")
        : player.troops < prices.upTechNeedTroop[level] ? new("NeedMoreTroop", prices.upTechNeedTroop[level])
        : player.golds < prices.upTechNeedGold[level] ? new("NeedMoreGold", prices.upTechNeedGold[level])
        : player.lumbers < prices.upTechNeedLumber[level] ? new("NeedMoreWood", prices.upTechNeedLumber[level])
        : null;

    private static Lack? lackForPopulation(Player player) =>
        player.golds < prices.upFoodNeedGold ? new("NeedMoreGold", prices.upFoodNeedGold)
        : player.lumbers < prices.upFoodNeedLumber ? new("NeedMoreWood", prices.upFoodNeedLumber)
        : player.maxFoods + prices.upFoodAddFood > prices.maxFoods ? new("MaxNumReached")
        : null;

    private static bool tell(Lack? lack, bool showAlert)
    {
        if (lack is { } missing && showAlert && isNormalMode)
        {
            UIManager.ShowAlertMsgAtCenter(missing.needed == 0 ? Texts.Get(missing.key) : UIManager.shortageText(missing.key, missing.needed), true);
            UIManager.PlayAudioByName(missing.key);
        }

        return lack == null;
    }

    private void startBuying(UI_BattlefieldBtn button, Func<bool, bool> check)
    {
        if (isNormalMode)
        {
            button.HideGuide();
        }

        if (!replay && check(true) && !button.ani.selfWorking)
        {
            button.ani.Enabled = true;
            button.ani.Show();
        }
    }

    /// <summary>The button is full. Meanwhile the money may have gone elsewhere.</summary>
    private void buy(Func<bool, bool> check, Func<bool> order, TechType what, string sound)
    {
        if (replay || !check(true) || !order())
        {
            return;
        }

        tuhook.techUpgradedAction(what);
        if (isNormalMode)
        {
            UIManager.PlayAudioByName(sound);
        }
    }

    private void SetFarmerBtnLabelAB() =>
        showPrice(btnFarmer, FarmerBtnValue, _myPlayer.sprits.Count, prices.maxSprites, prices.buildGold, prices.buildSpriteNeedTroop);

    private void SetWoodBtnLabelAB()
    {
        var level = _myPlayer.techs;
        if (level < prices.maxTechs)
        {
            showPrice(btnWood, WoodBtnValue, level, prices.maxTechs, prices.upTechNeedGold[level], prices.upTechNeedLumber[level], prices.upTechNeedTroop[level]);
        }
        else
        {
            showPrice(btnWood, WoodBtnValue, level, prices.maxTechs);
        }
    }

    private void SetPopulationBtnLabelAB() =>
        showPrice(btnPopulation, PopulationBtnValue, _myPlayer.foods, _myPlayer.maxFoods, prices.upFoodNeedGold, prices.upFoodNeedLumber);

    /// <summary>Asked in each frame; texts are made only when a number has changed.</summary>
    private static void showPrice(UI_BattlefieldBtn button, int[] known, params ReadOnlySpan<int> values)
    {
        if (!values.SequenceEqual(known.AsSpan(0, values.Length)))
        {
            values.CopyTo(known);
            button.LabelA.Text = $"{known[0]}/{known[1]}";
        }
    }

    /// <summary>Pictures mean what can be bought now; what has just become possible is pointed out.</summary>
    private void OnGoldAndWoodChange()
    {
        if (follow(btnFarmer, ref oldFarmerBtnState, "ico-farmer", CheckClickFarmerValid(false)))
        {
            btnFarmer.SetGuideAni("", true);
        }

        if (follow(btnWood, ref oldTekBtnState, "ico-wood", CheckClickWoodValid(false)) && WoodBtnValue[0] <= 0)
        {
            btnWood.SetGuideAni("", true);
        }

        follow(btnPopulation, ref oldPopuBtnState, "ico-people", CheckClickPopulationValid(false));

        static bool follow(UI_BattlefieldBtn button, ref bool was, string picture, bool can)
        {
            button.Sprite.Picture = can ? picture : picture + "-gray";
            var became = can && !was;
            was = can;
            return became;
        }
    }

    private void showCosts()
    {
        var axes = Math.Min(_myPlayer.techs, prices.maxTechs - 1);
        showCost(btnFarmer, _myPlayer.sprits.Count >= prices.maxSprites, lackForFarmer(_myPlayer), prices.buildGold, 0);
        showCost(btnWood, _myPlayer.techs >= prices.maxTechs, lackForWood(_myPlayer), prices.upTechNeedGold[axes], prices.upTechNeedLumber[axes]);
        showCost(btnPopulation, _myPlayer.maxFoods + prices.upFoodAddFood > prices.maxFoods, lackForPopulation(_myPlayer), prices.upFoodNeedGold, prices.upFoodNeedLumber);
    }

    /// <summary>The price, red where it is too dear; where an army is missing, that one, because gold wouldn't help.</summary>
    private void showCost(UI_BattlefieldBtn button, bool isFull, Lack? lack, int gold, int lumber)
    {
        button.LabelB.Text = isFull ? Texts.Get("battle.max") : lack switch
        {
            { key: "NeedMoreTroop", needed: var army } => part("icon_army", army, false),
            { key: "NeedMoreFood", needed: var food } => $"{part("icon_gold", gold, true)} {part("ico-people", food, false)}",
            _ => part("icon_gold", gold, _myPlayer.golds >= gold) + (lumber == 0 ? "" : " " + part("icon_wood", lumber, _myPlayer.lumbers >= lumber)),
        };

        static string part(string picture, int price, bool isThere) => $"[={picture}]{(isThere ? $"{price}" : Styles.Mark("bad", $"{price}"))}";
    }
}

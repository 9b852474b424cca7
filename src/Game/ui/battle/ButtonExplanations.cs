/*
 * Picks the explanation for a battle button from its number and from the battle's present numbers.
 * Show tries the window about a fighter first, then the one about the player's king, and only then
 * a plain text from textOf, which fills in the counts and prices that the screen holds at that
 * moment. A button without any of these shows nothing.
 */
namespace Ostrel.Game;

/// <summary>What the battle screen's buttons tell about themselves while they are held.</summary>
internal static class ButtonExplanations
{
    /// <param name="button">Its number, see <see cref="UI_BattlefieldBtn"/>.</param>
    /// <param name="kindName">What the button builds; empty for none.</param>
    public static void Show(UI_Controler_BattleField screen, int button, string kindName)
    {
        // The name is required for the whole range, 20 included. An empty card goes on to textOf,
        // where 0 and 7 have a text of their own outside a replay, while 1 to 6 and 20 end in
        // null.
        if (button is (>= 0 and <= 7) or 20 && kindName.Length > 0)
        {
            UIManager.ShowDetialInfo(kindName);
        }
        else if (button == 12)
        {
            // Without a king nothing appears, as this branch has already kept button 12 away from
            // textOf.
            if (UIAction.Instance.getMonster((int)KingBattle.Instance.myKingPos) is { } king)
            {
                UIManager.ShowDetialInfo(king.basicName);
            }
        }
        else if (textOf(screen, button) is { } text)
        {
            UIManager.ShowTmpInfo(text);
        }
    }

    private static string? textOf(UI_Controler_BattleField screen, int button)
    {
        var (economy, king, prices, cards) = (screen.economy, screen.kingTools, UI_BtlKingTools.prices, screen.cards);
        // The order of the arms matters: for 9, wood values of 5 and 5 take the text for the
        // maximum, 4 and 5 fall to the next arm. Likewise 26 counts what is left outside App._pvc,
        // and otherwise needs dealt cards.
        return button switch
        {
            0 when !screen.replay => Texts.Get("ChooseHeroBtn_Discription"),
            7 when !screen.replay => Texts.Get("BtlSelectBuildMonsterBtn"),
            8 => say("FarmerBtn_Discription", economy.farmerValues[2], economy.farmerValues[0], economy.farmerValues[1], economy.farmerValues[3]),
            9 when economy.woodValues[0] >= economy.woodValues[1] => say("WoodBtn_DiscriptionMax", economy.woodValues[1]),
            9 => say("WoodBtn_Discription", economy.woodValues),
            10 => say("PopulationBtn_Discription", economy.populationValues),
            11 when king.skillName.Length == 0 => Texts.Get("KING_SKILL_EMPTY_DIS"),
            11 => Texts.Get("KingSkillBtn_Discription") + Texts.Get(king.skillName),
            13 => say("KingTreatmentBtn_Discription", prices.maxKingTreatCount, prices.kingTreatAddHP),
            14 => sayUpgrade("KingAddAtkBtn_Discription", KingMananger.UPKingType.UpAttack, king.attackLevel),
            15 => sayUpgrade("KingAddRecoveryBtn_Discription", KingMananger.UPKingType.UpRecover, king.recoveryLevel),
            16 => sayUpgrade("KingAddLifeBtn_Discription", KingMananger.UPKingType.UpHP, king.healthLevel),
            17 => Texts.Get("WoodMonsterWnd_Discription"),
            19 => Texts.Get("HomeModeBtn_Discription"),
            26 when !App._pvc => say("RandomBtn_DiscriptionCur", cards.left),
            26 when cards.isDealt => say(cards.drawn < cards.most ? "RandomBtn_Discription" : "RandomBtn_DiscriptionMax", cards.drawn, cards.most),
            _ => null,
        };
    }

    /// <summary>
    /// The order of the values is that of the placeholders in the text: {0} is the lumber and {4}
    /// the highest level.
    /// </summary>
    private static string sayUpgrade(string key, KingMananger.UPKingType type, int level)
    {
        var price = UI_BtlKingTools.priceOf(type);
        return say(key, price.lumber, price.perLevel, price.income, level, price.maxLevel);
    }

    /// <summary>
    /// Each number passes through UIManager.amount first, so the texts receive it already
    /// formatted. A placeholder beyond the values given makes string.Format throw.
    /// </summary>
    private static string say(string key, params int[] values) => string.Format(Texts.Get(key), [.. values.Select(static value => UIManager.amount(value))]);
}

namespace Ostrel;

/// <summary>
/// What the player owns in a battle. The battle screen reads these on the view thread while the logic changes
/// them: the player object is their lock. No value goes below 0.
/// </summary>
public sealed partial class Player
{
    private int _golds, _lumber, _troops, _techs, _incomes, _foods, _maxFoods, _bonusPercents, _cutLumberPerTimes, _usedLumbers;
    private int _militaryExploit;

    public int golds => read(ref _golds);

    /// <summary>Without what a king's level costs that my player has ordered: he pays for it when the server has answered.</summary>
    public int lumbers => Math.Max(0, read(ref _lumber) - (isMyPlayer ? KingMananger.Instance.orderedLumber : 0));

    public int foods => read(ref _foods);
    public int maxFoods => read(ref _maxFoods);

    /// <summary>The worth of the fighters that the player built.</summary>
    public int troops => read(ref _troops);

    /// <summary>Paid at each round end.</summary>
    public int incomes => read(ref _incomes);

    /// <summary>Lumber spent in the battle.</summary>
    public int usedLumbers => read(ref _usedLumbers);

    /// <summary>Technology level.</summary>
    public int techs
    {
        get => read(ref _techs);
        set
        {
            lock (this)
            {
                if (_techs == value)
                {
                    return;
                }

                _techs = value;
                recording?.saveRecTech(value, position);
            }
        }
    }

    /// <summary>0 to 100.</summary>
    public int bonusPercents
    {
        get => read(ref _bonusPercents);
        set
        {
            lock (this)
            {
                _bonusPercents = value;
            }
        }
    }

    /// <summary>Lumber that each lumberjack yields per cut.</summary>
    public int cutLumberPerTimes
    {
        get => read(ref _cutLumberPerTimes);
        set
        {
            lock (this)
            {
                _cutLumberPerTimes = value;
                recording?.saveRecLumberPerTimes(value, position);
            }
        }
    }

    public int militaryExploit
    {
        get => _militaryExploit;
        set
        {
            if (_militaryExploit != value)
            {
                _militaryExploit = value;
                recording?.saveRecMilitaryExploit(value, position);
            }
        }
    }

    /// <summary>The record being written, while the current battle writes one.</summary>
    private static Record? recording => ComputeContext.battleManager.table is { isNeedRecord: true } ? Record.Instance : null;

    /// <summary>With a technology each lumberjack cuts more, whoever tells of it.</summary>
    public void learn(int level)
    {
        if (level != techs)
        {
            cutLumberPerTimes += (level - techs) * ComputeContext.scriptDataManager.scriptData.spriteInfo.upTechAddLumber;
            techs = level;
        }
    }

    /// <summary>What a fight earns follows from it and is not recorded, but what somebody buys meanwhile is.</summary>
    public void changeGold(int gold, bool isSetValue, bool isSave)
    {
        lock (this)
        {
            var before = _golds;
            if (change(ref _golds, gold, isSetValue) && isSave && ComputeContext.battleManager.table is { } table && (_golds < before || !table.isFighting()))
            {
                recording?.saveRecGold(_golds, position);
            }
        }
    }

    public void changeFoods(int food, bool isSetValue, bool isSave)
    {
        lock (this)
        {
            if (change(ref _foods, food, isSetValue) && isSave && isMyPlayer)
            {
                recording?.saveRecFood(_foods);
            }
        }
    }

    public void changeMaxFoods(int maxFoods, bool isSetValue, bool isSave)
    {
        lock (this)
        {
            if (change(ref _maxFoods, maxFoods, isSetValue) && isSave && isMyPlayer)
            {
                recording?.saveRecMaxFood(_maxFoods);
            }
        }
    }

    public void changeIncomes(int incomes, bool isSetValue)
    {
        lock (this)
        {
            if (change(ref _incomes, incomes, isSetValue))
            {
                recording?.saveRecIncomes(_incomes, position);
            }
        }
    }

    public void changeTroops(int troops, bool isSetValue)
    {
        lock (this)
        {
            if (change(ref _troops, troops, isSetValue))
            {
                recording?.saveRecTroops(_troops, position);
            }
        }
    }

    public void changeLumber(int lumber, bool isSetValue, bool isSaveRecord)
    {
        lock (this)
        {
            if (!isSetValue && lumber < 0)
            {
                _usedLumbers -= lumber;
            }

            if (change(ref _lumber, lumber, isSetValue) && isSaveRecord)
            {
                recording?.saveRecLumber(_lumber, position);
            }
        }
    }

    private void resetUsedLumbers()
    {
        lock (this)
        {
            _usedLumbers = 0;
        }
    }

    private int read(ref int value)
    {
        lock (this)
        {
            return value;
        }
    }

    /// <returns>False when a value was to be set that it already has.</returns>
    private static bool change(ref int value, int amount, bool isSetValue)
    {
        if (isSetValue && amount == value)
        {
            return false;
        }

        value = Math.Max(isSetValue ? amount : value + amount, 0);
        return true;
    }
}

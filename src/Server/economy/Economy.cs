namespace Ostrel.Server;

/// <summary>What the server gives, asks and allows: the numbers of "server/economy.json".</summary>
public sealed record Economy(
    Economy.StartGoods Start, Economy.FighterWeek Week, Economy.LevelSteps Levels, Economy.PriceList Prices, Economy.BattleRules Battle, Economy.BattleRewards Rewards, Economy.DrawRules Draws, Economy.TaskRules Tasks, Economy.FarmRules Farm, int Backpack, short PageSize, Economy.ComputerBattleGain ComputerBattle,
    Economy.NovicePack Novice, Economy.SignInCalendar SignIn, Economy.VipLevels Vip)
{
    /// <summary>Clients show it whatever stands before it.</summary>
    private const string VipFrame = "VIPFrame";

    public sealed record StartGoods(short[] Race, string Hero, Dictionary<string, int> Goods);

    /// <summary>What changes once a week.</summary>
    public sealed record FighterWeek(byte ChangeDay, short[] Races)
    {
        private const int WeekDays = 7;

        /// <summary>1970 began on a Thursday, the fifth day for clients.</summary>
        private const int FirstDay = 5;

        /// <summary>Clients announce the change for 5 o'clock in the zone 8 hours ahead of UTC.</summary>
        private const int ChangeSecond = (5 - 8) * 3600;

        /// <summary>The number of the running week.</summary>
        public long Now => (Clock.Seconds - ChangeSecond - ((ChangeDay - FirstDay) * Clock.DaySeconds)) / (WeekDays * Clock.DaySeconds);
    }

    public sealed record LevelSteps(int First, int Step, short Most)
    {
        public int After(int level) => First + (level * Step);

        /// <summary>Where so much experience leads from a level, and what is left of it there.</summary>
        public (short Level, int Experience) Climb(short level, int experience)
        {
            while (level < Most && experience >= After(level))
            {
                experience -= After(level++);
            }

            return (level, experience);
        }
    }

    public sealed record PriceList(int HeroDiamonds, int HeroSpiritSouls, short NameDiamonds, short SaleSpiritSouls);

    public sealed record DrawRules(
        int SpiritSouls, int TenSpiritSouls, int Diamonds, int TenDiamonds, int FreeHoursSpiritSouls, int FreeHoursDiamonds, int SinglesADay, int TensADay,
        int FighterPercent, Dictionary<string, int> Prizes);

    public sealed record TaskRules(Task[] List, Chest[] Chests);

    public sealed record Task(byte Type, string Counts, int Target, int SpiritSouls, int Score, byte LeadsTo, string English, string Chinese);

    public sealed record Chest(byte Type, int Score, int SpiritSouls);

    public sealed record FarmRules(int DigUpDiamonds, Dictionary<string, int> Fertilizers);

    public sealed record BattleRules(
        short StartGold, int StartLumber, int StartFoodLimit, int KingSkillRound, byte GroundArmor, int LeastRecordedRound, int Prophecies, byte RaceProphecies, byte LevelFor2v2, byte LevelFor4v4,
        int ComputersAfterSeconds, int ComputersAfterSecondsAlone, int MostEquipmentLead, int EqualsForSeconds, string[] ComputerNames, int EscapeSeconds, int FreeWithdrawals, int WithdrawalMinutes);

    public sealed record BattleRewards(
        int ExperiencePerRound, int ExperienceForWin, int SpiritSoulsPerRound, int SpiritSoulsForWin, int PowerForWin, int PowerForLoss, int FirstCountedRound, int MeetingsADay);

    public sealed record ComputerBattleGain(int ExperiencePerRound, int ExperienceForWin, int SecondsPerRound, int MostADay);

    public sealed record NovicePack(Dictionary<string, int> Goods, short TrialRace, int TrialFighters, int TrialHours);

    public sealed record SignInCalendar(int[] DoubleDays, Dictionary<string, int>[] Rewards);

    public sealed record VipLevels(
        int[] Diamonds, byte[] SpeedUp, byte[] Experience, byte[] FrameLevels, short DrawDiscountLevel, byte[] DailyFertilizers, byte[] DailyProphecyCards,
        byte[] PackFighters, byte[] PackEquipment, int[] PackSpiritSouls, byte[] PackProphecyCards);

    /// <param name="isForOne">Nobody waits there for others: the computer comes sooner.</param>
    public static Economy Load(bool isForOne = false)
    {
        var economy = RuleFile.Read<Economy>("economy");
        return isForOne ? economy with { Battle = economy.Battle with { ComputersAfterSeconds = economy.Battle.ComputersAfterSecondsAlone } } : economy;
    }

    /// <summary>The races that everybody may build now.</summary>
    public short[] FreeRaces => [.. Start.Race, Week.Races[Week.Now % Week.Races.Length]];

    /// <summary>The experience that leads from a level to the next.</summary>
    public int ExperienceAfter(int level) => Levels.After(level);

    public short VipLevel(long purchasedDiamonds) => (short)Math.Max(0, Vip.Diamonds.Count(needed => purchasedDiamonds >= needed) - 1);

    /// <summary>What a percentage by VIP level adds to an amount.</summary>
    public int VipBonus(byte[] percents, long purchasedDiamonds, int amount) => (int)((long)amount * percents[VipLevel(purchasedDiamonds)] / 100);

    /// <summary>Whether the player may wear the frame that an image names behind its avatar.</summary>
    public bool HasFrame(long purchasedDiamonds, string image)
    {
        var number = image?.IndexOf(VipFrame, StringComparison.OrdinalIgnoreCase) is { } at and >= 0 ? image[(at + VipFrame.Length)..] : "";
        return number == "" || (int.TryParse(number, out var frame) && frame > 0 && frame <= Vip.FrameLevels.Length && VipLevel(purchasedDiamonds) >= Vip.FrameLevels[frame - 1]);
    }

    public PagePack Page(int page, int total) => new() { curpage_ = page, pagesize_ = PageSize, totalcount_ = total };

    /// <summary>What stands on a page; they count from 1.</summary>
    public IEnumerable<T> Cut<T>(IEnumerable<T> all, int page) => all.Skip((int)FirstOf(page)).Take(PageSize);

    /// <summary>How many entries stand on the pages before this one. Nobody turns farther than to the last place.</summary>
    public long FirstOf(int page) => Math.Min(Math.Max(0, page - 1L) * PageSize, Store.LastPlace);
}

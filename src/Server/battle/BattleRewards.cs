using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Server;

/// <summary>What a battle brings its players, and how its result shows it.</summary>
internal sealed class BattleRewards(Players players, Economy economy, Holdings holdings, Medals medals, Meetings meetings)
{
    /// <summary>Pays everybody once, and fills every seat's result.</summary>
    public void Pay(BattleTable table)
    {
        var stale = FindStale(table);
        var results = table.Seats.ToDictionary(seat => seat, seat => seat.Level == null ? Reward(table, seat, stale.Contains(seat)) : Describe(table, seat));
        var stayed = results.Where(static entry => !entry.Key.HasLeft).ToArray();
        if (IsFought(table) && stayed.Length > 0)
        {
            medals.Award(stayed.Select(static entry => (entry.Value, entry.Key.Kills.Count, entry.Key.Level == null)));
        }

        foreach (var seat in table.Seats.Where(seat => seat.Level == null))
        {
            medals.Describe(results[seat]);

            // Computers may have stayed on his side, but for him the battle ended when he went.
            var hasFled = (byte)(table.IsForfeited || seat.HasLeft ? 1 : 0);
            seat.Result = new EndBattle.Notice(new LinkedList<ShowDownPack>(results.Values), hasFled, ToStatistics(seat), null);
        }
    }

    /// <summary>How a battle went for one of its players.</summary>
    /// <param name="IsStale">He has met each of his opponents too often today.</param>
    public readonly record struct Course(int Rule, int Rounds, bool HasWon, bool HasLeft = false, bool IsFought = true, bool IsPractice = false, bool IsStale = false);

    /// <summary>What it brings him, and how he stands then.</summary>
    public (Profile Now, int Experience, int SpiritSouls, int Power) Pay(long player, in Course battle)
    {
        var rewards = economy.Rewards;
        var hasPrize = battle.HasWon && !battle.IsStale;
        var experience = battle.HasLeft ? 0 : (battle.Rounds * rewards.ExperiencePerRound) + (hasPrize ? rewards.ExperienceForWin : 0);
        var souls = battle.HasLeft ? 0 : (battle.Rounds * rewards.SpiritSoulsPerRound) + (hasPrize ? rewards.SpiritSoulsForWin : 0);
        if (souls > 0)
        {
            holdings.Give(player, GoodsKind.SpiritSouls, souls);
        }

        var counts = battle.IsFought || battle.HasLeft;
        var power = battle.IsPractice || battle.IsStale || !counts ? 0 : battle.HasWon ? rewards.PowerForWin : rewards.PowerForLoss;
        if (counts)
        {
            power = players.CountBattle(player, battle.Rule, battle.HasWon, battle.HasLeft, power);
        }

        var (now, gained) = players.AddExperience(player, experience);
        return (now, gained, souls, power);
    }

    /// <summary>
    /// Nobody gains or loses rank against the computer, nor in a room whose host has chosen both sides: he could win there as often as a friend
    /// lets him.
    /// </summary>
    private static bool IsPractice(BattleTable table) => table.Team?.modeid_ == (byte)ModelType.Custom || !IsAmongPeople(table);

    private static bool IsAmongPeople(BattleTable table) => table.Seats.GroupBy(static seat => seat.Side).All(static side => side.Any(static seat => seat.Level == null));

    /// <summary>
    /// Those who have met nobody new. Each pair counts by itself: or friends would only have to take turns, or bring another one along.
    /// </summary>
    private HashSet<Seat> FindStale(BattleTable table)
    {
        if (!IsFought(table) || !IsAmongPeople(table))
        {
            return [];
        }

        var sides = table.Seats.Where(static seat => seat.Level == null).ToLookup(static seat => seat.Side);
        HashSet<Seat> stale = [.. sides.SelectMany(static side => side)];
        foreach (var west in sides[KingPos.West])
        {
            foreach (var east in sides[KingPos.East])
            {
                if (meetings.Count(west.PlayerID, east.PlayerID) <= economy.Rewards.MeetingsADay)
                {
                    stale.ExceptWith([west, east]);
                }
            }
        }

        return stale;
    }

    /// <summary>One that somebody has left early was given away: it pays nothing that two friends could give each other.</summary>
    private bool IsFought(BattleTable table) => table.Round >= economy.Rewards.FirstCountedRound || !table.IsForfeited;

    private static ShowDownPack Describe(BattleTable table, Seat seat)
    {
        var purse = seat.Purse.ToPack(seat.PlayerID);
        return new ShowDownPack
        {
            playerid_ = seat.PlayerID,
            position_ = seat.Position,
            name_ = seat.Player.name_,
            level_ = seat.Player.level_,
            win_ = (byte)(HasWon(table, seat) ? 1 : 0),
            lumber_ = seat.Purse.LumberCut,
            troops_ = purse.troops_,
            spirit_ = purse.spirit_,
            techefficiency_ = purse.techefficiency_,
            totalincome_ = purse.totalincome_,
            exploit_ = seat.Merits,
            goods_ = [],
            goodatmst_ = [],
        };
    }

    private static bool HasWon(BattleTable table, Seat seat) => seat.Side == table.Winner && !seat.HasLeft;

    private ShowDownPack Reward(BattleTable table, Seat seat, bool isStale)
    {
        var isFought = IsFought(table);
        var (now, experience, souls, power) = Pay(seat.PlayerID, new Course(table.Rule, table.Round, HasWon(table, seat) && isFought, seat.HasLeft, isFought, IsPractice(table), isStale));
        var result = Describe(table, seat);
        result.spiritsouladded_ = (short)souls;
        result.spiritsoul_ = now.SpiritSouls;
        result.expadded_ = (short)experience;
        result.exp_ = now.Experience;
        result.expthr_ = economy.ExperienceAfter(now.Level);
        result.level_ = now.Level;
        result.poweradded_ = (short)power;
        result.power_ = now.Power;
        result.winrate_ = players.ToInfo(now).winrate_;
        return result;
    }

    private QVRNStatPack ToStatistics(Seat seat)
    {
        var now = players.Find(seat.PlayerID);
        return new QVRNStatPack
        {
            playerid_ = now.ID,
            wins_ = now.Wins,
            losts_ = now.Losses,
            experience_ = now.Experience,
            expthr_ = economy.ExperienceAfter(now.Level),
            level_ = now.Level,
            spiritsoul_ = now.SpiritSouls,
            goods_ = [],
        };
    }
}

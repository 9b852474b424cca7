namespace Ostrel.Server;

/// <summary>What a battle brings its players, and how its result shows it.</summary>
internal sealed class BattleRewards(Players players, Economy economy, Holdings holdings, Medals medals)
{
    /// <summary>Pays everybody once, and fills every seat's result.</summary>
    public void Pay(BattleTable table)
    {
        var results = table.Seats.ToDictionary(seat => seat, seat => Reward(table, seat));
        medals.Award(results.Select(entry => (entry.Value, entry.Key.Resources?.killmonstercount_ ?? 0)));
        foreach (var seat in table.Seats)
        {
            seat.Result = new EndBattle.Notice(new LinkedList<ShowDownPack>(results.Values), 0, ToStatistics(seat), null);
        }
    }

    private ShowDownPack Reward(BattleTable table, Seat seat)
    {
        var (rewards, won) = (economy.Rewards, seat.Side == table.Winner && !seat.HasLeft);
        var experience = seat.HasLeft ? 0 : (table.Round * rewards.ExperiencePerRound) + (won ? rewards.ExperienceForWin : 0);
        var souls = seat.HasLeft ? 0 : (table.Round * rewards.SpiritSoulsPerRound) + (won ? rewards.SpiritSoulsForWin : 0);
        if (souls > 0)
        {
            holdings.Give(seat.PlayerID, GoodsKind.SpiritSouls, souls);
        }

        var power = won ? rewards.PowerForWin : rewards.PowerForLoss;
        players.CountBattle(seat.PlayerID, table.Rule, won, seat.HasLeft, power);
        var (now, gained) = players.AddExperience(seat.PlayerID, experience);
        return new ShowDownPack
        {
            playerid_ = seat.PlayerID,
            position_ = seat.Position,
            name_ = seat.Player.name_,
            win_ = (byte)(won ? 1 : 0),
            lumber_ = seat.Resources?.lumber_ ?? 0,
            troops_ = seat.Resources?.troops_ ?? 0,
            spirit_ = seat.Resources?.spirit_ ?? 0,
            techefficiency_ = seat.Resources?.techefficiency_ ?? 0,
            totalincome_ = seat.Resources?.totalincome_ ?? 0,
            spiritsouladded_ = (short)souls,
            spiritsoul_ = now.SpiritSouls,
            expadded_ = (short)gained,
            exp_ = now.Experience,
            expthr_ = economy.ExperienceAfter(now.Level),
            level_ = now.Level,
            poweradded_ = (short)power,
            power_ = now.Power,
            winrate_ = players.ToInfo(now).winrate_,
            goods_ = [],
            goodatmst_ = [],
        };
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

using Microsoft.Data.Sqlite;

namespace Ostrel.Server;

/// <summary>How battles pass and end, and who hears of it.</summary>
internal sealed partial class BattleService
{
    /// <summary>Who lost his link while he only waited for the others asks nothing, and would wait for ever.</summary>
    private void TellIfOver(Client client)
    {
        if (!seats.TryGetValue(client.PlayerID, out var place) || (place.Seat.HasLeft && !place.Table.IsOver))
        {
            client.Refuse(node, ErrorCodes.Ec_Gone, "That table is gone.");
        }
        else
        {
            // He has missed the end, if there was one.
            place.Table.TellResult(place.Seat);
        }
    }

    private void Tick()
    {
        // Each by itself: what goes wrong at one table is no other's business.
        group = (group + 1) % Groups;
        foreach (var table in tables.Where(table => table.Room % Groups == group))
        {
            server.Post(() => Tick(table));
        }

        if (tables.Count > 0 || unpaid.Count > 0)
        {
            lastBattle = Clock.Steady;
        }
        else if (IsClosed && Clock.Steady - lastBattle > TimeForResults)
        {
            whenOver?.Invoke();
            whenOver = null;
        }

        if (unpaid.Count > 0 && Clock.Steady >= nextPayment)
        {
            nextPayment = Clock.Steady + PayAgainAfter;
            unpaid.ForEach(table => server.Post(() => Pay(table)));
            unpaid.Clear();
        }

        while (ended.TryPeek(out var oldest) && Clock.Steady > oldest.Until)
        {
            Forget(ended.Dequeue().Table);
        }

        Rest(tables.Count == 0);
    }

    /// <summary>A game brings its own server, and the title should take next to nothing.</summary>
    private void Rest(bool rests)
    {
        if (rests == isResting)
        {
            return;
        }

        isResting = rests;
        var pause = rests ? RestingTickMS : TickMS;
        timer.Change(pause, pause);
    }

    private void Forget(BattleTable table)
    {
        foreach (var seat in table.Seats.Where(seat => seats.TryGetValue(seat.PlayerID, out var place) && place.Table == table))
        {
            seats.Remove(seat.PlayerID);
        }
    }

    private void Tick(BattleTable table)
    {
        table.Tick();
        CloseIfOver(table);
    }

    private void CloseIfOver(BattleTable table)
    {
        if (!table.IsOver || !tables.Remove(table))
        {
            return;
        }

        if (table.IsCancelled)
        {
            Remember(table);
            Cancelled?.Invoke(table);
            foreach (var seat in table.Seats.Where(seat => !seat.HasLeft))
            {
                Tell(seat, ToOtherTable(table, seat));
            }

            return;
        }

        foreach (var seat in table.Seats.Where(static seat => seat is { HasLeft: false, Level: null }))
        {
            seat.Ledger.Close();
        }

        // By itself: it must not fail with the command that ended the battle.
        server.Post(() => Pay(table));
    }

    private void Pay(BattleTable table)
    {
        try
        {
            rewards.Pay(table);
            foreach (var seat in table.Seats.Where(seat => seats.TryGetValue(seat.PlayerID, out var place) && place.Table == table))
            {
                UseUpCards(seat.PlayerID);
            }

            Finished?.Invoke(table);
            server.Save();
        }
        catch (Exception failure)
        {
            // Nobody has got anything, and whoever asks for the result must not hear that he has.
            foreach (var seat in table.Seats)
            {
                seat.Result = null;
            }

            if (failure is SqliteException)
            {
                // A disk that is full now may have room again.
                unpaid.Add(table);
                throw;
            }

            // Trying again wouldn't help, but nobody has to wait for a result that won't come.
            Remember(table);
            foreach (var seat in table.Seats.Where(seat => !seat.HasLeft))
            {
                server.Post(() => seat.Client?.Refuse(node, ErrorCodes.Ec_Gone, "The result is lost."));
            }

            throw;
        }

        Remember(table);
        foreach (var seat in table.Seats.Where(seat => !seat.HasLeft))
        {
            table.TellResult(seat);
        }
    }

    private void Remember(BattleTable table) => ended.Enqueue((Clock.Steady + ResultMemory, table));

    /// <summary>Sends whoever comes to a table without an opponent back to where he looked for it.</summary>
    private static JoinTable.Answer ToOtherTable(BattleTable table, Seat seat) =>
        new(JoinTable.Refused, table.Rooms.FirstOrDefault(room => room.Has(seat.PlayerID))?.Team ?? table.Team);
}

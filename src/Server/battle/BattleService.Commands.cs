namespace Ostrel.Server;

/// <summary>What those who play may say, and who may say it.</summary>
internal sealed partial class BattleService
{
    private void Take<T>(Action<BattleTable, Seat, ClientRequest, T> handle)
        where T : Request<T> => server.Commands.TakePlayer<T>((request, values) =>
        {
            var header = TableHeader.read(request.Values);
            if (header.playerID != request.Client.PlayerID || !seats.TryGetValue(header.playerID, out var place) || place.Table.Room != header.roomID
                || (place.Seat.HasLeft && !place.Table.IsOver))
            {
                // Clients say it on both of their links.
                if (typeof(T) == typeof(ExitTable) && header.playerID == request.Client.PlayerID)
                {
                    request.Answer();
                    return;
                }

                throw new Refusal(ErrorCodes.Ec_Gone, "That table is gone.");
            }

            if (place.Table.IsCancelled && typeof(T) == typeof(JoinTable))
            {
                // The other one went while this one was still on his way.
                request.Answer(ToOtherTable(place.Table, place.Seat));
                return;
            }

            if (place.Table.IsOver && typeof(T) != typeof(ExitTable))
            {
                place.Table.TellResult(place.Seat);
                return;
            }

            handle(place.Table, place.Seat, request, values);
            CloseIfOver(place.Table);
        });

    /// <summary>What a player does with his own army and purse, and what the others hear of it.</summary>
    private void TakeOrders()
    {
        Order<BuildFighter>(static (table, seat, order) => table.Build(seat, order));
        Order<UpgradeFighter>(static (table, seat, order) => table.Upgrade(seat, order));
        Order<MoveFighter>(static (table, seat, order) => table.Move(seat, order));
        Take<SendWoodMonster>(static (table, seat, request, order) =>
        {
            if (order.monster != null && seat.Ledger.IsTooEarlyFor(order.monster))
            {
                request.Postpone();
                return;
            }

            table.SendWoodMonster(seat, order);
            request.Answer();
        });
        Order<ChooseKingTarget>(static (table, seat, order) => table.OrderTarget(seat, order));
        Order<PerformKingSkill>(static (table, seat, order) => table.OrderSkill(seat, order));
        Relay<RecruitWoodCutter>(static (seat, order) => seat.Ledger.Recruit(order.count), (seat, order) => new RecruitWoodCutter.Notice(seat.PlayerID, order.count, order.gold, order.food));
        Relay<AddFood>(static (seat, order) => seat.Ledger.Feed(order.limit), (seat, order) => new AddFood.Notice(seat.PlayerID, order.limit, order.gold, order.lumber));
        Relay<UpgradeTech>(static (seat, order) => seat.Ledger.Learn(order.level), (seat, order) => new UpgradeTech.Notice(seat.PlayerID, order.level, order.gold, order.lumber));
        Take<SyncMonsters>(static (table, seat, request, sync) => request.Answer(table.Sync(seat, sync)));
        Take<SellFighter>((table, seat, request, order) =>
        {
            table.Sell(seat, order);
            var answer = new NetBeanKVMap();
            answer.setAttachment(request.Values.getAttachment(), true);
            request.Answer(answer);
        });
    }

    private void TakeKingCommands()
    {
        Take<SyncKings>((table, seat, request, sync) => request.Answer(table.SyncKings(seat, sync)));
        Take<UpgradeKing>((table, seat, request, upgrade) =>
        {
            // It came again, long after its answer: he wanted one level.
            if (!seat.KingOrders.Add(request.Etag))
            {
                request.Answer();
                return;
            }

            if (!table.Pay(seat, (KingMananger.UPKingType)upgrade.type))
            {
                // His client may have wood that counts here only when the fight has paid for his lumberjacks.
                if (seat.Ledger.OwesWorks)
                {
                    seat.KingOrders.Remove(request.Etag);
                    request.Postpone();
                    return;
                }

                throw new Refusal(Refusal.BadRequest, "He can't pay for it.");
            }

            if (table.Upgrade(seat, upgrade.type, upgrade.operationID) is not { } notice)
            {
                table.PayBack(seat, (KingMananger.UPKingType)upgrade.type);
                throw new Refusal(ErrorCodes.Ec_Already_Handled);
            }

            // A notice can get lost with a link, an answer is asked for again. He pays when he hears of it.
            request.Answer(notice);
        });
        Take<TreatKing>((table, seat, request, _) =>
        {
            table.Treat(seat);
            request.Answer();
        });
        Take<ControlKing>((table, seat, request, control) =>
        {
            table.Control(seat, control);
            request.Answer();
        });

        Take<UpgradeRobotKing>((table, seat, _, order) =>
        {
            if (order.king == (byte)seat.Side)
            {
                table.UpgradeForComputers(seat.Side);
            }
        });

        // The reports at a fight's end say it too.
        Take<ReportRobotGold>((_, _, _, _) => { });
    }

    private void Order<T>(Action<BattleTable, Seat, T> carryOut)
        where T : Request<T> => Take<T>((table, seat, request, order) =>
        {
            carryOut(table, seat, order);
            request.Answer();
        });

    private void Relay<T>(Func<Seat, T, bool> isAllowed, Func<Seat, T, Message> toNotice)
        where T : Request<T> => Take<T>((table, seat, request, order) =>
        {
            if (!isAllowed(seat, order))
            {
                throw new Refusal();
            }

            request.Answer();
            table.TellOthers(seat, toNotice(seat, order));
        });

    /// <summary>Other fighters to choose from: once for nothing, then for a card each time. An index that is over gets the answer that it had.</summary>
    private void DrawAgain(BattleTable table, Seat seat, ClientRequest request, Prophesy prophecy)
    {
        if (prophecy.index == seat.ProphecyIndex)
        {
            // He may have bought cards since he sat down.
            seat.Cards = (int)holdings.Count(seat.PlayerID, card);
            if (seat.ProphecyIndex > 0)
            {
                PlayCard(table, seat);
            }

            seat.ProphecyIndex++;
            seat.Fighters = table.DrawFighters(seat, prophecy.selectedKind);
        }

        request.Answer(new Prophesy.Answer(seat.PlayerID, seat.ProphecyIndex, seat.Fighters, seat.Cards, []));
    }

    private void PlayCard(BattleTable table, Seat seat)
    {
        if (seat.Cards == 0 || (table.MostCards > 0 && seat.ProphecyIndex > table.MostCards))
        {
            throw new Refusal(ErrorCodes.Ec_Prop_Not_Enough);
        }

        seat.Cards = (int)holdings.Take(seat.PlayerID, card, 1);
        tallies.Add(seat.PlayerID, Tallies.Prophecy);
        tallies.Keep(seat.PlayerID, PlayedCards, tallies.Kept(seat.PlayerID, PlayedCards) + 1);
    }

    /// <summary>His battle is over, or he has left it.</summary>
    private void UseUpCards(long player)
    {
        if (tallies.Kept(player, PlayedCards) > 0)
        {
            tallies.Keep(player, PlayedCards, 0);
        }
    }

    /// <summary>Gives back what a player has played in a battle that the server's end has taken from him.</summary>
    public void ReturnCards(long player)
    {
        if (!seats.ContainsKey(player) && tallies.Kept(player, PlayedCards) is var played and > 0)
        {
            holdings.Give(player, card, played);
            UseUpCards(player);
        }
    }
}

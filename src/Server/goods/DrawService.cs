/*
 * Answers requests for one draw or ten, paid in spirit souls or diamonds, and tells the login pack
 * how many are left and when one is free. Draw settles the payment through Pay, decides on a
 * fighter, fills the remaining places with random prizes and reports the new balances. The tallies
 * carry the state between requests: a count per day limits the draws for diamonds, and a kept time
 * per currency says when a single draw is free again.
 */
using System.Security.Cryptography;

namespace Ostrel.Server;

/// <summary>Draws that bring goods, and now and then a fighter for good.</summary>
internal sealed class DrawService(Players players, Economy economy, Holdings holdings, GoodsBook book, Tallies tallies, FighterPool pool, News news) : Service
{
    private const byte PayInSpiritSouls = 1;
    private const int Ten = 10;

    /// <summary>Clients show it so.</summary>
    private const int DiscountTenths = 8;
    private const string Single = "draw", Tens = "tenDraw", Free = "freeDraw";

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer<DrawFighters, DrawFighters.Answer>(Draw);
    }

    /// <summary>What the login says of draws.</summary>
    public void Describe(PlayerLPack login)
    {
        login.freemstcspiritsoulsec_ = SecondsToFree(login.playerid_, GoodsKind.SpiritSouls);
        login.freemstcdiamondsec_ = SecondsToFree(login.playerid_, GoodsKind.Diamonds);
        login.monstercollectcountleft_ = Left(login.playerid_, Single);
        login.tenmonstercollectcountleft_ = Left(login.playerid_, Tens);
    }

    /// <summary>
    /// The limit less today's count, held at 0 in case the limit was lowered after the draws.
    /// Limits need to stay below 256 to fit the byte.
    /// </summary>
    private byte Left(long player, string kind) => (byte)Math.Max(0, (kind == Tens ? economy.Draws.TensADay : economy.Draws.SinglesADay) - tallies.Today(player, kind));

    private int SecondsToFree(long player, GoodsKind currency)
    {
        var hours = currency == GoodsKind.Diamonds ? economy.Draws.FreeHoursDiamonds : economy.Draws.FreeHoursSpiritSouls;
        // The kept value is the time of the last free draw in this currency; the next one comes a
        // full period after it.
        return Clock.SecondsTo(tallies.Kept(player, Free + currency.ID) + (hours * 3600), hours * 3600);
    }

    private DrawFighters.Answer Draw(long player, DrawFighters request)
    {
        var kind = request.count switch
        {
            1 => Single,
            Ten => Tens,
            _ => throw new Refusal(),
        };

        // The first gate that a player opens has somebody behind it.
        var isFirst = tallies.Kept(player, Free + GoodsKind.SpiritSouls.ID) == 0 && tallies.Kept(player, Free + GoodsKind.Diamonds.ID) == 0;
        // isFirst has to be read before this, since a free draw overwrites the times it rests on.
        Pay(player, request.currency == PayInSpiritSouls ? GoodsKind.SpiritSouls : GoodsKind.Diamonds, kind);
        // One roll serves the whole request, so it brings at most one fighter: at 2 percent, ten
        // draws have 20 chances in 100. PickNew may find nobody new, and then goods fill all
        // places.
        var fighter = isFirst || RandomNumberGenerator.GetInt32(100) < economy.Draws.FighterPercent * request.count ? pool.PickNew(player, 1).FirstOrDefault() : null;
        if (fighter != null)
        {
            holdings.GiveFighter(player, fighter.mID);
            news.Tell(News.Kind.Fighter, player, fighter.mID);
        }

        var prizes = book.Read(economy.Draws.Prizes).ToArray();
        // Lazy: the goods are given while the LinkedList below is filled, which has to happen
        // before the answer reads balances and idle places.
        var goods = Enumerable.Range(0, request.count - (fighter == null ? 0 : 1)).Select(_ =>
        {
            var (prize, quantity) = prizes[RandomNumberGenerator.GetInt32(prizes.Length)];
            return holdings.Give(player, prize, quantity);
        });
        var won = new LinkedList<GoodsPack>(goods);
        return new DrawFighters.Answer(
            holdings.SpiritSouls(player), holdings.Diamonds(player), fighter?.name ?? "", won, holdings.Idle(player), SecondsToFree(player, GoodsKind.SpiritSouls),
            SecondsToFree(player, GoodsKind.Diamonds), Left(player, Single), Left(player, Tens), []);
    }

    /// <summary>Now and then a single draw is free. Those for diamonds are counted.</summary>
    private void Pay(long player, GoodsKind currency, string kind)
    {
        // Clients count whole seconds, and offer it as free during the last one.
        if (kind == Single && SecondsToFree(player, currency) <= 1)
        {
            tallies.Keep(player, Free + currency.ID, Clock.Seconds);
            return;
        }

        var draws = economy.Draws;
        if (currency == GoodsKind.SpiritSouls)
        {
            holdings.Take(player, currency, kind == Single ? draws.SpiritSouls : draws.TenSpiritSouls);
            return;
        }

        if (Left(player, kind) == 0)
        {
            throw new Refusal(ErrorCodes.Ec_Already_Handled);
        }

        tallies.Add(player, kind);
        var isCheaper = economy.VipLevel(players.Find(player).PurchasedDiamonds) >= economy.Vip.DrawDiscountLevel;
        // Whole numbers round down: 99 diamonds become 8 * 99 / 10 = 79.
        holdings.Take(player, currency, kind == Single ? draws.Diamonds : isCheaper ? DiscountTenths * draws.TenDiamonds / 10 : draws.TenDiamonds);
    }
}

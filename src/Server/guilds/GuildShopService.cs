/*
 * Sells fighters for guild points from an offer that is never stored. OfferTo works it out anew
 * for each request by shuffling the pool with a seed made of guild, week and the player's number
 * of refreshes, so showing and buying agree without shared state. Refresh takes diamonds and
 * raises that number, which yields another offer. Buy accepts only a fighter from the offer worked
 * out for that player.
 */
namespace Ostrel.Server;

/// <summary>Fighters for a guild's members. Each week has its offer, which follows from the guild and the week alone.</summary>
internal sealed class GuildShopService(Economy economy, Holdings holdings, Tallies tallies, Guilds guilds, GuildRules.FighterShop rules, FighterPool pool) : Service
{
    /// <summary>
    /// One tally serves two ends: today's count limits the refreshes, and the kept count goes into
    /// the seed.
    /// </summary>
    private const string Refreshed = "guildOffer";

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer<GetGuildFighters, GetGuildFighters.Answer>(Show);
        commands.AnswerPlayer<RefreshGuildFighters, RefreshGuildFighters.Answer>(Refresh);
        commands.AnswerPlayer<BuyGuildFighter, BuyGuildFighter.Answer>(Buy);
    }

    /// <summary>
    /// Stops at 0, since a negative number would turn into a large one as a byte.
    /// </summary>
    private byte Left(long player) => (byte)Math.Max(0, rules.RefreshesADay - tallies.Today(player, Refreshed));

    /// <summary>Who has paid for another offer keeps it until the week ends.</summary>
    private MonsterBasic[] OfferTo(long player, long guild)
    {
        // In a guild that isn't his, a player sees the offer without refreshes, whatever he has
        // paid for in his own.
        var refreshes = guilds.FindMember(player)?.Guild == guild ? tallies.Kept(player, Refreshed) : 0;
        // Shuffle works in place, so it needs a copy of the pool. The order of the pool shapes the
        // result too: the same seed over another order gives another offer.
        var offer = pool.Kinds.ToArray();
        new Random(HashOf(guild, economy.Week.Now, refreshes)).Shuffle(offer);
        return offer[..Math.Min(offer.Length, rules.Fighters)];
    }

    /// <summary>The same in every run of the server.</summary>
    private static int HashOf(long guild, long week, long refreshes) => (int)((((guild * 7919) + week) * 7919) + refreshes);

    private static LinkedList<string> Names(IEnumerable<MonsterBasic> offer) => new(offer.Select(kind => kind.name));

    /// <summary>A bit for each that the player has, wherever he got it.</summary>
    private int Owned(long player, MonsterBasic[] offer)
    {
        // Bits follow the order of the offer: owning the first and third gives 1 + 4 = 5. The
        // number makes sense only beside the same offer.
        var owned = holdings.Fighters(player).ToHashSet();
        return offer.Select((kind, i) => owned.Contains(kind.mID) ? 1 << i : 0).Sum();
    }

    private GetGuildFighters.Answer Show(long player, GetGuildFighters request)
    {
        var offer = OfferTo(player, guilds.Find(request.guildID).ID);
        return new GetGuildFighters.Answer(
            Names(offer), holdings.GuildPoints(player), rules.Points, rules.RefreshDiamonds, Owned(player, offer), Left(player));
    }

    private RefreshGuildFighters.Answer Refresh(long player, RefreshGuildFighters request)
    {
        guilds.Need(player, request.guildID);
        if (Left(player) == 0)
        {
            throw new Refusal(ErrorCodes.Ec_Already_Handled);
        }

        var diamonds = holdings.Take(player, GoodsKind.Diamonds, rules.RefreshDiamonds);
        // Must come before OfferTo, which reads this tally; otherwise the player would pay and get
        // the old offer back.
        tallies.Add(player, Refreshed);
        var offer = OfferTo(player, request.guildID);
        return new RefreshGuildFighters.Answer(Names(offer), diamonds, Owned(player, offer), Left(player));
    }

    private BuyGuildFighter.Answer Buy(long player, BuyGuildFighter request)
    {
        guilds.Need(player, request.guildID);
        var offer = OfferTo(player, request.guildID);
        // The name is looked up in the player's current offer, so one left over from an earlier
        // week or refresh is refused unless it is offered again.
        var kind = Array.Find(offer, kind => kind.name == request.fighter) ?? throw new Refusal();
        var left = holdings.Take(player, GoodsKind.GuildPoints, rules.Points);
        if (!holdings.GiveFighter(player, kind.mID))
        {
            throw new Refusal(ErrorCodes.Ec_Already_Handled);
        }

        // Owned is worked out after the purchase, so the bit of the new fighter is already set.
        return new BuyGuildFighter.Answer(kind.name, Names(offer), left, Owned(player, offer));
    }
}

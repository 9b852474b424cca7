namespace Ostrel.Server;

/// <summary>
/// Gifts that whoever runs the server hands out: the file "codes.json" beside the stored data, read anew each time, such as
/// <c>{ "WELCOME1": { "name": "Welcome", "until": "2030-01-01", "goods": { "diamonds": 50 } } }</c>.
/// </summary>
internal sealed class GiftCodeService(string folder, Holdings holdings, GoodsBook book, Tallies tallies, InvitationService invitations) : Service
{
    private readonly OperatorList<Gift> codes = new(folder, "codes.json", gift => book.Check(gift.Goods));
    private readonly TryLimit guesses = new(10, TimeSpan.FromMinutes(10));

    /// <param name="AtLogin">Players find it filled in, until they have used it.</param>
    private sealed record Gift(string Name, DateTime? Until, Dictionary<string, int> Goods, bool AtLogin);

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer<CashGiftCode, CashGiftCode.Answer>(Cash);
    }

    /// <summary>The code that a player finds filled in; empty when there is none.</summary>
    public string OfferTo(long player) => codes.Read()
        .Where(code => code.Value.AtLogin && !(code.Value.Until < Clock.Now) && !tallies.IsMarked(player, MarkOf(code.Key), 0))
        .Select(static code => code.Key).FirstOrDefault("");

    private static string MarkOf(string code) => "gift:" + code.ToUpperInvariant();

    private CashGiftCode.Answer Cash(long player, CashGiftCode request)
    {
        var who = player.ToString(System.Globalization.CultureInfo.InvariantCulture);
        var code = request.code?.Trim().ToUpperInvariant() ?? "";
        if (guesses.IsReached(who))
        {
            throw new Refusal(ErrorCodes.Ec_CDKEY_Bad);
        }

        if (!codes.Read().TryGetValue(code, out var gift))
        {
            if (invitations.Accept(player, code) is { } welcome)
            {
                return welcome;
            }

            guesses.Count(who);
            throw new Refusal(ErrorCodes.Ec_CDKEY_Bad);
        }

        if (gift.Until < Clock.Now)
        {
            throw new Refusal(ErrorCodes.Ec_CDKEY_OutofDate);
        }

        if (!tallies.Mark(player, MarkOf(code), 0))
        {
            throw new Refusal(ErrorCodes.Ec_CDKEY_Repeated);
        }

        return new CashGiftCode.Answer(holdings.Give(player, book.Read(gift.Goods)), holdings.Idle(player), gift.Name ?? code);
    }
}

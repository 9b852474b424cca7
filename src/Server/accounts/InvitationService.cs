using System.Text.Json;
using System.Text.Json.Serialization;

namespace Ostrel.Server;

/// <summary>
/// Thanks players for the friends whom they bring along, where whoever runs the server wants it: the file "invitations.json" beside the stored data.
/// The page behind a player's link names his code, and the friend types it where gift codes go.
/// </summary>
internal sealed class InvitationService(string folder, Players players, Holdings holdings, Tallies tallies) : Service
{
    private const string Inviter = "inviter", Thanked = "inviterThanked", Risen = "inviterThankedForRise", Earned = "invited", EarnedByLogins = "invitedLogins";
    private const int Week = 7;

    /// <summary>Begins each player's code; his number follows.</summary>
    private const string Mark = "FRIEND";

    /// <summary>Who has been here for longer came without an invitation.</summary>
    private const int NewcomerSeconds = Week * Clock.DaySeconds;

    private readonly OperatorFile<Rules?> file = new(folder, "invitations.json", null);

    /// <param name="Link">Of the page, with {0} for the player's code.</param>
    /// <param name="LoginDiamonds">For each day on which a friend plays.</param>
    /// <param name="MostADay">Diamonds for all friends together, and the same for a week.</param>
    /// <param name="RisenDiamonds">For a friend who has reached this power and this level.</param>
    private sealed record Rules(string Link, byte LoginDiamonds, byte MostADay, byte MostAWeek, short Power, byte Level, byte RisenDiamonds) : IJsonOnDeserialized
    {
        public void OnDeserialized()
        {
            // The window names them all, and whoever is brought must have something to reach.
            if (Link?.Contains("{0}") != true || new[] { LoginDiamonds, MostADay, MostAWeek, Power, Level, RisenDiamonds }.Min() < 1)
            {
                throw new JsonException("It needs a \"link\" with {0} in it, and each of its numbers.");
            }
        }
    }

    public bool IsOpen => file.Read() != null;

    public void AddTo(CommandTable commands) => commands.AnswerPlayer((long player, GetShareStatus _) => file.Read() is { } rules
        ? new GetShareStatus.Answer(
            holdings.Diamonds(player), rules.Link.Replace("{0}", $"{Mark}{player}"), tallies.Today(player, Earned), tallies.Kept(player, Earned),
            rules.LoginDiamonds, rules.MostADay, rules.MostAWeek, rules.Power, rules.Level, rules.RisenDiamonds)
        : new GetShareStatus.Answer(holdings.Diamonds(player), "", 0, 0, 0, 0, 0, 0, 0, 0));

    /// <summary>A newcomer says who has brought him, and gets as much for it.</summary>
    /// <returns>None when this is no player's code.</returns>
    public CashGiftCode.Answer? Accept(long player, string code)
    {
        if (file.Read() is not { } rules || !code.StartsWith(Mark, StringComparison.Ordinal) || !long.TryParse(code[Mark.Length..], out var inviter)
            || !players.Find([inviter]).TryGetValue(inviter, out var friend))
        {
            return null;
        }

        if (tallies.Kept(player, Inviter) != 0)
        {
            throw new Refusal(ErrorCodes.Ec_CDKEY_Repeated);
        }

        // Nobody brings himself, or somebody who was here before him.
        if (inviter >= player || players.Find(player).Registered < Clock.Seconds - NewcomerSeconds)
        {
            throw new Refusal(ErrorCodes.Ec_CDKEY_OutofDate);
        }

        tallies.Keep(player, Inviter, inviter);
        Thank(player);
        return new CashGiftCode.Answer(new([holdings.Give(player, GoodsKind.Diamonds, rules.LoginDiamonds)]), holdings.Idle(player), friend.Name);
    }

    /// <summary>Whoever has brought this player gets what is due for him: each day on which he plays, and once that he has come far.</summary>
    public void Thank(long player)
    {
        if (file.Read() is not { } rules || tallies.Kept(player, Inviter) is var inviter && inviter == 0)
        {
            return;
        }

        if (tallies.Today(player, Thanked) == 0)
        {
            tallies.Add(player, Thanked);
            var left = Math.Min(rules.MostADay - tallies.Today(inviter, EarnedByLogins), rules.MostAWeek - tallies.Since(inviter, EarnedByLogins, Clock.Day - Week + 1));
            Give(inviter, Math.Min(rules.LoginDiamonds, left), EarnedByLogins);
        }

        var friend = players.Find(player);
        if (friend.Power >= rules.Power && friend.Level >= rules.Level && tallies.Mark(player, Risen, 0))
        {
            Give(inviter, rules.RisenDiamonds, Risen);
        }
    }

    private void Give(long inviter, long diamonds, string why)
    {
        if (diamonds > 0)
        {
            holdings.Give(inviter, GoodsKind.Diamonds, diamonds);
            tallies.Add(inviter, Earned, diamonds);
            tallies.Add(inviter, why, diamonds);
        }
    }
}

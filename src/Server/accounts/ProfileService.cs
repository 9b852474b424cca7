/*
 * Answers what clients ask and report about their own profile: a new name or image, their
 * fighters, an identity check, and how battles against the computer went. AddTo ties each request
 * to its handler. The handlers check before they write, but fail in different ways: a bad name or
 * image throws a Refusal, a wrong identity number gets an answer with code 1, oversized statistics
 * are dropped without a word, and a claim for a computer battle is cut down to what is possible.
 */
namespace Ostrel.Server;

/// <summary>Names, levels and what a player has unlocked.</summary>
internal sealed class ProfileService(Store store, Players players, Economy economy, Holdings holdings, Tallies tallies, FriendService friends, NameRules names, ScriptDataManager data) : Service
{
    private const int LeastName = 2, MostName = 16, MostImage = 64, MostRounds = 40;
    private const string Practice = "practice";
    private const int MostMasteries = 20, MostStatistics = 4096;

    /// <summary>How the last digit of an identity card follows from the others.</summary>
    private const string CardDigits = "10X98765432";
    /// <summary>
    /// One weight for each of the first 17 digits. CheckRealName derives the full length of 18 from
    /// this array, and its divisor 11 from the length of CardDigits.
    /// </summary>
    private static readonly int[] CardWeights = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2];

    /// <summary>An image is an avatar, and mostly a frame: "avatar,frame:frame".</summary>
    private const string ImageMarks = "_-,:";

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer<ChangeNameOrImage, ChangeNameOrImage.Answer>(Change);
        commands.AnswerPlayer((long player, GetActivatedFighters _) => new GetActivatedFighters.Answer(Fighters(player), new LinkedList<short>(economy.FreeRaces)));
        commands.AnswerPlayer<VerifyRealName, VerifyRealName.Answer>(CheckRealName);
        commands.AnswerPlayer<EndComputerBattle, EndComputerBattle.Answer>(RewardComputerBattle);
        // Taken and dropped: the reward is worked out from EndComputerBattle alone.
        commands.TakePlayer<ReportComputerBattle>((_, _) => { });
        commands.TakePlayer<ReportMasterFighters>(KeepMasteries);
    }

    /// <summary>The first name is free, and so is the one that he has.</summary>
    private ChangeNameOrImage.Answer Change(long player, ChangeNameOrImage change)
    {
        // A name goes first: an image in the same request is then ignored. In answers and
        // broadcasts, "" stands for the part that did not change.
        if (!string.IsNullOrEmpty(change.name))
        {
            var name = Words.Check(change.name, LeastName, MostName);
            // The id is passed so that a player may bear his own guest name: player 57 can be
            // "Guest57", but not "Guest58".
            if (!names.Allows(name, player))
            {
                throw new Refusal(ErrorCodes.Ec_Exists_Bad_Word);
            }

            if (store.Number("SELECT id FROM player WHERE name = $1 AND id <> $2", name, player) != 0)
            {
                throw new Refusal(ErrorCodes.Ec_Exists_Same_Nick_Name);
            }

            // Payment comes after both refusals, so a name that is turned down costs nothing.
            if (players.Find(player) is { IsNamed: true } known && known.Name != name)
            {
                holdings.Take(player, GoodsKind.Diamonds, economy.Prices.NameDiamonds);
            }

            // This uses up the free choice even when he confirms the guest name that he already
            // has; the next different name costs diamonds.
            store.Change("UPDATE player SET name = $2, is_named = 1 WHERE id = $1", player, name);
            friends.TellFriends(player, new ChangeNameOrImage.Broadcast(player, name, ""));
            return new ChangeNameOrImage.Answer(holdings.Diamonds(player), name, "");
        }

        // The frame depends on what he has bought, and is looked up last, so that the store is
        // asked only about a well-formed image.
        if (change.image is not { Length: > 0 and <= MostImage } image || image.Any(c => !char.IsAsciiLetterOrDigit(c) && !ImageMarks.Contains(c))
            || !economy.HasFrame(players.Find(player).PurchasedDiamonds, image))
        {
            throw new Refusal();
        }

        store.Change("UPDATE player SET image = $2 WHERE id = $1", player, image);
        friends.TellFriends(player, new ChangeNameOrImage.Broadcast(player, "", image));
        return new ChangeNameOrImage.Answer(holdings.Diamonds(player), "", image);
    }

    private LinkedList<string> Fighters(long player)
    {
        // The result follows the order of the game data, and a kind that the data does not list is
        // left out.
        var kinds = holdings.Fighters(player).ToHashSet();
        return new LinkedList<string>(data.scriptData.playerMonsterBasics.Where(kind => kinds.Contains(kind.mID)).Select(kind => kind.name));
    }

    /// <summary>Only the client knows how such a battle went, so time limits what it can claim, and the day.</summary>
    private EndComputerBattle.Answer RewardComputerBattle(long player, EndComputerBattle end)
    {
        var gain = economy.ComputerBattle;
        var seconds = Clock.Seconds - store.Number("SELECT max(last_battle, registered) FROM player WHERE id = $1", player);
        // At 60 seconds a round, a claim of 12 rounds after 300 seconds counts as 5. The lower
        // bound turns a negative claim into 0.
        var rounds = (int)Math.Clamp(Math.Min(end.round, seconds / gain.SecondsPerRound), 0, MostRounds);
        // The win pays only if time cut no round: 5 of 12 claimed rounds bring no bonus, whereas
        // 50 claimed and capped at MostRounds still do.
        var earned = (rounds * gain.ExperiencePerRound) + (end.won != 0 && rounds == Math.Min(end.round, MostRounds) && rounds > 0 ? gain.ExperienceForWin : 0);
        // What is left of the day is held between 0 and the earnings: with a limit of 500 and 450
        // already had, 80 becomes 50.
        earned = Math.Clamp(gain.MostADay - tallies.Today(player, Practice), 0, earned);
        // Counted before AddExperience adds its bonuses, so these don't use up the day's limit.
        tallies.Add(player, Practice, earned);
        // Must follow the reading of the time above. It restarts the clock even when nothing was
        // earned, so the same seconds can't be claimed twice.
        store.Change("UPDATE player SET last_battle = $2 WHERE id = $1", player, Clock.Seconds);
        var (now, gained) = players.AddExperience(player, earned);
        return new EndComputerBattle.Answer(gained, now.Experience, economy.ExperienceAfter(now.Level), now.Level, end.operationID);
    }

    /// <summary>The client's own counts, which it gets back at its next login.</summary>
    private void KeepMasteries(ClientRequest request, ReportMasterFighters report)
    {
        var counts = request.Values.getByteArray(NetBeanKVMap.KEY3);
        // A missing array passes, as a comparison with null is false. The joined list is what
        // Profile.Masteries parses again.
        if (report.masters.Count <= MostMasteries && !(counts?.Length > MostStatistics))
        {
            store.Change("UPDATE player SET good_at = $2, fighter_statistics = $3 WHERE id = $1", request.Client.PlayerID, string.Join(',', report.masters), counts);
        }
    }

    /// <summary>Only the number's own check digit can be tried here. Neither it nor the name is kept, but for the character by which the client knows him.</summary>
    private VerifyRealName.Answer CheckRealName(long player, VerifyRealName request)
    {
        var id = request.idCard?.Trim().ToUpperInvariant() ?? "";
        // Length and digits are tested first, as the sum relies on both. For a 1 and sixteen zeros
        // the sum is 7, and CardDigits[7] demands a final 5.
        var isRight = id.Length == CardWeights.Length + 1 && id[..^1].All(char.IsAsciiDigit)
            && CardDigits[id[..^1].Select((digit, i) => (digit - '0') * CardWeights[i]).Sum() % CardDigits.Length] == id[^1] && !string.IsNullOrWhiteSpace(request.realName);
        if (!isRight)
        {
            return new VerifyRealName.Answer(1, "", "");
        }

        // A rune rather than a char, so that a character outside the 16-bit range isn't cut in
        // half. There is a first one, since a blank name has failed above.
        var shown = request.realName.Trim().EnumerateRunes().First() + "**";
        store.Change("UPDATE player SET proven_name = $2 WHERE id = $1", player, shown);
        return new VerifyRealName.Answer(0, $"{id[..3]}***********{id[^4..]}", shown);
    }
}

/*
 * Works out a player's standing in each achievement from his profile, holdings and tallies, and
 * pays out the diamonds of a level that is reached. Progress is counted afresh on each request;
 * what this class records itself is a mark for each level already cashed. Listing, the check for a
 * waiting reward and cashing all go through the same calculation, so they agree on which level is
 * current. Levels of a type are cashed in order, since only the current one is offered.
 */
namespace Ostrel.Server;

/// <summary>What players have done in all their time, and the diamonds that each level of it brings once.</summary>
internal sealed class AchievementService(
    Store store, Players players, Holdings holdings, Tallies tallies, ScriptDataManager data, AchievementRules rules) : Service
{
    private const byte Claimable = 1, Unfinished = 2, Claimed = 3;
    private const int LevelsPerType = 100;
    /// <summary>
    /// The marks are stored under this word and the numbers from NumberOf. Changing either would
    /// make prizes that were already paid claimable again.
    /// </summary>
    private const string Cashed = "achievement";

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer((long player, GetAchievements _) => new GetAchievements.Answer(new LinkedList<AchievementPack>(All(player))));
        commands.AnswerPlayer<CashAchievement, CashAchievement.Answer>(Cash);
    }

    public bool HasReward(long player) => All(player).Any(achievement => achievement.cashstatus_ == Claimable);

    /// <summary>
    /// Type 3 at level 2 gives 302. Numbers stay distinct as long as no type has more than 100
    /// levels.
    /// </summary>
    private static long NumberOf(short type, int level) => (type * LevelsPerType) + level;

    /// <summary>Each at the first level whose prize is still there, or at its last.</summary>
    private IEnumerable<AchievementPack> All(long player)
    {
        var profile = players.Find(player);
        var cashed = tallies.Marks(player, Cashed);
        AchievementPack describe(short type, int levels, Func<int, (int Target, int Diamonds)> read, Func<int, long> count)
        {
            // With levels 1 and 2 cashed out of 5 this gives 3; with all cashed it falls back to
            // 5. A type without levels would give 0, for which the readers below have no entry.
            var level = Enumerable.Range(1, levels).FirstOrDefault(level => !cashed.Contains(NumberOf(type, level)), levels);
            var (target, diamonds) = read(level);
            var done = (int)Math.Min(int.MaxValue, count(level));
            return new AchievementPack
            {
                type_ = type,
                level_ = (byte)level,
                award_ = diamonds,
                targetno_ = target,
                finishedno_ = done,
                cashstatus_ = cashed.Contains(NumberOf(type, level)) ? Claimed : done >= target ? Claimable : Unfinished,
            };
        }

        var pieces = Pieces(player);
        // Listed achievements hold one count against each level's target. Sets count anew per
        // level: distinct positions filled with pieces of that grade or better, so two helmets
        // count once. A set's type follows from its place in the enum, so reordering that would
        // detach stored marks.
        return rules.List
            .Select(entry => describe(entry.Type, entry.Levels.Length, level => (entry.Levels[level - 1].Target, entry.Levels[level - 1].Diamonds), _ => Count(profile, entry.Counts)))
            .Concat(Enum.GetValues<Equipment.EquipmentType>().Skip(1).Select((set, i) => describe(
                (short)(rules.Sets.FirstType + i), rules.Sets.Diamonds.Length, level => (Places, rules.Sets.Diamonds[level - 1]),
                level => pieces.Where(piece => piece.type == (byte)set && piece.level >= level).Select(piece => piece.position).Distinct().Count())));
    }

    private static int Places => Enum.GetValues<Equipment.EquipmentPosition>().Length - 1;

    /// <summary>
    /// A name without a case of its own is looked up among the tallies.
    /// </summary>
    private long Count(Profile player, string what) => what switch
    {
        "level" => player.Level,
        "power" => player.Power,
        "battle" => player.Wins + player.Losses,
        "win" => player.Wins,
        "mvp" => player.Medals.Mvp,
        "lumberMedal" => player.Medals.Lumber,
        "killMedal" => player.Medals.Kills,
        "armyMedal" => player.Medals.Army,
        "spentDiamonds" => player.SpentDiamonds,
        "boughtDiamonds" => player.PurchasedDiamonds,
        "fighter" => holdings.Fighters(player.ID).Count,
        "field" => store.Number("SELECT count(*) FROM field WHERE player = $1", player.ID),
        _ => tallies.Kept(player.ID, what),
    };

    /// <summary>In the backpack or worn.</summary>
    private Equipment[] Pieces(long player) =>
    [
        .. store.List(
            """
            SELECT id FROM goods WHERE player = $1 AND type = $2
            UNION SELECT helmet FROM hero WHERE player = $1 UNION SELECT necklace FROM hero WHERE player = $1 UNION SELECT weapon FROM hero WHERE player = $1
            UNION SELECT armor FROM hero WHERE player = $1 UNION SELECT belt FROM hero WHERE player = $1 UNION SELECT caliga FROM hero WHERE player = $1
            """,
            row => data.getEquipment(row.GetInt32(0)), player, (int)Goods.GoodsType.Equipment).OfType<Equipment>(),
    ];

    private CashAchievement.Answer Cash(long player, CashAchievement request)
    {
        var achievement = All(player).FirstOrDefault(achievement => achievement.type_ == request.type && achievement.level_ == request.level);
        // A level that isn't the current one finds nothing, and null is refused too. The mark is
        // set only for a claimable level and before the diamonds are given, so a repeated request
        // is refused.
        if (achievement?.cashstatus_ != Claimable || !tallies.Mark(player, Cashed, NumberOf(request.type, request.level)))
        {
            throw new Refusal(ErrorCodes.Ec_Already_Handled);
        }

        var diamonds = holdings.Give(player, GoodsKind.Diamonds, achievement.award_).quantity_;
        // Calculated again after the mark, so the client gets the next level, or the last one as
        // claimed.
        return new CashAchievement.Answer(diamonds, All(player).First(now => now.type_ == request.type));
    }
}

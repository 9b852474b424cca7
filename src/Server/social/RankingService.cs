/*
 * Answers a player's request for a page of the ranking, together with his own place in it. The
 * constructor registers List as the answer; List reads the page and counts who stands ahead of
 * him, and ToRow turns each profile, his own too, into what is sent. No ranking is kept here: each
 * request asks the store anew.
 */
namespace Ostrel.Server;

/// <summary>The best players, by power or by level.</summary>
internal sealed class RankingService
{
    private const byte ByLevel = 1;

    private readonly Store store;
    private readonly Players players;
    private readonly Economy economy;

    public RankingService(CommandTable commands, Store store, Players players, Economy economy)
    {
        this.store = store;
        this.players = players;
        this.economy = economy;
        commands.AnswerPlayer<GetPlayerRanking, GetPlayerRanking.Answer>(List);
    }

    private GetPlayerRanking.Answer List(long player, GetPlayerRanking request)
    {
        // Both texts must state the same order, or a player's own place contradicts the list.
        // Equal players go by the smaller id: 4 is ahead of 7, as -4 > -7. Any type but 1 means
        // power, which skips $2 so that the id is $3 in both.
        var (order, ahead) = request.type == ByLevel
            ? ("level DESC, experience DESC, id", "(level, experience, -id) > ($1, $2, -$3)")
            : ("power DESC, id", "(power, -id) > ($1, -$3)");
        var first = economy.FirstOf(request.page);
        var rows = store.List($"SELECT {Profile.Columns} FROM player ORDER BY {order} LIMIT $1 OFFSET $2", Profile.Read, (int)economy.PageSize, first);
        var me = players.Find(player);
        var mine = 1 + (int)store.Number($"SELECT count(*) FROM player WHERE {ahead}", request.type == ByLevel ? (int)me.Level : me.Power, me.Experience, me.ID);
        // Ranks go on from the rows skipped: after 20, the third row has 20 + 2 + 1 = 23.
        return new GetPlayerRanking.Answer(
            request.type, new LinkedList<RankPlayerInfoPack>(rows.Select((row, i) => ToRow(row, (int)first + i + 1))), ToRow(me, mine),
            economy.Page(request.page, (int)store.Number("SELECT count(*) FROM player")), null, null);
    }

    private RankPlayerInfoPack ToRow(Profile player, int rank)
    {
        var info = players.ToInfo(player);
        return new RankPlayerInfoPack
        {
            rank_ = rank,
            playerid_ = player.ID,
            name_ = player.Name,
            image_ = player.Image,
            level_ = player.Level,
            exp_ = player.Experience,
            expthr_ = economy.ExperienceAfter(player.Level),
            power_ = player.Power,
            totalcount_ = info.totalcount_,
            winrate_ = info.winrate_,
            escaperate_ = info.escaperate_,
            viplv_ = info.viplv_,
            goodatmst_ = [],
        };
    }
}

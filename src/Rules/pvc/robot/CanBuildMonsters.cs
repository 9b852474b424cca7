namespace Ostrel;

/// <summary>Chooses the fighters of the computer players: at most one decision a second for each.</summary>
public partial class CanBuildMonsters
{
    private const int FirstOrder = 100;

    private OstrelDef.HashIF<string, OstrelMonsterLimit> monsters1_ = null!;
    private OstrelDef.HashIF<string, OstrelMonsterLimit> monsters2_ = null!;

    /// <summary>The best players consider no later plan in ordinary rounds.</summary>
    private int normalOrder_;
    private OstrelMonsterLimit? xuerenLimit_;

    /// <summary>Fills the two tables of plans, keyed by the kind that is placed new.</summary>
    public void init(OstrelTableIF table)
    {
        monsters1_ = table.newHash<string, OstrelMonsterLimit>();
        monsters2_ = table.newHash<string, OstrelMonsterLimit>();
        var order = FirstOrder;
        foreach (var plan in table.robotData.fighters)
        {
            plan.buildOrder = order++;
            plan.basic = table.needMonsterBasic(0, plan.monster);
            (plan.table == 1 ? monsters1_ : monsters2_).put(plan.upgradeFrom1 ?? plan.monster, plan);
            if (plan.monster == "1_xueshanfeihu")
            {
                xuerenLimit_ = plan;
            }
            else if (plan.monster == "6_fenghuang")
            {
                normalOrder_ = plan.buildOrder;
            }
        }
    }

    public static bool isFightingRound(int round, bool round5, int lastBuildRound, OstrelDef.DifficultyLevel difficulty)
    {
        if (difficulty < OstrelDef.DifficultyLevel.Normal)
        {
            return round is 1 or 2 or 4 or 7 or 10 or 12 or 14 or 16 or 18 or 20 or 23 or 25 or 28 or 30;
        }

        // After two rounds without a build every round is one to fight in, the late ones too.
        return lastBuildRound + 2 < round
            || (round == 5 ? round5 : round is 1 or 2 or 4 or 6 or 7 or 8 or 10 or 12 or 14 or 15 or 16 or 18 or 20 or 23 or 25 or 28 or 30);
    }

    /// <summary>Rounds in which a plan that cannot be paid does not end the choice.</summary>
    public bool mustBuildRound(OstrelDef.OstrelInfo info) => info.round is 7 or 8 or 10 or 12 or 14 or 15 or 16 or 18 or 20 or 25 or 28 or 30;

    /// <summary>Gold that may stay unspent.</summary>
    public int freeGoldAllowed(OstrelDef.OstrelInfo info) => info.round switch
    {
        > 14 => 300,
        < 3 => 100,
        5 when info.round5 => 100,
        <= 10 => 150,
        _ => 250,
    };
}

namespace Ostrel.Pack;

/// <summary>
/// What each round pays, and what a player of the computer's strength is expected to have by then. The strength of the creeps and the
/// rounds' "troops" follow from the second alone.
/// </summary>
public sealed class Economy
{
    public const int Rounds = 40;

    private readonly JsonObject rounds;
    private readonly double[] invested = new double[Rounds + 1];
    private readonly double[] incomes = new double[Rounds + 1];

    public Economy(Workshop shop)
    {
        var balance = shop.Shared<Balance>().Root;
        rounds = balance["rounds"]!.AsObject();
        var income = balance["wood"]!.AsObject().Number("incomePercent") / 100;
        var gold = rounds.Number("expectedStartGold");
        var lumber = 0.0;
        for (var round = 1; round <= Rounds; round++)
        {
            incomes[round] = lumber * income;
            invested[round] = gold * rounds.Number("investedPercent") / 100;
            gold += Expected(round) + incomes[round];
            lumber += rounds.Number("lumberBase") + rounds.Number("lumberPerRound") * (round - 1);
        }
    }

    /// <summary>Gold that a player has put into fighters when the round's battle begins.</summary>
    public int Invested(int round) => (int)Math.Round(invested[round] / 10) * 10;

    /// <summary>Gold for all creeps of a round together.</summary>
    public double Bounty(int round) => rounds.Number("bountyBase") + rounds.Number("bountyPerRound") * round;

    /// <summary>Gold for each player when the round is over.</summary>
    public int WonRound(int round) => (int)(rounds.Number("wonRoundGoldBase") + rounds.Number("wonRoundGoldPerRound") * round);

    /// <summary>What all creeps that one seat receives are worth together.</summary>
    public double CreepWorth(int round) => Invested(round) * Pressure(round) / 100;

    public void Print(TextWriter to)
    {
        to.WriteLine("round  invested  income  expected  bounty  won round  pressure  creeps worth");
        for (var round = 1; round <= Rounds; round++)
        {
            to.WriteLine($"{round,5}{Invested(round),10}{incomes[round],8:0}{Expected(round),10:0}{Bounty(round),8:0}{WonRound(round),11}{Pressure(round),9:0}%{CreepWorth(round),14:0}");
        }
    }

    private double Expected(int round) => rounds.Number("expectedGoldBase") + rounds.Number("expectedGoldPerRound") * round;

    private double Pressure(int round)
    {
        var points = rounds["pressure"]!.AsObject().Select(point => (round: int.Parse(point.Key), value: point.Value!.Number())).ToArray();
        var before = points.Last(point => point.round <= round);
        var after = points.FirstOrDefault(point => point.round > round, before);
        return after == before ? before.value : before.value + (after.value - before.value) * (round - before.round) / (after.round - before.round);
    }
}

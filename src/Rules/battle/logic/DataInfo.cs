namespace Ostrel;

/// <summary>
/// Rounds and prizes of the PK phases, as a table of their own would list them. No battle reads it: what a duel pays stands with its level in
/// "rounds.json", and <see cref="RoundPay"/> pays it.
/// </summary>
[FromData]
public sealed class DataInfo
{
    public int[] pkRound;
    public int[] pkGold;
}

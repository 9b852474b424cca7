namespace Ostrel;

/// <summary>Rounds and prizes of the PK phases.</summary>
[FromData]
public sealed class DataInfo
{
    public int[] pkRound;
    public int[] pkGold;
}

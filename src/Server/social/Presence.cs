namespace Ostrel.Server;

/// <summary>Who is here, as lists of people show it.</summary>
internal sealed class Presence(Sessions sessions, BattleService battles)
{
    public const byte Here = 1;
    private const byte Away = 0, Busy = 2;

    public bool IsHere(long player) => sessions.ClientOf(player)?.IsHere == true;

    public byte Of(long player) => !IsHere(player) ? Away : battles.Has(player) ? Busy : Here;
}

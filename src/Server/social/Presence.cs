namespace Ostrel.Server;

/// <summary>Who is here, as lists of people show it.</summary>
internal sealed class Presence(Sessions sessions, BattleService battles)
{
    private const byte Away = 0, Here = 1, Busy = 2;

    public byte Of(long player) => sessions.ClientOf(player)?.IsHere != true ? Away : battles.Has(player) ? Busy : Here;
}

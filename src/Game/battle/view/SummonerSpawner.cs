namespace Ostrel.Game;

/// <summary>The middle of the ground on which a seat's wood monsters wait to be sent.</summary>
public sealed partial class SummonerSpawner : Component
{
}

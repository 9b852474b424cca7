namespace Ostrel.Game;

/// <summary>Goods as a cell shows them.</summary>
/// <param name="spritName">Their picture.</param>
/// <param name="selfName">The key of what they are called.</param>
/// <param name="goodCount">0 where nobody knows yet how many.</param>
public sealed record BackpackInfo(string spritName, string selfName, int goodCount);

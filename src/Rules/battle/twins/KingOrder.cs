namespace Ostrel;

/// <summary>What somebody has a king do in a network battle. The server names the frame, so that all see the same fight.</summary>
/// <param name="frame">Of the round's fight; 0 for at once.</param>
/// <param name="target">Whom he is to fight; 0 for an order of another kind.</param>
/// <param name="skill">What he is to cast; none for an order of another kind.</param>
/// <param name="attackLevel">What he rises to; 0 for an order of another kind.</param>
/// <param name="isMine">The local player gave it.</param>
internal readonly record struct KingOrder(
    int round, int frame, int target = 0, string? kind = null, string? skill = null, AstarDef.V2 direction = default, byte attackLevel = 0, bool isMine = false);

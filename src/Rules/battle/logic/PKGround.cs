namespace Ostrel;

/// <summary>The ground of the PK, as the map lays it: where the sides meet, their camps, and the points between which the winners stroll.</summary>
public sealed record PKGround(V2 center, V2 east, V2 west, Func<AstarDef.PlaneGridRange> eastRange, Func<AstarDef.PlaneGridRange> westRange, V2[] wayPoints);

namespace Ostrel.Game;

/// <summary>Stands at a lane's end: creeps that come within ten world units of it on both axes have got through.</summary>
public sealed class LeakMonsterMonitor : Component;

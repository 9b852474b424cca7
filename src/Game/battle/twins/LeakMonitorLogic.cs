namespace Ostrel.Game;

/// <summary>Notices creeps that got through a lane and sends them on to the king.</summary>
public partial class LeakMonitorLogic
{
    public int creepLeakedRound(byte position) => throw new NotImplementedException();
}

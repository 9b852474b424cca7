namespace Ostrel.Game;

/// <summary>The local server: a logic behaviour that answers the battle's requests each logic frame.</summary>
public partial class ServerAgent : LogicBehaviour
{
    public BehaviourID logicBehaviourID() => BehaviourID.LeakMon;
    public void init(BattleManager bm) => throw new NotImplementedException();
    public void fixedUpdate(LogicObject owner) => throw new NotImplementedException();
    public void logicDestroy() => throw new NotImplementedException();
}

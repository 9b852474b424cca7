namespace Ostrel.Game;

/// <summary>The view of one player: binds a seat to its place on the map.</summary>
public partial class PlayerController : Component
{
    public Barrack[] barracks;
    public Player Data;
    public PlayerControllerLogic Logic;

    public Barrack[] getMyBarracks() => throw new NotImplementedException();
    public bool buildLumberjack() => throw new NotImplementedException();
    public bool isMyMonster(Monster m) => throw new NotImplementedException();
}

namespace Ostrel.Game;

/// <summary>Lets the player drag a fighter to another place of the build area.</summary>
public partial class AgentMoveController : Component
{
    public static bool isMoving { get => Battle.Current.isDragging; set => Battle.Current.isDragging = value; }

    /// <summary>Ends the move that is going on.</summary>
    public static void cancel() => isMoving = false;

    public Chassis chassis;
    public Barrack[] barracks;
    public bool offsetEnable { set => throw new NotImplementedException(); }
    public void initMoveController(Table table, string monsterName, Barrack[] barracks, Action<MoveDoneHandler> callback) => throw new NotImplementedException();
}

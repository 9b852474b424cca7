namespace Ostrel.Game;

/// <summary>Shared markers and effects of the players' views.</summary>
public partial class PlayersHelper : Component
{
    /// <summary>A ring as far as the unit strikes.</summary>
    public static void showRangeEfffect(Monster unit, float range)
    {
    }

    public static PlayersHelper Instance => throw new NotImplementedException();
    public void showMoveSelfEffectAt(Vector3 position) => throw new NotImplementedException();
    public void showMoveTargetEffectAt(Vector3 position) => throw new NotImplementedException();
}

namespace Ostrel.Game;

/// <summary>Stands in the way of others.</summary>
public interface INavigationObstacle
{
    bool Active { get; set; }
    float Radius { get; set; }
    float Height { get; set; }
}

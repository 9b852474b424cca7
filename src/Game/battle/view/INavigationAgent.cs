namespace Ostrel.Game;

/// <summary>Walks a figure over the ground to where it is told.</summary>
public interface INavigationAgent
{
    /// <summary>Off, it leaves the figure where it is.</summary>
    bool Active { get; set; }
    float Radius { get; }
    float Height { get; }

    /// <summary>Units a second.</summary>
    float Speed { get; }
    Vector3 Destination { get; set; }

    /// <summary>So near to it counts as there.</summary>
    float StoppingDistance { get; set; }
    float RemainingDistance { get; }

    /// <summary>Looks for its way anew.</summary>
    void ResetPath();
}

namespace Ostrel.Game;

/// <summary>One effect that shows the particles of a shared holder: where it is and how far it has played.</summary>
public interface IEffectProvider
{
    /// <summary>Steps of 0.025 seconds since it began.</summary>
    int stepIndex { get; }
    Vector3 position { get; }
    Quaternion rotation { get; }
    Vector3 originalPosition { get; }
    Quaternion origianlRotation { get; }

    /// <summary>How much larger than its template it shows; only for effects that play the same each time.</summary>
    Vector3 size => Vector3.One;
}

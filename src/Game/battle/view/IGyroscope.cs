namespace Ostrel.Game;

/// <summary>Tells how somebody holds the device.</summary>
public interface IGyroscope
{
    bool Enabled { get; set; }

    /// <summary>Seconds between two answers.</summary>
    float UpdateInterval { get; set; }

    Quaternion Attitude { get; }
}

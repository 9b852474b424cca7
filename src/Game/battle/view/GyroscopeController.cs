namespace Ostrel.Game;

/// <summary>Has the device tell how it is held, and lets its object turn meanwhile. Desks stand still: without a gyroscope only the turning is left.</summary>
public sealed class GyroscopeController : Component
{
    private const float UpdateInterval = 0.1f;

    private IGyroscope? gyroscope_;
    private float original_update_interval_;

    /// <summary>That of this machine; none where nothing is built in.</summary>
    public static IGyroscope? device { get; set; }

    public bool isGyroscopeSupport => gyroscope_ != null;

    /// <summary>How the device was held when this was switched on.</summary>
    [NoCaller("for devices that are tilted")]
    public Quaternion original_gyroscope_ { get; private set; } = Quaternion.Identity;

    public void InitGyroPara()
    {
        gyroscope_ = device;
        if (gyroscope_ != null)
        {
            (original_gyroscope_, original_update_interval_) = (gyroscope_.Attitude, gyroscope_.UpdateInterval);
            (gyroscope_.UpdateInterval, gyroscope_.Enabled) = (UpdateInterval, true);
        }
    }

    protected override void OnEnabled()
    {
        InitGyroPara();
        Get<TweenAngles>()?.Enabled = true;
    }

    protected override void OnDestroyed()
    {
        gyroscope_?.UpdateInterval = original_update_interval_;
        gyroscope_ = null;
    }
}

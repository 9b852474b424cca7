namespace Ostrel.Engine;

/// <summary>A named clip of a model and how it is being played.</summary>
[Authored]
public sealed class ClipState
{
    public string Name = "";
    public float Speed = 1;

    /// <summary>Seconds at normal speed; the motion's own unless it was set.</summary>
    [Authored]
    public float Length { get => field > 0 ? field : Motion?.Length ?? 0; set; }
    public float Time;

    /// <summary>Without one the clip only counts its time.</summary>
    public Motion? Motion;
    public bool Loop;

    /// <summary>From 0 to 1; cross-fades change it over time.</summary>
    public float Weight { get; internal set; }
    public bool Playing { get; internal set; }
    internal float FadeSpeed { get; set; }
}

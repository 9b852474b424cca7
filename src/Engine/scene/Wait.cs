namespace Ostrel.Engine;

/// <summary>What a routine may wait for. One object can serve again and again.</summary>
public abstract class Wait
{
    internal static readonly Wait NextFrame = new Pause(0);

    /// <summary>Until everything of the frame is drawn.</summary>
    public static Wait EndOfFrame { get; } = new Pause(0);

    /// <summary>Seconds of scaled game time.</summary>
    public static Wait Seconds(float seconds) => new Pause(seconds);
    public static Wait Until(Func<bool> condition) => new Condition(condition);
    public static Wait For(Request request) => new Condition(() => request.Done);

    internal abstract bool IsOver(float waited);

    private sealed class Pause(float seconds) : Wait
    {
        internal override bool IsOver(float waited) => waited >= seconds;
    }

    private sealed class Condition(Func<bool> condition) : Wait
    {
        internal override bool IsOver(float waited) => condition();
    }
}

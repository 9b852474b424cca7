namespace Ostrel.Engine;

/// <summary>Behaviour of a scene object. The hooks run in the order in which they stand here.</summary>
public abstract class Component
{
    public SceneObject Object => throw new NotImplementedException();
    public int Id => throw new NotImplementedException();
    public string Name => throw new NotImplementedException();
    public bool Enabled { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    protected internal virtual void OnCreated() { }
    protected internal virtual void OnEnabled() { }
    protected internal virtual void OnStarted() { }
    protected internal virtual void OnUpdate() { }
    protected internal virtual void OnLateUpdate() { }
    protected internal virtual void OnDisabled() { }
    protected internal virtual void OnDestroyed() { }

    public T? Get<T>() where T : class => throw new NotImplementedException();

    /// <summary>Runs to its first wait within the call. Waits: null or a number for the next frame, a <see cref="Wait"/>, another routine.</summary>
    public Routine StartRoutine(IEnumerator steps) => throw new NotImplementedException();
    public void StopRoutine(Routine routine) => throw new NotImplementedException();
    public void StopAllRoutines() => throw new NotImplementedException();

    public void Release() => throw new NotImplementedException();
    public void ReleaseNow() => throw new NotImplementedException();
}

/// <summary>A running routine; can be waited for by another one.</summary>
public sealed class Routine
{
    public bool Done => throw new NotImplementedException();
}

/// <summary>What a routine may wait for.</summary>
public abstract class Wait
{
    public static Wait EndOfFrame => throw new NotImplementedException();
    public static Wait Seconds(float seconds) => throw new NotImplementedException();
    public static Wait Until(Func<bool> condition) => throw new NotImplementedException();
    public static Wait For(Request request) => throw new NotImplementedException();
}

/// <summary>Work that goes on over frames: a bundle or a scene being loaded.</summary>
public abstract class Request
{
    public abstract bool Done { get; }
    public abstract float Progress { get; }
}

public static class Life
{
    /// <summary>False for null and for whatever was destroyed; may be asked from any thread.</summary>
    public static bool Alive([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this SceneObject? thing) => throw new NotImplementedException();
    public static bool Alive([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this Component? thing) => throw new NotImplementedException();
}

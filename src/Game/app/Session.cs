using System.Collections.Concurrent;

namespace Ostrel.Game;

/// <summary>
/// All that the screens keep of one login beside the account itself (<see cref="PlayerManager"/>). Static names all over the screens read
/// it here, so nothing has to be reset: what ends with the login is a part of this object, never a static field.
/// </summary>
/// <remarks>It begins when the login screen comes, so that the way in belongs to it, too.</remarks>
public sealed class Session
{
    private readonly ConcurrentDictionary<Type, object> parts = [];

    /// <summary>While another session runs.</summary>
    private (PlayerManager?, Player) account;

    public static Session Current { get; private set; } = new();

    /// <summary>Ends the session. The next one knows nothing of it.</summary>
    public static void StartAnew()
    {
        var ended = Current;
        Current = new Session();
        foreach (var part in ended.parts.Values.OfType<IDisposable>())
        {
            part.Dispose();
        }
    }

    /// <summary>Goes on with another login of this program. Returns the one that waits now.</summary>
    public static Session Switch(Session to)
    {
        var left = Current;
        left.account = PlayerManager.exchange(to.account);
        Current = to;
        return left;
    }

    /// <summary>The part begins anew when it is asked for again.</summary>
    public void Forget<T>()
    {
        if (parts.TryRemove(typeof(T), out var part))
        {
            (part as IDisposable)?.Dispose();
        }
    }

    /// <summary>The session's own object of a kind; made when it is first asked for.</summary>
    public T Part<T>() where T : class, new() => (T)parts.GetOrAdd(typeof(T), static _ => new T());
}

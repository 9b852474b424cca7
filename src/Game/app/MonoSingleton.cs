namespace Ostrel.Game;

/// <summary>Base of scene components of which exactly one instance may exist.</summary>
public abstract class MonoSingleton<T> : Component where T : MonoSingleton<T>, new()
{
    private static T? _instance;
    private bool initialized_;

    /// <summary>The registered instance; found in the scene, or created, on first use.</summary>
    public static T Instance
    {
        get
        {
            if (_instance.Alive())
            {
                return _instance;
            }

            var found = Scenes.Any<T>() ?? new SceneObject("Temp Instance of " + typeof(T).Name).Add<T>();
            found.register();
            return found;
        }
    }

    /// <summary>Runs once, when the instance is registered.</summary>
    public virtual void Init()
    {
    }

    protected override void OnCreated()
    {
        if (_instance.Alive() && _instance != this)
        {
            Object.Release();
            return;
        }

        register();
    }

    private void register()
    {
        _instance = (T)this;
        if (!initialized_)
        {
            initialized_ = true;
            Init();
        }
    }
}

/*
 * Toggles or sets the active state of one object, which OnCreated chooses and puts into its
 * initial state. Resetting tweens is separate and leaves that state alone.
 */
namespace Ostrel.Game;

/// <summary>Shows and hides an object.</summary>
public class UI_Switch : Component
{
    /// <summary>Its own object without one.</summary>
    public SceneObject _go;
    public bool initState = true;

    public void Switch() => _go.Active = !_go.Active;

    [NoCaller("for templates: a switch that others set")]
    public void SetDisabled() => _go.Active = false;

    [NoCaller("for templates: a switch that others set")]
    public void SetEnabled() => _go.Active = true;

    [NoCaller("for templates: a switch that others set")]
    public void SetTweenerReset()
    {
        // Searches below this component's own object, even when _go is another one.
        foreach (var tween in Object.GetAllInTree<Tween>(hiddenToo: true))
        {
            tween.Reset();
        }
    }

    protected override void OnCreated()
    {
        _go ??= Object;
        _go.Active = initState;
    }
}

namespace Ostrel.Game;

/// <summary>
/// Something with two states, each with what happens on the way into it. An object that belongs to one of them is shown when the way
/// there begins, and hidden when the way back has been seen.
/// </summary>
public class UI_ToggleTool : Component
{
    /// <summary>What to do at the start.</summary>
    public enum startTrigerType { None = 0, StartWithForward = 1, StartWithReverse = 2 }

    /// <summary>The state in which the object shows.</summary>
    public enum gameobjectStartState { None = 0, OnlyActiveOnForward = 1, OnlyActiveOnReverse = 2 }

    /// <summary>Whose handlers run: no toggle can be switched by them.</summary>
    public static UI_ToggleTool? current;

    public Handlers onGo = new(), onBack = new(), onDisableTarget = new();

    /// <summary>Its own object without one.</summary>
    public SceneObject? targetGo;
    public startTrigerType sttp;
    public gameobjectStartState at;

    public bool curState { get; private set; }

    private SceneObject target => targetGo ?? Object;

    public void PlayForward() => play(true, onGo, gameobjectStartState.OnlyActiveOnForward);

    public void PlayReverse() => play(false, onBack, gameobjectStartState.OnlyActiveOnReverse);

    [NoCaller("for templates: a switch that others set")]
    public void SwitchState()
    {
        if (curState)
        {
            PlayReverse();
        }
        else
        {
            PlayForward();
        }
    }

    [NoCaller("for templates: a switch that others set")]
    public void ResetAllTweener()
    {
        foreach (var tween in tweensOf(onGo).Concat(tweensOf(onBack)))
        {
            tween.Reset();
        }
    }

    protected override void OnCreated()
    {
        if (at != gameobjectStartState.None)
        {
            target.Active = at == gameobjectStartState.OnlyActiveOnReverse;
        }

        tweensOf(onGo).FirstOrDefault()?.Finished.Add(OnTweenerFinish);
        switch (sttp)
        {
            case startTrigerType.StartWithForward:
                PlayForward();
                break;
            case startTrigerType.StartWithReverse:
                PlayReverse();
                break;
        }
    }

    private void OnTweenerFinish()
    {
        if (at == (curState ? gameobjectStartState.OnlyActiveOnReverse : gameobjectStartState.OnlyActiveOnForward))
        {
            target.Active = false;
            onDisableTarget.Run(Object);
        }
    }

    private void play(bool forward, Handlers way, gameobjectStartState shownIn)
    {
        if (current.Alive())
        {
            return;
        }

        if (at == shownIn)
        {
            target.Active = true;
        }

        current = this;
        way.Run(Object);
        current = null;
        curState = forward;
    }

    /// <summary>The tweens that handlers play, in their order.</summary>
    private static IEnumerable<Tween> tweensOf(Handlers handlers) => handlers.Calls
        .Where(static call => call.Target.Alive())
        .Select(static call => call.Target!.Components.OfType<Tween>().FirstOrDefault(tween => call.Operation.StartsWith(tween.GetType().Name + ".")))
        .OfType<Tween>();
}

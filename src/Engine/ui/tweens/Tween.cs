namespace Ostrel.Engine;

/// <summary>
/// Changes something of its object over time. Playing goes on where it stands; while the object is inactive it waits. Each play
/// that reaches its end raises one finish event, in a later frame than the call.
/// </summary>
public abstract class Tween : Component
{
    private float waited;
    private bool begun, told;

    public float Duration = 0.3f;
    public float Delay;
    public Ease Curve = Ease.InOut;
    public TweenLoop Loop;

    /// <summary>Tweens can be played by this number.</summary>
    public int Group;

    /// <summary>Plays forward when it first becomes active.</summary>
    public bool PlaysAtOnce = true;

    /// <summary>Goes on at its pace while game time is slowed or stopped.</summary>
    public bool InRealTime = true;
    public Handlers Begun = new();
    public Handlers Finished = new();

    /// <summary>From 0 at its start to 1 at its end, before the curve.</summary>
    public float Progress { get; private set; }
    public bool Playing { get; private set; }
    public bool Forward { get; private set; } = true;

    public void PlayForward() => Play(forward: true);
    public void PlayReverse() => Play(forward: false);

    public void Play(bool forward)
    {
        (Forward, Playing, begun, told, waited) = (forward, true, false, true, 0);
        Enabled = true;
        Show();
    }

    /// <summary>From wherever it stands to the other end.</summary>
    public void Turn() => Play(Playing ? !Forward : Progress < 0.5f);

    /// <summary>Back to the start, where it rests.</summary>
    public void Reset()
    {
        (Progress, Playing, told, Forward) = (0, false, true, true);
        Show();
    }

    public void Restart()
    {
        Reset();
        PlayForward();
    }

    public void Stop() => (Playing, told) = (false, true);

    /// <summary>Plays all tweens below an object, itself included; with a group only those of it.</summary>
    public static void PlayAll(SceneObject tree, bool forward = true, int? group = null, bool hiddenToo = true) =>
        ForAll(tree, group, hiddenToo, tween => tween.Play(forward));

    public static void RestartAll(SceneObject tree, int? group = null, bool hiddenToo = true) =>
        ForAll(tree, group, hiddenToo, static tween => tween.Restart());

    protected internal override void OnCreated()
    {
        // What plays from the start must not show its end for one frame.
        if (!told && PlaysAtOnce && Enabled)
        {
            Play(forward: true);
        }
    }

    protected internal override void OnUpdate()
    {
        if (!Playing)
        {
            return;
        }

        var time = InRealTime ? Frame.RealDelta : Frame.Delta;
        if (!begun)
        {
            waited += time;
            if (waited < Delay)
            {
                return;
            }

            begun = true;
            time = Math.Min(time, waited - Delay);
            Begun.Run(Object);
        }

        var step = Duration > 0 ? time / Duration : 1;
        Progress += Forward ? step : -step;
        if (Loop == TweenLoop.Once ? Forward ? Progress >= 1 : Progress <= 0 : false)
        {
            Progress = Forward ? 1 : 0;
            Playing = false;
            Show();
            Finished.Run(Object);
            return;
        }

        if (Loop == TweenLoop.Again)
        {
            Progress -= MathF.Floor(Progress);
        }
        else if (Progress is > 1 or < 0)
        {
            (Progress, Forward) = (Math.Clamp(Progress > 1 ? 2 - Progress : -Progress, 0, 1), Progress < 0);
        }

        Show();
    }

    /// <summary>Sets what it changes; the share lies slightly beyond 0 to 1 with some curves.</summary>
    protected abstract void Show(float share);

    private void Show() => Show(Curve.At(Progress));

    private static void ForAll(SceneObject tree, int? group, bool hiddenToo, Action<Tween> order)
    {
        if (hiddenToo || tree.IsShown())
        {
            ForAllBelow(tree, group, hiddenToo, order);
        }
    }

    /// <summary>Effects ask for it with every blow, so it makes no list.</summary>
    private static void ForAllBelow(SceneObject tree, int? group, bool hiddenToo, Action<Tween> order)
    {
        for (var i = 0; i < tree.Components.Count; i++)
        {
            if (tree.Components[i] is Tween tween && (group == null || tween.Group == group))
            {
                order(tween);
            }
        }

        for (var i = 0; i < tree.Children.Count; i++)
        {
            if (hiddenToo || tree.Children[i].Active)
            {
                ForAllBelow(tree.Children[i], group, hiddenToo, order);
            }
        }
    }
}

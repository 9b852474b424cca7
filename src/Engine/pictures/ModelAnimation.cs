/*
 * Keeps the time and weight of a model's clips and moves them on with each frame. The public
 * methods only set clip states or fill the queue; the handler on Frame.Animating then calls
 * Advance and MoveBones for the enabled instances, which stand in a shared list. Advance changes
 * weights, wraps or ends clips and starts what is queued, and MoveBones blends what still plays
 * into the bones.
 */
namespace Ostrel.Engine;

/// <summary>Plays the named clips of a model.</summary>
public sealed partial class ModelAnimation : Component
{
    private static readonly List<ModelAnimation> working = new();
    private readonly Queue<(string Clip, float Seconds)> queued = new();

    public List<ClipState> Clips = new();

    /// <summary>The clip that plays when the object appears; none when empty.</summary>
    public string First = "";

    /// <summary>Whether clips go on while no renderer of the model is switched on.</summary>
    public bool RunsUnseen = true;

    static ModelAnimation() => Frame.Animating += static () =>
    {
        if (Camera.AllRest)
        {
            return;
        }

        for (var i = 0; i < working.Count; i++)
        {
            var animation = working[i];
            // RunsUnseen is asked first, which spares the search for a renderer. A skipped
            // animation keeps its times, weights and queue and goes on from there.
            if (!animation.RunsUnseen && !animation.Seen)
            {
                continue;
            }

            animation.Advance(Frame.Delta);
            animation.MoveBones();
        }
    };

    /// <summary>None for a clip that the model doesn't have.</summary>
    public ClipState? this[string clip]
    {
        get
        {
            // Asked with every blow, which must not cost an object for the question.
            foreach (var state in Clips)
            {
                if (state.Name == clip)
                {
                    return state;
                }
            }

            return null;
        }
    }

    public void Play(string clip) => CrossFade(clip, 0);

    /// <summary>Starts the clip while the others fade out. An unknown one changes nothing.</summary>
    public void CrossFade(string clip, float seconds = 0.3f)
    {
        queued.Clear();
        Start(clip, seconds);
    }

    /// <summary>The same when the clips that play now have ended.</summary>
    public void CrossFadeQueued(string clip, float seconds = 0.3f)
    {
        // A looping clip makes the new one wait here too, but only until the next Advance that
        // finds nothing but looping clips.
        if (Clips.Exists(static state => state.Playing))
        {
            queued.Enqueue((clip, seconds));
        }
        else
        {
            Start(clip, seconds);
        }
    }

    public void Stop()
    {
        queued.Clear();
        foreach (var state in Clips)
        {
            End(state);
        }
    }

    public bool IsPlaying(string clip) => this[clip] is { Playing: true };

    protected internal override void OnEnabled()
    {
        working.Add(this);
        if (First.Length > 0)
        {
            Play(First);
        }
    }

    protected internal override void OnDisabled() => working.Remove(this);

    private void Start(string clip, float seconds)
    {
        if (this[clip] is not { } wanted)
        {
            return;
        }

        foreach (var state in Clips)
        {
            // Without a fade the others end at once, which also keeps a zero out of the division
            // below.
            if (state != wanted && seconds <= 0)
            {
                End(state);
            }
            else if (state != wanted)
            {
                state.FadeSpeed = -1 / seconds;
            }
        }

        // A clip that still plays, even while it fades out, keeps its time, so asking for it again
        // doesn't restart it.
        if (!wanted.Playing)
        {
            wanted.Time = 0;
        }

        wanted.Playing = true;
        // In weight a second: a fade of 0.5 seconds gives 2, so a clip that starts at 0 has half
        // its weight after 0.25 seconds.
        wanted.FadeSpeed = seconds <= 0 ? 0 : 1 / seconds;
        if (seconds <= 0)
        {
            wanted.Weight = 1;
        }
    }

    private void Advance(float seconds)
    {
        foreach (var state in Clips)
        {
            if (!state.Playing)
            {
                continue;
            }

            state.Weight = Math.Clamp(state.Weight + state.FadeSpeed * seconds, 0, 1);
            state.Time += state.Speed * seconds;
            // The weight alone wouldn't do, as a clip that has just begun to fade in can stand at
            // 0 too.
            if (state.FadeSpeed < 0 && state.Weight == 0)
            {
                End(state);
            }
            else if (state.Time >= state.Length && state.Loop)
            {
                // Time 2.3 in a clip of length 1 goes on at 0.3. With length 0 the remainder would
                // be NaN.
                state.Time = state.Length > 0 ? state.Time % state.Length : 0;
            }
            else if (state.Time >= state.Length)
            {
                End(state);
            }
        }

        // Looping clips don't hold up the queue, as they don't end by themselves. Start is called
        // directly because CrossFade would clear the entries that still wait.
        if (queued.Count > 0 && !Clips.Exists(static state => state.Playing && !state.Loop))
        {
            var (clip, fade) = queued.Dequeue();
            Start(clip, fade);
        }
    }

    private static void End(ClipState state)
    {
        state.Playing = false;
        state.Weight = 0;
        state.FadeSpeed = 0;
    }
}

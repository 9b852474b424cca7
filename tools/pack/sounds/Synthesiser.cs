/*
 * Renders a recipe into one clip. PlayLayers turns the layers into moments, renders each as a Tone
 * and adds them up in a left and a right buffer; Finish changes these in place, and Render scales
 * them to the recipe's peak and cuts the quiet end. A loop's buffers are just as long as the loop,
 * and tones run over its end into its beginning. Random numbers have fixed seeds, taken from the
 * place of a layer or tone, so the order of both decides the result.
 */
namespace Ostrel.Pack;

/// <summary>Makes clips out of recipes, always the same one out of the same recipe.</summary>
internal static class Synthesiser
{
    private const int Rate = SoundClip.CommonRate;

    /// <summary>What follows is too quiet to be heard.</summary>
    private const float Silence = 0.0008f;

    internal static SoundClip Render(Recipe recipe)
    {
        // 16 beats at a tempo of 120 make 8 seconds of samples. Without a loop this is 0, which
        // the code below takes as the sign of a sound that ends.
        var loop = (int)MathF.Round(recipe.LoopBeats * recipe.SecondsPerBeat * Rate);
        var (left, right) = PlayLayers(recipe, loop);
        Finish(recipe, left, right: false, loop > 0);
        // In mono both buffers hold the same mix, so one is finished and serves for both.
        if (recipe.Stereo)
            Finish(recipe, right, right: true, loop > 0);
        else
            right = left;

        var peak = Math.Max(left.Max(MathF.Abs), right.Max(MathF.Abs));
        // A silent mix stays silent instead of being divided by 0.
        var gain = peak == 0 ? 0 : recipe.Peak / peak;
        var length = loop > 0 ? loop : Math.Max(FindEnd(left, peak), FindEnd(right, peak));
        var clip = new SoundClip(length, recipe.Stereo ? 2 : 1);
        for (var i = 0; i < length; i++)
        {
            // A sound that ends begins and ends at nothing.
            var fade = loop > 0 ? 1 : Math.Min(1, Math.Min(i / (0.0004f * Rate), (length - 1 - i) / (0.01f * Rate)));
            // The rise takes 0.4 milliseconds and the fall 10; a loop has neither, as it would be
            // heard at each return. In stereo left and right alternate.
            clip.Samples[i * clip.Channels] = left[i] * gain * fade;
            if (recipe.Stereo)
                clip.Samples[i * 2 + 1] = right[i] * gain * fade;
        }
        return clip;
    }

    private static (float[] Left, float[] Right) PlayLayers(Recipe recipe, int loop)
    {
        // AsOrdered ties each index, and so each seed, to the same tone however the threads run.
        var tones = recipe.Layers.SelectMany(layer => Moments(recipe, layer)).AsParallel().AsOrdered()
            .Select(static (moment, index) => (moment, Samples: new Tone(moment.Layer, moment.Pitch, moment.Length, moment.Detune, new Random(index)).Render())).ToArray();

        var echo = recipe.Room > 0 ? (int)(recipe.RoomSeconds * Rate) : 0;
        var whole = loop > 0 ? loop : tones.Select(static tone => (int)(tone.moment.Start * Rate) + tone.Samples.Length).DefaultIfEmpty(1).Max() + echo;
        var (left, right) = (new float[whole], new float[whole]);
        foreach (var (moment, samples) in tones)
        {
            var side = recipe.Stereo ? moment.Side : 0;
            // The far ear gets less and the near one no more: a side of 0.5 gives 0.5 left and 1
            // right.
            var (toLeft, toRight) = (moment.Gain * Math.Min(1, 1 - side), moment.Gain * Math.Min(1, 1 + side));

            // What still sounds at a loop's end goes on at its beginning.
            var at = (int)(moment.Start * Rate) % whole;
            foreach (var level in samples)
            {
                left[at] += level * toLeft;
                right[at] += level * toRight;
                at = at + 1 < whole ? at + 1 : 0;
            }
        }
        return (left, right);
    }

    private static IEnumerable<Moment> Moments(Recipe recipe, Layer layer)
    {
        var beat = recipe.SecondsPerBeat;
        // The notes below are drawn lazily, so reading the sequence a second time would give other
        // loudnesses.
        var random = new Random(recipe.Layers.IndexOf(layer));

        // No player hits every note alike.
        var moments = layer.Tune.Beats > 0
            ? layer.Tune.Notes.Select(note => new Moment(layer, note.Start * beat, note.Length * beat, note.Pitch, note.Loudness * (0.9f + 0.1f * random.NextSingle())))
            : layer.Moments.Select(moment => new Moment(layer, moment.Time, 0, 0, moment.Loudness));
        // Three players share a note. At side 0.5 they stand at -0.1, 0.5 and 1, and with gains of
        // 0.6 their powers add up to 3 * 0.36, about that of one.
        return layer.Spread == 0 ? moments : moments.SelectMany(static moment => new[] { -1, 0, 1 }.Select(player => moment with
        {
            Detune = player * moment.Layer.Spread,
            Side = Math.Clamp(moment.Side + player * 0.6f, -1, 1),
            Gain = moment.Gain * 0.6f,
        }));
    }

    /// <summary>Adds the room and takes away what no one hears. A loop passes twice, so that it begins in its own echo.</summary>
    private static void Finish(Recipe recipe, float[] samples, bool right, bool loops)
    {
        var room = new Room(recipe.RoomSeconds, right);
        var rumble = new Filter();
        rumble.Set(28);
        if (loops)
        {
            // The results are dropped; only what room and filter remember counts.
            foreach (var level in samples)
            {
                room.Next(level);
                rumble.Above(level);
            }
        }

        for (var i = 0; i < samples.Length; i++)
        {
            var echo = recipe.Room > 0 ? room.Next(samples[i]) * recipe.Room : 0;
            samples[i] = rumble.Above(samples[i] + echo);
        }
    }

    /// <summary>
    /// Gives a length, not an index, and at least a fiftieth of a second.
    /// </summary>
    private static int FindEnd(float[] samples, float peak) =>
        Math.Max(Rate / 50, Array.FindLastIndex(samples, level => Math.Abs(level) > peak * Silence) + 1);

    /// <summary>One tone of a layer: when and how one player plays it.</summary>
    private sealed record Moment(Layer Layer, float Start, float Length, float Pitch, float Loudness)
    {
        internal float Detune { get; init; }
        internal float Side { get; init; } = Layer.Side;
        /// <summary>
        /// Squared, so a loudness of 0.5 gives 0.25. A copy made by "with" keeps the gain it is
        /// given.
        /// </summary>
        internal float Gain { get; init; } = Loudness * Loudness;
    }
}

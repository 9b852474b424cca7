/*
 * Reads lines of notes into one flat list with times in beats. Add splits a line into words, one
 * Play walks through them and calls itself for each round of a bracket, and the other adds the
 * notes of a single word. Beats is both the length so far and the start of the next note; it and
 * the last length carry over from line to line.
 */
namespace Ostrel.Pack;

/// <summary>A note of a tune. Times are in beats; a pitch of 0 is the instrument's own.</summary>
internal readonly record struct Note(float Start, float Length, float Pitch, float Loudness);

/// <summary>What one instrument plays: lines like "c4:1.5 e4+g4:0.5 - x! | 2( d4 a3 )", each behind the one before.</summary>
internal sealed class Tune
{
    /// <summary>
    /// The place of a letter is its distance from c in semitones, with spaces for the black keys: e
    /// is 4, f is 5, a is 9.
    /// </summary>
    private const string Letters = "c d ef g a b";
    private const float Accent = 1.2f;

    private readonly List<Note> notes = new();
    /// <summary>
    /// Holds until a word gives another: in "c4:2 d4" both last 2 beats.
    /// </summary>
    private float length = 1;

    internal IReadOnlyList<Note> Notes => notes;
    internal float Beats { get; private set; }

    internal void Add(string line)
    {
        var next = 0;
        Play(line.Replace("(", " ( ").Replace(")", " ) ").Split(' ', StringSplitOptions.RemoveEmptyEntries), ref next, inside: false);
    }

    /// <summary>In vibrations a second: a4 is 440.</summary>
    internal static float PitchOf(string name)
    {
        var shift = name.Length > 2 ? name[1] switch { '#' => 1, 'b' => -1, _ => 0 } : 0;
        var letter = name.Length > 1 && name[0] != ' ' ? Letters.IndexOf(name[0]) : -1;
        if (letter < 0 || !int.TryParse(name[(shift == 0 ? 1 : 2)..], out var octave) || octave is < 0 or > 9)
        {
            throw new FormatException($"'{name}' is no note; notes are like c4, f#3 or bb5");
        }

        // For f#3 this is 5 + 1 - 9 = -3 semitones and -1 octave, about 185.
        return 440 * MathF.Pow(2, (letter + shift - 9) / 12f + octave - 4);
    }

    private void Play(string[] words, ref int next, bool inside)
    {
        while (next < words.Length)
        {
            var word = words[next++];
            if (word == ")")
            {
                if (inside)
                {
                    return;
                }

                throw new FormatException("has a ')' without its '('");
            }

            if (next < words.Length && words[next] == "(")
            {
                var first = next + 1;
                // Each round reads the same words again from behind the bracket. A count below 1
                // plays once.
                for (var times = Math.Max(1, (int)Curve.Number(word)); times > 0; times--)
                {
                    next = first;
                    Play(words, ref next, inside: true);
                }
            }
            else if (word != "|")
            {
                Play(word);
            }
        }

        if (inside)
        {
            throw new FormatException("has a '(' without its ')'");
        }
    }

    private void Play(string word)
    {
        var parts = word.Replace("!", "").Split(':');
        if (parts.Length > 1)
        {
            length = Curve.Number(parts[1]);
        }

        if (length <= 0)
        {
            throw new FormatException($"'{word}' lasts no time");
        }

        if (parts[0] != "-")
        {
            foreach (var name in parts[0].Split('+'))
            {
                // Notes joined by "+" start together, as Beats moves only after them.
                notes.Add(new Note(Beats, length, name == "x" ? 0 : PitchOf(name), word.Contains('!') ? Accent : 1));
            }
        }

        Beats += length;
    }
}

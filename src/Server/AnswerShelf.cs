namespace Ostrel.Server;

/// <summary>
/// Where answers lie until nobody can ask for them again. Thousands come and go in a second. Made anew each time, they would die just old
/// enough for every collection of memory to have moved them, while everybody waits. So their places are used again. Only the command thread may.
/// </summary>
internal sealed class AnswerShelf
{
    /// <summary>Longer answers are rare and get a place of their own.</summary>
    private const int LongestShared = 2048;
    private const int Step = 64;

    /// <summary>Free places, by their size in steps.</summary>
    private readonly Stack<byte[]>[] free = [.. Enumerable.Range(0, (LongestShared / Step) + 1).Select(static _ => new Stack<byte[]>())];

    public Answer Put(ReadOnlySpan<byte> content)
    {
        var steps = StepsOf(content.Length);
        var place = steps >= free.Length ? new byte[content.Length] : free[steps].TryPop(out var used) ? used : new byte[steps * Step];
        content.CopyTo(place);
        return new Answer(place, content.Length);
    }

    /// <summary>The answer must not be read any more.</summary>
    public void Clear(Answer answer)
    {
        if (answer.Place is { } place && StepsOf(answer.Length) is var steps && steps < free.Length)
        {
            free[steps].Push(place);
        }
    }

    private static int StepsOf(int length) => (length + Step - 1) / Step;

    /// <param name="Place">None while the command is still being worked on.</param>
    internal readonly record struct Answer(byte[]? Place, int Length)
    {
        public byte[]? ToArray() => Place?.AsSpan(0, Length).ToArray();
    }
}

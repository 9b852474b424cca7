using Ostrel.Server;

namespace Ostrel.Game.Tests;

public sealed class AnswerShelfTests
{
    /// <summary>Answers grow with what a player owns, so those of a later hour must find room where shorter ones have lain.</summary>
    [Fact]
    public void Answers_of_any_length_come_back_whole_and_take_the_room_of_those_that_have_gone()
    {
        const int Kept = 100, Longest = 3000;
        var shelf = new AnswerShelf();
        var lying = new Queue<(AnswerShelf.Answer Answer, byte[] Content)>();
        for (var length = 0; length < Longest; length++)
        {
            var content = Enumerable.Range(length, length).Select(static i => (byte)i).ToArray();
            lying.Enqueue((shelf.Put(content), content));
            if (lying.Count > Kept)
            {
                var (answer, expected) = lying.Dequeue();
                Assert.Equal(expected, shelf.Read(answer));
                shelf.Clear(answer);
            }
        }

        Assert.InRange(shelf.Blocks * 128, 1, 2 * Kept * Longest);
        Assert.Null(shelf.Read(default));
    }
}

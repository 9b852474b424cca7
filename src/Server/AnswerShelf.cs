using System.Runtime.InteropServices;

namespace Ostrel.Server;

/// <summary>
/// Where answers lie until nobody can ask for them again: hundreds of thousands, of which thousands come and go in a second. Each collection
/// of memory looks at all that is new or changed while everybody waits, so none of them is an object of its own. They lie in blocks of a few
/// large pages, which are used again. Only the command thread may.
/// </summary>
internal sealed class AnswerShelf
{
    /// <summary>Most answers tell little.</summary>
    private const int BlockLength = 128;

    /// <summary>Each block begins with the number of the next.</summary>
    private const int Payload = BlockLength - sizeof(int);

    /// <summary>A page of more than 85,000 bytes would call for a collection of everything, the more so the more of them are made.</summary>
    private const int BlocksOfPage = 512;

    private readonly List<byte[]> pages = [];

    /// <summary>The first of all free blocks; 0 when there is none.</summary>
    private int free;

    /// <summary>How many blocks there are, used or free.</summary>
    public int Blocks => pages.Count * BlocksOfPage;

    public Answer Put(ReadOnlySpan<byte> content)
    {
        // From its end, as each block has to know the next one.
        var next = 0;
        for (var start = Math.Max(0, content.Length - 1) / Payload * Payload; start >= 0; start -= Payload)
        {
            if (free == 0)
            {
                AddPage();
            }

            var number = free;
            var block = Block(number);
            free = MemoryMarshal.Read<int>(block);
            MemoryMarshal.Write(block, next);
            content[start..Math.Min(start + Payload, content.Length)].CopyTo(block[sizeof(int)..]);
            next = number;
        }

        return new Answer(next, content.Length);
    }

    /// <summary>None while the command is still being worked on.</summary>
    public byte[]? Read(Answer answer)
    {
        if (answer.First == 0)
        {
            return null;
        }

        var content = new byte[answer.Length];
        var number = answer.First;
        for (var rest = content.AsSpan(); !rest.IsEmpty; rest = rest[Math.Min(Payload, rest.Length)..])
        {
            var block = Block(number);
            block.Slice(sizeof(int), Math.Min(Payload, rest.Length)).CopyTo(rest);
            number = MemoryMarshal.Read<int>(block);
        }

        return content;
    }

    /// <summary>The answer must not be read any more.</summary>
    public void Clear(Answer answer)
    {
        for (var number = answer.First; number != 0;)
        {
            var block = Block(number);
            var next = MemoryMarshal.Read<int>(block);
            MemoryMarshal.Write(block, free);
            (free, number) = (number, next);
        }
    }

    /// <summary>Blocks count from 1.</summary>
    private Span<byte> Block(int number) => pages[(number - 1) / BlocksOfPage].AsSpan((number - 1) % BlocksOfPage * BlockLength, BlockLength);

    private void AddPage()
    {
        var before = Blocks;
        pages.Add(new byte[BlocksOfPage * BlockLength]);
        for (var number = before + BlocksOfPage; number > before; number--)
        {
            MemoryMarshal.Write(Block(number), free);
            free = number;
        }
    }

    /// <param name="First">Its first block; 0 while the command is still being worked on.</param>
    internal readonly record struct Answer(int First, int Length);
}

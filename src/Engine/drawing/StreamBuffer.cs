using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ostrel.Engine;

/// <summary>Records that are written anew for each use, like the interface's quads. It grows as needed and keeps its room.</summary>
internal sealed class StreamBuffer<T>(BufferTargetARB target) where T : unmanaged
{
    private T[] records = new T[256];
    private uint name;
    private int room;

    internal int Count { get; private set; }
    internal uint Name => name != 0 ? name : name = GraphicsCard.Gl.GenBuffer();

    /// <summary>Room for more records; valid until the next call.</summary>
    internal Span<T> Add(int count)
    {
        if (Count + count > records.Length)
        {
            Array.Resize(ref records, Math.Max(Count + count, records.Length * 2));
        }

        var added = records.AsSpan(Count, count);
        Count += count;
        return added;
    }

    internal ReadOnlySpan<T> All => records.AsSpan(0, Count);
    internal ref T Add() => ref MemoryMarshal.GetReference(Add(1));
    internal void Clear() => Count = 0;

    /// <summary>Brings the records to the card. The card may still be drawing the former ones, so it gets fresh memory.</summary>
    internal unsafe void Upload()
    {
        var gl = GraphicsCard.Gl;
        gl.BindBuffer(target, Name);
        room = Math.Max(room, records.Length);
        gl.BufferData(target, (nuint)(room * Unsafe.SizeOf<T>()), null, BufferUsageARB.StreamDraw);
        fixed (T* first = records)
        {
            gl.BufferSubData(target, 0, (nuint)(Count * Unsafe.SizeOf<T>()), first);
        }
    }
}

using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;

namespace Ostrel.Engine;

/// <summary>Figures of the same build walk and fall alike: what more than half of their clips hold is there already.</summary>
internal sealed class SharedPoses : IEqualityComparer<Pose[]>
{
    private static readonly ConcurrentDictionary<Pose[], Pose[]> known = new(new SharedPoses());

    /// <summary>The same poses, from any thread. Nobody may change them.</summary>
    internal static Pose[] Of(Pose[] poses) => known.GetOrAdd(poses, poses);

    public bool Equals(Pose[]? one, Pose[]? other) => Bytes(one).SequenceEqual(Bytes(other));

    public int GetHashCode([DisallowNull] Pose[] poses)
    {
        var hash = new HashCode();
        hash.AddBytes(Bytes(poses));
        return hash.ToHashCode();
    }

    private static ReadOnlySpan<byte> Bytes(Pose[]? poses) => MemoryMarshal.AsBytes<Pose>(poses);
}


/*
 * Defines the integer point used for positions and offsets, with exact comparison by both
 * coordinates; sums and differences stay in 32 bits, while squared distances are computed in 64.
 */
namespace Ostrel;

public static partial class AstarDef
{
    /// <summary>A point of the battle on the ground, in thousandths of a world unit.</summary>
    public struct V2 : IEquatable<V2>
    {
        public int x;
        public int z;

        public V2(int x, int z)
        {
            this.x = x;
            this.z = z;
        }

        public void reset()
        {
            x = 0;
            z = 0;
        }

        public static bool operator ==(V2 a, V2 b) => a.x == b.x && a.z == b.z;
        public static bool operator !=(V2 a, V2 b) => a.x != b.x || a.z != b.z;
        public static V2 operator +(V2 a, V2 b) => new(a.x + b.x, a.z + b.z);
        public static V2 operator -(V2 a, V2 b) => new(a.x - b.x, a.z - b.z);

        /// <summary>Squared distance between two points; 32 bits do not hold it.</summary>
        public static long distSquare(V2 a, V2 b)
        {
            // Widened before subtracting, so the products are 64-bit too: 50000 apart on one axis
            // already gives 2,500,000,000, above int.MaxValue.
            var x = (long)a.x - b.x;
            var z = (long)a.z - b.z;
            return x * x + z * z;
        }

        public readonly bool Equals(V2 other) => this == other;
        public override readonly bool Equals(object? obj) => obj is V2 other && this == other;
        /// <summary>
        /// Points within the same whole unit share a hash and are told apart by Equals: (1200,
        /// 3400) and (1900, 3000) both give 65539.
        /// </summary>
        public override readonly int GetHashCode() => ((x / 1000) << 16) | ((z / 1000) & 0xFFFF);
        public override readonly string ToString() => x + "_" + z;
    }
}

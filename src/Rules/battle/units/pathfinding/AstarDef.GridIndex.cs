
namespace Ostrel;

public static partial class AstarDef
{
    /// <summary>A cell of the grid: its column x and its row z.</summary>
    [System.Runtime.InteropServices.StructLayout(System.Runtime.InteropServices.LayoutKind.Sequential)]
    public struct GridIndex : IEquatable<GridIndex>
    {
        public short x;
        public short z;

        public GridIndex(int x, int z)
        {
            this.x = (short)x;
            this.z = (short)z;
        }

        public static bool operator ==(GridIndex a, GridIndex b) => a.x == b.x && a.z == b.z;
        public static bool operator !=(GridIndex a, GridIndex b) => a.x != b.x || a.z != b.z;

        /// <summary>The cell as one number: the column in the low half, the row in the high half.</summary>
        public readonly int toInt() => (z << 16) | (ushort)x;

        /// <summary>For sets and the like, which would box both cells otherwise.</summary>
        public readonly bool Equals(GridIndex other) => this == other;

        public override readonly bool Equals(object? obj)
        {
            Logger.Assert(false, "Use ==");
            return obj is GridIndex other && this == other;
        }

        public override readonly int GetHashCode() => (x << 16) | (z & 0xFFFF);
        public override readonly string ToString() => x + "_" + z;
    }
}

/*
 * Keeps a ribbon as parallel arrays, in which place p owns corners 2p and 2p + 1. The trail asks
 * for arrays of the right length, sets each place in turn, and build then turns the result into a
 * mesh. Ribbons can be merged before that, to be drawn as one.
 */
namespace Ostrel.Game;

// The ribbon as whoever moves the point gets it, alone or together with others.
public sealed partial class PathTrailRenderer
{
    /// <summary>A ribbon, or several as one: two corners at each place of the way.</summary>
    public sealed class MeshData
    {
        public Vector3[] vertices = [];
        public int[] triangles = [];
        public Vector4[] colors = [];
        public Vector2[] uvs = [];

        public static MeshData Create() => new();

        /// <summary>Adds a ribbon to another one.</summary>
        public static void Merge(MeshData item, ref MeshData data)
        {
            // Taken before the vertices grow, since the added triangles count their corners from
            // 0: behind 4 corners, corner 1 becomes 5.
            var before = data.vertices.Length;
            data.vertices = [.. data.vertices, .. item.vertices];
            data.colors = [.. data.colors, .. item.colors];
            data.uvs = [.. data.uvs, .. item.uvs];
            data.triangles = [.. data.triangles, .. item.triangles.Select(corner => corner + before)];
        }

        [NoCaller("for trails that are drawn in one")]
        public static void Merge(MeshData[] items, ref MeshData data)
        {
            foreach (var item in items)
            {
                Merge(item, ref data);
            }
        }

        [NoCaller("for trails that are drawn in one")]
        public void Reset() => (vertices, triangles, colors, uvs) = ([], [], [], []);

        /// <summary>
        /// Triangles are complete here, while corners stay zero until set fills them. Fewer than
        /// two places give no triangles; without the Max, 0 places would ask for -6.
        /// </summary>
        internal static MeshData of(int places)
        {
            MeshData ribbon = new()
            {
                vertices = new Vector3[places * 2],
                colors = new Vector4[places * 2],
                uvs = new Vector2[places * 2],
                triangles = new int[Math.Max(0, places - 1) * 6],
            };
            for (var place = 1; place < places; place++)
            {
                var corner = place * 2;
                // Two triangles fill the gap to the place before. Place 1 gives 0, 1, 2 and 3, 2,
                // 1: they share the edge 1-2 and wind the same way, so both face the same side.
                ReadOnlySpan<int> between = [corner - 2, corner - 1, corner, corner + 1, corner, corner - 1];
                between.CopyTo(ribbon.triangles.AsSpan((place - 1) * 6));
            }

            return ribbon;
        }

        /// <summary>
        /// The right edge must take the even corner, as the triangles rely on that order.
        /// </summary>
        internal void set(int place, Vector3 right, Vector3 left, Vector4 colour, float along)
        {
            var corner = place * 2;
            (vertices[corner], vertices[corner + 1]) = (right, left);
            colors[corner] = colors[corner + 1] = colour;
            (uvs[corner], uvs[corner + 1]) = (new Vector2(along, 0), new Vector2(along, 1));
        }

        internal Mesh build() => new()
        {
            Name = "Trail",
            Positions = vertices,
            Normals = [.. vertices.Select(static _ => Vector3.UnitY)],
            Colours = colors,
            TextureCoordinates = uvs,
            Triangles = triangles,
        };
    }
}

namespace Ostrel.Game;

/// <summary>A flat grid of small squares below its object.</summary>
public sealed class CreatePlane : Component
{
    /// <summary>Corners in a world unit.</summary>
    private const float Fine = 10;

    /// <summary>Corners in a row, and rows.</summary>
    public int lengthX = 50, lengthY = 50;
    public Material mat;

    /// <summary>Its height.</summary>
    public float levelYPosition;

    protected override void OnStarted() => Create();

    public void Create()
    {
        var (corners, places) = (new Vector3[lengthX * lengthY], new Vector2[lengthX * lengthY]);
        List<int> triangles = [];
        for (var corner = 0; corner < corners.Length; corner++)
        {
            var (row, column) = Math.DivRem(corner, lengthX);
            corners[corner] = new Vector3(column / Fine, levelYPosition, row / Fine);
            places[corner] = new Vector2(column / (lengthX - 1f), row / (lengthY - 1f));
            if (column < lengthX - 1 && row < lengthY - 1)
            {
                var next = corner + lengthX;
                triangles.AddRange([corner, next + 1, corner + 1, corner, next, next + 1]);
            }
        }

        var renderer = new SceneObject("Plane", Object).Add<MeshRenderer>();
        renderer.SharedMaterial = mat;
        renderer.Mesh = new Mesh
        {
            Name = "Plane",
            Positions = corners,
            Normals = [.. corners.Select(static _ => Vector3.UnitY)],
            TextureCoordinates = places,
            Triangles = [.. triangles],
        };
    }
}

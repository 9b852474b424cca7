namespace Ostrel.Engine;

/// <summary>
/// What a surface looks like: a shader by name with its values. An unknown shader draws as the plain diffuse one. Things that
/// share a mesh and a material are drawn together.
/// </summary>
public sealed class Material : Asset
{
    private static readonly Dictionary<string, Material> kept = new();
    private Dictionary<string, Vector4>? vectors;
    private Dictionary<string, Texture?>? textures;

    /// <summary>
    /// Diffuse, DoubleSideDiffuse, DecalTexture (lies on other surfaces), Unlit, Transparent or Additive. A diffuse material
    /// whose colour is see-through is drawn so.
    /// </summary>
    public string Shader
    {
        get;
        set
        {
            field = value;
            Surface = Surface.Find(value);
        }
    } = "";

    internal Surface Surface { get; private set; } = Surface.Find("");

    /// <summary>Multiplies the texture and the mesh's own colours.</summary>
    public Vector4 Colour = Vector4.One;
    public Texture? Texture;

    /// <summary>Texture coordinates are multiplied by the scale, then moved by the offset.</summary>
    public Vector2 TextureScale = Vector2.One;
    public Vector2 TextureOffset;

    /// <summary>Whether faces that look away are left out. Off for cloth, leaves and other thin things.</summary>
    public bool Culling = true;

    static Material() => Register(Find);

    /// <summary>Files can use a kept material by its name.</summary>
    public static void Keep(Material material) => kept[material.Name] = material;

    /// <summary>Light that comes from the surface itself, as when something was hit: 0 for none, 1 for white.</summary>
    public float Glow;

    /// <summary>Named values for shaders that take more; zero when never set.</summary>
    public Vector4 GetVector(string name) => name == "Colour" ? Colour : vectors?.GetValueOrDefault(name) ?? default;

    public void SetVector(string name, Vector4 value)
    {
        if (name == "Colour")
            Colour = value;
        else
            (vectors ??= new Dictionary<string, Vector4>())[name] = value;
    }

    public float GetFloat(string name) => GetVector(name).X;
    public void SetFloat(string name, float value) => SetVector(name, new Vector4(value));
    public Texture? GetTexture(string name) => name == "Texture" ? Texture : textures?.GetValueOrDefault(name);

    public void SetTexture(string name, Texture? value)
    {
        if (name == "Texture")
            Texture = value;
        else
            (textures ??= new Dictionary<string, Texture?>())[name] = value;
    }

    public Material Copy()
    {
        var copy = (Material)MemberwiseClone();
        copy.vectors = vectors == null ? null : new Dictionary<string, Vector4>(vectors);
        copy.textures = textures == null ? null : new Dictionary<string, Texture?>(textures);
        return copy;
    }

    /// <summary>Every named value as the uniform of its name.</summary>
    internal void BringTo(ShaderProgram program, int firstUnit)
    {
        program.Set("Colour", Colour);
        foreach (var (name, value) in vectors ?? [])
            program.Set(name, value);
        foreach (var (name, texture) in textures ?? [])
        {
            CardTexture.Of(texture).Array.Bind(firstUnit);
            program.Set(name, firstUnit++);
        }
    }

    /// <summary>A kept one, or else a plain one from a colour like "#88aa44" or the name of a shader.</summary>
    private static Material? Find(string name)
    {
        if (kept.TryGetValue(name, out var material))
            return material;
        if (name.StartsWith('#'))
            material = new Material { Name = name, Colour = (Vector4)TextValue.Read(name, typeof(Vector4)) };
        else if (Surface.Knows(name))
            material = new Material { Name = name, Shader = name };
        else
            return null;
        return kept[name] = material;
    }
}

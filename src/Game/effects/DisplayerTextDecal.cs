namespace Ostrel.Game;

/// <summary>Lays the text of its object on the ground, faint enough not to be taken for a unit.</summary>
public sealed class DisplayerTextDecal : Component
{
    private const float Above = 0.1f;

    private static readonly Vector4 default_color_ = new(1, 1, 1, 0.5f);

    private Renderer? renderer_;

    /// <summary>Once; the first colour stays.</summary>
    public void initComponent(Vector4 textColor)
    {
        if (renderer_ == null)
        {
            renderer_ = Need<Renderer>();
            renderer_.Material = new Material { Name = "Ground text", Shader = "DecalTexture", Texture = renderer_.SharedMaterial?.Texture, Colour = textColor };
        }
    }

    protected override void OnCreated()
    {
        Object.Position += new Vector3(0, Above, 0);
        Get<TextMesh>()?.Text = "";
        initComponent(default_color_);
    }
}

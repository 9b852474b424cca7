namespace Ostrel.Game;

/// <summary>
/// Dims the farm around the bed that its guide speaks of, and goes as soon as the player begins: his first touch reaches what lies below.
/// </summary>
public class guide_btl_2 : Component
{
    /// <summary>The mask is a square with the bed in its middle. It reaches beyond the edges of every screen.</summary>
    private const int Side = 4500, Pixels = 512, Channels = 4;

    /// <summary>How soft the edge of the light is, as a share of the side.</summary>
    private const float RadiusGlow = 0.024f;

    public TextureImage goTexture;

    /// <summary>What the hand carries: the seed that lies first.</summary>
    public Image seed;
    public Vector4 maskColor = new(0, 0, 0, 0.6f);

    /// <summary>Half the width and half the height of what stays light.</summary>
    public float r = 80, h = 80;

    private bool isReady;

    public void OnClick()
    {
        if (UI_PrefabMgr.getWndVisable(WND.EQUIPMENT))
        {
            UI_PrefabMgr.destroyWnd(WND.GUIDE_PLANTING);
        }
    }

    protected override void OnCreated()
    {
        var pixels = new byte[Pixels * Pixels * Channels];
        var (rx, ry) = (r / Side, h / Side);
        for (var i = 0; i < Pixels * Pixels; i++)
        {
            var place = new Vector2(i % Pixels + 0.5f, i / Pixels + 0.5f) / Pixels - new Vector2(0.5f);
            var outside = ((place / new Vector2(rx, ry)).Length() - 1) * Math.Min(rx, ry);
            var dark = maskColor with { W = maskColor.W * Math.Clamp(outside / RadiusGlow, 0, 1) };
            for (var channel = 0; channel < Channels; channel++)
            {
                pixels[i * Channels + channel] = (byte)(dark[channel] * byte.MaxValue);
            }
        }

        goTexture.Texture = new Texture(Pixels, Pixels, pixels);
        if (UI_TolvManager._instance.allSeed is [var first, ..])
        {
            seed.Picture = first.name;
        }
    }

    protected override void OnUpdate()
    {
        if (Touches.Count == 0)
        {
            // The touch that led here doesn't count.
            isReady = true;
        }
        else if (isReady)
        {
            OnClick();
        }
    }
}

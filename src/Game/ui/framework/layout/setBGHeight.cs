namespace Ostrel.Game;

/// <summary>Makes a ground as high as what stands on it.</summary>
public class setBGHeight : Component
{
    private const float Margin = 50;

    public Label top, bottom;

    /// <summary>The ground is never lower than this, if all has room there.</summary>
    public Widget container;

    protected override void OnEnabled()
    {
        var needed = top.Height + bottom.Height;
        Need<Image>().Height = container.Height >= needed ? container.Height : needed + Margin;
    }
}

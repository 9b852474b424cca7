namespace Ostrel.Game;

/// <summary>Writes a VIP level on its label.</summary>
public class VipNSet : Component
{
    public int vipN;

    protected override void OnStarted() => Need<Label>().Text = VipProgress.NameOf(vipN);
}

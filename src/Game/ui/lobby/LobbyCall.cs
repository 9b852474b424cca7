namespace Ostrel.Game;

/// <summary>Of all that waits for the player one thing calls him: its picture hops now and then. The next one calls when he has been there.</summary>
public class LobbyCall : Component
{
    private const float Every = 3, HopSeconds = 0.35f, Height = 14;
    private const int Hops = 2;

    /// <summary>Red dots beside their pictures, the most pressing first.</summary>
    public SceneObject[] dots = [];

    private SceneObject? calling;
    private Vector3 rest;
    private float time_;

    protected override void OnUpdate()
    {
        var next = Array.Find(dots, static dot => dot.ActiveInTree)?.Parent!.Child("Picture");
        if (next != calling)
        {
            if (calling != null)
            {
                calling.LocalPosition = rest;
            }

            (calling, rest, time_) = (next, next?.LocalPosition ?? default, 0);
        }

        if (calling != null)
        {
            time_ = (time_ + Frame.Delta) % Every;
            var height = time_ < Hops * HopSeconds ? MathF.Abs(MathF.Sin(time_ / HopSeconds * MathF.PI)) * Height : 0;
            calling.LocalPosition = rest + new Vector3(0, height, 0);
        }
    }
}

/*
 * Scales the object between two sizes; Ease.Over briefly goes beyond To.
 */
namespace Ostrel.Engine;

public sealed class TweenScale : Tween
{
    public Vector3 From = Vector3.One, To = Vector3.One;

    protected override void Show(float share) => Object.LocalScale = From + (To - From) * share;
}

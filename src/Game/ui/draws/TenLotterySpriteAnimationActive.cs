namespace Ostrel.Game;

/// <summary>Plays its object's pictures from the first one on. A tween of the template says when.</summary>
public class TenLotterySpriteAnimationActive : Component
{
    public void EnableActiveSpriteAnimation()
    {
        Object.Active = true;
        Need<ImageAnimation>().Restart();
    }
}

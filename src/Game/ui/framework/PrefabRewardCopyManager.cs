namespace Ostrel.Game;

/// <summary>The picture of a reward on its way to the player's goods.</summary>
public class PrefabRewardCopyManager : Component
{
    private const float LifeSeconds = 2;

    /// <summary>Where the lobby shows what the player owns, from the upper right corner.</summary>
    private static readonly Vector2 goods_ = new(-23, -22);

    public Image sprite;
    public TweenPosition twnPos;

    /// <summary>Starts where the reward's own picture lies.</summary>
    public void fly(Image reward)
    {
        (sprite.Atlas, sprite.Picture) = (reward.Atlas, reward.Picture);
        twnPos.From = Object.ToLocal(reward.Object.Position);
        twnPos.To = new Vector3(new Vector2(UI_Root.screenW, UI_Root.screenH) / 2 + goods_, 0);
        twnPos.Restart();
    }

    protected override void OnStarted() => StartRoutine(live());

    private IEnumerator live()
    {
        yield return Wait.Seconds(LifeSeconds);
        Object.ReleaseNow();
    }
}

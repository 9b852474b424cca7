namespace Ostrel.Game;

/// <summary>The picture of a reward on its way to the player's goods.</summary>
public class PrefabRewardCopyManager : Component
{
    private const float LifeSeconds = 2;

    /// <summary>Where the lobby shows what the player owns.</summary>
    private static readonly Vector3 goods_ = new(728.7f, 401.5f, 0);

    public Image sprite;
    public TweenPosition twnPos, twnPosTrail;
    public ImageAnimation spriteAnim;
    public SceneObject appearPosTrans, disappearPosTrans;

    /// <summary>Starts where the reward's own picture lies.</summary>
    public void fly(Image reward)
    {
        Object.Position = reward.Object.Position;
        (sprite.Atlas, sprite.Picture) = (reward.Atlas, reward.Picture);
        (twnPos.From, twnPos.To) = (Vector3.Zero, goods_ - Object.LocalPosition);
        (twnPosTrail.From, twnPosTrail.To) = (twnPos.From, twnPos.To);
        disappearPosTrans.LocalPosition = twnPos.To;
    }

    /// <summary>It has arrived.</summary>
    public void setAnim()
    {
        spriteAnim.Enabled = true;
        spriteAnim.Restart();
        twnPosTrail.Object.Active = false;
    }

    public void appearTrail() => twnPosTrail.Object.Active = true;

    public void setAppearDisable() => appearPosTrans.Active = false;

    protected override void OnStarted() => StartRoutine(live());

    private IEnumerator live()
    {
        yield return Wait.Seconds(LifeSeconds);
        Object.ReleaseNow();
    }
}

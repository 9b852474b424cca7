namespace Ostrel.Game;

/// <summary>The picture of a reward on its way to the player's goods. Its template's tweens say when what comes.</summary>
public class PrefabRewardCopyManager : Component
{
    private const float LifeSeconds = 2;

    /// <summary>Where all goes that isn't counted on the screen, from the upper right corner.</summary>
    private static readonly Vector2 goods_ = new(-23, -22);

    public Image sprite;
    public TweenPosition twnPos, twnPosTrail;

    /// <summary>Plays where the reward arrives.</summary>
    public ImageAnimation spriteAnim;

    /// <summary>Lights at both ends of the way.</summary>
    public SceneObject appearPosTrans, disappearPosTrans;

    /// <summary>Starts where the reward's own picture lies.</summary>
    public void fly(Image reward)
    {
        (sprite.Atlas, sprite.Picture) = (reward.Atlas, reward.Picture);
        twnPos.From = twnPosTrail.From = appearPosTrans.LocalPosition = Object.ToLocal(reward.Object.Position);
        twnPos.To = twnPosTrail.To = disappearPosTrans.LocalPosition = CommonTitleUI.NumberOf(reward.Picture) is { } number
            ? Object.ToLocal(number.Object.Position)
            : new Vector3(new Vector2(UI_Root.screenW, UI_Root.screenH) / 2 + goods_, 0);
        twnPos.Restart();
        twnPosTrail.Restart();
    }

    /// <summary>It has arrived.</summary>
    public void setAnim()
    {
        spriteAnim.Object.Active = true;
        spriteAnim.Restart();
        twnPosTrail.Object.Active = false;
    }

    public void appearTrail() => twnPosTrail.Object.Active = true;

    /// <summary>Nothing shines any more where it came from.</summary>
    public void setAppearDisable() => appearPosTrans.Active = false;

    protected override void OnStarted() => StartRoutine(live());

    private IEnumerator live()
    {
        yield return Wait.Seconds(LifeSeconds);
        Object.ReleaseNow();
    }
}

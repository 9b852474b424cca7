namespace Ostrel.Game;

/// <summary>Announces a round and who comes.</summary>
public class UI_Controler_RoundAlert : Component
{
    public Label lblTitle, lblName, lblTroops, lblCharacter;

    public Image sprite;

    /// <summary>What a duel has no use for.</summary>
    public SceneObject goPinNotPK;

    /// <summary>Comes a moment after the window.</summary>
    public SceneObject pin;

    public TweenAlpha fading;

    private const float BriefSeconds = 2;

    private float delta = 0.2f;

    /// <summary>Somebody else has something to say, too.</summary>
    public void BeBrief() => fading.Delay = BriefSeconds;

    public void ShowDuel()
    {
        lblTitle.Text = Texts.Get("PkRoundAlert");
        goPinNotPK.Active = false;
    }

    /// <param name="picture">The kind's own.</param>
    public void ShowWave(string title, string picture, string name, string troops, string character)
    {
        (lblTitle.Text, lblName.Text, lblTroops.Text, lblCharacter.Text) = (title, name, troops, character);
        sprite.Picture = picture;
    }

    public void OnFeadoutFinished() => UI_PrefabMgr.destroyWnd(WND.ROUND_ALERT);

    /// <summary>A quick replay comes to the next fight sooner.</summary>
    protected override void OnCreated() => fading.Delay /= (int)FrameManager.playSpeed;

    protected override void OnUpdate()
    {
        if (delta > 0)
        {
            delta -= Frame.Delta;
            pin.Active = delta <= 0;
        }
    }
}

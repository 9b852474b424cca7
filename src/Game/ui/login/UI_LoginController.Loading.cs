namespace Ostrel.Game;

// The bar below the title: how far the game's files are, and later a newer version of it. Nobody has to wait for the files to log in.
public partial class UI_LoginController
{
    private const int Percent = 100;

    /// <summary>From here on the bar glows.</summary>
    private const int GlowFrom = 37;

    /// <summary>The full bar is to be seen.</summary>
    private const float FullBarSeconds = 0.8f;

    public SceneObject LoadingGo;
    public Label LoadingTitle, LoadingPercent;
    public ProgressBar LoadingBar;
    public SceneObject pbGlow;

    /// <summary>Fades the bar away.</summary>
    public TweenAlpha loadingUICloseTween;

    private float delayTime;

    public void OnLoadingTweenerFinished()
    {
        if (!AppUpdateMode)
        {
            LoadingGo.Active = false;
        }
    }

    private void watchLoading()
    {
        var assets = AssetManager.Instance;
        LoadingGo.Active = assets.isLoading;
        if (!assets.isLoading)
        {
            return;
        }

        showProgress(Texts.Get("login.loading"), assets.percent);
        assets.onAssetLoadingEvent += setLoadingBarValue;
        assets.onAssetLoadedEvent += On3DResourcesLoaded;
        AtEnd(() =>
        {
            assets.onAssetLoadingEvent -= setLoadingBarValue;
            assets.onAssetLoadedEvent -= On3DResourcesLoaded;
        });
    }

    private void setLoadingBarValue(int percent)
    {
        if (!AppUpdateMode)
        {
            showProgress(Texts.Get("login.loading"), percent);
        }
    }

    private void On3DResourcesLoaded() => delayTime = FullBarSeconds;

    private void followLoading()
    {
        if (delayTime > 0 && (delayTime -= Frame.Delta) <= 0 && !AppUpdateMode)
        {
            loadingUICloseTween.Restart();
        }
    }

    private void showProgress(string title, int percent)
    {
        LoadingTitle.Text = title;
        LoadingPercent.Text = $"{percent}%";
        LoadingBar.Value = (float)percent / Percent;
        pbGlow.Active = percent >= GlowFrom;
    }
}

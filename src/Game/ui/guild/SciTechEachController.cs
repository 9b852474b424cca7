using System.Globalization;

namespace Ostrel.Game;

/// <summary>One study of a guild: what it brings, how far it has come, and what the next step costs or how long it still takes.</summary>
public class SciTechEachController : Component
{
    private const float HundredthsOfPercent = 100;

    public Label LabelAddNumber, LabelLvCurr, LabelCostGx, LabelTimeRemain;
    public ProgressBar SliderTimeRemain;

    /// <summary>Shows while the next step is under way; until then the button that begins it is there.</summary>
    public SceneObject GOUping;
    public Button GoNoUp;
    public EffectContentButtonCtl GoEffectButton;

    /// <summary>When the step is done, in seconds since the program's start.</summary>
    private float ready_;
    private bool IsUpgrading;

    /// <summary>The step that was under way is done.</summary>
    public event Action? completed;

    public OstrelTechPack info { get; private set; }

    /// <param name="tech">How far the study has come.</param>
    /// <param name="isMine">It is the own guild's: the player can bring it further.</param>
    public void ShowUI(OstrelTechPack tech, bool isMine)
    {
        info = tech;
        LabelAddNumber.Text = $"+{(tech.addnumber_ / HundredthsOfPercent).ToString(CultureInfo.InvariantCulture)}%";
        LabelLvCurr.Text = tech.maxlv_ < 1 ? Texts.Get("guild.study.closed") : string.Format(Texts.Get("guild.study.level"), tech.curlv_, tech.maxlv_);
        LabelCostGx.Text = UIManager.amount(tech.lvupneedspiritsoul_);
        ready_ = Frame.RealTime + tech.timeleft_;
        IsUpgrading = tech.timeleft_ > 0;
        (GOUping.Active, GoNoUp.Object.Active) = (IsUpgrading, !IsUpgrading);
        GoNoUp.Usable = isMine;
        showTime();
        ref var seen = ref shownLevelOf(tech.type_);
        if (seen != tech.curlv_ && !IsUpgrading)
        {
            PlayEffectUpgradeComplete();
        }

        seen = tech.curlv_;
    }

    public void PlayEffectUpgradeComplete() => GoEffectButton.ShowUIEffect();

    protected override void OnUpdate()
    {
        if (!IsUpgrading)
        {
            return;
        }

        showTime();
        if (Frame.RealTime >= ready_)
        {
            IsUpgrading = false;
            completed?.Invoke();
        }
    }

    private void showTime()
    {
        var left = Math.Max(0, (int)MathF.Ceiling(ready_ - Frame.RealTime));
        LabelTimeRemain.Text = TimeText.Hours(left);
        SliderTimeRemain.Value = 1 - (float)left / UI_TolvManager.OstrelTechTotalTime;
    }

    /// <summary>The level that the player saw last: he celebrates each only once.</summary>
    private static ref int shownLevelOf(byte type)
    {
        switch (type)
        {
            case OstrelTechPage.Experience:
                return ref UI_TolvManager.OstrelTechExpPreLevel;
            case OstrelTechPage.Growth:
                return ref UI_TolvManager.OstrelTechTimePreLevel;
            default:
                return ref UI_TolvManager.OstrelTechFruitPreLevel;
        }
    }
}

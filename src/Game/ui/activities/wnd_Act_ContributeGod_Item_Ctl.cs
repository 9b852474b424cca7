namespace Ostrel.Game;

/// <summary>A day on which something comes back.</summary>
public class wnd_Act_ContributeGod_Item_Ctl : Component
{
    public Label incomPrecent, incomDescribe, DayTime;
    public SceneObject acquireEffect, alreadyrReceive;

    private Action? taken;

    /// <param name="dayText">Has a place for the day's number.</param>
    public void ShowUI(ActivityDetailPack step, string text, string dayText, Action? take)
    {
        taken = take;
        incomPrecent.Text = $"{step.rate_}%";
        incomDescribe.Text = Markup.Literal(text);
        DayTime.Text = Markup.Literal(dayText.Replace("{1}", $"{step.detailid_}"));
        acquireEffect.Active = step.cashstatus_ == ActMaininfo.Claimable;
        alreadyrReceive.Active = step.cashstatus_ == ActMaininfo.Claimed;
        TouchArea.Of(Object).Enabled = acquireEffect.Active;

        // A day grows when it comes. Packages from before know nothing of that.
        Get<TweenScale>()?.Play(step.cashstatus_ != ActMaininfo.Unfinished);
    }

    public void triggerBtn() => taken?.Invoke();
}

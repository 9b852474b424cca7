namespace Ostrel.Game;

/// <summary>The same with words for what is to be done, and how far one has come.</summary>
public class ItemActNormalModelCtl : ItemActPerDayRechargeCtl
{
    private const string Plural = "s";

    public Label progress;
    public ProgressBar progressBar;

    public override void ShowUI(ActMaininfo info, ActivityDetailPack step)
    {
        base.ShowUI(info, step);
        var text = (info.activity?.detaildesc_ ?? "").Replace("{1}", $"{step.targetno_}");
        var many = info.judgePlural && step.targetno_ > 1 && Texts.Language == UIManager.EnLang;
        title.Text = Markup.Literal(many ? text + Plural : text);
        var done = new TaskProgress(step.finishedno_, step.targetno_);
        (progress.Text, progressBar.Value) = ($"{done}", done.share);
    }
}

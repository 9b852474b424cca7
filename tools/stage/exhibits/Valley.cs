namespace Ostrel.Stage;

/// <summary>The same without the name. "assets/ui/photos/title_valley.jpg" stands in for it while it loads, and is taken at 2520x1080, too.</summary>
public sealed class Valley : Exhibit
{
    public override string About => "the scene of the title as it lies behind the login";

    public override float BestMoment => 0.35f;

    public override void Show() => Templates.Load("ui/login/Denglujianmian").Copy();
}

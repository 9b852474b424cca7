namespace Ostrel.Stage;

/// <summary>The hero's camp without him. Out of focus it is "assets/ui/photos/camp.jpg", which lies behind the rooms.</summary>
public sealed class Camp : Exhibit
{
    public override string About => "the hero's camp, as it lies behind the rooms";

    public override float BestMoment => 0.5f;

    public override void Show() => Templates.Load("ui/lobby/HeroRoot_Lobby").Copy();
}

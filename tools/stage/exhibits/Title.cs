namespace Ostrel.Stage;

/// <summary>The scene behind the login with the game's name. Its pictures are "assets/ui/photos/title.jpg" and, taken with LANG=zh, "title_zh.jpg", which fill the window while the game starts: take them at 2520x1080, so that every shape of screen shows the name.</summary>
public sealed class Title : Exhibit
{
    public override string About => "two kings, two armies, one lane: the scene of the title";

    public override float BestMoment => 0.35f;

    public override void Show()
    {
        Templates.Load("ui/login/Denglujianmian").Copy();
        var logo = new SceneObject("Logo", InterfaceRoot.Main.Object) { LocalPosition = new Vector3(0, 236, 0) }.Add<Image>();
        (logo.Atlas, logo.Picture, logo.Size) = (Atlas.Find("lobby"), Texts.Language == "zh" ? "logo_zh" : "logo_en", new Vector2(760, 258));
    }
}

namespace Ostrel.Stage;

/// <summary>The title's scene from other sides: "assets/ui/photos/loading_1.jpg" and its like, while a battle loads. Take them at 1920x1080.</summary>
public abstract class Armies(string about, Vector3 eye, Vector3 angles) : Exhibit
{
    public override string About => about;

    public override float BestMoment => 0.35f;

    public override void Show()
    {
        Templates.Load("ui/login/Denglujianmian").Copy();
        var camera = Camera.Main!.Object;
        (camera.Parent, camera.Position, camera.Angles) = (null, eye, angles);
    }
}

/// <summary>Both armies.</summary>
public sealed class ArmiesMeet() : Armies("both armies, while a battle loads", new(0, 6.5f, -19), new(11, 0, 0));

/// <summary>From behind the red one.</summary>
public sealed class ArmyOfBlue() : Armies("the blue king and his army, while a battle loads", new(3.2f, 2.4f, -11.5f), new(-4, -24, 0));

/// <summary>From behind the blue one.</summary>
public sealed class ArmyOfRed() : Armies("the red king and his army, while a battle loads", new(-3.2f, 2.4f, -11.5f), new(-4, 24, 0));

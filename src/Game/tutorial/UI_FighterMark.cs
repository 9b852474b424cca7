namespace Ostrel.Game;

/// <summary>Marks the fighter that it hangs below: a ring on the ground, and a hand on the screen that follows him.</summary>
public class UI_FighterMark : Component
{
    private const string Sign = "ui/battle/guide/sign";
    private const float Radius = 1.5f, Width = 0.2f, HandDistance = 10;

    /// <summary>The key of what is to be done with him.</summary>
    public string Text = "";

    private SceneObject sign_;

    protected override void OnCreated()
    {
        GroundRing.create("Ring", Object, Radius, Width, Styles.Colour("good_light"), 0.2f);
        if (UI_PrefabMgr.isBattle() is { } screen)
        {
            sign_ = Templates.Load(Sign).Copy(parent: screen.Object);
            sign_.Need<UI_GuideSign>().HandDistance = HandDistance;
            follow();
            UI_BattlefieldBtn.write(sign_, Texts.Get(Text));
        }
    }

    protected override void OnLateUpdate() => follow();

    protected override void OnDestroyed() => sign_.releaseImmediate();

    private void follow()
    {
        if (sign_.Alive() && CameraHelper.MainCamera is { } camera)
        {
            var pixel = camera.WorldToScreen(Object.Position + new Vector3(0, 1, 0));
            sign_.Position = InterfaceRoot.ToWorld(new Vector2(pixel.X, pixel.Y));
            sign_.Need<UI_GuideSign>().Place();
        }
    }
}

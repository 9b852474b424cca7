namespace Ostrel.Game;

/// <summary>The login's frame: out of sight until the player asks for it.</summary>
public class UI_LoginUIHandler : Component
{
    public SceneObject goPanLoginFream;

    public void EnableLoginFream(bool enable) => goPanLoginFream.Active = enable;

    /// <summary>With all that belongs to it.</summary>
    public void SetVisable(bool visable) => Object.Active = visable;

    protected override void OnCreated() => EnableLoginFream(false);
}

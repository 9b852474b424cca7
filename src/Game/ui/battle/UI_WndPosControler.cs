namespace Ostrel.Game;

/// <summary>Lets a template switch something of a window on and off, such as a guard that takes the touches while the window moves.</summary>
public class UI_WndPosControler : Component
{
    public SceneObject goClider;

    public void SetVisable(bool visable) => goClider.Active = visable;
}

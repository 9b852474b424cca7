namespace Ostrel.Game;

/// <summary>A fighter that one could draw. His name shows while he is touched.</summary>
public class ItemLotterySoliderManager : Component
{
    public Image icon;
    public TweenAlpha iconAlpha;
    public SceneObject iconFrame;
    public Label soliderName;

    public string MonsterName { get; set; } = "";

    public void ShowUI()
    {
        icon.Picture = MonsterName;
        soliderName.Text = Texts.Get(MonsterName);
        iconAlpha.Restart();
    }

    public void EnableIconFrame() => iconFrame.Active = true;

    public void DisableIconFrame() => iconFrame.Active = false;
}

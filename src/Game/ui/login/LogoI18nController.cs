namespace Ostrel.Game;

/// <summary>The game's name as its players read it.</summary>
public class LogoI18nController : Component
{
    public SceneObject logoChina, logoEnglish;

    protected override void OnCreated()
    {
        logoChina.Active = Texts.Language == UIManager.CnLang;
        logoEnglish.Active = !logoChina.Active;
    }
}

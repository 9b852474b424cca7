namespace Ostrel.Game;

/// <summary>The game's name as its players read it.</summary>
public class LogoI18nController : Component
{
    public SceneObject logoChina, logoEnglish;

    protected override void OnCreated() => logoChina.Active = logoEnglish.Active = false;

    protected override void OnStarted() => (Texts.Language == UIManager.CnLang ? logoChina : logoEnglish).Active = true;
}

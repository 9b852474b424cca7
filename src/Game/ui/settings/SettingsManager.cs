namespace Ostrel.Game;

/// <summary>Sound, effects and language, and the way out of the account. All of it works at once.</summary>
public class SettingsManager : UI_Window
{
    private const string LanguageKey = "Language";

    /// <summary>The player came without an account.</summary>
    public static bool guestLogin;
    public static bool officialSiteEnable;
    public static bool realNameEnable;

    public Toggle music, sounds, voice;

    /// <summary>Few, some, all.</summary>
    public Toggle[] ParticleCountArray = [];
    public Label lblVersion;

    /// <summary>As the player left it.</summary>
    public static void applyLanguage() => Texts.Language = Preferences.GetText(LanguageKey, Texts.Language);

    public void OnMusic() => AudioConfigurator.Instance.Background = music.On;

    public void OnSounds() => AudioConfigurator.Instance.Sound = sounds.On;

    public void OnVoice() => AudioConfigurator.Instance.VOIP = voice.On;

    public void OnParticles() => AudioConfigurator.Instance.ParticlesLevel = Array.FindIndex(ParticleCountArray, static level => level.On) + 1;

    public void OnLanguageBtnClicked()
    {
        Preferences.SetText(LanguageKey, Texts.Language == UIManager.EnLang ? UIManager.CnLang : UIManager.EnLang);
        applyLanguage();
        UIManager.SetVersion(lblVersion);

        // What the lobby has written by itself is still in the old language.
        UI_PrefabMgr.destroyWnd(WND.LOBBY);
    }

    public void OnLogout() => UIManager.Logout(false, true);

    /// <summary>The closing has been seen.</summary>
    public void OnClosed() => UI_PrefabMgr.setState(UISTATE.LOBBY, false);

    protected override void OnCreated()
    {
        var settings = AudioConfigurator.Instance;
        music.SetQuietly(settings.Background);
        sounds.SetQuietly(settings.Sound);
        voice.SetQuietly(settings.VOIP);
        for (var i = 0; i < ParticleCountArray.Length; i++)
        {
            ParticleCountArray[i].SetQuietly(i == Math.Clamp(settings.ParticlesLevel, 1, ParticleCountArray.Length) - 1);
        }

        UIManager.SetVersion(lblVersion);
    }
}

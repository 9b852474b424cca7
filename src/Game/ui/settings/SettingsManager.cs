namespace Ostrel.Game;

/// <summary>Sound, effects and language, and the way out of the account. Who may prove his name, or came as a guest, has tabs for that.</summary>
public partial class SettingsManager : Tool_MainTab_Btn
{
    private const string LanguageKey = "Language";
    private const int Basic = 0, Identity = 1, Binding = 2;

    /// <summary>The player came without an account.</summary>
    public static bool guestLogin { get => newcomer.guestLogin; set => newcomer.guestLogin = value; }

    public static bool officialSiteEnable { get => offer.officialSiteEnable; set => offer.officialSiteEnable = value; }
    public static bool realNameEnable { get => offer.realNameEnable; set => offer.realNameEnable = value; }

    private static Newcomer newcomer => Session.Current.Part<Newcomer>();

    private static ServerOffer offer => Session.Current.Part<ServerOffer>();

    public Toggle music, sounds, voice;

    /// <summary>Few, some, all.</summary>
    public Toggle[] ParticleCountArray = [];
    public Label lblVersion;
    public SceneObject goOfficialSiteBtn;

    /// <summary>What lies below the tabs.</summary>
    public SceneObject Ground;

    /// <summary>The pages by their tabs.</summary>
    public SceneObject[] RootsGo = [];

    /// <summary>As the player left it.</summary>
    public static void applyLanguage() => Texts.Language = Preferences.GetText(LanguageKey, Texts.Language);

    public void OnMusic() => AudioConfigurator.Instance.Background = music.On;

    public void OnSounds() => AudioConfigurator.Instance.Sound = sounds.On;

    public void OnVoice() => AudioConfigurator.Instance.VOIP = voice.On;

    public void OnTryVoice() => Templates.Load("ui/settings/wnd_MicPhone").Copy(parent: UI_Root.Instance.go);

    public void OnParticles() => AudioConfigurator.Instance.ParticlesLevel = Array.FindIndex(ParticleCountArray, static level => level.On) + 1;

    public void OnLanguageBtnClicked()
    {
        Preferences.SetText(LanguageKey, Texts.Language == UIManager.EnLang ? UIManager.CnLang : UIManager.EnLang);
        applyLanguage();
        UI_PrefabMgr.clearPrefabCache();
        UIManager.SetVersion(lblVersion);
        ShowTabs();

        // What the lobby has written by itself is still in the old language, and so is what the server has said of races and of the goods of activities.
        UI_PrefabMgr.destroyWnd(WND.LOBBY);
        UI_TolvManager._instance.ActiviyAddPropIds.Clear();
        UIManager.getLobbyData().rule = null;
    }

    public void OnOfficialSite() => Device.OpenAddress(Texts.Get("settings.siteAddress"));

    public void ShowLogo() => UI_PrefabMgr.showWnd(WND.QV_GAME_LOGO);

    public void OnLogout() => UIManager.Logout(false, true);

    /// <summary>The closing has been seen.</summary>
    public void OnClosed() => UI_PrefabMgr.setState(UISTATE.LOBBY, false);

    public override void Out_OnTabClick(int idx)
    {
        for (var i = 0; i < RootsGo.Length; i++)
        {
            RootsGo[i].Active = i == idx;
        }

        RootsGo[idx].Need<TweenAlpha>().Restart();
        if (idx == Identity)
        {
            showName();
        }
    }

    protected override void OnCreated()
    {
        AtEnd(static () => UI_TolvManager.IfAny?.createORwriteConfigFile(new SettingsInfo(
            AudioConfigurator.Instance.ParticlesLevel, volume(AudioConfigurator.Instance.Background), volume(AudioConfigurator.Instance.Sound), volume(AudioConfigurator.Instance.VOIP), 1)));

        var settings = AudioConfigurator.Instance;
        music.SetQuietly(settings.Background);
        sounds.SetQuietly(settings.Sound);
        voice.SetQuietly(settings.VOIP);
        for (var i = 0; i < ParticleCountArray.Length; i++)
        {
            ParticleCountArray[i].SetQuietly(i == Math.Clamp(settings.ParticlesLevel, 1, ParticleCountArray.Length) - 1);
        }

        goOfficialSiteBtn.Active = officialSiteEnable;
        UIManager.SetVersion(lblVersion);
        showBasics();
    }

    private void showBasics()
    {
        InitTabs(Basic);
        Out_OnTabClick(Basic);
        ShowTabs();
    }

    private static float volume(bool isOn) => isOn ? 1 : 0;

    /// <summary>Identity numbers are those of China, so nobody else is asked for one. A tab alone has nothing to choose.</summary>
    public void ShowTabs()
    {
        tabItems[Identity].Object.Active = realNameEnable && Texts.Language != UIManager.EnLang;
        tabItems[Binding].Object.Active = guestLogin && !isSecured;
        bindNote.Text = Texts.Get(isHere ? "settings.bindNoteHere" : "settings.bindNote");
        tabItems[Basic].Object.Parent!.Need<GridLayout>().LayOutSoon();
        var isAlone = !tabItems[Identity].Object.Active && !tabItems[Binding].Object.Active;
        if (tabItems[Basic].Object.Active == isAlone)
        {
            // The page takes half of the room above it.
            const float Half = 26;
            Vector3 way = new(0, isAlone ? Half : -Half, 0);
            tabItems[Basic].Object.Active = !isAlone;
            Ground.LocalPosition += way;
            RootsGo[Basic].LocalPosition += way;
        }
    }
}

namespace Ostrel.Game;

/// <summary>The player's hero in his camp behind the lobby: the one whose equipment he looked at last.</summary>
public class HeroLobbyController : Component
{
    /// <summary>Stands behind the player's id in the preferences.</summary>
    public const string ChosenHero = "checked_hero_name";

    private const int PushGroup = 6;

    /// <summary>Degrees for a pixel in a second.</summary>
    private const float rotate_speed_ = 30;
    private const float StraightYaw = 10;

    public static HeroLobbyController instance;

    /// <summary>How tall each hero's figure stands; none of others.</summary>
    private static readonly Dictionary<string, float> sizes = new()
    {
        ["h_shefanvyao"] = 1,
        ["h_fengbaozhiling"] = 0.9f,
        ["h_shengqishi"] = 1,
        ["h_anyemowang"] = 1,
        ["h_conglinshouhuzhe"] = 0.95f,
        ["h_dafashi"] = 0.95f,
        ["h_heianyouxia"] = 0.95f,
        ["h_siwangqishi"] = 1,
        ["h_yueguangnvjisi"] = 1,
        ["h_zhongshenzhiwang"] = 1,
    };

    public SceneObject HeroRootTrans;

    /// <summary>Carries the camera; its tweens step towards the hero.</summary>
    public SceneObject CameraHeroTrans;

    private string savedHeroName;
    private HeroAnimationManager hero;
    private BlurUI blur_ui_;

    /// <summary>The figure of a hero on the light of his aura, whose sound tells that he has come; none for another name.</summary>
    public static SceneObject makeHero(string heroName, SceneObject parent)
    {
        if (!sizes.TryGetValue(heroName, out var size) || Model.Load(heroName + "_UI") is not { } model)
        {
            return null;
        }

        var figure = model.Make(heroName);
        figure.SetParent(parent, keepWorldPlacement: false);
        (figure.LocalPosition, figure.LocalRotation, figure.LocalScale) = (Vector3.Zero, Quaternion.Identity, new Vector3(size));
        Templates.Load("effects/units/" + heroName).GetInTree<AuraParticleBatcher>(hiddenToo: true)?.bullet_prefab_.Copy("Aura", figure);
        var sounds = UnitSounds.giveTo(figure, heroName);
        AudioManager.playAudio2d(sounds.BornID, sounds.BornDelay);
        return figure;
    }

    public void enableHeros() => showHero(true);

    /// <summary>The camp stays in sight out of focus, and nobody stands in the window's way.</summary>
    public void disableHeros() => showHero(false);

    public void PlayHeroIdle() => hero?.LobbyPlayIdle();

    /// <summary>He strikes, and it can be heard.</summary>
    public void PlayHeroAttack()
    {
        if (hero != null)
        {
            hero.LobbyPlayAttack();
            var sounds = UnitSounds.giveTo(hero.Object, savedHeroName);
            AudioManager.playAudioAt(sounds.NormalID, Vector3.Zero, sounds.NormalDelay);
        }
    }

    public void HeroRotateReset() => HeroRootTrans.LocalRotation = Space.Turn(0, StraightYaw, 0);

    public void CameraHeroPush() => Tween.PlayAll(CameraHeroTrans, true, PushGroup);

    public void CameraHeroBack() => Tween.PlayAll(CameraHeroTrans, false, PushGroup);

    /// <summary>Between two frames, in pixels.</summary>
    public void OnHeroDrag(Vector2 beginPos, Vector2 endPos) =>
        HeroRootTrans.LocalRotation *= Space.Turn(0, (beginPos.X - endPos.X) * rotate_speed_ * Frame.Delta, 0);

    protected override void OnCreated()
    {
        instance = this;
        blur_ui_ = Object.GetInTree<BlurUI>();
    }

    protected override void OnEnabled()
    {
        var player = PlayerManager.myPlayer;
        var name = Preferences.GetText($"{player?.playerID}{ChosenHero}");
        if (name == "")
        {
            name = PlayerManager.Instance?.heroEquipmentPacks.FirstOrDefault()?.heroname_ ?? "";
        }

        if (name != savedHeroName)
        {
            savedHeroName = name;
            spawnHero(name);
        }
    }

    protected override void OnDestroyed() => instance = null;

    private void spawnHero(string name)
    {
        hero?.Object.ReleaseNow();
        hero = makeHero(name, HeroRootTrans)?.Add<HeroAnimationManager>();
        hero?.Init(HeroAnimationManager.EM_HeroAnim_Type.Lobby);
    }

    private void showHero(bool visible)
    {
        HeroRootTrans.Active = visible;
        if (blur_ui_ != null)
        {
            blur_ui_.Enabled = !visible;
        }
    }
}

namespace Ostrel.Game;

/// <summary>The player's hero in his camp behind the lobby: the one to whom he turned last among his heroes.</summary>
public class HeroLobbyController : Component
{
    /// <summary>Stands behind the player's id in the preferences.</summary>
    public const string ChosenHero = "checked_hero_name";

    private const string AuraName = "Aura", StrikeName = "Strike";
    private const int PushGroup = 6;

    /// <summary>What one sees of a strike is over by then.</summary>
    private const float StrikeSeconds = 1.6f;

    /// <summary>So many pixels of a drag turn a hero once around.</summary>
    private const float PixelsOfTurn = 800;
    private const float StraightYaw = 10;

    public static HeroLobbyController? instance;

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

    /// <summary>Each hero's own light, which falls on the whole camp.</summary>
    public SceneObject HeroLightTrans;
    public Daylight daylight;

    private string savedHeroName;
    private HeroLight? light;

    /// <summary>The player has been elsewhere since the hero greeted him.</summary>
    private bool isKnown;
    private HeroAnimationManager? hero;
    private BlurUI? blur_ui_;

    /// <summary>The figure of a hero on his aura, which tells aloud that he has come; none for another name.</summary>
    public static SceneObject? makeHero(string heroName, SceneObject parent)
    {
        if (!sizes.TryGetValue(heroName, out var size) || Model.Load(heroName + "_UI") is not { } model)
        {
            return null;
        }

        var figure = model.Make(heroName);
        figure.SetParent(parent, keepWorldPlacement: false);
        (figure.LocalPosition, figure.LocalRotation, figure.LocalScale) = (Vector3.Zero, Quaternion.Identity, new Vector3(size));
        var sounds = UnitSounds.giveTo(figure, heroName);
        var aura = new SceneObject(AuraName, figure);
        var greeting = aura.Add<SoundProvider>();
        (greeting.NormalID, greeting.BornID, greeting.BornDelay) = (AudioElement.idOf(heroName + " speaks"), sounds.BornID, sounds.BornDelay);
        aura.Add<HeroUnCompressTexture>();
        Templates.Load("effects/units/" + heroName).GetInTree<AuraParticleBatcher>(hiddenToo: true)?.bullet_prefab_.Copy(parent: aura);
        return figure;
    }

    /// <summary>Turns whoever stands there as far as he was dragged, however many pictures a second the machine draws.</summary>
    public static void turn(SceneObject place, Vector2 from, Vector2 to) =>
        place.LocalRotation *= Space.Turn(0, (from.X - to.X) / PixelsOfTurn * 360, 0);

    public void enableHeros() => showHero(true);

    /// <summary>The camp stays in sight out of focus, and nobody stands in the window's way.</summary>
    public void disableHeros() => showHero(false);

    /// <summary>Whoever hasn't greeted the player to the end yet does so first.</summary>
    public void PlayHeroIdle()
    {
        if (isKnown)
        {
            hero?.LobbyPlayIdle();
        }
        else
        {
            hero?.Init(HeroAnimationManager.EM_HeroAnim_Type.Lobby);
        }
    }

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

    /// <summary>What one sees of the strike. Each hero has his own.</summary>
    public void PlayHeroAttackUI()
    {
        if (hero == null || light?.Strike == null)
        {
            return;
        }

        hero.Object.Child(StrikeName)?.ReleaseNow();
        var strike = light.Strike.Copy(StrikeName, hero.Object);
        StartRoutine(end());

        IEnumerator end()
        {
            yield return Wait.Seconds(StrikeSeconds);
            strike.ReleaseNow();
        }
    }

    /// <summary>Whoever comes back finds the hero as he is, without the show of his coming and without a strike that he left in its middle.</summary>
    public void CloseHeroAuraGo()
    {
        hero?.Object.Child(StrikeName)?.ReleaseNow();
        if (isKnown && hero?.Object.Child(AuraName) is { } aura)
        {
            aura.Active = false;
        }
    }

    /// <summary>The player leaves the lobby, on many days at once, for the daily gift.</summary>
    public void HeroRotateReset()
    {
        HeroRootTrans.LocalRotation = Space.Turn(0, StraightYaw, 0);
        isKnown = hero is not { isGreeting: true };
    }

    public void CameraHeroPush() => step(closer: true);

    public void CameraHeroBack() => step(closer: false);

    /// <summary>Between two frames, in pixels.</summary>
    public void OnHeroDrag(Vector2 beginPos, Vector2 endPos) => turn(HeroRootTrans, beginPos, endPos);

    protected override void OnCreated()
    {
        instance = this;
        blur_ui_ = Object.GetInTree<BlurUI>();
    }

    protected override void OnEnabled()
    {
        // On another server somebody else may have the player's number, and other heroes.
        var account = PlayerManager.Instance;
        var name = Preferences.GetText($"{PlayerManager.myPlayer?.playerID}{ChosenHero}");
        if (account.getHeroEquipment(name) == null)
        {
            name = account.heroEquipmentPacks.FirstOrDefault()?.heroname_ ?? "";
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
        light = HeroLight.Fall(HeroLightTrans, name, daylight);
        isKnown = false;
    }

    private void step(bool closer)
    {
        Tween.PlayAll(CameraHeroTrans, closer, PushGroup);
        blur_ui_?.Need<Camera>().Stir();
    }

    private void showHero(bool visible)
    {
        HeroRootTrans.Active = visible;
        if (blur_ui_ != null)
        {
            blur_ui_.Enabled = !visible;
            blur_ui_.Need<Camera>().IsBackdrop = !visible;
        }
    }
}

namespace Ostrel.Game;

/// <summary>Gives a hero in the camp his life: a greeting first, then he waits, and strikes when he is touched or, among his equipment, now and then.</summary>
public class HeroAnimationManager : Component
{
    public enum EM_HeroAnim_Type
    {
        Unknown = 0,
        Lobby = 1,
        HeroWear = 2,
    }

    private enum EM_State
    {
        kUnknown = 0,
        kWait = 1,
        kIdle = 2,
        kAttack = 3,
    }

    private const string kWait = "wait", kIdle = "idle", kAttack = "attack";

    /// <summary>Seconds in which one movement passes into the next.</summary>
    private const float FadeSeconds = 0.3f;

    /// <summary>So many times he breathes between two strikes.</summary>
    private const float IdleClips = 3.5f;

    private ModelAnimation impl;
    private EM_HeroAnim_Type heroAnimType;
    private EM_State state_;
    private float beginTime;

    public bool isGreeting => state_ == EM_State.kWait;

    public void Init(EM_HeroAnim_Type type)
    {
        heroAnimType = type;
        impl = Object.GetInTree<ModelAnimation>(hiddenToo: true)!;
        impl.Stop();
        play(EM_State.kWait, kWait);
    }

    public void LobbyPlayAttack() => play(EM_State.kAttack, kAttack);

    public void LobbyPlayIdle() => play(EM_State.kIdle, kIdle);

    protected override void OnUpdate()
    {
        if (heroAnimType == EM_HeroAnim_Type.Unknown || (beginTime -= Frame.Delta) > FadeSeconds)
        {
            return;
        }

        switch (state_)
        {
            case EM_State.kIdle when heroAnimType == EM_HeroAnim_Type.HeroWear:
                play(EM_State.kAttack, kAttack);
                break;
            case EM_State.kWait or EM_State.kAttack:
                play(EM_State.kIdle, kIdle);
                beginTime *= IdleClips;
                break;
        }
    }

    private void play(EM_State state, string clip)
    {
        state_ = state;
        beginTime = impl[clip]?.Length ?? 0;
        impl.CrossFade(clip, FadeSeconds);
        if (heroAnimType == EM_HeroAnim_Type.Lobby)
        {
            // Nobody interrupts his greeting, and whatever ends it lets him be touched again.
            UI_Controler_Lobby._instance?.AllowTouch(state != EM_State.kWait);
        }
    }
}

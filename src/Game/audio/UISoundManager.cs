namespace Ostrel.Game;

/// <summary>The sounds of the interface. Screens pick the one that fits what is done.</summary>
public class UISoundManager : Component
{
    public static UISoundManager? _instance;

    private static readonly int opening = AudioElement.idOf("window opens");

    public SoundProvider HeroPutOnEquip, HeroPutOffEquip, UpgradeSound, ChoiceMonster, ClickSound, ReturnSound, ScrollSound, CloseSound,
        SysiSound, CountDown, Harvest, Plant, TransSound, Return_2d, Uproot, Watering;

    /// <summary>The frame of the last sound: whoever chose one for his button needs no click on top.</summary>
    private int soundedFrame;

    public void PlaySoundEffect(SoundProvider providerSound)
    {
        if (providerSound.Alive())
        {
            play(providerSound.NormalID);
        }
    }

    /// <summary>A sound that tells more than the click of the button behind it.</summary>
    public static void playInstead(int sound)
    {
        if (_instance is { } sounds)
        {
            sounds.play(sound);
        }
        else
        {
            AudioManager.playAudioAt(sound, Vector3.Zero, 0);
        }
    }

    /// <summary>A window grows out of the screen; several at once are heard as one.</summary>
    public static void soundOpening()
    {
        if (_instance is { } sounds && sounds.soundedFrame != Frame.Number)
        {
            sounds.play(opening);
        }
    }

    protected override void OnCreated()
    {
        _instance = this;
        TouchArea.AnyTapped += soundButton;
    }

    protected override void OnDestroyed()
    {
        TouchArea.AnyTapped -= soundButton;
        _instance = null;
    }

    /// <summary>A button that isn't like others carries its own sound.</summary>
    private void soundButton(TouchArea tapped)
    {
        // The tap may have taken the window down, but what the button says can still be read.
        var sound = tapped.Get<SoundProvider>() ?? (tapped is Button or Toggle ? ClickSound : null);
        if (sound != null && soundedFrame != Frame.Number)
        {
            play(sound.NormalID);
        }
    }

    private void play(int sound)
    {
        soundedFrame = Frame.Number;
        AudioManager.playAudioAt(sound, Vector3.Zero, 0);
    }
}

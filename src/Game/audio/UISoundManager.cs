namespace Ostrel.Game;

/// <summary>The sounds of the interface. Screens pick the one that fits what is done.</summary>
public class UISoundManager : Component
{
    public static UISoundManager _instance;

    public SoundProvider HeroPutOnEquip, HeroPutOffEquip, UpgradeSound, ChoiceMonster, ClickSound, ReturnSound, ScrollSound, CloseSound,
        SysiSound, CountDown, Harvest, Plant, TransSound, Return_2d, Uproot, Watering;

    /// <summary>The frame of the last sound: whoever chose one for his button needs no click on top.</summary>
    private int soundedFrame_;

    public void PlaySoundEffect(SoundProvider providerSound)
    {
        if (providerSound.Alive())
        {
            soundedFrame_ = Frame.Number;
            AudioManager.playAudioAt(providerSound.NormalID, Vector3.Zero, 0);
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

    private void soundButton(TouchArea tapped)
    {
        if (tapped is Button && soundedFrame_ != Frame.Number)
        {
            PlaySoundEffect(ClickSound);
        }
    }
}

namespace Ostrel.Game;

/// <summary>The sounds of the interface. Screens pick the one that fits what is done.</summary>
public class UISoundManager : Component
{
    public static UISoundManager _instance;

    public SoundProvider HeroPutOnEquip, HeroPutOffEquip, UpgradeSound, ChoiceMonster, ClickSound, ReturnSound, ScrollSound, CloseSound,
        SysiSound, CountDown, Harvest, Plant, TransSound, Return_2d, Uproot, Watering;

    public void PlaySoundEffect(SoundProvider providerSound)
    {
        if (providerSound.Alive())
        {
            AudioManager.playAudioAt(providerSound.NormalID, Vector3.Zero, 0);
        }
    }

    protected override void OnCreated() => _instance = this;

    protected override void OnDestroyed() => _instance = null;
}

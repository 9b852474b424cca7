namespace Ostrel.Game;

// What one hears of a unit.
public abstract partial class Agent
{
    private SoundProvider sounds_;

    /// <summary>Its life when last looked at.</summary>
    private int heardHP_;

    public SoundProvider? getSoundProvider() => sounds_;

    private void soundAttack() => AudioManager.playAudioAt(sounds_.NormalID, Object.Position, sounds_.NormalDelay);

    /// <summary>A blow is heard where and when it lands, whatever it came from.</summary>
    private void soundBlows()
    {
        int hp = monster_data.residualHP_;
        if (hp < heardHP_ && needRender_)
        {
            AudioManager.playAudioAt(UnitSounds.hitOn(monster_data.basicArmorType), Object.Position, 0);
        }

        heardHP_ = hp;
    }
}

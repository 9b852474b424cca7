namespace Ostrel.Game;

// What one hears of a unit.
public abstract partial class Agent
{
    private SoundProvider sounds;

    /// <summary>Its life when last looked at.</summary>
    private int heardHP;

    public SoundProvider? getSoundProvider() => sounds;

    private void soundAttack() => EffectSight.sound(sounds.NormalID, Object.Position, sounds.NormalDelay);

    /// <summary>A blow is heard where and when it lands, whatever it came from.</summary>
    private void soundBlows()
    {
        int hp = monster_data.residualHP_;
        if (hp < heardHP && needRender_)
        {
            EffectSight.sound(UnitSounds.hitOn(monster_data.basicArmorType), Object.Position, 0);
        }

        heardHP = hp;
    }
}

namespace Ostrel;

/// <summary>Brings a monster onto a lane as a creep.</summary>
public interface CreepGenerator
{
    void buildCreep(Monster m);
}

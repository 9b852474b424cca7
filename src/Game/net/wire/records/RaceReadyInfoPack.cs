namespace Ostrel.Game;

/// <summary>The readiness of the own race team.</summary>
[Record(0x7D001051)]
public sealed partial class RaceReadyInfoPack
{
    public long readytimeleft_; // time left to get ready for a race battle
    public long invitingcount_; // members being invited
    public long readiedcount_; // members ready
    // Race switches, bits as in PlayerLPack.racestep_: bit 0 race enabled, bit 1 training enabled, bit 2
    // race battles enabled.
    public byte racestep_;
    public long readytimeleft4train_; // time left to get ready for a training battle
}

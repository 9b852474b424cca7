namespace Ostrel;

/// <summary>The readiness of the own race team.</summary>
[Record(0x7D001051)]
public sealed partial class RaceReadyInfoPack
{
    public long readytimeleft_;
    public long invitingcount_;
    public long readiedcount_;
    // Race switches, bits as in PlayerLPack.racestep_: bit 0 race enabled, bit 1 training enabled, bit 2
    // race battles enabled.
    public byte racestep_;
    public long readytimeleft4train_;
}

namespace Ostrel.Game.Opus;

/// <summary>What the codec answers when it refuses something.</summary>
public enum Errors
{
    OK = 0,
    BadArg = -1,
    BufferToSmall = -2,
    InternalError = -3,
    InvalidPacket = -4,
    Unimplemented = -5,
    InvalidState = -6,
    AllocFail = -7,
}

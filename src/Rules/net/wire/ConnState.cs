namespace Ostrel;

/// <summary>State of a link.</summary>
public enum ConnState
{
    ConnectIni = 0,
    ConnectOK = 1,
    ConnectFailed = 2,
    ConnectClosed = 3,
}

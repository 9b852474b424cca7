namespace Ostrel.Game;

/// <summary>Put on an object of a scene, it tells whether the network has come up with the game.</summary>
public sealed class NetTest : Component
{
    private NetComManager? netComp_;

    /// <summary>A gateway answers.</summary>
    [NoCaller("for a screen that waits for the speeds of all servers")]
    public bool isReady { get; private set; }

    protected override void OnStarted()
    {
        netComp_ = NetComManager.Instance;
        Logger.Assert(netComp_.isRunning, "no network component");
    }

    protected override void OnUpdate() => isReady = netComp_?.isRunning == true && NetResolution.Instance.getOKGateway() != null;
}

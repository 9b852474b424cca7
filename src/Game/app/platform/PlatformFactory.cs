namespace Ostrel.Game;

public static class PlatformFactory
{
    /// <param name="bridge">None on a desktop.</param>
    public static IPlatformAPI createAPI(IJavaBridge? bridge) => bridge == null ? new DesktopPlatform() : new XiaomiPlatform(bridge);

    /// <summary>Orders name it on every machine.</summary>
    public static OEMType getPlatformType() => OEMType.kXiaomigame;
}

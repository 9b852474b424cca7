/*
 * Holds one static string, null until something assigns it.
 */
namespace Ostrel.Game;

public partial class ActivityManager
{
    public static string newInstallAppGift;
}

/*
 * ScrollView.Allowed zeroes X for Down, Y for Across, neither for Both.
 */
namespace Ostrel.Engine;

public enum ScrollWay
{
    Down, Across, Both,
}

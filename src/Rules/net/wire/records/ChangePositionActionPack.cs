/*
 * Carries one seat change as two position bytes and a name.
 */
namespace Ostrel;

/// <summary>A seat change.</summary>
[Record(0xEC245209)]
public sealed partial class ChangePositionActionPack
{
    public byte frompos_;
    public byte topos_;
    public string toname_;
}

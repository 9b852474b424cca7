namespace Ostrel;

/// <summary>A quantity of one fruit.</summary>
[Record(0x5DB070CE, Registered = false)]
public sealed partial class FruitPack
{
    public int fruitid_;
    public int quantity_;
}

namespace Ostrel.Pack;

/// <summary>
/// One kind of asset: reads its sources, reports their faults and adds what the game reads to the output. A new part is
/// a new class in "parts"; the tool finds it by itself.
/// </summary>
public abstract class AssetPart
{
    /// <summary>Parts run in this order, equal ones by name. What looks at the output of others comes later.</summary>
    public virtual int Order => 0;

    /// <summary>A part that makes nothing runs only when the assets are checked.</summary>
    public virtual bool OnlyChecks => false;

    public abstract void Run(Workshop shop);
}

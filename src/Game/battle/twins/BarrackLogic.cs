namespace Ostrel.Game;

/// <summary>The blocks of a build area and who holds them.</summary>
public partial class BarrackLogic
{
    public bool isInside(int x, int z) => throw new NotImplementedException();
    public bool getBlockIndex(int x, int z, out int wIndex, out int hIndex) => throw new NotImplementedException();
    public AstarDef.V2 getBlockCenter(int w, int h) => throw new NotImplementedException();
    public int blockUsedBy(int wIndex, int hIndex) => throw new NotImplementedException();
}

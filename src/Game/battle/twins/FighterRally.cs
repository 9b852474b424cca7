namespace Ostrel.Game;

/// <summary>Where the fighters that went through a side's portals stand before its king.</summary>
public partial class FighterRally
{
    public static FighterRally getRally(int pos) => throw new NotImplementedException();
    public Tuple<int, int> getOffset() => throw new NotImplementedException();
    public void attachFighter(FighterLogic fighter) => throw new NotImplementedException();
    public void resetRound() => throw new NotImplementedException();
    public void logicDestroy() => throw new NotImplementedException();
}

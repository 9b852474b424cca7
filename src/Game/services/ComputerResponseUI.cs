namespace Ostrel.Game;

/// <summary>The main thread's pump of logic-to-view messages and lobby responses.</summary>
public partial class ComputerResponseUI
{
    public ComputerResponseUI(BattleManager battleManager) => throw new NotImplementedException();
    public void update() => throw new NotImplementedException();
}

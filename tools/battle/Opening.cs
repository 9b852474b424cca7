namespace Ostrel.Battles;

/// <summary>A battle in which building has begun, and the player in the west can pay for whatever somebody wants to try.</summary>
internal static class Opening
{
    private const int Plenty = 100_000;

    public static ComputerBattle Begin(Options options)
    {
        var battle = new ComputerBattle(new(options.FourAgainstFour, options.Seed, Options.ToSide(options.West), Options.ToSide(options.East)), false);
        while (!battle.table.isBuilding())
        {
            battle.fixedUpdate();
        }

        var player = PlayerManager.player;
        player.changeGold(Plenty, false, true);
        player.changeLumber(Plenty, false, true);
        player.changeTroops(Plenty, true);
        return battle;
    }
}

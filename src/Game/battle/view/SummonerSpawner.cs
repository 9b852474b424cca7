namespace Ostrel.Game;

/// <summary>The middle of the ground on which a seat's wood monsters wait to be sent.</summary>
public sealed partial class SummonerSpawner : Component
{
    private Player player_;
    private SummonerSpawnerLogic logic_;

    public SummonerSpawnerLogic setPlayer(Player p)
    {
        Enabled = true;
        logic_ = new SummonerSpawnerLogic();
        logic_.init(p, Object);
        player_ = p;
        return logic_;
    }

    protected override void OnDisabled() => player_ = null;
}

/*
 * Shows a seat's wood monsters while they are in the staging area. setPlayer binds the spawner to
 * a player and his logic, and must come before OnUpdate has anything to do. OnUpdate then turns
 * pending monsters into models through summoning, and afterwards drops the models whose monsters
 * have left, were destroyed or may not be seen. woodMonsters_ holds the models made here, and
 * disabling the component releases them.
 */
namespace Ostrel.Game;

/// <summary>The middle of the ground on which a seat's wood monsters wait to be sent, and their views while they do.</summary>
public sealed partial class SummonerSpawner : Component
{
    private const int RestAngle = 180;

    /// <summary>
    /// Keeps the model beside its monster, because monster.gameObject may point to another figure
    /// by the time the model is released.
    /// </summary>
    private readonly List<(SceneObject obj, Monster monster)> woodMonsters_ = [];
    private readonly List<Monster> toCreateUIMonsters_ = [];
    private Player? player_;
    private SummonerSpawnerLogic logic_;

    public void setPlayer(Player p, SummonerSpawnerLogic logic)
    {
        Enabled = true;
        // Models left from an earlier binding go before the new player and logic are set.
        releaseAllSummoner();
        logic_ = logic;
        player_ = p;
    }

    public void releaseAllSummoner()
    {
        foreach (var (model, monster) in woodMonsters_)
        {
            release(model, monster);
        }

        woodMonsters_.Clear();
    }

    protected override void OnUpdate()
    {
        // Between the end of a battle and that of its scene nobody has a seat.
        if (player_ is not { position: > 0 })
        {
            return;
        }

        if (logic_.getUIPendings(toCreateUIMonsters_, App.allVisible || PlayerManager.partnership(player_.position), "SummonUpdate"))
        {
            foreach (var monster in toCreateUIMonsters_)
            {
                summoning(player_, monster);
            }

            toCreateUIMonsters_.Clear();
        }

        // When the yard is hidden all models go, including those made a few lines above in this
        // same frame.
        var hide = !logic_.visibleToMe(out _);
        // Runs backwards because RemoveAt shifts what lies behind: removing index 2 of 5 moves 3
        // and 4, which were already checked.
        for (var i = woodMonsters_.Count - 1; i >= 0; i--)
        {
            var (model, monster) = woodMonsters_[i];
            if (!monster.inStagingArea || monster.destroyed || hide)
            {
                release(model, monster);
                woodMonsters_.RemoveAt(i);
            }
        }
    }

    protected override void OnDisabled()
    {
        player_ = null;
        releaseAllSummoner();
    }

    private void summoning(Player player, Monster monster)
    {
        if (monster.gameObject.Alive())
        {
            return;
        }

        Vector3 point = default;
        if (!monster.updateUIPosition(ref point))
        {
            point = monster.transformPosition;
        }

        // The place comes from the monster, the height from this object, so the models stand level
        // with the yard.
        var model = ModelPrefabs.spawnSummoner(monster.basicName, point with { Y = Object.Position.Y });
        // The monster stays without a model, and as the caller clears its list afterwards, this
        // class does not keep it for another try.
        if (model == null)
        {
            Logger.Log($"The summoner {monster.basicName} model is not exist, playerID:{player.playerID}, monsterID={monster.monsterID}");
            return;
        }

        model.Yaw = RestAngle;
        model.Name = monster.name;
        model.Parent = Object;
        model.Get<ModelAnimation>()?.Play(AnimationDefine.kIdle);
        monster.gameObject = model;
        if (model.Get<Renderer>() is { } renderer)
        {
            monster.saveRenderBounds(renderer, model);
        }

        PlayersHelper.showBuildEffectAt(model.Position, true);
        woodMonsters_.Add((model, monster));
    }

    private static void release(SceneObject model, Monster monster)
    {
        // Once a unit is sent out, its gameObject may be the figure made for the lane. The
        // reference is cleared only if it still means this model, or the new figure would be lost.
        if (monster.gameObject == model)
        {
            monster.gameObject = null;
        }

        model.release();
    }
}

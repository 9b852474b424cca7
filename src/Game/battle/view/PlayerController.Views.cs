/*
 * Gives the units of this seat their figures in the scene and takes them away again. updateViews
 * asks the seat's logic for units waiting to be shown, passes them to doGeneratePlayerMonster, and
 * then reads the messages from logic to view. makeFigure spawns and places a figure; the agent
 * added afterwards, a Fighter or a Creep, loads the unit's data. The steps share
 * monster.gameObject, which must point to the living figure or be null.
 */
namespace Ostrel.Game;

// Views of the seat's units.
public sealed partial class PlayerController
{
    private readonly List<Monster> toCreateUIMonsters_ = [];

    private void updateViews()
    {
        if (takenSeat == null)
        {
            return;
        }

        var mine = PlayerManager.player?.position ?? 0;
        // Own and partner seats count alike here; with no local player the position falls back to
        // 0.
        var forSelf = seat.player.position == mine || PlayerManager.partnership(seat.player.position);
        if (seat.logic.getUIPendings(toCreateUIMonsters_, forSelf, "PCtrlUpdate"))
        {
            foreach (var monster in toCreateUIMonsters_)
            {
                doGeneratePlayerMonster(monster);
            }

            toCreateUIMonsters_.Clear();
        }

        // Comes after the loop, so units that were pending in this frame have been through figure
        // creation before the messages are read.
        seat.player.readMsgs(MsgDir.Logic2UI, viewMessages, this);
    }

    private void doGeneratePlayerMonster(Monster monster)
    {
        if (monster.agent.Alive() || monster.isDead || monster.destroyed)
        {
            return;
        }

        // What the player has ordered himself stands there already. Wood monsters leave theirs in the yard.
        var isThere = monster.isCountMonster && monster.gameObject.Alive();
        if ((isThere ? monster.gameObject : makeFigure(monster, monster.eulerAngleY)) is not { } figure)
        {
            return;
        }

        Agent view = monster.isCountMonster ? figure.Add<Fighter>() : figure.Add<Creep>();
        // On failure the reference goes before the figure is released, so the unit does not keep
        // pointing to a dead object. This also holds for a figure that stood there already.
        if (!view.loadMonsterData(monster))
        {
            monster.gameObject = null;
            figure.releaseImmediate();
        }
        else if (view is Fighter fighter)
        {
            fighter.chassis = figure.GetInTree<Chassis>(true);
        }
    }

    /// <summary>What one sees of a unit. Fighters of the local player and his mate stand on blocks of their own.</summary>
    private SceneObject? makeFigure(Monster monster, int yaw)
    {
        Vector3 position = default;
        if (!monster.updateUIPosition(ref position))
        {
            position = monster.transformPosition;
        }

        var figure = ModelPrefabs.spawn(monster.basicName, position);
        if (figure == null)
        {
            Logger.LogError($"failed to create character! name={monster.name}");
            return null;
        }

        monster.gameObject = figure;
        figure.Name = monster.name;
        figure.Parent = monster.isCountMonster ? defenser_root_ : monster_root_;
        figure.Yaw = yaw;
        if (monster.isPlayerMonster && PlayerManager.partnership(monster.builderPos))
        {
            var chassis = Chassis.createInstance(figure, barracks);
            chassis.monsterID = monster.monsterID;

            // Whoever comes back during a fight finds his fighters away from their blocks.
            var built = Table.placeOfReplacement(monster);
            chassis._makeChunkDone(AstarDef.v2ToV3(built, 0), true);
            updateMonsterOPPos(AstarDef.v2ToV3(built, 0), PlayerControllerLogic.facingAt(built, monster));
        }

        return figure;
    }

    /// <summary>
    /// A living agent ends its own figure and gets the step for that. A figure without one, as when
    /// no agent was added yet, is released here at once.
    /// </summary>
    private static void removeView(Monster monster, byte step)
    {
        if (monster.agent is { } view && view.Alive())
        {
            view.tryToDestroy(step);
        }
        else if (monster.gameObject.Alive())
        {
            monster.gameObject.releaseImmediate();
            monster.gameObject = null;
        }
    }
}

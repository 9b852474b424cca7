namespace Ostrel.Game;

// Views of the seat's units.
public sealed partial class PlayerController
{
    private static readonly List<MsgID> _viewIdToRcv = [MsgID.UIDestroyMonster, MsgID.Respawn];

    private readonly List<Monster> toCreateUIMonsters_ = [];

    private void updateViews()
    {
        if (logic_ == null || player_ == null)
        {
            return;
        }

        var mine = PlayerManager.player?.position ?? 0;
        var forSelf = player_.position == mine || PlayerManager.partnership(player_.position);
        if (logic_.getUIPendings(toCreateUIMonsters_, forSelf, "PCtrlUpdate"))
        {
            foreach (var monster in toCreateUIMonsters_)
            {
                doGeneratePlayerMonster(monster);
            }

            toCreateUIMonsters_.Clear();
        }

        for (var msg = player_.rcvMsg(MsgDir.Logic2UI, _viewIdToRcv); msg != null; msg = msg.next)
        {
            if (msg.id == MsgID.Respawn)
            {
                foreach (var monster in (List<Monster>)msg.args[0])
                {
                    monster.agent?.respawn();
                }
            }
            else
            {
                removeView((Monster)msg.args[0], (byte)msg.args[1]);
            }
        }
    }

    private void doGeneratePlayerMonster(Monster monster)
    {
        if (monster.agent.Alive() || monster.isDead || monster.destroyed)
        {
            return;
        }

        Vector3 position = default;
        if (!monster.updateUIPosition(ref position))
        {
            position = monster.transformPosition;
        }

        var figure = ModelPrefabs.spawn(monster.basicName, position);
        if (figure == null)
        {
            Logger.LogError($"failed to create character! name={monster.name}");
            return;
        }

        monster.gameObject = figure;
        figure.Name = monster.name;
        figure.Parent = monster.isCountMonster ? defenser_root_ : monster_root_;
        Agent view = monster.isCountMonster ? figure.Add<Fighter>() : figure.Add<Creep>();
        if (!view.loadMonsterData(monster))
        {
            monster.gameObject = null;
            figure.releaseImmediate();
        }
    }

    private static void removeView(Monster monster, byte step)
    {
        if (monster.agent.Alive())
        {
            monster.agent.tryToDestroy(step);
        }
        else if (monster.gameObject.Alive())
        {
            monster.gameObject.releaseImmediate();
            monster.gameObject = null;
        }
    }
}

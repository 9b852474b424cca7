using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Game;

/// <summary>What the view keeps with the things of a battle. The rules carry it and know nothing of it.</summary>
public static class ViewLinks
{
    /// <summary>The kings' objects in the scene.</summary>
    private sealed class KingBodies
    {
        public SceneObject? east, west;
    }

    extension(Monster monster)
    {
        public Agent? agent
        {
            get => monster.position.agent_;
            set
            {
                monster.position.view = value;
                monster.agentSaved = value.Alive();
            }
        }

        public SceneObject? gameObject { get => (SceneObject)monster.body!; set => monster.body = value; }

        /// <summary>Where the player built the fighter.</summary>
        public Vector3 originalBuildPosition
        {
            get
            {
                if (monster.isPlayerMonster && monster.agent is Fighter fighter)
                {
                    return fighter.originalBuildPosition;
                }

                Logger.Assert(false, monster.name);
                return monster.transformPosition;
            }
        }

        public void saveRenderBounds(Renderer renderer, SceneObject thing)
        {
            var bounds = renderer.WorldBounds;
            monster.position.boundsCenter = bounds.Centre - thing.Position;
            monster.position.boundsExtends = bounds.Extents;
        }
    }

    extension(MonsterPosition position)
    {
        public Agent? agent_ => (Agent)position.view!;
    }

    extension(KingBattle)
    {
        public static SceneObject? getKingTransform(KingPos side) => side == KingPos.East ? Battle.Current.part<KingBodies>().east : Battle.Current.part<KingBodies>().west;
    }

    extension(KingBattle kings)
    {
        /// <summary>A team-mate wants the king that the player controls. One request at a time waits for the answer.</summary>
        public void handleUIPromptConfirmDialogNotify(KingPos side, int round, long asker)
        {
            if (kings.confirmBtnFlashing_)
            {
                return;
            }

            UIManager.SetCatchKingControlNotice(true);
            kings.controlgraber_ = asker;
            kings.confirmBtnFlashing_ = true;
        }
    }

    extension(Battle battle)
    {
        public void setKingTransform(KingPos side, SceneObject? thing)
        {
            var bodies = battle.part<KingBodies>();
            if (side == KingPos.East)
            {
                bodies.east = thing;
            }
            else
            {
                bodies.west = thing;
            }
        }
    }

    extension(BattleManager battle)
    {
        /// <summary>The main thread's pump of the battle's notices.</summary>
        public ComputerResponseUI computerRcv => (ComputerResponseUI)(battle.pump ??= new ComputerResponseUI(battle));
    }
}

namespace Ostrel.Game;

/// <summary>A whole battle that its owner moves on frame by frame, as fast as it likes, or as the entry of the logic thread.</summary>
public abstract class SteppedBattle : LogicObject
{
    /// <summary>Messages for a view that does not exist are thrown away this often.</summary>
    internal const int DropFrames = 32;

    public Table table => ComputeContext.battleManager.table!;

    /// <summary>Logic frames since the first build step began.</summary>
    public int frame { get; protected set; }

    public abstract bool isOver { get; }

    /// <summary>The side whose king still stands; none while both do.</summary>
    public KingBattle.KingPos winner
    {
        get
        {
            var eastFell = KingBattle.Instance.getKingMonster(KingBattle.KingPos.East)?.isDead == true;
            var westFell = KingBattle.Instance.getKingMonster(KingBattle.KingPos.West)?.isDead == true;
            return eastFell == westFell ? KingBattle.KingPos.Unk : eastFell ? KingBattle.KingPos.West : KingBattle.KingPos.East;
        }
    }

    /// <summary>Takes the battle and its map down.</summary>
    public virtual void end()
    {
        App.Instance.gameOverLogic("stepped battle", App.QuitMode.BattleEnd);
        App.Instance.gameOverUI("stepped battle");
    }
}

namespace Ostrel.Game;

/// <summary>
/// The life of every unit in view, over its head. Whoever shows a battle tells it in passes what there is to see; a bar
/// stays the same as long as its unit is seen, so that a fight that goes on makes no garbage.
/// </summary>
public sealed class LifeBars
{
    private readonly StableIKeyHash<UIManager.HpBarInfo> bars = new();

    /// <param name="level">A hero's, else 0.</param>
    /// <param name="life">From 0 to 1.</param>
    /// <param name="pass">Counts up.</param>
    public void put(Agent view, byte colour, byte level, float life, int pass)
    {
        var monster = view.getMonsterData();
        if (!bars.TryGetValue(monster.monsterID, out var bar))
        {
            bars[monster.monsterID] = bar = new UIManager.HpBarInfo { isBoss = monster.isBoss };
        }

        view.syncPositionFromLogic();

        // Seen from above, the far end of a long body reaches over its middle.
        var body = monster.position;
        var top = new Vector3(0, body.boundsCenter.Y + body.boundsExtends.Y, body.boundsExtends.Z / 2);
        CameraHelper.kVisibleDetector?.worldToScreenPoint(body.uiV3 + top, ref bar.position);
        (bar.color, bar.level, bar.hp, bar.shownAt) = (colour, level, life, pass);
    }

    /// <summary>Who wasn't seen in this pass loses his bar.</summary>
    public void endPass(int pass)
    {
        foreach (var bar in bars)
        {
            if (bar.Value.shownAt != pass)
            {
                bars.Remove(bar.Key);
            }
        }
    }

    /// <summary>Once a frame.</summary>
    /// <param name="panel">Holds the bars; none for that of the game's screens.</param>
    public void show(SceneObject? panel = null)
    {
        // The camera may have moved since the last pass.
        foreach (var bar in bars)
        {
            CameraHelper.kVisibleDetector?.worldToScreenPoint(bar.Value.position.worldPoint, ref bar.Value.position);
        }

        UIManager.ShowMonstersHPBar(bars, panel);
    }

    public void clear()
    {
        bars.Clear();
        UIManager.ClearHpBars();
    }
}

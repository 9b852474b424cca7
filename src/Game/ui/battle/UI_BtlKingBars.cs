using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Game;

/// <summary>The life of both kings, at the upper edge.</summary>
public class UI_BtlKingBars : Component
{
    public SceneObject bars;
    public ProgressBar own, other;
    public Label west, east;

    /// <param name="full">The kings' life, as far as it is known.</param>
    public void Begin(KingPos side, uint full)
    {
        west.Text = east.Text = $"{UIManager.amount(full)}/{UIManager.amount(full)}";
        own.Value = other.Value = 1;
        if (side == KingPos.East)
        {
            // The own king's bar stands on his side of the field.
            bars.LocalScale = new Vector3(-1, 1, 1);
        }
    }

    public void Show(KingPos side, bool isOwn, uint life, uint full)
    {
        (side == KingPos.East ? east : west).Text = $"{UIManager.amount(life)}/{UIManager.amount(full)}";
        (isOwn ? own : other).Value = life / (float)full;
    }
}

using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Game;

/// <summary>The life of both kings, at the upper edge.</summary>
public class UI_BtlKingBars : Component
{
    /// <summary>Of a king who isn't there yet.</summary>
    private const uint UsualLife = 5000;

    public SceneObject bars;
    public ProgressBar own, other;
    public Label west, east;

    /// <param name="own">The player's side.</param>
    public void Begin(KingPos own)
    {
        foreach (var side in (ReadOnlySpan<KingPos>)[KingPos.East, KingPos.West])
        {
            // Kings tell only what changes, and may have been there before this screen.
            var king = KingBattle.Instance.getKingMonster(side);
            var (life, full) = king == null ? (UsualLife, UsualLife) : ((uint)Math.Max(0, (int)king.residualHP), (uint)(int)king.hp);
            Show(side, side == own, life, full);
        }

        if (own == KingPos.East)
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

using KingPos = Ostrel.Game.KingBattle.KingPos;

namespace Ostrel.Game;

/// <summary>A small bar over every wounded unit, in the colour of its side.</summary>
public sealed class LifeBars
{
    private const float UsualHalfWidth = 15, BossHalfWidth = 30;
    private const float UsualHeight = 4, BossHeight = 6;
    private const uint Back = 0xc0201810;
    private const uint West = 0xfff0a050, East = 0xff5068f0;

    private readonly QuadVertex[] bar = new QuadVertex[8];

    public void draw(IQuadCanvas canvas)
    {
        if (CameraHelper.MainCamera is not { } camera)
        {
            return;
        }

        var scale = canvas.Height / 720f;
        foreach (var view in Agent.shown)
        {
            if (view.getMonsterData() is not { isDead: false } monster || !view.isDrawn)
            {
                continue;
            }

            var life = monster.residualHP_ / (float)Math.Max(1, (int)monster.hp);
            if (life >= 1)
            {
                continue;
            }

            var place = camera.WorldToScreen(view.transform.Position + new Vector3(0, monster.headerYOffset + 0.3f, 0));
            var (half, height) = monster.isBoss ? (BossHalfWidth, BossHeight) : (UsualHalfWidth, UsualHeight);
            fill(0, -half - 1, half + 1, -1, height + 1, Back);
            fill(4, -half, -half + half * 2 * Math.Max(0, life), 0, height, monster.kingPos == KingPos.West ? West : East);
            canvas.Draw(null, bar, Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(MathF.Round(place.X), MathF.Round(place.Y)), 1, ClipArea.None);
        }
    }

    private void fill(int first, float left, float right, float bottom, float top, uint colour)
    {
        bar[first] = new QuadVertex(new Vector2(left, bottom), default, colour);
        bar[first + 1] = new QuadVertex(new Vector2(left, top), default, colour);
        bar[first + 2] = new QuadVertex(new Vector2(right, top), default, colour);
        bar[first + 3] = new QuadVertex(new Vector2(right, bottom), default, colour);
    }
}

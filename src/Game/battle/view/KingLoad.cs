namespace Ostrel.Game;

/// <summary>Knows where the kings of a map stand and brings them there once the local player has his seat.</summary>
public sealed class KingLoad : Component
{
    public enum LoadState
    {
        None = 0,
        Waiting = 1,
        OK = 6,
    }

    private const string KingBundle = "kings.ab";

    /// <summary>Both models look this way, towards the camera.</summary>
    private const float KingEulerY = 180;

    /// <summary>Names of the two models; the blue king is the local player's.</summary>
    public string blue_king_name = "", red_king_name = "";

    /// <summary>The kings' places in any order: the one with the smaller x is the west's.</summary>
    public SceneObject m_kingPosition1, m_kingPosition2;

    /// <summary>The kings' places are known, so the logic may begin with them; their models may still be missing.</summary>
    public static bool loadOK => Battle.Current.kingsHavePlaces;

    public LoadState state { get; private set; }

    public static Vector3 westKingPos => Battle.Current.side(KingBattle.KingPos.West).kingPlace;
    public static Vector3 eastKingPos => Battle.Current.side(KingBattle.KingPos.East).kingPlace;

    protected override void OnStarted()
    {
        var first = m_kingPosition1.Position;
        var second = m_kingPosition2.Position;
        var battle = Battle.Current;
        var isFirstWest = first.X < second.X;
        battle.side(KingBattle.KingPos.West).kingPlace = isFirstWest ? first : second;
        battle.side(KingBattle.KingPos.East).kingPlace = isFirstWest ? second : first;
        StartRoutine(load(battle));
        StartRoutine(show());
    }

    private IEnumerator load(Battle battle)
    {
        state = LoadState.Waiting;
        while (PlayerManager.player == null)
        {
            yield return null;
        }

        state = LoadState.OK;
        battle.kingsHavePlaces = true;
    }

    private IEnumerator show()
    {
        // Whoever only looks at a map needs no kings.
        while (PlayerManager.player == null)
        {
            yield return null;
        }

        using AssetBundleLoader bundle = new(KingBundle);
        while (!bundle.isDone)
        {
            yield return null;
        }

        var (blue, red) = (bundle.loadResource<SceneObject>(blue_king_name), bundle.loadResource<SceneObject>(red_king_name));

        // Who is blue is known when the local player has his seat.
        while (blue?.Done == false || red?.Done == false || PlayerManager.player is not { eastOrWest: KingBattle.KingPos.West or KingBattle.KingPos.East })
        {
            yield return null;
        }

        place(blue?.Result, blue_king_name, true, "effects/king/blue");
        place(red?.Result, red_king_name, false, "effects/king/red");
    }

    private void place(SceneObject? king, string model, bool blue, string deeds)
    {
        var side = blue == (PlayerManager.player.eastOrWest == KingBattle.KingPos.West) ? KingBattle.KingPos.West : KingBattle.KingPos.East;
        if (king == null)
        {
            Logger.Assert(false, "no king:" + model);
            return;
        }

        var figure = king.Copy(model, Object);
        figure.Position = side == KingBattle.KingPos.West ? westKingPos : eastKingPos;
        figure.Yaw = KingEulerY;
        Templates.Load(deeds).Copy("Deeds", figure);
        figure.Add<KingController>().side = side;
    }
}

using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Game;

/// <summary>
/// The fog over the other side: over its king, over the ways to him, and over the rest. Whoever gets through there sees as far
/// as he has come. On the small map all of it comes and goes together.
/// </summary>
public sealed class FoWManager : Component
{
    private static FoWManager? kInstance_;

    public FogCover east_king_fog_, east_path_fog_, east_other_fog_;
    public FogCover west_king_fog_, west_path_fog_, west_other_fog_;

    /// <summary>The other side's; none before the local player has his seat.</summary>
    private FogCover? king_, path_, other_;

    /// <summary>The king's fog has been opened, alone or with all of it, since it was last closed.</summary>
    private bool king_hide_;

    private static FoWManager? live => kInstance_.Alive() ? kInstance_ : null;

    private FogCover[] all => [east_king_fog_, east_path_fog_, east_other_fog_, west_king_fog_, west_path_fog_, west_other_fog_];

    /// <summary>The local player has taken a seat: his own side lies open.</summary>
    public static void initManager(KingPos myTeam)
    {
        if (live is not { } fog)
        {
            return;
        }

        (fog.king_, fog.path_, fog.other_) = myTeam switch
        {
            KingPos.West => (fog.east_king_fog_, fog.east_path_fog_, fog.east_other_fog_),
            KingPos.East => (fog.west_king_fog_, fog.west_path_fog_, fog.west_other_fog_),
            _ => default((FogCover?, FogCover?, FogCover?)),
        };
        foreach (var cover in fog.all)
        {
            cover.Object.Active = cover == fog.king_ || cover == fog.path_ || cover == fog.other_;
        }

        resumeAll();
    }

    public static void cleanupManager()
    {
        if (live is { } fog)
        {
            (fog.king_, fog.path_, fog.other_) = (null, null, null);
        }
    }

    /// <param name="active">Whether it hides the other side.</param>
    public static void hideAll(bool active)
    {
        if (live is not { } fog)
        {
            return;
        }

        var look = active ? FogCover.Look.Closed : FogCover.Look.Gone;
        fog.king_?.show(look);
        fog.path_?.show(look);
        fog.other_?.show(look);
        if (ComputeContext.battleManager._replay || App.allVisible)
        {
            foreach (var cover in fog.all)
            {
                cover.Object.Active = active;
            }
        }

        fog.king_hide_ = !active;
    }

    /// <summary>Somebody has come to the other king; on the big map his fog stays broken until all of it closes again.</summary>
    public static void hideKing(bool active)
    {
        if (SceneSwitcher.is1V1)
        {
            hideAll(active);
        }
        else if (live is { king_hide_: false } fog)
        {
            fog.king_hide_ = true;
            fog.king_?.show(FogCover.Look.Open);
            fog.path_?.show(FogCover.Look.Open);
        }
    }

    /// <summary>Somebody is on the ways to him; they lie wholly open when he does, too.</summary>
    public static void hidePath(bool active)
    {
        if (SceneSwitcher.is1V1)
        {
            hideAll(active);
        }
        else if (live is { } fog)
        {
            fog.path_?.show(fog.king_hide_ ? FogCover.Look.Open : FogCover.Look.Torn);
        }
    }

    /// <summary>Closes it again.</summary>
    public static void resumeAll()
    {
        if (live is { } fog)
        {
            fog.king_hide_ = false;
            fog.king_?.show(FogCover.Look.Closed);
            fog.path_?.show(FogCover.Look.Closed);
        }
    }

    protected override void OnCreated() => kInstance_ = this;
}

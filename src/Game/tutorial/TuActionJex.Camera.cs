namespace Ostrel.Game;

// Where the camera looks while a fighter is built, upgraded or moved: he and the room around him are in view.
public sealed partial class TuActionJex
{
    private const int InsteadNote = 22;

    /// <summary>The first fighter stands a little beside the middle, and the forest doesn't fill the picture.</summary>
    private const float FirstAside = 4;

    /// <summary>From the foremost fighter to whom the creeps are to meet first: nearer, he would stand hidden behind him.</summary>
    private const float Ahead = 8;

    /// <param name="monster">None for a fighter that is still to be built; then the place depends on his kind.</param>
    /// <param name="buildTxt">The tip by which he is built.</param>
    public static void lookAtMonster(Monster? monster, string basicName, bool blockUI, bool inViewIsOK, int buildTxt)
    {
        var reference = monster ?? UIAction.Instance.getPlayerMonsters(true, false).FirstOrDefault();
        var home = View.PlayerManager.Instance.CurrentPlayer?.buildLookPos() ?? default;
        var place = reference?.originalBuildPosition ?? home;
        if (reference == null)
        {
            place.X -= basicName == "6_longluanlingzhu" ? FirstAside : 0;
        }
        else
        {
            if (place.X == 0 || place.Z == 0)
            {
                place = home - new Vector3(0, 0, 9);
            }

            place.Z += 6;
            if (monster == null)
            {
                place = besides(place, basicName, buildTxt);
                Logger.Log($"basicName:{basicName} originalBuildPosition:{reference.originalBuildPosition} lookAtPos:{place}");
            }
        }

        comm.placeToBuild = monster == null ? place : null;
        comm.changeCameraView(place, blockUI, null, inViewIsOK, new Vector3(home.X - place.X, 0, 0));
    }

    /// <summary>Strong fighters stand in front and bowmen behind; there is more room on one side.</summary>
    private static Vector3 besides(Vector3 place, string basicName, int buildTxt)
    {
        var army = UIAction.Instance.getPlayerMonsters(true, false).ConvertAll(static fighter => fighter.originalBuildPosition);
        if (army.Count > 0 && basicName is ("1_xiaoxingdilei" or "6_niutouren"))
        {
            return new Vector3(army.Average(static fighter => fighter.X), 0, army.Max(static fighter => fighter.Z) + Ahead);
        }

        // It helps whoever stands near it, and in front it would fall first.
        if (army.Count > 0 && basicName == "4_suduzhishu")
        {
            return army.Aggregate(Vector3.Add) / army.Count;
        }

        var z = basicName switch
        {
            "2_shishigui" => 6,
            "1_kulou" when buildTxt == InsteadNote => 9,
            "3_buluoren" or "1_kulou" or "h_conglinshouhuzhe" => -6,
            _ => 0,
        };
        var kind = UIAction.Instance.getMonsterBasic(basicName);
        var x = basicName switch
        {
            "3_buluoren" => 0,
            "1_kulou" => 12,
            _ when kind?.isHero == true => 12,
            "1_xueren" => 4,
            _ => (int)(kind?.level ?? 0) switch { <= 2 => 8, <= 4 => 4, _ => 0 },
        };
        place.Z += z;
        if (!isInField(place))
        {
            place.Z -= 6;
        }

        var aside = place with { X = place.X + x };
        return isInField(aside) ? aside : place;

        static bool isInField(Vector3 place) => PlayerControllerLogic.inBuildingArea(AstarDef.v3ToV2(place));
    }
}

using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Game;

// Fighters run to meet a wave, up to the edge of the picture or out of it: the camera goes along until the player moves it.
// Whose own lane is over sees where a fight still goes on.
public sealed partial class PlayerController
{
    /// <summary>So far from the middle of the picture a fight may be before the camera moves, in world units.</summary>
    private const float Leeway = 2.5f;

    /// <summary>Degrees from top to bottom, for a fight of a few; a crowd takes the whole view.</summary>
    private const float ClosestView = 32;

    /// <summary>World units that stay free around a fight.</summary>
    private const float Margin = 2;

    /// <summary>The free part lies above the middle: so much of a fight's reach the camera looks before it.</summary>
    private const float Before = 0.25f;

    /// <summary>Of the picture's height, between what lies at its upper and lower edge.</summary>
    private const float FreePart = 0.78f;

    /// <summary>How fast the view narrows for a fight, and widens again for whoever wants to take hold of his fighters.</summary>
    private const float Calm = 0.8f, CalmAtHome = 3;
    private const float LookAgainSeconds = 1;

    /// <summary>At a place across the map, the way there included.</summary>
    private const float StaySeconds = 7;

    /// <summary>After the last blow in the lane one still sees who fell.</summary>
    private const float LingerSeconds = 2.5f;

    /// <summary>To what lies outside the picture the camera hurries.</summary>
    private const float FarAway = 18, HurrySeconds = 0.9f;

    /// <summary>From the middle of the fight to its edge, as high as the camera sees it.</summary>
    private float frontReach;
    private bool watchesFront;
    private RoundStep watchedStep;

    /// <summary>The player is with his king or chooses creeps.</summary>
    private bool isAway;

    /// <summary>The game has turned to the king by itself, with this view; none when the player did, or has moved it since.</summary>
    private int? viewOfKing;

    /// <summary>Nobody is left whom the king would have to fear, since then in seconds; his tools stay in reach while the camera goes on.</summary>
    private float kingIsSafe;

    /// <summary>The player's fighters have left the lane, or there are none any more.</summary>
    private bool laneIsOver;

    /// <summary>Where others fight, or else where somebody is; none while the player's own fight is to be seen.</summary>
    private Vector3? elsewhere;

    /// <summary>The camera has gone far for what it shows, and doesn't leave before.</summary>
    private float stayUntil;

    /// <summary>How fast those go who are shown there.</summary>
    private Vector3 march;
    private float lookAgain, linger;

    /// <summary>Between two foes a fighter strikes nobody for a moment: his fight isn't over yet.</summary>
    private float foughtElsewhereUntil;
    private bool hurries;

    /// <summary>Nobody likes to be taken away from a fight before its end.</summary>
    private readonly BattleSights sights = new() { farAway = 15 };

    /// <summary>From now on the camera is ours again.</summary>
    public static void watchFront()
    {
        if (local is { } view)
        {
            (view.watchesFront, view.lastViewFollowOP_, view.viewFollowVelocity_) = (true, UIManager.sceneCamChangedTimes, default);
            view.frontReach = float.MaxValue;

            // Where others fought is looked for anew: its reach isn't known any more.
            (view.elsewhere, view.march, view.lookAgain, view.foughtElsewhereUntil) = (null, default, 0, 0);
        }
    }

    /// <summary>Comes nearer to a fight that it watches, and back afterwards.</summary>
    private void frameFront()
    {
        if (KingBattle.Instance.kingCamRotating_ || CameraHelper.MainCamera is not { } camera)
        {
            return;
        }

        var distance = Vector3.Distance(camera.Object.Position, CameraHelper.getCurrentCenter());
        var fits = 2 * MathF.Atan((frontReach + Margin) / FreePart / distance) * 180 / MathF.PI;
        var wanted = watchesFront ? Math.Clamp(fits, ClosestView, CameraHelper.kFieldView) : CameraHelper.kFieldView;
        camera.FieldOfView += (wanted - camera.FieldOfView) * (1 - MathF.Exp(-Frame.Delta * (watchedStep is RoundStep.Battle or RoundStep.PK ? Calm : CalmAtHome)));
    }

    /// <summary>Who looks at his lane when the fight begins, comes back to it, or was just taken to the creeps in it, is shown what follows.</summary>
    private void beginWatch(RoundStep step)
    {
        var wasAway = isAway;
        isAway = isWithKing() || UI_WndWoodMonsterControler.showMode;
        if (watchedStep == step && (isAway || !wasAway))
        {
            return;
        }

        watchedStep = step;
        if (step == RoundStep.Battle && (laneIsOver || Array.Exists(barracks, static area => CameraHelper.checkIntersects(area.bounds))))
        {
            watchFront();
        }
    }

    private bool isWithKing()
    {
        if (!UI_Controler_BattleField.kingModeStore || viewOfKing is not { } view)
        {
            viewOfKing = null;
            return UI_Controler_BattleField.kingModeStore;
        }

        var (battle, wasSafe) = (KingBattle.Instance, kingIsSafe > LingerSeconds);
        var king = (int)battle.myKingPos;
        kingIsSafe = wasSafe || battle.getAttackingKingCount(king) + battle.getGoingToKingCountByKingPos(king) == 0 ? kingIsSafe + Frame.Delta : 0;
        if (!wasSafe && UIManager.sceneCamChangedTimes != view)
        {
            viewOfKing = null;
        }
        else if (!wasSafe && kingIsSafe > LingerSeconds)
        {
            viewFollowMonster_ = null;
            watchFront();
        }

        return kingIsSafe <= LingerSeconds;
    }

    private void followFront(RoundStep step)
    {
        watchesFront &= UIManager.sceneCamChangedTimes == lastViewFollowOP_ && takenSeat != null && !isAway;
        if (watchesFront && (front(step) ?? elsewhere) is { } place)
        {
            place.Z -= frontReach * Before;
            var way = (place - CameraHelper.getCurrentCenter()) with { Y = 0 };
            var distance = way.Length();
            if (distance > Leeway || viewFollowVelocity_.LengthSquared() > 0.01f)
            {
                hurries = distance > (hurries ? Leeway : FarAway);
                var seconds = hurries ? HurrySeconds : FollowSeconds;

                // A glide stays behind who marches by as much as he walks meanwhile.
                glideTo(place + march * seconds, seconds);
            }
        }
    }

    /// <summary>Fighters who walk or wait are no sight as long as somebody fights. Whom the player has chosen stays in view.</summary>
    /// <returns>False while the camera is to stay where it is.</returns>
    private bool lookAround(RoundStep step)
    {
        if (!watchesFront || !laneIsOver || step != RoundStep.Battle || current_selected_monster_ is { isDead: false })
        {
            (elsewhere, march, lookAgain, linger) = (null, default, 0, LingerSeconds);
            return true;
        }

        linger -= Frame.Delta;
        if (linger <= 0 && (lookAgain -= Frame.Delta) <= 0)
        {
            lookAgain = LookAgainSeconds;
            var before = elsewhere;
            march = default;

            // Who has just been taken across the map wants to see something there.
            sights.farthest = Frame.Time < stayUntil || Frame.Time < foughtElsewhereUntil ? FarAway * 2 : float.MaxValue;
            elsewhere = findSight(before);
            if (elsewhere == null)
            {
                sights.farthest = float.MaxValue;
                elsewhere = findSight(before) ?? findMarch(before, isOwnFighter);
            }

            // Never halfway to a sight that is gone.
            elsewhere ??= before;
            if (elsewhere is { } now && Vector3.Distance(now, CameraHelper.getCurrentCenter()) > FarAway * 2 && Frame.Time >= stayUntil)
            {
                stayUntil = Frame.Time + StaySeconds;
            }

            frontReach = BattleSights.Reach;
        }

        // Whoever has beaten them all marches on, and out of the picture.
        return linger <= 0 || viewFollowMonster_ is { isCountMonster: false };
    }

    /// <summary>A fight, or else where the next one will be.</summary>
    private Vector3? findSight(Vector3? before)
    {
        if (sights.find(seat.table, before, worthOfFight) is { } fight)
        {
            viewFollowMonster_ = null;
            foughtElsewhereUntil = Frame.Time + LingerSeconds;
            return fight;
        }

        return Frame.Time < foughtElsewhereUntil ? before : findMarch(before, marchesOnKing);
    }

    private Vector3? findMarch(Vector3? before, Func<Monster, float> worth)
    {
        var place = sights.find(seat.table, before, worth);
        if (place is { } now && before is { } last && Vector3.Distance(last, now) < BattleSights.Reach)
        {
            march = (now - last) / LookAgainSeconds;
        }

        return place;
    }

    /// <summary>Who guards the other king is drawn as soon as anybody has got through, but stands under clouds until somebody reaches him.</summary>
    private float worthOfFight(Monster monster)
    {
        if (!monster.isOpenToPlayer || (isRival(monster) && !seat.logic.enemyKingSelectable))
        {
            return 0;
        }

        if (!storms(monster))
        {
            return monster.imFighting != null ? 1 : 0;
        }

        // So near to the end nobody wants to be anywhere else, however far it is.
        const float Danger = 4, Triumph = 100;
        return monster.kingPos != KingBattle.Instance.myKingPos ? Danger : KingBattle.Instance.isRivalFalling ? Triumph : 1;
    }

    private static bool isRival(Monster monster) => monster.isCountMonster && monster.kingPos != KingBattle.Instance.myKingPos;

    /// <summary>Creeps on their way to either king: there the next fight will be.</summary>
    private static float marchesOnKing(Monster monster) =>
        monster.isOpenToPlayer && !monster.isCountMonster && (monster.leaked || monster.kingPos != KingBattle.Instance.myKingPos) ? 1 : 0;

    private static float isOwnFighter(Monster monster) =>
        monster.isOpenToPlayer && monster.isCountMonster && monster.builderPos == PlayerManager.player.position ? 1 : 0;

    /// <summary>Whether a creep has come up to a king.</summary>
    private static bool storms(Monster monster) => monster.leaked && !monster.isCountMonster && monster.logicPosY >= MonsterPosition.kingPlaneY;

    /// <summary>The middle between the player's fighters and whom they strike, in a duel between both armies; none where nobody fights.</summary>
    private Vector3? front(RoundStep step)
    {
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var view in Agent.shown)
        {
            if (view.getMonsterData() is { isDead: false, imFighting: { isDead: false } struck } monster
                && (step == RoundStep.PK || (monster.isCountMonster && monster.builderPos == seat.player.position)))
            {
                include(monster);
                include(struck);
            }
        }

        if (low.X > high.X)
        {
            return null;
        }

        var size = high - low;
        frontReach = MathF.Max(size.X * Screen.Height / Screen.Width, size.Z * MathF.Sin(CameraHelper.kEuler.X * MathF.PI / 180)) / 2;
        return (low + high) / 2;

        // From the feet to the head, which may be high above them.
        void include(Monster fighter)
        {
            var feet = fighter.transformPosition;
            low = Vector3.Min(low, CameraHelper.groundBehind(feet));
            high = Vector3.Max(high, CameraHelper.groundBehind(feet + new Vector3(0, fighter.headerYOffset, 0)));
        }
    }
}

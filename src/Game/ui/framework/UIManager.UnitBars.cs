namespace Ostrel.Game;

// Bars over the units, the name over the king, and numbers that fly up. All come from pools.
public partial class UIManager
{
    /// <summary>Whose a unit is, for the colours of bars and of dots on the map.</summary>
    public const byte DotColor_Green = 0;
    public const byte DotColor_Blue = 1;
    public const byte DotColor_Red = 2;

    /// <summary>A bar that is further from its unit, in squared units, doesn't follow but jumps.</summary>
    private const float OffsetDistThr = 2000;

    /// <summary>In this time a bar is to reach its unit.</summary>
    private const float SmoothDelaySec = 0.1f;

    /// <summary>What the battle knows of a unit's bar.</summary>
    public class HpBarInfo
    {
        public byte color;

        /// <summary>0 for units without one.</summary>
        public byte level;

        /// <summary>From 0 to 1.</summary>
        public float hp;
        public bool isBoss;
        public VisibleDetector.W2spResult position;

        /// <summary>The height of the unit's top at the last two pictures.</summary>
        public float lastWorldY1, lastWorldY2;

        /// <summary>The pass of the logic in which the unit was last to be seen.</summary>
        public int shownAt;
    }

    public class KingControlerInfo
    {
        public long playerId;
        public string playerNick = "";
        public VisibleDetector.W2spResult position;
    }

    /// <summary>Of the screen's height, below the clock and the kings' lives. A boss may reach above it.</summary>
    private const float HighestBar = 0.78f;

    /// <summary>A boss has many times the life of others, and everybody strikes at him.</summary>
    private static readonly Vector3 bossScale = new(4, 2, 1);

    private static readonly string[] fills = ["xiaobingxuetiao1", "xiaobingxuetiao2", "xiaobingxuetiao3"];
    private static readonly Dictionary<int, UI_PB> hpBarsCached = [];
    private static readonly List<int> toRemoveId = [];
    private static Vector3 lastCamPos1_, lastCamPos2_;
    private static UI_PB? kingControlerUI;

    /// <summary>Whom it names.</summary>
    private static string? kingControlerNick;

    /// <summary>No name hangs before the camera that shows a king's end.</summary>
    public static bool toShowKCI => !KingBattle.Instance.kingCamRotating_;

    /// <summary>Once a frame: every unit that is listed has a bar, and no other one.</summary>
    public static void ShowMonstersHPBar(StableIKeyHash<HpBarInfo> allHPBars, SceneObject? panel = null)
    {
        foreach (var (id, bar) in hpBarsCached)
        {
            if (!allHPBars.ContainsKey(id))
            {
                bar.Object.Recycle();
                toRemoveId.Add(id);
            }
        }

        foreach (var id in toRemoveId)
        {
            hpBarsCached.Remove(id);
        }

        toRemoveId.Clear();
        var cameraMoves = followCamera();
        foreach (var entry in allHPBars)
        {
            var info = entry.Value;
            var bar = barOf(entry.Key, info, panel ?? UI_Root.Instance.tsSubPanel);
            bar.hp?.Value = info.hp;
            if (info.level != 0)
            {
                bar.lv?.Text = info.level.ToString();
            }

            var place = info.position.screenPoint;
            if (info.isBoss)
            {
                place.Y = Math.Min(place.Y, InterfaceRoot.ScreenSize.Y / 2 * HighestBar);
            }

            var scale = info.isBoss ? bossScale : Vector3.One;
            if (bar.Object.LocalScale != scale)
            {
                bar.Object.LocalScale = scale;
            }

            var height = info.position.worldPoint.Y;
            var sticks = cameraMoves && height == info.lastWorldY1 && height == info.lastWorldY2;
            follow(bar, place, sticks);
            (info.lastWorldY1, info.lastWorldY2) = (info.lastWorldY2, height);
        }
    }

    public static void ClearHpBars()
    {
        foreach (var bar in hpBarsCached.Values)
        {
            bar.Object.Recycle();
        }

        hpBarsCached.Clear();
        SetKingControlerInfo(null);
    }

    /// <summary>Who commands the king; none takes the name away.</summary>
    public static void SetKingControlerInfo(KingControlerInfo? info)
    {
        if (info == null)
        {
            kingControlerUI?.Object.Recycle();
            kingControlerUI = null;
            kingControlerNick = null;
        }
        else if (toShowKCI)
        {
            kingControlerUI ??= spawn<UI_PB>(WND.PB_KING);
            if (info.playerNick != kingControlerNick)
            {
                kingControlerNick = info.playerNick;
                kingControlerUI.lv?.Text = Texts.Get("KingController") + info.playerNick;
            }

            kingControlerUI.Object.LocalPosition = info.position.screenPoint;
        }
    }

    /// <param name="localPos">A place in the world.</param>
    public static void FlyItem(FlyItemType type, Vector3 localPos, int num) => spawn<UI_FlyNum>(type switch
    {
        FlyItemType.Money => WND.FLY_NUMBER_GOLD,
        FlyItemType.Wood => WND.FLY_NUMBER_WOOD,
        FlyItemType.CrticalStrike => WND.FLY_NUMBER_CRTICAL,
        FlyItemType.DeathBlow => WND.FLY_NUMBER_DEATH,
        _ => WND.FLY_MISS,
    }).Init(localPos, num, true);

    /// <summary>The battle has been left: no number flies on over what comes.</summary>
    public static void ClearFlyItems() => UI_Root.Instance.tsSubPanel.GetAllInTree<UI_FlyNum>().ForEach(static number => number.SelfDestroy());

    private static void createPools()
    {
        foreach (var template in (ReadOnlySpan<WND>)
        [
            WND.FLY_NUMBER_GOLD, WND.FLY_NUMBER_WOOD, WND.PB_HERO, WND.PB_MONS, WND.MAP_DOT, WND.FLY_MISS, WND.FLY_NUMBER_DEATH,
            WND.FLY_NUMBER_CRTICAL, WND.PB_KING,
        ])
        {
            UI_PrefabMgr.getPrefab(template).CreatePool(1);
        }
    }

    private static T spawn<T>(WND template) where T : Component => spawn<T>(template, UI_Root.Instance.tsSubPanel);

    private static T spawn<T>(WND template, SceneObject panel) where T : Component
    {
        var copy = UI_PrefabMgr.getPrefab(template).Spawn(panel, true);
        (copy.LocalScale, copy.LocalPosition) = (Vector3.One, Vector3.Zero);
        return copy.Need<T>();
    }

    private static UI_PB barOf(int id, HpBarInfo info, SceneObject panel)
    {
        if (!hpBarsCached.TryGetValue(id, out var bar))
        {
            hpBarsCached[id] = bar = spawn<UI_PB>(info.level != 0 ? WND.PB_HERO : WND.PB_MONS, panel);
            bar.Object.LocalPosition = info.position.screenPoint;
            if (info.color < fills.Length)
            {
                bar.spl?.Picture = fills[info.color];
            }
        }

        return bar;
    }

    /// <summary>Whether the camera moved within the last two pictures.</summary>
    private static bool followCamera()
    {
        var place = CameraHelper.MainCamera?.Object.Position ?? default;
        if (place == lastCamPos1_ && place == lastCamPos2_)
        {
            return false;
        }

        (lastCamPos1_, lastCamPos2_) = (lastCamPos2_, place);
        return true;
    }

    /// <summary>Logic moves units in steps, so their bars glide. Under a moving camera a bar sticks to its unit.</summary>
    internal static void follow(UI_PB bar, Vector3 target, bool sticks)
    {
        var place = bar.Object.LocalPosition;
        if (place == target)
        {
            return;
        }

        Vector2 way = new(target.X - place.X, target.Y - place.Y);
        var distance = way.Length();
        if (!sticks && way.LengthSquared() <= OffsetDistThr)
        {
            var speed = distance / SmoothDelaySec;
            bar.followSpeed = bar.followSpeed <= 0 ? speed : (speed + 3 * bar.followSpeed) / 4;
            var step = bar.followSpeed * Frame.Delta;
            if (distance > step)
            {
                bar.Object.LocalPosition = new Vector3(place.X + way.X * step / distance, place.Y + way.Y * step / distance, target.Z);
                return;
            }
        }

        bar.followSpeed = 0;
        bar.Object.LocalPosition = target;
    }
}

namespace Ostrel.Game;

/// <summary>
/// Opens, finds, hides and destroys windows by their id, and moves the client from one screen to the next. At most one instance of
/// a window lives; windows may also destroy themselves. Main thread only.
/// </summary>
public static partial class UI_PrefabMgr
{
    private const string EnglishEnding = "_English";

    /// <summary>The battle screen, from its creation until the battle state ends.</summary>
    public static UI_Controler_BattleField? ctlBtl;

    private static readonly SceneObject?[] goPrefabs = new SceneObject[(int)WND.COUNT];
    private static readonly SceneObject?[] gos = new SceneObject[(int)WND.COUNT];

    /// <summary>What was asked for in vain, to be told once.</summary>
    private static readonly HashSet<string> missing = [];

    /// <summary>The battle screen, none outside a battle.</summary>
    public static UI_Controler_BattleField? isBattle() => ctlBtl.Alive() ? ctlBtl : null;

    /// <summary>The window's template, which all its users share.</summary>
    public static SceneObject getPrefab(WND type)
    {
        ref var cached = ref goPrefabs[(int)type];
        return cached ??= getPrefabWithName(namePrefabDic[type]) ?? throw new FileNotFoundException($"assets/ui has no template for {type}");
    }

    /// <summary>The template of that name below assets/ui; not every thing has one.</summary>
    public static SceneObject? getPrefabWithName(string name) => fileOf(name) is { } file ? Templates.Load(file) : null;

    /// <summary>Whether it is the instance of some id, and no copy or part.</summary>
    public static bool isWnd(SceneObject thing) => Array.IndexOf(gos, thing) >= 0;

    /// <summary>Makes a window that is missing, but doesn't show it.</summary>
    public static SceneObject getWnd(WND type) => getWnd(type, UI_Root.Instance.go);

    public static SceneObject getWnd(WND type, SceneObject parent)
    {
        var wnd = gos[(int)type];
        if (!wnd.Alive())
        {
            wnd = create(type, parent);
            wnd.Active = false;
        }

        return wnd;
    }

    /// <summary>The same, for the window's class.</summary>
    public static T getWndComponent<T>(WND type) where T : class => getWnd(type).Need<T>();

    /// <summary>None while the window isn't seen.</summary>
    public static T? getShownComponent<T>(WND type) where T : class => getWndVisable(type) ? getWndComponent<T>(type) : null;

    public static void showWnd(WND type) => showWnd(type, UI_Root.Instance.go);

    /// <summary>A window that exists stays where it is.</summary>
    public static void showWnd(WND type, SceneObject parentGo)
    {
        var wnd = gos[(int)type];
        if (!wnd.Alive())
        {
            wnd = create(type, parentGo);
        }

        if (!wnd.ActiveInTree)
        {
            wnd.Active = true;
        }
    }

    /// <summary>The same by the name of the window's file; none when no id stands for it.</summary>
    public static SceneObject? showWnd(string name)
    {
        var type = namePrefabDic.FirstOrDefault(entry => entry.Value == name, new(WND.COUNT, "")).Key;
        if (type == WND.COUNT)
        {
            return null;
        }

        showWnd(type);
        return gos[(int)type];
    }

    public static void hideWnd(WND type)
    {
        if (gos[(int)type] is { ActiveInTree: true } shown)
        {
            shown.Active = false;
        }
    }

    public static void destroyWnd(WND type)
    {
        var wnd = gos[(int)type];
        gos[(int)type] = null;
        wnd?.ReleaseNow();
    }

    public static void destroyWnd(params ReadOnlySpan<WND> types)
    {
        foreach (var type in types)
        {
            destroyWnd(type);
        }
    }

    public static bool getWndVisable(WND type) => gos[(int)type] is { ActiveInTree: true };

    /// <summary>After a change of the language or of files: the next use reads the templates again. Open windows stay.</summary>
    public static void clearPrefabCache()
    {
        Array.Clear(goPrefabs);
        missing.Clear();
    }

    /// <summary>Closes what shows only while something is pressed.</summary>
    public static void OnToolTipEnd() =>
        destroyWnd(WND.HINT_TEXT, WND.BACK_PACK_ITEM_HINT, WND.BUILDUP_MONSTER_DETAIL, WND.CHEST_PREVIEW);

    private static SceneObject create(WND type, SceneObject parent) => gos[(int)type] = getPrefab(type).Copy(parent: parent);

    /// <summary>A language may have a file of its own; labels with keys need none.</summary>
    private static string? fileOf(string name)
    {
        var file = Texts.Language == UIManager.EnLang ? Templates.Find("ui", name + EnglishEnding) : null;
        file ??= Templates.Find("ui", name);
        if (file == null && missing.Add(name))
        {
            EngineLog.Warning($"No window yet: assets/ui has no {name}.template");
        }

        return file;
    }
}

namespace Ostrel.Game;

/// <summary>
/// The holders of a battle. Fifty fighters that burn cost one particle system, not fifty: each holder has its template's
/// systems once and draws in them what all its effects show.
/// </summary>
public sealed class EffectBatcher
{
    public enum HolderType
    {
        /// <summary>Moves and leaves particles behind.</summary>
        kMoveable = 1,

        /// <summary>Plays the same each time.</summary>
        kChangeless = 0,
    }

    private const string RootName = "__SKILL_ROOT__";

    /// <summary>The folders of what plays the same each time. What lies in "shot" flies.</summary>
    private static readonly string[] changeless = ["area", "death", "ground", "heal", "hit", "mark", "shield", "state", "summon"];

    private static EffectBatcher? kInstance_;
    private static SceneObject? kSkillEffectRoot_;

    private readonly Dictionary<int, IEffectHolder> holders_ = [];

    /// <summary>The parent of flying effects; none between battles.</summary>
    public static SceneObject? Root => kSkillEffectRoot_;

    public static void initManager()
    {
        if (kInstance_ == null || !kSkillEffectRoot_.Alive())
        {
            kSkillEffectRoot_ = new SceneObject(RootName);
            kInstance_ = new EffectBatcher();
        }
    }

    /// <summary>Records all that a fight may show.</summary>
    public static void prewarm()
    {
        prewarm("shot", HolderType.kMoveable);
        foreach (var folder in changeless)
        {
            prewarm(folder, HolderType.kChangeless);
        }
    }

    public static void cleanupManager()
    {
        if (kInstance_ is not { } batcher)
        {
            return;
        }

        // Effects in flight give back what they hold before their holders go.
        while (kSkillEffectRoot_.Alive() && kSkillEffectRoot_.Children.Count > 0)
        {
            var child = kSkillEffectRoot_.Children[0];
            child.Parent = null;
            child.Recycle();
        }

        foreach (var holder in batcher.holders_.Values)
        {
            holder.cleanup();
        }

        kInstance_ = null;
        kSkillEffectRoot_.release();
        kSkillEffectRoot_ = null;
    }

    /// <summary>The template's holder, whose kind the first request decides; none between battles.</summary>
    public static IEffectHolder? getHolder(SceneObject? template, HolderType type)
    {
        if (kInstance_ is not { } batcher || template == null)
        {
            return null;
        }

        if (!batcher.holders_.TryGetValue(template.Id, out var holder))
        {
            holder = type == HolderType.kMoveable ? new MoveableEffectHolder(template) : new ChangelessEffectHolder(template);
            batcher.holders_.Add(template.Id, holder);
        }

        return holder;
    }

    private static void prewarm(string folder, HolderType type)
    {
        foreach (var template in templatesOf(folder))
        {
            getHolder(template, type);
        }
    }

    internal static IEnumerable<SceneObject> templatesOf(string folder) =>
        Files.AssetNames($"effects/{folder}", "*.template").Select(file => Templates.Load($"effects/{folder}/{Path.GetFileNameWithoutExtension(file)}"));
}

namespace Ostrel.Game;

/// <summary>What the effects of a battle share, from its loading until its field is taken down.</summary>
public static class BatcherManager
{
    /// <summary>Makes ready what attacks, deaths and auras show.</summary>
    public static void prewarm()
    {
        foreach (var shot in EffectBatcher.templatesOf("shot"))
        {
            MotionOptimizer.Instance.getRunner(shot);
        }

        foreach (var (folder, isFixed) in new[] { ("hit", false), ("death", true), ("ground", true) })
        {
            foreach (var template in EffectBatcher.templatesOf(folder))
            {
                PrewarmOptimizer.Instance.getRunner(template, isFixed);
            }
        }
    }

    public static void resetBatchers()
    {
        PrewarmOptimizer.cleanupAll();
        MotionOptimizer.cleanupAll();
        TaskManager.cleanupAll();
        EmitterEffectManager.cleanupAll();
        OptimizerDef.cleanup();
    }
}

namespace Ostrel.Engine;

/// <summary>The loaded scenes, their objects by name, and templates.</summary>
public static class Scenes
{
    /// <summary>Loads the scene file "maps/{name}.scene" beside the loaded ones. All objects, parents, placements and fields stand before the first hook.</summary>
    public static SceneObject Load(string name) => throw new NotImplementedException();
    public static Request LoadLater(string name) => throw new NotImplementedException();
    public static void Unload(SceneObject scene) => throw new NotImplementedException();
    public static SceneObject? ByPath(string path) => throw new NotImplementedException();
    public static T? Any<T>() where T : class => throw new NotImplementedException();
    public static List<T> All<T>(bool hiddenToo = false) where T : class => throw new NotImplementedException();
}

/// <summary>The main thread's frame.</summary>
public static class Frame
{
    /// <summary>Starts at 1.</summary>
    public static int Number => throw new NotImplementedException();

    /// <summary>Length of this frame in seconds, scaled.</summary>
    public static float Delta => throw new NotImplementedException();

    /// <summary>Scaled game time, above 0 from the first frame.</summary>
    public static float Time => throw new NotImplementedException();
    public static float RealTime => throw new NotImplementedException();
    public static float Scale { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>How many steps of 0.025 s fall into this frame.</summary>
    public static int EffectSteps => throw new NotImplementedException();

    /// <summary>Runs one frame by hand.</summary>
    public static void Step(float seconds) => throw new NotImplementedException();
}

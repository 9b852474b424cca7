namespace Ostrel;

/// <summary>Writes every error and unhandled exception of a run into a small file of its own, for later inspection.</summary>
public static class CrashHooker
{
    private static CrashHookerImpl? impl_;

    [NoCaller("for programs that end without the process")]
    public static bool isAlive => impl_ != null;
    public static void initCrashHooker() => impl_ ??= new CrashHookerImpl();

    [NoCaller("for programs that end without the process")]
    public static void finiCrashHooker()
    {
        impl_?.Dispose();
        impl_ = null;
    }
}

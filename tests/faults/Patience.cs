using System.Runtime.CompilerServices;

namespace Ostrel.Tests;

/// <summary>For what comes when other threads find time: a test goes on as soon as it is there, and a busy machine may take long.</summary>
public static class Patience
{
    private const int MostMS = 60_000;

    public static void Until(Func<bool> isSo, [CallerArgumentExpression(nameof(isSo))] string what = "") =>
        Assert.True(SpinWait.SpinUntil(isSo, MostMS), "waited in vain for: " + what);
}

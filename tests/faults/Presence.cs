using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using Xunit.Sdk;

namespace Ostrel.Tests;

/// <summary>For what may be missing in the game, but not in a test that goes on with it.</summary>
public static class Presence
{
    /// <summary>The thing itself. When it is missing, the test fails here and says what.</summary>
    public static T Found<T>([NotNull] this T? thing, [CallerArgumentExpression(nameof(thing))] string what = "")
        where T : class => thing ?? throw FailException.ForFailure(what + " is missing");
}

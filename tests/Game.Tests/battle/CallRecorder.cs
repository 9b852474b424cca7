using System.Reflection;

namespace Ostrel.Game.Tests;

/// <summary>Stands in for any listener interface and keeps the calls that it got.</summary>
public class CallRecorder : DispatchProxy
{
    public readonly List<(string name, object?[] args)> calls = [];

    public IEnumerable<string> names => calls.Select(call => call.name);

    public static T Of<T>(out CallRecorder recorder) where T : class
    {
        var proxy = Create<T, CallRecorder>();
        recorder = (CallRecorder)(object)proxy;
        return proxy;
    }

    /// <summary>The arguments of the only call of that name.</summary>
    public object?[] the(string name) => Assert.Single(calls, call => call.name == name).args;

    /// <summary>The arguments of the latest call of that name; clocks may have called something else since.</summary>
    public object?[] last(string name) => calls.Last(call => call.name == name).args;

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        calls.Add((targetMethod.Found().Name, args ?? []));
        return targetMethod.ReturnType == typeof(bool) ? true : targetMethod.ReturnType == typeof(long) ? (long)calls.Count : null;
    }
}

/*
 * Gathers the fault texts heard during one test and judges them against the fragments the test
 * announced. A fault is accounted for when its text contains one of the Expected fragments, so one
 * fragment may cover several faults. Take hands over what was heard and empties the list, so a
 * later Verdict judges just what came afterwards.
 */
using Xunit.Abstractions;

namespace Ostrel.Tests;

/// <summary>The faults of one test.</summary>
internal sealed class TestFaults
{
    internal const int MostTold = 20;

    internal readonly List<string> Expected = [];
    internal readonly List<(string Text, string Stack)> Heard = [];

    internal ITest? Test { get; init; }

    internal bool Ended { get; set; }

    internal string[] Take()
    {
        string[] taken = [.. Heard.Select(static fault => fault.Text)];
        Heard.Clear();
        return taken;
    }

    /// <summary>Null when exactly the expected came.</summary>
    internal string? Verdict()
    {
        var unexpected = Heard.Where(fault => !Expected.Exists(fault.Text.Contains)).ToArray();
        // Until Ended is set an expected fault may still come, so its absence isn't told yet;
        // unexpected ones are told at any time.
        var missing = Ended ? [] : Expected.Where(part => !Heard.Exists(fault => fault.Text.Contains(part))).ToArray();
        if (unexpected.Length == 0 && missing.Length == 0)
        {
            return null;
        }

        // Equal texts are told once, with their count and the first one's stack. The heading
        // counts all unexpected faults, even those beyond the 20 texts told.
        return string.Join('\n',
        [
            .. missing.Select(static part => "An expected fault never came: " + part),
            .. unexpected.Length == 0 ? [] : (string[])[$"{unexpected.Length} unexpected faults:"],
            .. unexpected.GroupBy(static fault => fault.Text).Take(MostTold).Select(static same => $"{same.Count()} x {same.Key}\n{same.First().Stack}"),
        ]);
    }
}

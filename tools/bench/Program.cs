using System.Diagnostics;
using System.Globalization;
using Ostrel.Bench;

#if DEBUG
Console.Error.WriteLine("This is a debug build: run it with -c Release.");
return 1;
#else
if (args is ["--frames", ..])
{
    return RecordedFrames.Tell(args.Length > 1 ? args[1] : AppProfiler.getPath());
}

var wanted = args.Length > 0 ? args[0] : "";
var benchmarks = typeof(Benchmark).Assembly.GetTypes()
    .Where(type => type.IsSubclassOf(typeof(Benchmark)) && !type.IsAbstract)
    .Where(type => type.Name.Contains(wanted, StringComparison.OrdinalIgnoreCase))
    .OrderBy(type => type.Name)
    .Select(type => (Benchmark)Activator.CreateInstance(type)!)
    .ToList();
if (benchmarks.Count == 0)
{
    Console.Error.WriteLine($"No benchmark has '{wanted}' in its name.");
    return 1;
}

// What ran before would change how the runtime compiles the next one, so each has a process of its own.
if (benchmarks.Count > 1)
{
    return benchmarks.Max(static benchmark =>
    {
        using var own = Process.Start(Environment.ProcessPath!, [.. RunBy(Environment.ProcessPath!), benchmark.GetType().Name]);
        own.WaitForExit();
        return own.ExitCode;
    });
}

foreach (var benchmark in benchmarks)
{
    Console.WriteLine();
    Console.WriteLine($"{benchmark.Title,-44}{"median",12}{"99 %",12}{"processor",12}{"bytes",10}{"ratio",8}");
    List<double> medians = [];
    var first = 0.0;
    foreach (var way in benchmark.Ways())
    {
        var measured = Measurement.Of(way);
        medians.Add(measured.Median);
        first = medians.Count == 1 ? measured.Processor : first;
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"  {measured.Name,-42}{Time(measured.Median),12}{Time(measured.Slowest),12}{Time(measured.Processor),12}{measured.Bytes,10:0}{measured.Processor / first,8:0.00}"));
    }

    if (benchmark.Meaning(medians) is { } meaning)
    {
        Console.WriteLine("  " + meaning);
    }
}
return 0;

static string[] RunBy(string program) => Path.GetFileNameWithoutExtension(program) == "dotnet" ? [typeof(Benchmark).Assembly.Location] : [];

static string Time(double nanoseconds) => nanoseconds switch
{
    < 1e3 => string.Create(CultureInfo.InvariantCulture, $"{nanoseconds:0.0} ns"),
    < 1e6 => string.Create(CultureInfo.InvariantCulture, $"{nanoseconds / 1e3:0.00} us"),
    _ => string.Create(CultureInfo.InvariantCulture, $"{nanoseconds / 1e6:0.00} ms"),
};
#endif

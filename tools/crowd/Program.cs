/*
 * Exits with 2 on unusable arguments, runs a Part when given a port, otherwise a Measurement.
 */
using Ostrel;
using Ostrel.Crowd;

if (Options.Parse(args) is not { } options)
{
    Console.Error.WriteLine(Options.Usage);
    return 2;
}

if (options.Port != 0)
{
    JsonManager.init();
    await new Part(options).Run();
    return 0;
}

return new Measurement(options, Console.Out).Run() ? 0 : 1;

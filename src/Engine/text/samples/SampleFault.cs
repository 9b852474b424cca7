namespace Ostrel.Engine;

/// <summary>What is wrong with a line of a sample.</summary>
internal sealed class SampleFault(SceneLine line, string problem) : Exception(problem)
{
    internal SceneLine Line => line;
}

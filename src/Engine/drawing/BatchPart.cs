namespace Ostrel.Engine;

/// <summary>Where the things of a batch stand in the stream of all of a picture.</summary>
internal readonly record struct BatchPart(Batch Batch, int First, int Count);

// A process holds one battle at a time, so test classes run one after another.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: TestFramework("Ostrel.Tests.HearingFramework", "Ostrel.Game.Tests")]

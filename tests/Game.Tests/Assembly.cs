// A process holds one battle at a time, so test classes run one after another.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: TestFramework("Ostrel.Tests.HearingFramework", "Ostrel.Game.Tests")]
[assembly: TestCollectionOrderer("Ostrel.Tests.Order", "Ostrel.Game.Tests")]
[assembly: TestCaseOrderer("Ostrel.Tests.Order", "Ostrel.Game.Tests")]

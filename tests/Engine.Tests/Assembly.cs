// There is one scene in a process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: TestFramework("Ostrel.Tests.HearingFramework", "Ostrel.Engine.Tests")]
[assembly: TestCollectionOrderer("Ostrel.Tests.Order", "Ostrel.Engine.Tests")]
[assembly: TestCaseOrderer("Ostrel.Tests.Order", "Ostrel.Engine.Tests")]

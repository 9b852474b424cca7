// There is one scene in a process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: TestFramework("Ostrel.Tests.HearingFramework", "Ostrel.Engine.Tests")]

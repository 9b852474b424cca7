// There is one scene in a process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

// The game keeps its state in static members, so the tests of one assembly can't run in parallel.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: TestFramework("Groundwork.Shares", "Groundwork.Tests")]

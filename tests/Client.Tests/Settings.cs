// The game lives in static members, so tests of one assembly take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: TestFramework("Groundwork.Shares", "Client.Tests")]

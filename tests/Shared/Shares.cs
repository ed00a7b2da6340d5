using Xunit.Abstractions;
using Xunit.Sdk;

namespace Groundwork;

/// <summary>
/// Distributes the tests over several processes. Each test is run by the first process that claims it, in the folder named by TEST_SHARES. Copies
/// of the game stay in memory, so a process that has grown large stops, and the next one continues.
/// </summary>
public sealed class Shares(IMessageSink sink) : XunitTestFramework(sink)
{
    /// <summary>A process that uses more memory than this, in MB, leaves the rest of the tests to the next one.</summary>
    static readonly long memoryLimit = long.TryParse(Environment.GetEnvironmentVariable("TEST_MEMORY"), out var limit) ? limit : 700;
    static readonly string? folder = Environment.GetEnvironmentVariable("TEST_SHARES");

    protected override ITestFrameworkExecutor CreateExecutor(System.Reflection.AssemblyName name) =>
        folder is null ? base.CreateExecutor(name) : new Executor(name, SourceInformationProvider, DiagnosticMessageSink);

    static bool TryClaim(string test)
    {
        if (Environment.WorkingSet >> 20 > memoryLimit)
        {
            File.WriteAllText(Path.Combine(folder!, $"left.{Environment.GetEnvironmentVariable("TEST_SHARE")}"), test);
            return false;
        }
        try { using (File.Open(Path.Combine(folder!, test), FileMode.CreateNew)) return true; }
        catch (IOException) { return false; }
    }

    sealed class Executor(System.Reflection.AssemblyName name, ISourceInformationProvider source, IMessageSink sink)
        : XunitTestFrameworkExecutor(name, source, sink)
    {
        protected override async void RunTestCases(IEnumerable<IXunitTestCase> cases, IMessageSink results, ITestFrameworkExecutionOptions options)
        {
            using var runner = new Runner(TestAssembly, cases, DiagnosticMessageSink, results, options);
            await runner.RunAsync();
        }
    }

    sealed class Runner(ITestAssembly assembly, IEnumerable<IXunitTestCase> cases, IMessageSink sink, IMessageSink results,
        ITestFrameworkExecutionOptions options)
        : XunitTestAssemblyRunner(assembly, cases, sink, results, options)
    {
        protected override async Task<RunSummary> RunTestCollectionAsync(IMessageBus bus, ITestCollection collection,
            IEnumerable<IXunitTestCase> cases, CancellationTokenSource end)
        {
            var sum = new RunSummary();
            foreach (var one in cases)
                if (TryClaim(one.UniqueID)) sum.Aggregate(await base.RunTestCollectionAsync(bus, collection, [one], end));
            return sum;
        }
    }
}

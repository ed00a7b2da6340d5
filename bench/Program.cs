using Bench;
using BenchmarkDotNet.Columns;
using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Diagnosers;
using BenchmarkDotNet.Exporters;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Loggers;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.Emit;

if (args is ["flood"])
{
    RecordFlood.Run();
    return;
}

if (args is ["village", ..])
{
    VillageFrames.Run(args.ElementAtOrDefault(1));
    return;
}

if (args is ["fight", ..])
{
    Fights.Run(args.ElementAtOrDefault(1));
    return;
}

if (args is ["journey", ..])
{
    LoadingTimes.Run(args.ElementAtOrDefault(1), args.ElementAtOrDefault(2));
    return;
}

if (args is ["windows", ..])
{
    WindowOpening.Run(args[1..]);
    return;
}

// Each benchmark has the bare calls beside it as a baseline, so that the ratio is the same on any machine.
var config = ManualConfig.CreateEmpty()
    .AddJob(Job.ShortRun.WithToolchain(InProcessEmitToolchain.Instance).WithWarmupCount(5).WithIterationCount(15))
    .AddColumnProvider(DefaultColumnProviders.Instance).AddColumn(StatisticColumn.Min).AddDiagnoser(MemoryDiagnoser.Default)
    .AddLogger(ConsoleLogger.Default).AddExporter(MarkdownExporter.GitHub)
    .WithArtifactsPath(Path.Combine(Path.GetTempPath(), "bench-results"));
BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args, config);

namespace Bench;

/// <summary>Compares 5,000 objects with one updated component each with a plain loop of 5,000 virtual calls.</summary>
public class Stepping
{
    const int Count = 5000;
    static long steps;

    public abstract class Plain { public abstract void Step(); }
    public sealed class One : Plain { public override void Step() => steps++; }
    public sealed class Two : Plain { public override void Step() => steps += 2; }
    public sealed class Three : Plain { public override void Step() => steps += 3; }

    public class StepsOne : Component { protected internal override void OnStep() => steps++; }
    public class StepsTwo : Component { protected internal override void OnStep() => steps += 2; }
    public class StepsThree : Component { protected internal override void OnStep() => steps += 3; }

    Plain[] plain = [];

    [GlobalSetup]
    public void Build()
    {
        // Three classes, because the runtime would inline the calls of a single one.
        plain = [.. Enumerable.Range(0, Count).Select(i => (i % 3) switch { 0 => new One(), 1 => new Two(), _ => (Plain)new Three() })];
        for (int i = 0; i < Count; i++)
            new TreeObject("Object").Add((i % 3) switch { 0 => typeof(StepsOne), 1 => typeof(StepsTwo), _ => typeof(StepsThree) });
        FrameLoop.Run(0.01);
    }

    [GlobalCleanup] public void Clear() => FrameLoop.Reset();

    [Benchmark(Baseline = true)]
    public void PlainLoop()
    {
        foreach (var one in plain) one.Step();
    }

    /// <summary>A whole frame, with everything else that a frame does.</summary>
    [Benchmark]
    public void Frame() => FrameLoop.Run(0.01);
}

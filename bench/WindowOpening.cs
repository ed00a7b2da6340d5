using System.Diagnostics;
using Vexal.UI;

namespace Bench;

/// <summary>The frame in which a window opens whose layout is known already, for every window that has one: it must stay below 16 ms.</summary>
static class WindowOpening
{
    const int Rounds = 7;

    public static void Run()
    {
        DebugEx.EnableLog = false;
        LogBook.ToConsole = false;
        var host = new HeadlessHost();
        var times = new List<(double Milliseconds, string Name)>();
        foreach (var name in Layouts.Written)
            if (ClassNames.FindComponent(name) is { } type && type.IsSubclassOf(typeof(Window))) times.Add((Median(host, name), name));
        times.Sort();
        foreach (var (milliseconds, name) in times.TakeLast(8).Reverse()) Console.WriteLine($"{milliseconds,7:f2} ms  {name}");
        Console.WriteLine($"{times[times.Count / 2].Milliseconds,7:f2} ms  median of {times.Count} windows");
    }

    static double Median(HeadlessHost host, string name)
    {
        var rounds = new List<double>();
        for (int i = 0; i < Rounds; i++)
        {
            WindowCenter.Instance.Open(name, true);
            var watch = Stopwatch.StartNew();
            host.Run();
            rounds.Add(watch.Elapsed.TotalMilliseconds);
            host.Run(3);
            WindowCenter.Instance.DestroyWin(name);
            host.Run(30);
        }
        rounds.Sort();
        return rounds[Rounds / 2];
    }
}

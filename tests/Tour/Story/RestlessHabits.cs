using PracticeWorld;
using Vexal.UI;

/// <summary>
/// Presses something every few seconds, as people do in passing while the hero follows his quest by himself: steps, skills, the bag, the map.
/// Rarely the connection breaks. The seed decides what comes when.
/// </summary>
sealed class RestlessHabits(Controls controls, Diary diary, PracticeServer world, int seed)
{
    const double MinPause = 1, MaxPause = 30, MinStep = 0.2, MaxStep = 1.2, ReadingSeconds = 2;

    static readonly Key[] directions = [Key.W, Key.A, Key.S, Key.D], keys = [Key.R, Key.F, Key.Space, Key.N1, Key.N2, Key.N3, Key.N4];
    static readonly (string Button, string Window)[] windows = [("BagBtn", nameof(KnapSackWin)), ("MapButton", nameof(LocalMapWin))];

    readonly Random chance = new(seed);
    double nextTime;

    public void Act()
    {
        if (controls.Played < nextTime) return;
        switch (chance.Next(100))
        {
            case < 40: Step(); break;
            case < 84: PressKey(); break;
            case < 98: OpenWindow(); break;
            default: Disconnect(); break;
        }
        nextTime = controls.Played + GetNumber(MinPause, MaxPause);
    }

    T Choose<T>(T[] items) => items[chance.Next(items.Length)];
    double GetNumber(double min, double max) => min + chance.NextDouble() * (max - min);

    void Step()
    {
        var (key, seconds) = (Choose(directions), GetNumber(MinStep, MaxStep));
        diary.Write($"presses {key} for {seconds:0.0} s");
        controls.Hold(key, seconds);
    }

    void PressKey()
    {
        var key = Choose(keys);
        diary.Write($"presses {key}");
        controls.Key(key);
    }

    /// <summary>Opens the bag or the map and closes it again.</summary>
    void OpenWindow()
    {
        var (button, window) = Choose(windows);
        if (!controls.TryClick(button)) return;
        diary.Write($"presses {button}");
        controls.Wait(ReadingSeconds);
        // If a guide has begun or a dialogue has replaced the window, Escape would end that instead.
        if (WindowCenter.Instance.IsOpen(window) && !NewBieCenter.Instance.inGuiding) controls.Escape();
    }

    void Disconnect()
    {
        diary.Write("the connection breaks");
        NetworkFaults.Drop(world);
    }
}

/// <summary>Controls the game like a person who needs time to read and to press. Counts the time that has passed in the game.</summary>
sealed class Controls(UITestDriver play, Func<Func<bool>, double, bool> until)
{
    /// <summary>Seconds that have been played.</summary>
    public double Played { get; private set; }

    public void Wait(double seconds)
    {
        until(static () => false, seconds);
        Played += seconds;
    }

    public void Key(Key key) => play.Key(key);

    /// <summary>Holds a key down for some time, for example to walk.</summary>
    public void Hold(Key key, double seconds)
    {
        InputFeed.KeyDown(key);
        Wait(seconds);
        InputFeed.KeyUp(key);
    }

    public void Click(Vector2 point) => play.Click(point);

    /// <summary>Returns false if the button doesn't exist or is covered.</summary>
    public bool TryClick(string name) => TryClick(name, out _);

    /// <param name="obstacle">What lies over the button, or that there is none.</param>
    public bool TryClick(string name, out string obstacle)
    {
        obstacle = "";
        try { play.Click(name); }
        catch (InvalidOperationException failure) { obstacle = failure.Message; }
        return obstacle == "";
    }

    /// <summary>Closes the window on top.</summary>
    public void Escape()
    {
        play.Key(Groundwork.Key.Escape);
        Wait(0.5);
    }
}

/// <summary>Controls the game like a person who needs time to read and to press. Counts the time that has passed in the game.</summary>
sealed class Controls(Stepper play, Func<Func<bool>, double, bool> until)
{
    /// <summary>Seconds that have been played.</summary>
    public double Played { get; private set; }

    public void Wait(double seconds)
    {
        until(static () => false, seconds);
        Played += seconds;
    }

    public void Key(Key key) => play.Key(key);

    public void Click(Vector2 point) => play.Click(point);

    /// <summary>Returns false if the button doesn't exist or is covered.</summary>
    public bool TryClick(string name)
    {
        if (!Stepper.CanClick(name)) return false;
        play.Click(name);
        return true;
    }

    /// <summary>Closes the window on top.</summary>
    public void Escape()
    {
        play.Key(Groundwork.Key.Escape);
        Wait(0.5);
    }
}

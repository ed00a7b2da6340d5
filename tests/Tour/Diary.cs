/// <summary>Prints what happens, with the minutes and seconds of the game.</summary>
sealed class Diary(Controls controls)
{
    readonly Dictionary<string, string> last = [];

    public void Write(string text) => Console.WriteLine($"  {(int)controls.Played / 60:00}:{(int)controls.Played % 60:00} {text}");

    /// <summary>Prints a value if it is not the one that was last printed under this name.</summary>
    public bool WriteChange(string name, string value)
    {
        if (last.GetValueOrDefault(name) == value) return false;
        last[name] = value;
        Write($"{name}: {value}");
        return true;
    }
}

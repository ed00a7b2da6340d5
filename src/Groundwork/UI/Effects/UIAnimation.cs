namespace Groundwork;

/// <summary>A state of an effect: "open 0.8 idle" lasts 0.8 seconds and is followed by "idle"; "idle 2 loop" repeats.</summary>
public sealed record UIEffectState(string Name, float Length = 0, string Next = "")
{
    public bool Loops => Next == "loop";

    public static UIEffectState Parse(string text)
    {
        var words = ValueText.SplitWords(text);
        return words.Length is >= 1 and <= 3 ? new(words[0], words.Length > 1 ? ValueText.Number(words[1]) : 0, words.Length > 2 ? words[2] : "")
            : throw new FormatException($"'{text}' is no state: name, length, what follows");
    }
}

/// <summary>
/// Plays the <see cref="UIEffectMovement"/> of its object and descendants. Without defined states there is a single one with the length of the
/// longest
/// movement. Restarts when its object becomes active.
/// </summary>
public class UIAnimation : Component
{
    public List<UIEffectState> States = [];
    public float Pace = 1;

    readonly List<UIEffectMovement> movements = [];
    UIEffectState state = new("");
    /// <summary>Exact enough for a loop on the main interface to run for days.</summary>
    double time;

    public string Current => state.Name;
    /// <summary>Length of the current state in seconds.</summary>
    public float Length => state.Length > 0 ? state.Length : GetLongest(state.Name);
    /// <summary>Progress of the current state; above 1 in later rounds of a loop.</summary>
    public float Progress => Length > 0 ? (float)(time / Length) : 1;
    public bool Done => !state.Loops && time >= Length;

    public bool HasState(string name) => States.Exists(one => one.Name == name);

    /// <param name="fraction">Where to start: 0 is the beginning, 0.99 just before the end.</param>
    public void Play(string name, float fraction = 0)
    {
        if (States.Find(one => one.Name == name) is not { } found) { if (name != "") return; found = new(""); }
        if (movements.Count == 0) FindMovements();
        state = found;
        time = Math.Max(0, fraction) * Length;
        Show();
    }

    float GetLongest(string name)
    {
        if (movements.Count == 0) FindMovements();
        float longest = 0;
        foreach (var move in movements) if (move.MovesIn(name)) longest = MathF.Max(longest, move.Length);
        return longest;
    }

    void FindMovements() => movements.AddRange(Owner.FindAllBelow<UIEffectMovement>(true));

    protected internal override void OnEnabled() => Play(States.Count > 0 ? States[0].Name : "");

    protected internal override void OnStep()
    {
        if (Done && state.Next == "") return;
        time += Clocks.Step * Pace;
        if (time >= Length && !state.Loops && HasState(state.Next))
        {
            double extraTime = time - Length;
            Play(state.Next);
            time = extraTime;
        }
        Show();
    }

    void Show()
    {
        float length = Length, at = state.Loops && length > 0 ? (float)(time % length) : (float)Math.Min(time, length);
        foreach (var move in movements) if (!move.IsDestroyed && move.MovesIn(state.Name)) move.Apply(at);
    }
}

/// <summary>The movement of one object of an effect: a curve over time for each value.</summary>
public class UIEffectMovement : Component
{
    /// <summary>The state in which it moves; empty for all states.</summary>
    public string State = "";
    /// <summary>Factor for the size, opacity, rotation in degrees, and distance from its original position.</summary>
    public Curve? Scale, Alpha, Turn, X, Y;
    /// <summary>True to repeat as long as the state lasts.</summary>
    public bool Loops;

    Vector3? initialPosition;

    internal bool MovesIn(string state) => State == "" || State == state;

    /// <summary>Time of the last key.</summary>
    public float Length
    {
        get
        {
            float last = 0;
            foreach (var curve in (ReadOnlySpan<Curve?>)[Scale, Alpha, Turn, X, Y]) if (curve is { Count: > 0 })
                last = MathF.Max(last, curve[curve.Count - 1].Time);
            return last;
        }
    }

    internal void Apply(float time)
    {
        if (Loops && Length > 0) time %= Length;
        if (Scale is not null) At.Scale = new(new Vector2(Scale.ValueAt(time)), 1);
        if (Turn is not null) At.LocalAngles = new(0, 0, Turn.ValueAt(time));
        if (X is not null || Y is not null)
        {
            initialPosition ??= At.LocalPosition;
            At.LocalPosition = initialPosition.Value + new Vector3(X?.ValueAt(time) ?? 0, Y?.ValueAt(time) ?? 0, 0);
        }
        if (Alpha is null) return;
        float alpha = Math.Clamp(Alpha.ValueAt(time), 0, 1);
        if (Owner.Get<GroupFade>() is { } group) group.Alpha = alpha;
        else if (Owner.Get<Drawable>() is { } drawn) drawn.StateTint = Tint.White.WithAlpha(alpha);
    }
}

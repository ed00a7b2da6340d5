using System.Runtime.InteropServices;

namespace Groundwork;

/// <summary>
/// Sparks, petals, dust in the plane of the interface: small pictures that start around the middle of the box, fly and fade.
/// Ranges are two numbers, smallest and largest. Starts anew whenever its object is shown.
/// </summary>
public class PlaneParticles : Picture
{
    struct Grain { internal Vector2 At, Speed; internal float Size, Turn, Spin, Age, Life; }

    /// <summary>So many at once at the start, then <see cref="Rate"/> a second while it <see cref="Lasts"/>.</summary>
    public int Amount;
    public float Rate, Lasts, Delay;
    /// <summary>Begins again when its time is over.</summary>
    public bool Loops;
    /// <summary>Seconds, units a second, units, degrees a second.</summary>
    public Vector2 Life = new(.5f, 1), Speed = new(40, 120), GrainSize = new(6, 14), Spin;
    /// <summary>Direction in degrees, 90 = up, and how far to both sides of it they scatter.</summary>
    public float Way = 90, Spread = 180;
    /// <summary>They start anywhere in an oval of this size, or only on its rim.</summary>
    public Vector2 Area;
    public bool OnRim;
    /// <summary>Pulls them all one way; <see cref="Brake"/> is the share of speed lost a second.</summary>
    public Vector2 Pull;
    public float Brake;
    /// <summary>Size and opacity over a life, which runs from 0 to 1.</summary>
    public Curve Grows = new(new CurveKey(0, 1), new CurveKey(1, .4f)), Fades = new(new CurveKey(0, 0), new CurveKey(.15f, 1), new CurveKey(1, 0));
    /// <summary>Colour at the end of a life; none keeps the first one.</summary>
    public Tint? LateColour;
    /// <summary>Speed of its time.</summary>
    public float Pace = 1;

    readonly List<Grain> grains = [];
    // Every play looks the same, so that pictures of it can be compared.
    Random chance = new(1);
    float time, owed;
    bool started, stopped;

    public PlaneParticles() => TakesHits = false;

    /// <summary>Seconds from the start until the last one is gone.</summary>
    public float Duration => Delay + Lasts + MathF.Max(Life.X, Life.Y);
    /// <summary>Nothing is left and nothing will come.</summary>
    public bool Done => grains.Count == 0 && (stopped || (!Loops && time >= Delay + Lasts && started));
    public int Count => grains.Count;

    public void Play()
    {
        grains.Clear();
        chance = new(1);
        (time, owed, started, stopped) = (0, 0, false, false);
        MarkMesh();
    }

    /// <summary>No new ones; those on their way finish it.</summary>
    public void Stop() => stopped = true;

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Play();
    }

    protected internal override void OnStep()
    {
        float step = Clocks.Step * Pace;
        if (Done || step <= 0) return;
        Fly(step);
        time += step;
        if (!stopped) Emit(step);
        MarkMesh();
    }

    void Fly(float step)
    {
        float kept = MathF.Pow(1 - Math.Clamp(Brake, 0, .999f), step);
        var all = CollectionsMarshal.AsSpan(grains);
        int left = 0;
        foreach (var one in all)
        {
            var grain = one;
            if ((grain.Age += step) >= grain.Life) continue;
            grain.Speed = grain.Speed * kept + Pull * step;
            grain.At += grain.Speed * step;
            grain.Turn += grain.Spin * step;
            all[left++] = grain;
        }
        grains.RemoveRange(left, grains.Count - left);
    }

    void Emit(float step)
    {
        if (time < Delay) return;
        if (!started) { started = true; for (int i = 0; i < Amount; i++) grains.Add(New()); }
        if (time < Delay + Lasts) for (owed += Rate * step; owed >= 1; owed--) grains.Add(New());
        if (Loops && time >= Duration) (time, started) = (Delay, false);
    }

    float Within(Vector2 range) => range.X + (range.Y - range.X) * chance.NextSingle();

    Grain New()
    {
        float way = (Way + (chance.NextSingle() * 2 - 1) * Spread) * MathF.PI / 180, place = chance.NextSingle() * MathF.Tau;
        float far = OnRim ? 1 : MathF.Sqrt(chance.NextSingle());
        return new()
        {
            At = new Vector2(MathF.Cos(place), MathF.Sin(place)) * Area / 2 * far, Speed = new Vector2(MathF.Cos(way), MathF.Sin(way)) * Within(Speed),
            Size = Within(GrainSize), Turn = Spin == default ? 0 : chance.NextSingle() * 360, Spin = Within(Spin), Life = MathF.Max(.01f, Within(Life)),
        };
    }

    public override void BuildMesh(MeshSheet mesh)
    {
        var uv = Shown?.Uv ?? new(0, 0, 1, 1);
        var middle = Box.Inner.Center;
        foreach (var grain in grains)
        {
            float age = grain.Age / grain.Life, half = grain.Size * Grows.At(age) / 2, turn = grain.Turn * MathF.PI / 180;
            var colour = LateColour is { } late ? Tint.Mix(Colour, late, age) : Colour;
            colour = colour.WithAlpha(colour.A * Math.Clamp(Fades.At(age), 0, 1));
            var (across, up) = (new Vector2(MathF.Cos(turn), MathF.Sin(turn)) * half, new Vector2(-MathF.Sin(turn), MathF.Cos(turn)) * half);
            int first = mesh.Count;
            Corner(-across - up, uv.X, uv.Y);
            Corner(-across + up, uv.X, uv.Top);
            Corner(across + up, uv.Right, uv.Top);
            Corner(across - up, uv.Right, uv.Y);
            mesh.CloseQuad(first);

            void Corner(Vector2 way, float u, float v) => mesh.Add(new(new(middle + grain.At + way, 0), colour, new(u, v)));
        }
    }
}

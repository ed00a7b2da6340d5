using System.Runtime.InteropServices;

namespace Groundwork;

/// <summary>
/// Particles in windows, such as sparks, petals or dust. They start near the centre of the rectangle, fly and fade out. Values with two numbers
/// are a minimum and a maximum. Restarts when its object becomes active.
/// </summary>
public class UIParticles : Picture
{
    struct Grain { internal Vector2 At, Speed; internal float Size, Turn, Spin, Age, Life; }

    /// <summary>The number of particles at the start; then <see cref="Rate"/> per second for <see cref="Lasts"/> seconds.</summary>
    public int Amount;
    public float Rate, Lasts, Delay;
    /// <summary>True to restart at the end.</summary>
    public bool Loops;
    /// <summary>Lifetime in seconds, speed in units per second, size in units, rotation in degrees per second.</summary>
    public Vector2 Life = new(.5f, 1), Speed = new(40, 120), GrainSize = new(6, 14), Spin;
    /// <summary>Direction in degrees (90 is up), and the largest deviation to both sides.</summary>
    public float Way = 90, Spread = 180;
    /// <summary>Size of the ellipse in which particles start. With <see cref="OnRim"/> they start only on its edge.</summary>
    public Vector2 Area;
    public bool OnRim;
    /// <summary>Acceleration of all particles.</summary>
    public Vector2 Pull;
    /// <summary>Fraction of speed that the particles lose per second.</summary>
    public float Brake;
    /// <summary>Size and opacity during the lifetime, from 0 to 1.</summary>
    public Curve Grows = new(new CurveKey(0, 1), new CurveKey(1, .4f)), Fades = new(new CurveKey(0, 0), new CurveKey(.15f, 1), new CurveKey(1, 0));
    /// <summary>Colour at the end of the lifetime; null for no change.</summary>
    public Tint? LateColour;
    /// <summary>Speed of the effect; 1 is normal.</summary>
    public float Pace = 1;

    readonly List<Grain> grains = [];
    // Always the same random numbers, so that screenshots can be compared.
    Random chance = new(1);
    float time, pendingParticles;
    bool started, stopped;

    public UIParticles() => TakesHits = false;

    /// <summary>Seconds until the last particle has disappeared.</summary>
    public float Duration => Delay + Lasts + MathF.Max(Life.X, Life.Y);
    /// <summary>True if no particles are left and no more will appear.</summary>
    public bool Done => grains.Count == 0 && (stopped || (!Loops && time >= Delay + Lasts && started));
    public int Count => grains.Count;

    public void Play()
    {
        grains.Clear();
        chance = new(1);
        time = 0;
        pendingParticles = 0;
        started = false;
        stopped = false;
        InvalidateMesh();
    }

    /// <summary>Stops creating particles. Existing ones stay until their end.</summary>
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
        MoveParticles(step);
        time += step;
        if (!stopped) Emit(step);
        InvalidateMesh();
    }

    void MoveParticles(float step)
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
        if (!started) { started = true; for (int i = 0; i < Amount; i++) grains.Add(CreateParticle()); }
        if (time < Delay + Lasts) for (pendingParticles += Rate * step; pendingParticles >= 1; pendingParticles--) grains.Add(CreateParticle());
        if (Loops && time >= Duration) (time, started) = (Delay, false);
    }

    float GetRandomValue(Vector2 range) => range.X + (range.Y - range.X) * chance.NextSingle();

    Grain CreateParticle()
    {
        float way = (Way + (chance.NextSingle() * 2 - 1) * Spread) * MathF.PI / 180, place = chance.NextSingle() * MathF.Tau;
        float far = OnRim ? 1 : MathF.Sqrt(chance.NextSingle());
        return new()
        {
            At = new Vector2(MathF.Cos(place), MathF.Sin(place)) * Area / 2 * far,
            Speed = new Vector2(MathF.Cos(way), MathF.Sin(way)) * GetRandomValue(Speed),
            Size = GetRandomValue(GrainSize), Turn = Spin == default ? 0
            : chance.NextSingle() * 360, Spin = GetRandomValue(Spin), Life = MathF.Max(.01f, GetRandomValue(Life)),
        };
    }

    public override void BuildMesh(MeshBuilder mesh)
    {
        var uv = Shown?.Uv ?? new(0, 0, 1, 1);
        var middle = Rect.Inner.Center;
        foreach (var grain in grains)
        {
            float age = grain.Age / grain.Life, half = grain.Size * Grows.ValueAt(age) / 2, turn = grain.Turn * MathF.PI / 180;
            var colour = LateColour is { } late ? Tint.Mix(Colour, late, age) : Colour;
            colour = colour.WithAlpha(colour.A * Math.Clamp(Fades.ValueAt(age), 0, 1));
            var (across, up) = (new Vector2(MathF.Cos(turn), MathF.Sin(turn)) * half, new Vector2(-MathF.Sin(turn), MathF.Cos(turn)) * half);
            int first = mesh.Count;
            AddCorner(-across - up, uv.X, uv.Y);
            AddCorner(-across + up, uv.X, uv.Top);
            AddCorner(across + up, uv.Right, uv.Top);
            AddCorner(across - up, uv.Right, uv.Y);
            mesh.AddQuadTriangles(first);

            void AddCorner(Vector2 offset, float u, float v) => mesh.Add(new(new(middle + grain.At + offset, 0), colour, new(u, v)));
        }
    }
}

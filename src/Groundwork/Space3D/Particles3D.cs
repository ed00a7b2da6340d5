namespace Groundwork;

public enum SparkShape { Light, Dot, Ring, Petal, Star, Smoke, Arc, Lantern }

/// <summary>
/// Many small lights, petals or puffs from one source. Everything is told in fields, so that effects are written as
/// layouts; speed and rate can be changed while it plays.
/// </summary>
[StepOrder(StepOrderAttribute.AfterCamera)]
public class Particles3D : Drawn3D
{
    struct Spark { internal Vector3 At, Way; internal float Age, Life, Size, Turn, Spin, Shade; }

    public SparkShape Shape;
    /// <summary>New ones a second, and how many at once when it starts.</summary>
    public float Rate = 10;
    public int Burst;
    /// <summary>How long it sends out new ones; 0 = until it is stopped.</summary>
    public float Duration;
    public bool Loops, PlaysOnStart = true;
    /// <summary>Begins as if it had played so many seconds already.</summary>
    public float PlayedAhead;
    /// <summary>Seconds, and how unlike each other they are, 0 to 1.</summary>
    public float Life = 1, LifeSpread = .3f;
    public float Size = .1f, EndSize = .1f, SizeSpread = .3f;
    /// <summary>Height over width.</summary>
    public float Stretch = 1;
    public Tint Colour = Tint.White, EndColour = new(1, 1, 1, 0);
    /// <summary>Half size of the box in which they begin, or radius of the ring around the upright axis.</summary>
    public Vector3 Room;
    public float RingRadius;
    /// <summary>Speed in the source's own directions, away from its middle, and at random.</summary>
    public Vector3 Way;
    public float Outward, Spread, Swirl;
    public float Gravity, Drag, Spin;
    /// <summary>1 only adds light, 0 covers like paint; between them colours stay strong on bright ground.</summary>
    public float Glow = .5f;
    /// <summary>Lies on the ground instead of facing the camera.</summary>
    public bool Lying;
    /// <summary>Of what lies on the ground: turned so far from the source's direction, in degrees.</summary>
    public float Turned;
    /// <summary>Moves with its source instead of staying behind.</summary>
    public bool Follows;

    Spark[] sparks = [];
    int count;
    float owed;
    readonly Random chance = new(7);

    /// <summary>How fast time runs for it; the authored speed is 1.</summary>
    public float Speed { get; set; } = 1;
    public bool Playing { get; private set; }
    /// <summary>Seconds since it was started.</summary>
    public float Time { get; private set; }
    /// <summary>Sends out no more, and none is left.</summary>
    public bool Over => !Playing && count == 0;

    public void Play()
    {
        (Playing, Time, owed) = (true, 0, Burst);
    }

    /// <summary>No new ones; those on their way end by themselves, or at once.</summary>
    public void Stop(bool atOnce = false)
    {
        Playing = false;
        if (atOnce) count = 0;
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        if (PlaysOnStart) Play();
        for (float passed = 0; passed < PlayedAhead; passed += .25f) Step(.25f);
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        Stop(atOnce: true);
    }

    protected internal override void OnLateStep()
    {
        if (Clocks.Step * Speed is > 0 and var step) Step(step);
    }

    void Step(float step)
    {
        for (int i = 0; i < count; i++) if (!Move(ref sparks[i], step)) sparks[i--] = sparks[--count];
        if (!Playing) return;
        Time += step;
        if (Duration > 0 && Time >= Duration) { if (Loops) Play(); else Playing = false; }
        owed += Rate * step;
        for (; owed >= 1; owed--) Send();
    }

    bool Move(ref Spark one, float step)
    {
        one.Age += step;
        if (one.Age >= one.Life) return false;
        one.Way.Y -= Gravity * step;
        one.Way *= MathF.Max(0, 1 - Drag * step);
        if (Swirl != 0) one.Way += new Vector3(MathF.Sin(one.Age * 2.1f + one.Shade * 9), 0, MathF.Cos(one.Age * 1.7f + one.Shade * 7)) * Swirl * step;
        one.At += one.Way * step;
        one.Turn += one.Spin * step;
        return true;
    }

    void Send()
    {
        if (count == 2000) return;
        if (count == sparks.Length) Array.Resize(ref sparks, Math.Max(16, count * 2));
        float angle = Any() * MathF.PI;
        var from = new Vector3(Room.X * Any(), Room.Y * Any(), Room.Z * Any()) + new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle)) * RingRadius;
        var away = from.LengthSquared() > 1e-6f ? Vector3.Normalize(from) : Vector3.Normalize(new Vector3(Any(), Any(), Any()) + new Vector3(0, 1e-3f, 0));
        var way = Way + away * Outward + new Vector3(Any(), Any(), Any()) * Spread;
        sparks[count++] = new()
        {
            At = Follows ? from : At.ToWorld(from), Way = Follows ? way : Vector3.TransformNormal(way, At.World), Life = Life * (1 + LifeSpread * Any()),
            Size = 1 + SizeSpread * Any(), Turn = Lying ? Ahead() : Spin == 0 ? 0 : Any() * MathF.PI, Spin = Spin * Any(), Shade = Any(),
        };
    }

    /// <summary>What lies on the ground points where its source looks.</summary>
    float Ahead()
    {
        var way = At.Forward;
        return (Turned * MathF.PI / 180) - MathF.Atan2(way.X, way.Z);
    }

    float Any() => chance.NextSingle() * 2 - 1;

    internal override (Vector3 Centre, float Radius) Around
    {
        get
        {
            if (count == 0) return default;
            float scale = MathF.Abs(At.WorldScale.X), reach = (Way.Length() + MathF.Abs(Outward) + Spread) * Life + MathF.Abs(Gravity) * Life * Life / 2;
            return (At.Position, (Room.Length() + RingRadius + reach + MathF.Max(Size, EndSize)) * scale + .1f);
        }
    }

    internal override void Gather(InstanceLists lists) => lists.Particles.Add(this);

    /// <summary>Three records each: place and size; colour; turn, shape, stretch, glow.</summary>
    internal void Write(List<Vector4> into)
    {
        float scale = MathF.Abs(At.WorldScale.X), shape = (int)Shape + (Lying ? .5f : 0);
        for (int i = 0; i < count; i++)
        {
            ref var one = ref sparks[i];
            float share = one.Age / one.Life, appear = Burst > 0 ? 1 : MathF.Min(1, one.Age / MathF.Min(one.Life * .12f, .6f));
            var tint = Tint.Mix(Colour, EndColour, share);
            into.Add(new(Follows ? At.ToWorld(one.At) : one.At, (Size + (EndSize - Size) * share) * one.Size * scale));
            into.Add(new(tint.R, tint.G, tint.B, tint.A * appear));
            into.Add(new(one.Turn, shape, Stretch, Glow));
        }
    }
}

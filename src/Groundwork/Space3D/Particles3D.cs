namespace Groundwork;

public enum SparkShape { Light, Dot, Ring, Petal, Star, Smoke, Arc, Lantern }

/// <summary>
/// Particles such as lights, petals or smoke from one source. All settings are fields, so that effects can be defined in layout files. Speed and
/// rate can be changed while it plays.
/// </summary>
[StepOrder(StepOrderAttribute.AfterCamera)]
public class Particles3D : Drawn3D
{
    struct Spark { internal Vector3 At, Velocity; internal float Age, Life, Size, Turn, Spin, Variation; }

    public SparkShape Shape;
    /// <summary>Particles per second.</summary>
    public float Rate = 10;
    /// <summary>Number of particles at the start.</summary>
    public int Burst;
    /// <summary>Seconds for which particles are emitted; 0 until it is stopped.</summary>
    public float Duration;
    public bool Loops, PlaysOnStart = true;
    /// <summary>Starts as if it had already been playing for this many seconds.</summary>
    public float PlayedAhead;
    /// <summary>Lifetime in seconds, and how much it varies, from 0 to 1.</summary>
    public float Life = 1, LifeSpread = .3f;
    public float Size = .1f, EndSize = .1f, SizeSpread = .3f;
    /// <summary>Height divided by width.</summary>
    public float Stretch = 1;
    public Tint Colour = Tint.White, EndColour = new(1, 1, 1, 0);
    /// <summary>Half the size of the box in which particles appear.</summary>
    public Vector3 Room;
    /// <summary>Radius of a horizontal ring around the box in which particles appear.</summary>
    public float RingRadius;
    /// <summary>
    /// Velocity in the local directions of the source, speed away from its centre, random speed at the start, and strength of a swaying movement.
    /// </summary>
    public Vector3 Way;
    public float Outward, Spread, Swirl;
    public float Gravity, Drag, Spin;
    /// <summary>
    /// With 1 the colour is added to the background, with 0 it covers it. Values between keep colours visible on a bright background.
    /// </summary>
    public float Glow = .5f;
    /// <summary>True to lie flat on the ground instead of facing the camera.</summary>
    public bool Lying;
    /// <summary>For particles on the ground: rotation in degrees relative to the direction of the source.</summary>
    public float Turned;
    /// <summary>True if the particles move with their source.</summary>
    public bool Follows;

    Spark[] sparks = [];
    int count;
    float pendingParticles;
    readonly Random chance = new(7);

    /// <summary>Speed of time for this effect; 1 is normal.</summary>
    public float Speed { get; set; } = 1;
    public bool Playing { get; private set; }
    /// <summary>Seconds since the start.</summary>
    public float Time { get; private set; }
    /// <summary>True if no more particles are emitted and none are left.</summary>
    public bool IsOver => !Playing && count == 0;

    public void Play()
    {
        (Playing, Time, pendingParticles) = (true, 0, Burst);
    }

    /// <summary>Stops emitting particles. Existing ones stay until their end, or disappear if <c>atOnce</c> is set.</summary>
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
        pendingParticles += Rate * step;
        for (; pendingParticles >= 1; pendingParticles--) EmitParticle();
    }

    bool Move(ref Spark spark, float step)
    {
        spark.Age += step;
        if (spark.Age >= spark.Life) return false;
        spark.Velocity.Y -= Gravity * step;
        spark.Velocity *= MathF.Max(0, 1 - Drag * step);
        if (Swirl != 0) spark.Velocity += new Vector3(MathF.Sin(spark.Age * 2.1f + spark.Variation * 9), 0,
            MathF.Cos(spark.Age * 1.7f + spark.Variation * 7)) * Swirl * step;
        spark.At += spark.Velocity * step;
        spark.Turn += spark.Spin * step;
        return true;
    }

    void EmitParticle()
    {
        if (count == 2000) return;
        if (count == sparks.Length) Array.Resize(ref sparks, Math.Max(16, count * 2));
        float angle = GetRandom() * MathF.PI;
        var from = new Vector3(Room.X * GetRandom(), Room.Y * GetRandom(), Room.Z * GetRandom()) + new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle))
            * RingRadius;
        var away = from.LengthSquared() > 1e-6f ? Vector3.Normalize(from)
            : Vector3.Normalize(new Vector3(GetRandom(), GetRandom(), GetRandom()) + new Vector3(0, 1e-3f, 0));
        var velocity = Way + away * Outward + new Vector3(GetRandom(), GetRandom(), GetRandom()) * Spread;
        sparks[count++] = new()
        {
            At = Follows ? from : At.ToWorld(from), Velocity = Follows ? velocity
            : Vector3.TransformNormal(velocity, At.World), Life = Life * (1 + LifeSpread * GetRandom()),
            Size = 1 + SizeSpread * GetRandom(), Turn = Lying ? GetGroundAngle() : Spin == 0 ? 0 : GetRandom() * MathF.PI, Spin = Spin * GetRandom(),
            Variation = GetRandom(),
        };
    }

    /// <summary>The angle of particles on the ground, which follows the direction of the source.</summary>
    float GetGroundAngle()
    {
        var way = At.Forward;
        return (Turned * MathF.PI / 180) - MathF.Atan2(way.X, way.Z);
    }

    float GetRandom() => chance.NextSingle() * 2 - 1;

    internal override (Vector3 Centre, float Radius) BoundingSphere
    {
        get
        {
            if (count == 0) return default;
            float scale = MathF.Abs(At.WorldScale.X), reach = (Way.Length() + MathF.Abs(Outward) + Spread) * Life
                + MathF.Abs(Gravity) * Life * Life / 2;
            return (At.Position, (Room.Length() + RingRadius + reach + MathF.Max(Size, EndSize)) * scale + .1f);
        }
    }

    internal override void Gather(InstanceLists lists) => lists.Particles.Add(this);

    /// <summary>Writes three vectors for each particle: position and size; colour; rotation, shape, stretch and glow.</summary>
    internal void Write(List<Vector4> into)
    {
        float scale = MathF.Abs(At.WorldScale.X), shape = (int)Shape + (Lying ? .5f : 0);
        for (int i = 0; i < count; i++)
        {
            ref var spark = ref sparks[i];
            float fraction = spark.Age / spark.Life, appear = Burst > 0 ? 1 : MathF.Min(1, spark.Age / MathF.Min(spark.Life * .12f, .6f));
            var tint = Tint.Mix(Colour, EndColour, fraction);
            into.Add(new(Follows ? At.ToWorld(spark.At) : spark.At, (Size + (EndSize - Size) * fraction) * spark.Size * scale));
            into.Add(new(tint.R, tint.G, tint.B, tint.A * appear));
            into.Add(new(spark.Turn, shape, Stretch, Glow));
        }
    }
}

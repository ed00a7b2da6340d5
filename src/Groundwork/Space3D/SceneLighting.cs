namespace Groundwork;

/// <summary>Sun, sky, fog and lamps of a scene. If several are active, the last one that was enabled is used.</summary>
public class SceneLighting : Component
{
    static readonly List<SceneLighting> running = [];
    static SceneLighting? studio;

    /// <summary>Direction towards the sun.</summary>
    public Vector3 Sun = Vector3.Normalize(new(.45f, .8f, -.35f));
    public Tint SunLight = new(.66f, .57f, .42f), SkyLight = new(.45f, .53f, .62f), GroundLight = new(.40f, .39f, .36f);
    /// <summary>Colours of the sky at the top and at the horizon, and of the glow around the sun.</summary>
    public Tint Zenith = new(.36f, .58f, .76f), Horizon = new(.80f, .89f, .90f), Glow = new(1, .93f, .76f);
    /// <summary>Distances at which the fog begins and at which it hides everything. Its colour is that of the horizon.</summary>
    public float FogNear = 30, FogFar = 130;
    /// <summary>Below this height there is additional mist. The second value is the depth at which it is dense.</summary>
    public float MistHeight = -100, MistDepth = 6;
    public float Stars, Clouds = .5f, Wind = 1;
    /// <summary>Brightness of lanterns: 0 by day, 1 at night.</summary>
    public float Lamps;
    /// <summary>Darkness of shadows.</summary>
    public float Shadow = .34f;
    [Kept] internal SceneGround? Ground;

    public static SceneLighting? Current => running.Count > 0 ? running[^1] : null;

    /// <summary>The light for models in windows.</summary>
    internal static SceneLighting Studio => studio ??= new()
    {
        Sun = Vector3.Normalize(new(-.45f, .65f, -.7f)), SunLight = new(.70f, .64f, .54f), SkyLight = new(.60f, .64f, .70f),
        GroundLight = new(.42f, .38f, .36f),
        FogNear = 5000, FogFar = 9000, Wind = 0,
    };

    protected internal override void OnEnabled() => running.Add(this);
    protected internal override void OnDisabled() => running.Remove(this);

    /// <summary>The ground plane below a character: its normal (X, Y, Z) and its distance along it (W).</summary>
    internal Vector4 GetGroundPlane(Vector3 point)
    {
        float height = Ground?.GetHeight(point.X, point.Z) ?? float.NaN;
        // On bridges, platforms and mounts the shadow falls on the surface below the character, not on the ground.
        if (float.IsNaN(height) || MathF.Abs(point.Y - height) > .14f) return new(0, 1, 0, point.Y);
        var up = Ground!.GetNormal(point.X, point.Z);
        return new(up, Vector3.Dot(up, new(point.X, height, point.Z)));
    }

    /// <summary>How much sunlight reaches a position, from 0 to 1.</summary>
    internal float GetSunlight(Vector3 point) => Ground?.GetSunlight(point.X, point.Z) ?? 1;
}

/// <summary>A lamp that lights its surroundings.</summary>
public class SceneLight : Component
{
    internal static readonly List<SceneLight> Active = [];
    public Tint Colour = new(1, .72f, .38f);
    public float Reach = 7, Power = 1;
    /// <summary>True if its brightness depends on <see cref="SceneLighting.Lamps"/>.</summary>
    public bool OnlyAtNight;
    /// <summary>How much it flickers, like a flame.</summary>
    public float Flicker;

    internal float CurrentPower =>
        Power * (1 - Flicker * (float)(.5 + .25 * Math.Sin(Clocks.ExactGame * 9 + Id) + .25 * Math.Sin(Clocks.ExactGame * 23 + Id * 3)));

    protected internal override void OnEnabled() => Active.Add(this);
    protected internal override void OnDisabled() => Active.Remove(this);
}

namespace Groundwork;

/// <summary>Values that shaders need for a camera: its matrices, light, fog, and the nearest lamps.</summary>
sealed class GpuView
{
    const int MaxLamps = 8;
    readonly Vector4[] lamps = new Vector4[MaxLamps];
    readonly Vector3[] lampLights = new Vector3[MaxLamps];
    readonly float[] distances = new float[MaxLamps];
    int lampCount;
    Matrix4x4 view;

    internal Camera Camera { get; private set; } = null!;
    internal SceneLighting Lighting { get; private set; } = null!;
    internal bool HasLamps => lampCount > 0;

    internal void Fill(Camera camera, SceneLighting lighting)
    {
        Camera = camera;
        Lighting = lighting;
        view = camera.View * camera.Projection;
        lampCount = 0;
        var focus = camera.At.Position + camera.At.Forward * 8;
        foreach (var lamp in SceneLight.Active)
            if ((camera.Mask & RenderLayers.Mask(lamp.Owner.Layer)) != 0 && (!lamp.OnlyAtNight || lighting.Lamps > 0))
                Add(lamp, Vector3.Distance(lamp.At.Position, focus) - lamp.Reach);
    }

    /// <summary>Inserts a lamp sorted by distance. Keeps only the nearest ones.</summary>
    void Add(SceneLight lamp, float distance)
    {
        int at = lampCount;
        while (at > 0 && distances[at - 1] > distance) at--;
        if (at == MaxLamps) return;
        lampCount = Math.Min(lampCount + 1, MaxLamps);
        for (int i = lampCount - 1; i > at; i--) (lamps[i], lampLights[i], distances[i]) = (lamps[i - 1], lampLights[i - 1], distances[i - 1]);
        float power = lamp.CurrentPower * (lamp.OnlyAtNight ? Lighting.Lamps : 1);
        lamps[at] = new(lamp.At.Position, lamp.Reach);
        lampLights[at] = new Vector3(lamp.Colour.R, lamp.Colour.G, lamp.Colour.B) * power;
        distances[at] = distance;
    }

    /// <summary>
    /// After this time all waves in the shaders repeat, because their speeds are multiples of 0.1. The clouds never repeat, so they have a number of
    /// their own.
    /// </summary>
    const double WaveSeconds = Math.Tau * 10;
    const double CloudSpeed = .006;

    internal void SetUniforms(GpuProgram program)
    {
        program.Set("view", view);
        program.Set("eye", Camera.At.Position);
        program.Set("follows", Camera.FollowedSphere);
        program.Set("sun", Lighting.Sun);
        program.Set("sunLight", Lighting.SunLight);
        program.Set("skyLight", Lighting.SkyLight);
        program.Set("groundLight", Lighting.GroundLight);
        program.Set("zenith", Lighting.Zenith);
        program.Set("horizon", Lighting.Horizon);
        program.Set("glowLight", Lighting.Glow);
        program.Set("fog", new Vector4(Lighting.FogNear, Lighting.FogFar, Lighting.MistHeight, Lighting.MistDepth));
        program.Set("weather", new Vector4(Lighting.Stars, Lighting.Clouds, (float)(Clocks.ExactGame * CloudSpeed), 0));
        program.Set("wind", Lighting.Wind);
        program.Set("time", (float)(Clocks.ExactGame % WaveSeconds));
        program.Set("lamps", lamps.AsSpan(0, lampCount));
        program.Set("lampLights", lampLights.AsSpan(0, lampCount));
        program.Set("lampCount", lampCount);
        program.Set("picture", 0);
        program.Set("figures", 1);
    }
}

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

    internal Camera Viewer { get; private set; } = null!;
    internal SceneLighting Mood { get; private set; } = null!;
    internal bool HasLamps => lampCount > 0;

    internal void Fill(Camera viewer, SceneLighting mood)
    {
        Viewer = viewer;
        Mood = mood;
        view = viewer.View * viewer.Projection;
        lampCount = 0;
        var focus = viewer.At.Position + viewer.At.Forward * 8;
        foreach (var lamp in SceneLight.Active)
            if ((viewer.Mask & RenderLayers.Mask(lamp.Owner.Layer)) != 0 && (!lamp.OnlyAtNight || mood.Lamps > 0))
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
        float power = lamp.CurrentPower * (lamp.OnlyAtNight ? Mood.Lamps : 1);
        lamps[at] = new(lamp.At.Position, lamp.Reach);
        lampLights[at] = new Vector3(lamp.Colour.R, lamp.Colour.G, lamp.Colour.B) * power;
        distances[at] = distance;
    }

    internal void SetUniforms(GpuProgram program)
    {
        program.Set("view", view);
        program.Set("eye", Viewer.At.Position);
        program.Set("follows", Viewer.FollowedSphere);
        program.Set("sun", Mood.Sun);
        program.Set("sunLight", Mood.SunLight);
        program.Set("skyLight", Mood.SkyLight);
        program.Set("groundLight", Mood.GroundLight);
        program.Set("zenith", Mood.Zenith);
        program.Set("horizon", Mood.Horizon);
        program.Set("glowLight", Mood.Glow);
        program.Set("fog", new Vector4(Mood.FogNear, Mood.FogFar, Mood.MistHeight, Mood.MistDepth));
        program.Set("weather", new Vector4(Mood.Stars, Mood.Clouds, 0, 0));
        program.Set("wind", Mood.Wind);
        program.Set("time", Clocks.Game % 3600);
        program.Set("lamps", lamps.AsSpan(0, lampCount));
        program.Set("lampLights", lampLights.AsSpan(0, lampCount));
        program.Set("lampCount", lampCount);
        program.Set("picture", 0);
        program.Set("figures", 1);
    }
}

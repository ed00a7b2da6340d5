/// <summary>The light that flies from a drop to the hero.</summary>
public partial class DropItemTrace : Component
{
    const int LightEffectId = 1999;
    const float ArrivalDistance = 0.3f, MinSpeed = 2, MaxSpeed = 7;

    GActor? m_Target;
    Vector3 offset;
    float timer;
    Action? onReach;
    SFXController? m_Effect;

    /// <summary>
    /// Puts the component on an object of its own, which is destroyed when the light arrives.
    /// </summary>
    internal static void Fly(Vector3 from, GActor to, Vector3 offset)
    {
        var trace = new TreeObject(nameof(DropItemTrace));
        trace.At.Position = from;
        trace.Add<DropItemTrace>().Trace(to, offset, () => trace.Destroy());
    }

    public void Trace(GActor actor, Vector3 offset, Action? onReach)
    {
        m_Target = actor;
        this.offset = offset;
        this.onReach = onReach;
        timer = 0;
        // A second call during a flight keeps the running effect and only redirects it.
        m_Effect ??= SFXPlayUtility.Instance.Play(LightEffectId, At, 1);
    }

    protected override void OnLateStep()
    {
        timer += Clocks.Step;
        // Without a target the flight counts as finished, so the callback runs at once.
        if (m_Target is { } target && target.Pos + offset - At.Position is var toTarget && toTarget.Length() >= ArrivalDistance)
        {
            // The speed starts at 2 and grows by 4 per second, so it reaches 7 after 1.25 seconds.
            float step = Math.Clamp(timer * 4 + MinSpeed, MinSpeed, MaxSpeed) * Clocks.Step;
            // The cap of 1 keeps a long frame from carrying the light past its target.
            At.Position += toTarget * MathF.Min(1, step / toTarget.Length());
            return;
        }
        SFXPlayUtility.Instance.Release(m_Effect);
        (m_Effect, m_Target) = (null, null);
        // Cleared before the call, so that the callback runs once and may start a new trace.
        var callback = onReach;
        onReach = null;
        callback?.Invoke();
    }
}

/// <summary>
/// Warning on the ground where a strong skill will hit: an outline, and a shape in it that has filled the outline when the skill hits.
/// </summary>
public partial class WarnEffectController : Component
{
    const float Milliseconds = 0.001f, EndEffectSeconds = 0.5f;
    /// <summary>How far the texture of a lane moves until the lane is filled.</summary>
    const float FillDistance = 1.8f;
    /// <summary>Steeper ground is ignored, because it is behind a wall or below an edge.</summary>
    const float MaxSlope = 0.7f;
    const string FillOffsetProperty = "_MainTex.Offset";

    TreeObject? startEffect, scaleEffect, endEffect;
    /// <summary>Draws the filling of a lane.</summary>
    ModelRenderer? rectScale;
    /// <summary>When the last of the current warnings is gone, in real time.</summary>
    internal static float LastWarningEndTime { get; private set; }

    /// <summary>Scale of the warning for a range and a distance of 1.</summary>
    public Vector3 baseScale = Vector3.One;

    Vector3 m_AtkSize;
    float m_CurrentTime, m_TotalTime;
    E_HitTestType m_HitTestType;
    SFXController? m_SfxController;
    byte m_Step;

    /// <summary>Shows a circle in which something will hit after so many milliseconds.</summary>
    public static void ShowCircle(int effect, Vector3 place, float radius, int milliseconds, int skillId)
    {
        if (SFXPlayUtility.Instance.PlayBattleEffect(effect, place, Vector3.UnitZ, 1) is not { } warning) return;
        var zone = warning.Owner.GetOrAdd<WarnEffectController>();
        zone.Init(skillId, milliseconds, milliseconds);
        zone.CalculateScale(E_HitTestType.Sector, 1, radius);
    }

    /// <param name="totalTime">Milliseconds, like <c>remainTime</c>.</param>
    public void Init(int skillId, int totalTime, int remainTime)
    {
        m_CurrentTime = (totalTime - remainTime) * Milliseconds;
        m_TotalTime = totalTime * Milliseconds;
        m_Step = 0;
        LastWarningEndTime = MathF.Max(LastWarningEndTime, Clocks.Real + remainTime * Milliseconds + EndEffectSeconds);
        m_SfxController = Get<SFXController>();
        // This class releases the effect itself. The duration is only a limit in case it doesn't.
        if (m_SfxController is { } effect) effect.duration = remainTime * Milliseconds + 2 * EndEffectSeconds;
        // The warning stays out of sight until it has its size.
        HidePart(startEffect);
        HidePart(scaleEffect);
        Show(endEffect, false);
    }

    static void HidePart(TreeObject? part)
    {
        Show(part, true);
        if (part.IfAlive() is { } one) one.At.LocalPosition = Constants.Special_Hide_Position;
    }

    static void Show(TreeObject? part, bool on) { if (part.IfAlive() is { } one) one.Active = on; }

    public void CalculateScale(E_HitTestType hitTestType, float range, float distance)
    {
        m_HitTestType = hitTestType;
        if (hitTestType == E_HitTestType.Sector) m_AtkSize = baseScale * distance;
        else if (hitTestType == E_HitTestType.Rect)
        {
            m_AtkSize = new(baseScale.X * range, 1, baseScale.Z * distance);
            SetProgress(0);
        }
    }

    protected override void OnStep()
    {
        if (m_Step == 0)
        {
            At.Scale = m_AtkSize;
            AlignToGround();
            foreach (var part in (ReadOnlySpan<TreeObject?>)[startEffect, scaleEffect]) if (part.IfAlive() is { } one) one.At.LocalPosition = default;
            m_Step = 1;
        }
        m_CurrentTime += Clocks.Step;
        if (m_Step == 1)
        {
            SetProgress(m_TotalTime > 0 ? MathF.Min(1, m_CurrentTime / m_TotalTime) : 1);
            if (m_CurrentTime < m_TotalTime) return;
            (m_CurrentTime, m_Step) = (0, 2);
            Show(endEffect, true);
        }
        else if (m_CurrentTime > EndEffectSeconds && m_SfxController is { } effect)
        {
            m_SfxController = null;
            Show(endEffect, false);
            SFXPlayUtility.Instance.Release(effect);
        }
    }

    /// <summary>Tilts the warning like the ground below it. Otherwise hills would hide a part of it.</summary>
    void AlignToGround()
    {
        bool isLane = m_HitTestType == E_HitTestType.Rect;
        var (ahead, aside) = (At.Forward with { Y = 0 }, MathUtility.Rotate90_XZ_CW(At.Forward) with { Y = 0 });
        if (ahead == default) return;
        float length = m_AtkSize.Z, width = isLane ? m_AtkSize.X / 2 : m_AtkSize.X;
        Vector3 near = SnapToGround(isLane ? At.Position : At.Position - ahead * length), far = SnapToGround(At.Position + ahead * length);
        Vector3 middle = (near + far) / 2, left = SnapToGround(middle - aside * width), right = SnapToGround(middle + aside * width);
        float rise = MathF.Max(0, SnapToGround(middle).Y - middle.Y);
        At.Position = (isLane ? near : middle) + new Vector3(0, rise, 0);
        At.Rotation = Angle.RotationTowards(far - near, Vector3.Cross(far - near, right - left));
    }

    Vector3 SnapToGround(Vector3 place)
    {
        if (!CollisionUtility.TryGetGroundHeight(place, out float height)) return place;
        float floor = CollisionUtility.TryGetGroundHeight(At.Position, out float below) ? below : At.Position.Y;
        float distance = Vector3.Distance(place with { Y = 0 }, At.Position with { Y = 0 });
        return place with { Y = MathF.Abs(height - floor) > distance * MaxSlope ? floor : height };
    }

    void SetProgress(float share)
    {
        if (m_HitTestType == E_HitTestType.Rect && rectScale.IfAlive() is { Material: { } fill }) fill.Set(FillOffsetProperty,
            new Vector2(0, 1 - FillDistance * share));
        else if (scaleEffect.IfAlive() is { } part) part.At.Scale = m_HitTestType == E_HitTestType.Rect ? new(1, 1, share) : new(share);
    }
}

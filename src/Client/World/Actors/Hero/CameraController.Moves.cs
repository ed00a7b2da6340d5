using System.Collections;

// Camera movements besides following the hero: zoom and shake after hits, and looks at other places.
public partial class CameraController
{
    /// <summary>Seconds for which the camera keeps the changed distance after a zoom.</summary>
    const float ZoomHoldSeconds = 0.2f;

    /// <summary>
    /// Changes the camera's distance for a moment, for example after a strong hit. <c>scale</c> is a factor of the normal distance.
    /// </summary>
    public void StartZoom(float scale, float zoomTime)
    {
        if (zoomTime == 0) return;
        StopZoom();
        StartRoutine(Zoom(scale, zoomTime));
    }

    public void StopZoom() => StopRoutine(nameof(Zoom));

    IEnumerator Zoom(float scale, float time)
    {
        float from = Distance, change = sceneDistance * scale - from;
        for (float passed = 0; passed < time; passed += Clocks.Step)
        {
            Distance = from + change * (Constants.zoomAniCurve?.animationCurve?.ValueAt(passed / time) ?? 1);
            yield return null;
        }
        Distance = from + change;
        yield return Waits.Seconds(ZoomHoldSeconds);
        Distance = sceneDistance;
    }

    /// <summary>Shakes the camera after a hit.</summary>
    /// <param name="interval">Seconds from one side to the other.</param>
    public void DoShake(Vector3 dir, float power, float interval, float duration)
    {
        StopShake();
        if (dir != default && interval > 0) StartRoutine(Shake(Vector3.Normalize(dir), power, interval, duration));
    }

    public void StopShake()
    {
        Node.LocalPosition = default;
        StopRoutine(nameof(Shake));
    }

    IEnumerator Shake(Vector3 dir, float power, float interval, float duration)
    {
        var (start, amplitude) = (Vector3.Zero, power);
        float elapsed = 0;
        for (float left = duration; left > 0; left -= Clocks.Step)
        {
            SetOffset(elapsed += Clocks.Step);
            if (elapsed > interval)
            {
                // The next swing starts at the current position and goes to the other side.
                (start, dir, elapsed) = (Node.LocalPosition, -dir, 0);
                amplitude = Vector3.Distance(start, dir * power);
            }
            yield return null;
        }
        start = Node.LocalPosition;
        amplitude = start.Length();
        dir = amplitude > 0 ? -start / amplitude : default;
        for (elapsed = 0; elapsed < interval;)
        {
            SetOffset(elapsed += Clocks.Step);
            yield return null;
        }
        Node.LocalPosition = default;

        void SetOffset(float passed) => Node.LocalPosition =
            start + dir * amplitude * (Constants.shakeAniCurve?.animationCurve?.ValueAt(passed / interval) ?? 0);
    }

    /// <summary>The camera's angles before it looked at another place. It returns to them.</summary>
    (float X, float Y)? anglesBeforeLook;

    /// <summary>Looks at a place for some seconds, then at the hero again.</summary>
    public void StartLookAtTarget(LookAtData data)
    {
        StopRoutine(nameof(_CoLookAtTarget));
        StartRoutine(_CoLookAtTarget(data));
    }

    IEnumerator _CoLookAtTarget(LookAtData data)
    {
        yield return Waits.Seconds(1);
        GA_Hero.s_MapSwitching = true;
        LookAtTarget = null;
        At.Position = data.position;
        // If a second look interrupts the first, the angles from before the first look are kept.
        anglesBeforeLook ??= (rotationX, rotationY);
        (rotationX, rotationY) = (data.rotX, data.rotY);
        yield return Waits.Seconds(data.lastTime);
        LookAtTarget = PlayerDatas.Instance.hero?.Root;
        if (anglesBeforeLook is var (x, y)) (rotationX, rotationY) = (x, y);
        anglesBeforeLook = null;
        GA_Hero.s_MapSwitching = false;
    }

    [PublicApi] public void SetRotationX(float angle) => rotationX = angle;
    [PublicApi] public void ChangeRotationX(float delta) => rotationX += delta;

    /// <summary>Turns the camera smoothly. Run it as a routine.</summary>
    [PublicApi] public IEnumerator CameraRotationX(float angle)
    {
        while (rotationX != angle)
        {
            rotationX = Smoothing.DampAngle(rotationX, angle, ref m_CurrentRotationX, RotationDamping, Clocks.Step);
            if (MathF.Abs(rotationX - angle) < 0.01f) rotationX = angle;
            yield return null;
        }
    }

    /// <summary>Plays a camera animation during which the camera doesn't follow the hero.</summary>
    public void PlayAnimationClip(string name) => IsPlayingAnim |= Play(name);
    /// <summary>Plays an animation of the eye while the camera still follows the hero.</summary>
    public void PlayAnimationClipUnLimit(string name) => Play(name);

    bool Play(string name)
    {
        if (BuiltInLoader.LoadAnimationClip(name) is not { } clip) return false;
        var player = Owner.GetOrAdd<ClipPlayer>();
        player.Ended -= OnAnimationOver;
        player.Ended += OnAnimationOver;
        player.Play(clip);
        return true;
    }

    /// <summary>The camera follows the hero again.</summary>
    public void OnAnimationOver() => IsPlayingAnim = false;
}

using System.Collections;

// What moves the camera beside the hero's steps: blows, the death of great beasts, scenes.
public partial class CameraController
{
    /// <summary>Seconds for which a blow holds the camera near, or away.</summary>
    const float Hold = 0.2f;

    /// <summary>Changes the distance as a blow does, to a share of the usual one, and soon lets it go again.</summary>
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
            Distance = from + change * (Constants.zoomAniCurve?.animationCurve?.At(passed / time) ?? 1);
            yield return null;
        }
        Distance = from + change;
        yield return Waits.Seconds(Hold);
        Distance = sceneDistance;
    }

    /// <summary>A blow makes the picture tremble.</summary>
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
        var (from, far) = (Vector3.Zero, power);
        float swing = 0;
        for (float left = duration; left > 0; left -= Clocks.Step)
        {
            Swing(swing += Clocks.Step);
            if (swing > interval)
            {
                // The next one begins where this one has ended, and goes to the other side.
                (from, dir, swing) = (Node.LocalPosition, -dir, 0);
                far = Vector3.Distance(from, dir * power);
            }
            yield return null;
        }
        from = Node.LocalPosition;
        far = from.Length();
        dir = far > 0 ? -from / far : default;
        for (swing = 0; swing < interval;)
        {
            Swing(swing += Clocks.Step);
            yield return null;
        }
        Node.LocalPosition = default;

        void Swing(float passed) => Node.LocalPosition = from + dir * far * (Constants.shakeAniCurve?.animationCurve?.At(passed / interval) ?? 0);
    }

    /// <summary>The turn to which the camera goes back after a look at a place.</summary>
    (float X, float Y)? lookTurn;

    /// <summary>Looks at a place for a while, and back at the hero.</summary>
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
        // A second look that cuts the first short must not take its turn for the usual one.
        lookTurn ??= (rotationX, rotationY);
        (rotationX, rotationY) = (data.rotX, data.rotY);
        yield return Waits.Seconds(data.lastTime);
        LookAtTarget = PlayerDatas.Instance.hero?.Root;
        if (lookTurn is var (x, y)) (rotationX, rotationY) = (x, y);
        lookTurn = null;
        GA_Hero.s_MapSwitching = false;
    }

    [Spare] public void SetRotationX(float angle) => rotationX = angle;
    [Spare] public void ChangeRotationX(float delta) => rotationX += delta;

    /// <summary>Turns softly, for as long as the routine runs.</summary>
    [Spare] public IEnumerator CameraRotationX(float angle)
    {
        while (rotationX != angle)
        {
            rotationX = Smoothing.DampAngle(rotationX, angle, ref m_CurrentRotationX, RotationDamping, Clocks.Step);
            if (MathF.Abs(rotationX - angle) < 0.01f) rotationX = angle;
            yield return null;
        }
    }

    /// <summary>A scene of its own: the camera leaves the hero until the clip is over.</summary>
    public void PlayAnimationClip(string name) => IsPlayingAnim |= Play(name);
    /// <summary>Moves the eye while the camera goes on following the hero.</summary>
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

    /// <summary>The hero has the camera back.</summary>
    public void OnAnimationOver() => IsPlayingAnim = false;
}

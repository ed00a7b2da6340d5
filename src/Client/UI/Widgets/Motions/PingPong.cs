namespace Vexal.UI;

/// <summary>Swings around a centre value while it is active. Objects with the same speed swing in step.</summary>
public abstract class PingPong : Component
{
    const float MinSpeed = 0.001f;

    /// <summary>The object whose value is the centre; null for its own.</summary>
    public TreeObject? reference;
    /// <summary>Distance between the two ends, for each axis.</summary>
    public Vector3 amplitue;
    public float speed;
    Vector3 centre;

    protected abstract Vector3 Read(Transform from);
    protected abstract void SetValue(Vector3 value);

    protected override void OnEnabled() => centre = Read(reference.IfAlive()?.At ?? At);
    protected override void OnLateStep() => SetValue(new(Swing(centre.X, amplitue.X), Swing(centre.Y, amplitue.Y), Swing(centre.Z, amplitue.Z)));

    float Swing(float around, float amplitude) =>
        MathF.Abs(amplitude) <= MinSpeed ? around
            : around - amplitude * 0.5f + MathF.Sign(amplitude) * Smoothing.PingPong(Clocks.ExactGame * speed, MathF.Abs(amplitude));
}

public class PingPongMove : PingPong
{
    protected override Vector3 Read(Transform from) => from.LocalPosition;
    protected override void SetValue(Vector3 value) => At.LocalPosition = value;
}

[PublicApi] public class PingPongRotation : PingPong
{
    protected override Vector3 Read(Transform from) => from.LocalAngles;
    protected override void SetValue(Vector3 value) => At.LocalAngles = value;
}

public class PingPongScale : PingPong
{
    protected override Vector3 Read(Transform from) => from.Scale;
    protected override void SetValue(Vector3 value) => At.Scale = value;
}

namespace Vexal.UI;

/// <summary>Swings around a centre value while it is active. Objects with the same speed swing in step.</summary>
public abstract class PingPong : Component
{
    const float Still = 0.001f;

    /// <summary>The object whose value is the centre; null for its own.</summary>
    public TreeObject? reference;
    /// <summary>Distance between the two ends, for each axis.</summary>
    public Vector3 amplitue;
    public float speed;
    Vector3 middle;

    protected abstract Vector3 Read(Placement from);
    protected abstract void Write(Vector3 value);

    protected override void OnEnabled() => middle = Read(reference.Live()?.At ?? At);
    protected override void OnLateStep() => Write(new(Swing(middle.X, amplitue.X), Swing(middle.Y, amplitue.Y), Swing(middle.Z, amplitue.Z)));

    float Swing(float around, float amplitude) =>
        MathF.Abs(amplitude) <= Still ? around : around - amplitude * 0.5f + MathF.Sign(amplitude) * Smoothing.PingPong(Clocks.Game * speed, MathF.Abs(amplitude));
}

public class PingPongMove : PingPong
{
    protected override Vector3 Read(Placement from) => from.LocalPosition;
    protected override void Write(Vector3 value) => At.LocalPosition = value;
}

public class PingPongRotation : PingPong
{
    protected override Vector3 Read(Placement from) => from.LocalAngles;
    protected override void Write(Vector3 value) => At.LocalAngles = value;
}

public class PingPongScale : PingPong
{
    protected override Vector3 Read(Placement from) => from.Scale;
    protected override void Write(Vector3 value) => At.Scale = value;
}

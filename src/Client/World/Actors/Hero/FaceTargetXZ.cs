/// <summary>Keeps this object turned towards a position or another object, on the ground plane.</summary>
public class FaceTargetXZ : Component
{
    public Vector3 targetPos;
    /// <summary>If this is set, <see cref="targetPos"/> is ignored.</summary>
    public Transform? target;

    protected override void OnLateStep()
    {
        var direction = (target is { Owner.IsDestroyed: false } followed ? followed.Position : targetPos) - At.Position;
        if (direction with { Y = 0 } is var flat && flat != default) At.Forward = Vector3.Normalize(flat);
    }
}

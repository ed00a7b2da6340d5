/// <summary>Keeps this object turned towards a position or another object, on the ground plane.</summary>
public class FaceTargetXZ : Component
{
    public Vector3 targetPos;
    /// <summary>If this is set, <see cref="targetPos"/> is ignored.</summary>
    public Transform? target;

    protected override void OnLateStep()
    {
        var way = (target is { Owner.IsDestroyed: false } placement ? placement.Position : targetPos) - At.Position;
        if (way with { Y = 0 } is var flat && flat != default) At.Forward = Vector3.Normalize(flat);
    }
}

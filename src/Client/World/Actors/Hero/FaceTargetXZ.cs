/// <summary>Keeps its object turned towards a place or somebody, along the ground.</summary>
public class FaceTargetXZ : Component
{
    public Vector3 targetPos;
    /// <summary>Goes before the place.</summary>
    public Placement? target;

    protected override void OnLateStep()
    {
        var way = (target is { Owner.Gone: false } one ? one.Position : targetPos) - At.Position;
        if (way with { Y = 0 } is var flat && flat != default) At.Forward = Vector3.Normalize(flat);
    }
}

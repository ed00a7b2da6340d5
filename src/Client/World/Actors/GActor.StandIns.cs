public abstract partial class GActor
{
    [StandIn("the passes of all actors")] protected virtual void OnFixedUpdate() { }
    [StandIn("the passes of all actors")] protected virtual void OnLateUpdate() { }
    [StandIn("the passes of all actors")] internal void FixedStep() => OnFixedUpdate();
    [StandIn("the passes of all actors")] internal void LateStep() => OnLateUpdate();

    /// <summary>Where the server last heard of the hero.</summary>
    [StandIn("the hero's reports")] public Vector3 PrevPos { get; set; }
    /// <summary>He stands on the ground; not so while he flies.</summary>
    [StandIn("the passes of all actors")] public bool needSyncGroundHeight { get; set; } = true;
}

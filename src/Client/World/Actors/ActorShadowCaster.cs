/// <summary>
/// Draws the shadow of an actor. In a crowd only the nearest actors have a shadow with the shape of their model. The others have a round blob,
/// which costs much less.
/// </summary>
[StepOrder(StepOrderAttribute.AfterCamera)]
public partial class ActorShadowCaster : Component
{
    const int MaxShapedShadows = 20, BlobEffectId = 999999;
    /// <summary>Seconds until the actors are sorted by distance again.</summary>
    const float SecondsBetweenSorts = 0.5f;

    static readonly List<ActorShadowCaster> activeCasters = [];
    static float nextSortTime;

    Transform? m_Target;
    TreeObject? shadowModel;
    SFXController? blobShadow;

    /// <summary>Creates a shadow at <c>followTarget</c> with the shape of <c>castTarget</c>.</summary>
    public static ActorShadowCaster Cast(Transform? followTarget, TreeObject? castTarget)
    {
        var shadowObject = new TreeObject(nameof(ActorShadowCaster));
        shadowObject.KeepBetweenScenes();
        var caster = shadowObject.Add<ActorShadowCaster>();
        caster.Follow(followTarget);
        caster.Cast(castTarget);
        return caster;
    }

    public void Follow(Transform? target) => m_Target = target;

    public void Cast(TreeObject? target)
    {
        activeCasters.Remove(this);
        shadowModel = target;
        var shape = Owner.GetOrAdd<GroundShadow>();
        if (PlayerDatas.Instance.baseData.MapID > 100 && SceneShadow is { } light) (shape.Angles, shape.Strength) = (light.Rotation, light.Intensity);
        if (target.IfAlive() is not null) activeCasters.Add(this);
        SetShadowShape(activeCasters.Count <= MaxShapedShadows && target.IfAlive() is not null);
        nextSortTime = 0;
    }

    static SceneShadowConfig? SceneShadow =>
        SceneShadowConfig.Get(MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(), MapUtility.GetLineId())?.MapResources);

    /// <summary>Removes the shadow.</summary>
    public void Stop()
    {
        Cast((TreeObject?)null);
        Owner.Destroy();
    }

    protected override void OnDestroyed() => activeCasters.Remove(this);

    protected override void OnLateStep()
    {
        if (m_Target is { Owner.IsDestroyed: false } target) At.Position = target.Position;
        // Shadows with the shape of the model are hidden while a boss entrance plays.
        if (Owner.Get<GroundShadow>() is { } shape) shape.Enabled = !BossShowModel.BossShowing;
        if (activeCasters.Count <= MaxShapedShadows || Clocks.Game < nextSortTime) return;
        nextSortTime = Clocks.Game + SecondsBetweenSorts;
        UpdateShadowShapes();
    }

    static void UpdateShadowShapes()
    {
        activeCasters.RemoveAll(static one => one.shadowModel.IfAlive() is null);
        if (CameraController.Instance.IfAlive()?.At.Position is not { } cameraPosition) return;
        activeCasters.Sort((a, b) => GetDistanceSquared(a).CompareTo(GetDistanceSquared(b)));
        for (int i = 0; i < activeCasters.Count; i++) activeCasters[i].SetShadowShape(i < MaxShapedShadows);

        float GetDistanceSquared(ActorShadowCaster caster) => Vector3.DistanceSquared(caster.shadowModel!.At.Position, cameraPosition);
    }

    void SetShadowShape(bool hasModelShape)
    {
        Owner.Get<GroundShadow>()!.Target = hasModelShape ? shadowModel : null;
        bool hasBlob = !hasModelShape && shadowModel.IfAlive() is not null;
        if (hasBlob == blobShadow.IfAlive() is not null) return;
        if (!hasBlob) SFXPlayUtility.Instance.Release(blobShadow);
        blobShadow = hasBlob ? SFXPlayUtility.Instance.Play(BlobEffectId, shadowModel!.At, 1) : null;
    }
}

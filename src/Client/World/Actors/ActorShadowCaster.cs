/// <summary>
/// Draws the shadow of an actor. In a crowd only the nearest actors have a shadow with the shape of their model. The others have a round blob,
/// which costs much less.
/// </summary>
[StepOrder(StepOrderAttribute.AfterCamera)]
public partial class ActorShadowCaster : Component
{
    const int Shapes = 20, Blot = 999999;
    /// <summary>Seconds until the actors are sorted by distance again.</summary>
    const float Pause = 0.5f;

    static readonly List<ActorShadowCaster> cast = [];
    static float nextRanking;

    Placement? m_Target;
    TreeObject? figure;
    SFXController? blot;

    /// <summary>Creates a shadow at <c>followTarget</c> with the shape of <c>castTarget</c>.</summary>
    public static ActorShadowCaster Cast(Placement? followTarget, TreeObject? castTarget)
    {
        var home = new TreeObject(nameof(ActorShadowCaster));
        home.Keep();
        var caster = home.Add<ActorShadowCaster>();
        caster.Follow(followTarget);
        caster.Cast(castTarget);
        return caster;
    }

    public void Follow(Placement? target) => m_Target = target;

    public void Cast(TreeObject? target)
    {
        cast.Remove(this);
        figure = target;
        var shape = Owner.GetOrAdd<GroundShadow>();
        if (PlayerDatas.Instance.baseData.MapID > 100 && SceneShadow is { } light) (shape.Angles, shape.Strength) = (light.Rotation, light.Intensity);
        if (target.Live() is not null) cast.Add(this);
        Shape(cast.Count <= Shapes && target.Live() is not null);
        nextRanking = 0;
    }

    static SceneShadowConfig? SceneShadow =>
        SceneShadowConfig.Get(MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(), MapUtility.GetLineId())?.MapResources);

    /// <summary>Removes the shadow.</summary>
    public void Stop()
    {
        Cast((TreeObject?)null);
        Owner.Destroy();
    }

    protected override void OnDestroyed() => cast.Remove(this);

    protected override void OnLateStep()
    {
        if (m_Target is { Owner.Gone: false } place) At.Position = place.Position;
        // No actor has this shadow while a boss entrance plays.
        if (Owner.Get<GroundShadow>() is { } shape) shape.Enabled = !BossShowModel.BossShowing;
        if (cast.Count <= Shapes || Clocks.Game < nextRanking) return;
        nextRanking = Clocks.Game + Pause;
        Rank();
    }

    static void Rank()
    {
        cast.RemoveAll(static one => one.figure.Live() is null);
        if (CameraController.Instance.Live()?.At.Position is not { } here) return;
        cast.Sort((a, b) => Far(a).CompareTo(Far(b)));
        for (int i = 0; i < cast.Count; i++) cast[i].Shape(i < Shapes);

        float Far(ActorShadowCaster one) => Vector3.DistanceSquared(one.figure!.At.Position, here);
    }

    void Shape(bool whole)
    {
        Owner.Get<GroundShadow>()!.Target = whole ? figure : null;
        bool round = !whole && figure.Live() is not null;
        if (round == blot.Live() is not null) return;
        if (!round) SFXPlayUtility.Instance.Release(blot);
        blot = round ? SFXPlayUtility.Instance.Play(Blot, figure!.At, 1) : null;
    }
}

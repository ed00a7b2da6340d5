/// <summary>Plays effects in the world and keeps them for the next time.</summary>
public partial class SFXPlayUtility : SingletonMonobehaviour<SFXPlayUtility>
{
    /// <summary>Where on a figure an effect stands when it names no part of it.</summary>
    const int AtName = 2, AtHit = 3, AtWeapon = 4;

    /// <summary>On a place, with which it moves; nothing without one.</summary>
    public SFXController? Play(int id, Placement? parent, float scale)
    {
        if (parent is null || InstanceResourcesLoader.LoadEffect(id) is not { } template
            || GameObjectPoolManager.Instance.RequestGameObject(template) is not { } made)
            return null;
        made.At.SetParent(parent, false);
        (made.At.LocalPosition, made.At.LocalRotation, made.At.Scale) = (default, Quaternion.Identity, new(scale));
        var effect = made.GetOrAdd<SFXController>();
        effect.Begin(template);
        effect.config = EffectConfig.Get(id);
        return effect;
    }

    public SFXController? PlayBattleEffect(int id, Placement? parent, float scale) => Play(id, parent, scale);
    /// <summary>Where the table wants it on the figure.</summary>
    public SFXController? PlayBattleEffect(int id, GActor actor, float scale) => Play(id, NodeOf(id, actor), scale);

    public SFXController? PlayBattleEffect(int id, Vector3 position, Vector3 forward, float scale)
    {
        if (Play(id, At, scale) is not { } effect) return null;
        effect.At.SetParent(null, true);
        (effect.At.Position, effect.At.Forward) = (position, forward);
        return effect;
    }

    public void PlayEffectAsync(int id, GActor actor, float scale) =>
        InstanceResourcesLoader.LoadEffectAsync(id, (loaded, _) => { if (loaded && !actor.ActorInfo.serverDie) PlayBattleEffect(id, actor, scale); });

    static Placement? NodeOf(int id, GActor actor)
    {
        if (EffectConfig.Get(id) is not { } row) return null;
        if (row.nodeName != "" && actor.Body?.FindDeep(row.nodeName) is { } node) return node.At;
        return row.setParent switch
        {
            AtName => actor.MP_Name,
            AtHit => actor.MP_Hit,
            AtWeapon => actor.Body?.FindDeep(GAStaticDefine.WeaponBindBoneName)?.At ?? actor.Root,
            _ => actor.Root,
        };
    }

    public void Release(SFXController? controller) => controller.Live()?.End();
}

/// <summary>One effect that plays. It goes back by itself when all its lights are out.</summary>
public partial class SFXController : Component
{
    List<Particles3D> sources = [];
    TreeObject? template;
    float age;

    /// <summary>Called once, when the effect has ended by itself.</summary>
    public Action<SFXController>? m_OnFinished;

    internal void Begin(TreeObject from)
    {
        (template, sources) = (from, Owner.AllBelow<Particles3D>(true));
        (duration, age) = (0, 0);
        SetPaticleSystemSpeed(1);
        Owner.Active = true;
        foreach (var source in sources) source.Play();
    }

    protected override void OnStep()
    {
        if (template is null) return;
        age += Clocks.Step;
        bool over = duration > 0 ? age >= duration : sources.Count > 0 && sources.TrueForAll(static source => source.Over);
        if (!over) return;
        var finished = m_OnFinished;
        End();
        finished?.Invoke(this);
    }

    internal void End()
    {
        if (template is not { } from) return;
        (template, m_OnFinished) = (null, null);
        Owner.Active = false;
        GameObjectPoolManager.Instance.ReleaseGameObject(from, Owner);
    }
}

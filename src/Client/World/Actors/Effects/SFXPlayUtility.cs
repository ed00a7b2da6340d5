/// <summary>Plays effects in the world. Effects that have ended are pooled.</summary>
public partial class SFXPlayUtility : SingletonMonobehaviour<SFXPlayUtility>
{
    /// <summary>Values of <see cref="EffectConfig.setParent"/>: where on an actor the effect plays if the table names no bone.</summary>
    const int AtRoot = 1, AtName = 2, AtHit = 3, AtWeapon = 4;

    static GameObjectPoolManager Pools => GameObjectPoolManager.Instance;

    /// <summary>Plays an effect at <c>parent</c> and lets it move along, unless the table says that it stays in place.</summary>
    public SFXController? Play(int id, Transform? parent, float scale)
    {
        if (parent is not { Owner.IsDestroyed: false } || Request(id) is not { } effect) return null;
        if (effect.config!.setParent < AtRoot) (effect.At.Position, effect.At.Forward) = (parent.Position, parent.Forward);
        else
        {
            effect.At.SetParent(parent, false);
            (effect.At.LocalPosition, effect.At.LocalRotation) = (default, Quaternion.Identity);
        }
        return Start(effect, scale);
    }

    /// <param name="forward">Zero keeps the rotation of the effect.</param>
    public SFXController? Play(int id, Vector3 position, Vector3 forward, float scale)
    {
        if (Request(id) is not { } effect) return null;
        effect.At.Position = position;
        if (forward != default) effect.At.Forward = forward;
        return Start(effect, scale);
    }

    [PublicApi] public SFXController? PlayWithEulerAngle(int id, Vector3 position, Vector3 eulerAngles, float scale)
    {
        if (Request(id) is not { } effect) return null;
        (effect.At.Position, effect.At.Angles) = (position, eulerAngles);
        return Start(effect, scale);
    }

    public SFXController? PlayBattleEffect(int id, Transform? parent, float scale) => Play(id, parent, scale);
    /// <summary>Plays an effect on the part of the actor that the table names.</summary>
    public SFXController? PlayBattleEffect(int id, GActor actor, float scale) => Play(id, GetEffectNode(id, actor), scale);
    public SFXController? PlayBattleEffect(int id, Vector3 position, Vector3 forward, float scale) => Play(id, position, forward, scale);

    // These methods never wait for a file during a fight. An effect that isn't loaded yet is loaded now and plays only the next time.
    public SFXController? PlayEffectAsync(int id, Transform? parent, float scale) => EnsureLoaded(id) ? Play(id, parent, scale) : null;
    public SFXController? PlayEffectAsync(int id, GActor actor, float scale) => EnsureLoaded(id) ? PlayBattleEffect(id, actor, scale) : null;
    public SFXController? PlayEffectAsync(int id, Vector3 position, Vector3 forward, float scale) =>
        EnsureLoaded(id) ? Play(id, position, forward, scale) : null;

    static bool EnsureLoaded(int id)
    {
        if (EffectConfig.Get(id) is not { } row) return false;
        if (AssetBundleUtility.Instance.JudgeExistAsset(ResourcesPath.EFFECT_Folder_Name + row.packageName, row.fxName)) return true;
        InstanceResourcesLoader.LoadEffectAsync(id, static (_, asset) => { if (asset is TreeObject template) Pools.CacheGameObject(template, 1, false); });
        return false;
    }

    static SFXController? Request(int id)
    {
        if (EffectConfig.Get(id) is not { } row || InstanceResourcesLoader.LoadEffect(id) is not { } template
            || Pools.RequestGameObject(template) is not { } instance) return null;
        var effect = instance.GetOrAdd<SFXController>();
        effect.Initialize(row, template);
        return effect;
    }

    static SFXController Start(SFXController effect, float scale)
    {
        effect.At.Scale = new(scale);
        effect.Begin();
        SoundPlayer.Instance.PlayUIAudio(effect.config!.audio);
        return effect;
    }

    static Transform? GetEffectNode(int id, GActor actor)
    {
        if (EffectConfig.Get(id) is not { } row) return null;
        if (!string.IsNullOrEmpty(row.nodeName) && actor.Root?.Owner.FindDeep(row.nodeName) is { } node) return node.At;
        return row.setParent switch
        {
            0 or AtRoot => actor.Root,
            AtName => actor.MP_Name,
            AtHit => actor.MP_Hit,
            AtWeapon => actor.Body?.FindDeep(GAStaticDefine.WeaponBindBoneName)?.At ?? actor.Root,
            _ => null,
        };
    }

    /// <summary>Ends an effect early. <see cref="SFXController.m_OnFinished"/> isn't called.</summary>
    public void Release(SFXController? controller) => controller.IfAlive()?.End();
    /// <summary>Removes the unused copies of this effect from the pool.</summary>
    [PublicApi]
    public void ReleaseAndDestroy(SFXController? sfx)
    {
        if (sfx.IfAlive()?.config is { } row) Pools.Release(InstanceResourcesLoader.LoadEffect(row.id));
    }
}

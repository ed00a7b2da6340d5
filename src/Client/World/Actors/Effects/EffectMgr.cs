using Vexal.UI;

/// <summary>Creates effects for windows and returns them to the pool.</summary>
public class EffectMgr : SingletonMonobehaviour<EffectMgr>
{
    /// <param name="destroy">Removes the <see cref="UIEffect"/> that an earlier user has left on the pooled object.</param>
    public UIEffectBehaviour? GetUIEffect(int id, bool destroy)
    {
        if (InstanceResourcesLoader.LoadEffect(id) is not { } template) return null;
        // The template is inactive while it is copied, so that the copy doesn't start before it has its position.
        bool active = template.Active;
        template.Active = false;
        var instance = GameObjectPoolManager.Instance.RequestGameObject(template);
        template.Active = active;
        if (instance is null) return null;
        if (destroy) instance.Get<UIEffect>()?.Destroy();
        return instance.GetOrAdd<UIEffectBehaviour>();
    }

    public UIEffect? PlayUIEffect(int id, int renderQueue, Transform? parent, bool loop) =>
        PlayUIEffect(id, renderQueue, parent, Vector3.Zero, Vector3.Zero, loop);
    public UIEffect? PlayUIEffect(int id, int renderQueue, Vector3 localPos, bool loop) =>
        PlayUIEffect(id, renderQueue, WindowCenter.Instance.uiRoot.baseCanvas.IfAlive()?.At, localPos, Vector3.Zero, loop);

    public UIEffect? PlayUIEffect(int id, int renderQueue, Transform? parent, Vector3 localPos, Vector3 localRot, bool loop)
    {
        if (GetUIEffect(id, false) is not { } instance) return null;
        instance.Owner.Active = false;
        instance.At.SetParent(parent, false);
        var effect = instance.Owner.GetOrAdd<UIEffect>();
        effect.Reset();
        effect.target = instance;
        SetUIEffect(effect, id, renderQueue, loop, localPos, localRot);
        effect.Active();
        return effect;
    }

    public void SetUIEffect(UIEffect effect, int id, int renderQueue, bool loop, Vector3 localPos, Vector3 localRot) =>
        (effect.effect, effect.renderQueue, effect.loop, effect.effectPos, effect.effectRot) = (id, renderQueue, loop, localPos, localRot);

    public void RecyleUIEffect(int id, TreeObject? effectObj)
    {
        if (effectObj.IfAlive() is not { } instance) return;
        instance.Active = false;
        if (InstanceResourcesLoader.LoadEffect(id) is { } template) GameObjectPoolManager.Instance.ReleaseGameObject(template, instance);
    }
}

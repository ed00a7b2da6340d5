/// <summary>Plays effects in the world and keeps them for the next time.</summary>
public partial class SFXPlayUtility : SingletonMonobehaviour<SFXPlayUtility>
{
    public SFXController? PlayBattleEffect(int id, GActor actor, float scale) => null;

    /// <summary>On a place, with which it moves; nothing without one.</summary>
    public SFXController? Play(int id, Placement? parent, float scale)
    {
        if (parent is null || InstanceResourcesLoader.LoadEffect(id)?.Copy(parent) is not { } effect) return null;
        effect.At.Scale = new(scale);
        return effect.GetOrAdd<SFXController>();
    }

    public void Release(SFXController? controller) => controller.Live()?.Owner.Destroy();
}

/// <summary>One effect that plays.</summary>
public partial class SFXController : Component
{
    /// <summary>Called once, when the effect has ended by itself.</summary>
    public Action<SFXController>? m_OnFinished;
}

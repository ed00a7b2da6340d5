/// <summary>Plays effects in the world and keeps them for the next time.</summary>
public partial class SFXPlayUtility : SingletonMonobehaviour<SFXPlayUtility>
{
    public SFXController? PlayBattleEffect(int id, GActor actor, float scale) => null;
}

/// <summary>One effect that plays.</summary>
public partial class SFXController : Component
{
    /// <summary>Called once, when the effect has ended by itself.</summary>
    public Action<SFXController>? m_OnFinished;
}

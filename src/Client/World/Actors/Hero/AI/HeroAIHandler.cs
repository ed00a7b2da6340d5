/// <summary>What the hero does without his player: nothing, fight as the map wants it, or fight on until the chosen enemy lies.</summary>
public enum E_HeroAIType
{
    None, NormalAuto, D2_LockMissionTarget, D3_BackToStartPos, D4_QLZF, D5_Hlyy, D6_RandomPoint, D7_ZMSL, KillUntilDie = 99,
}

/// <summary>Decides which automatic behaviour has the hero.</summary>
public partial class HeroAIHandler
{
    /// <summary>The one that is asked for. It begins with the next frame.</summary>
    public E_HeroAIType currentType { get; set; }
    /// <summary>Attacked before all others; 0 for nobody in particular.</summary>
    public int PriorityNpcID { get; set; }

    /// <summary>The hero fights without his player.</summary>
    public bool IsAuto() => currentType is > E_HeroAIType.None and < E_HeroAIType.KillUntilDie;

    /// <summary>He would, but his player has taken over for a while.</summary>
    [StandIn("the automatic fight")]
    public bool IsPause() => false;

    public void Stop() => currentType = E_HeroAIType.None;
    [StandIn("the automatic fight")]
    public void Update() { }
}

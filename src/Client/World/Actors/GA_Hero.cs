/// <summary>The player's own actor.</summary>
public partial class GA_Hero : GActorPlayerBase
{
    /// <summary>On the way to another map.</summary>
    public static bool s_MapSwitching;

    /// <summary>Attacked by the automatic fight before all others.</summary>
    public GActor? LockTarget { get; set; }
    /// <summary>The boss that the hero fights.</summary>
    public uint atkBossID { get; set; }
    /// <summary>Kinds of areas around the hero, as <see cref="MapArea.E_Type"/> bits.</summary>
    public int CurMapArea { get; set; } = 256;
    public HeroAIHandler aiHandler { get; } = new();
    public HeroBehaviour Behaviour { get; } = new();

    /// <summary>On to the next enemy.</summary>
    public void SwitchTarget() { }
}

public enum E_HeroAIType
{
    None, NormalAuto, D2_LockMissionTarget, D3_BackToStartPos, D4_QLZF, D5_Hlyy, D6_RandomPoint, D7_ZMSL, KillUntilDie = 99,
}

/// <summary>Decides which automatic behaviour has the hero.</summary>
public partial class HeroAIHandler
{
    public E_HeroAIType currentType { get; set; }
    /// <summary>The hero fights without his player.</summary>
    public bool IsAuto() => currentType is not (E_HeroAIType.None or E_HeroAIType.KillUntilDie);
}

/// <summary>What the hero does when he is told to fight.</summary>
public partial class HeroBehaviour
{
    public void StopHandupAI(bool force = false) { }
    public void StopKillUntilDieAI() { }
}

/// <summary>What the automatic fight may do, and how long it goes on while the player is away.</summary>
public partial class HangUpSetModel : Singleton<HangUpSetModel>
{
    public void SetOfflinePluginTime(int time) { }
}

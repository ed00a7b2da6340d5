/// <summary>The player's own actor.</summary>
public partial class GA_Hero : GActorPlayerBase
{
    /// <summary>On the way to another map.</summary>
    public static bool s_MapSwitching;

    /// <summary>Where the server's map begins in the world; X and Z count.</summary>
    public static Vector3 MapOffset;
    /// <summary>The last place that the server gave the hero.</summary>
    public static Vector3 recordServerPos;
    /// <summary>On maps where the hero fights by himself from the start.</summary>
    public static bool forceAutoFight;

    /// <summary>Attacked by the automatic fight before all others.</summary>
    public GActor? LockTarget { get; set; }
    /// <summary>The boss that the hero fights.</summary>
    public uint atkBossID { get; set; }
    /// <summary>Kinds of areas around the hero, as <see cref="MapArea.E_Type"/> bits.</summary>
    public int CurMapArea { get; set; } = 256;
    public HeroAIHandler aiHandler { get; } = new();
    public HeroBehaviour Behaviour { get; } = new();

    /// <summary>Ends whatever the hero does: his way, his skill, his dash.</summary>
    public void StopAll() { }
    /// <summary>The hero has come into an area of that kind.</summary>
    public void EnterArea(int type) => CurMapArea |= type;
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

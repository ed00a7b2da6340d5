/// <summary>
/// Automatic behaviours of the hero. NormalAuto and the types after it are auto-fight modes; the map decides which one is used. KillUntilDie
/// attacks the player's target until it is dead.
/// </summary>
public enum E_HeroAIType
{
    None, NormalAuto, D2_LockMissionTarget, D3_BackToStartPos, D4_QLZF, D5_Hlyy, D6_RandomPoint, D7_ZMSL, D8_HazyRegion, KillUntilDie = 99,
}

/// <summary>Parameters that a behaviour reads when it starts.</summary>
public abstract class HeroAI_Data;

/// <summary>The target's server id (0 for none) and the first skill to use.</summary>
public class KillUntilDieData : HeroAI_Data
{
    public uint targetServerInstID;
    public int defaultSkillID;
    /// <summary>Real time at which the hero last attacked a living target.</summary>
    internal float lastFightTime = float.NegativeInfinity;
}

/// <summary>Runs the hero's automatic behaviours. A requested behaviour starts in the next frame.</summary>
public partial class HeroAIHandler
{
    /// <summary>If several behaviours can start, the first one in this list does.</summary>
    readonly (E_HeroAIType Type, HeroAI_Base Mode)[] m_AIList =
    [
        (E_HeroAIType.KillUntilDie, new HeroAI_KillUntilDie()), (E_HeroAIType.NormalAuto, new HeroAI_NormalAuto()),
        (E_HeroAIType.D2_LockMissionTarget, new HeroAI_D2_LockMissionTarget()), (E_HeroAIType.D3_BackToStartPos, new HeroAI_D3_BackToStartPos()),
        (E_HeroAIType.D4_QLZF, new HeroAI_D4_Qlzf()), (E_HeroAIType.D5_Hlyy, new HeroAI_D5_Hlyy()),
        (E_HeroAIType.D6_RandomPoint, new HeroAI_D6_NearestPoint()), (E_HeroAIType.D7_ZMSL, new HeroAI_D7_Hlyy()),
        (E_HeroAIType.D8_HazyRegion, new HeroAI_D8_HazyRegion()),
    ];

    E_HeroAIType m_RunningType;
    HeroAI_Base? m_Current;

    public Dictionary<byte, HeroAI_Data> aiData { get; } = new() { [(byte)E_HeroAIType.KillUntilDie] = new KillUntilDieData() };
    internal KillUntilDieData KillData => (KillUntilDieData)aiData[(byte)E_HeroAIType.KillUntilDie];

    /// <summary>The requested behaviour.</summary>
    public E_HeroAIType currentType { get; set; }
    /// <summary>NPC id that auto-fight attacks before all others; 0 for none.</summary>
    public int PriorityNpcID { get; set; }
    /// <summary>NPC id of the monsters that the hero is to hunt; 0 for all monsters.</summary>
    public int HuntedNpcID => HeroControl.Instance.Order is { Kind: OrderKind.Hunt, Npc: var npc } ? npc : 0;

    /// <summary>True if auto-fight is on or about to start.</summary>
    public bool IsAuto() => currentType is > E_HeroAIType.None and < E_HeroAIType.KillUntilDie;
    /// <summary>True if auto-fight is on, but the player is moving the hero at the moment.</summary>
    public bool IsPause() => IsAuto() && m_Current is HeroAI_Auto { IsPaused: true };

    /// <summary>Ends auto-fight at once.</summary>
    public void Stop()
    {
        m_Current?.Exit();
        (m_Current, currentType) = (null, E_HeroAIType.None);
    }

    internal void StopAttack()
    {
        if (m_Current is HeroAI_KillUntilDie attack)
        {
            m_Current = null;
            attack.Exit();
        }
        if (currentType == E_HeroAIType.KillUntilDie) currentType = E_HeroAIType.None;
    }

    public void Update()
    {
        if (m_Current is { } running)
        {
            running.Update();
            if (m_Current != running || !running.IsOver()) return;
            running.Exit();
            m_Current = null;
            // If another behaviour has been requested meanwhile, that request stays.
            if (currentType == m_RunningType) currentType = E_HeroAIType.None;
        }
        foreach (var (type, mode) in m_AIList)
        {
            if (!mode.Condition()) continue;
            (m_Current, m_RunningType) = (mode, type);
            mode.Enter();
            return;
        }
    }
}

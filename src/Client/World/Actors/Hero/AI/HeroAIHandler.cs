/// <summary>What the hero does without his player: nothing, fight as the map wants it, or fight on until the chosen enemy lies.</summary>
public enum E_HeroAIType
{
    None, NormalAuto, D2_LockMissionTarget, D3_BackToStartPos, D4_QLZF, D5_Hlyy, D6_RandomPoint, D7_ZMSL, D8_Mist, KillUntilDie = 99,
}

/// <summary>What a behaviour has to know when it begins.</summary>
public abstract class HeroAI_Data;

/// <summary>Whom to fight, 0 for nobody, and the skill to begin with.</summary>
public class KillUntilDieData : HeroAI_Data
{
    public uint targetServerInstID;
    public int defaultSkillID;
}

/// <summary>Decides which automatic behaviour has the hero. Others ask for one; it begins with the next frame.</summary>
public partial class HeroAIHandler
{
    /// <summary>In the order in which they are asked whether it is their turn.</summary>
    readonly (E_HeroAIType Type, HeroAI_Base Mode)[] m_AIList =
    [
        (E_HeroAIType.KillUntilDie, new HeroAI_KillUntilDie()), (E_HeroAIType.NormalAuto, new HeroAI_NormalAuto()),
        (E_HeroAIType.D2_LockMissionTarget, new HeroAI_D2_LockMissionTarget()), (E_HeroAIType.D3_BackToStartPos, new HeroAI_D3_BackToStartPos()),
        (E_HeroAIType.D4_QLZF, new HeroAI_D4_Qlzf()), (E_HeroAIType.D5_Hlyy, new HeroAI_D5_Hlyy()),
        (E_HeroAIType.D6_RandomPoint, new HeroAI_D6_NearestPoint()), (E_HeroAIType.D7_ZMSL, new HeroAI_D7_Hlyy()),
        (E_HeroAIType.D8_Mist, new HeroAI_D8_Mist()),
    ];

    E_HeroAIType m_CurrentMode;
    HeroAI_Base? m_Current;

    public Dictionary<byte, HeroAI_Data> aiData { get; } = new() { [(byte)E_HeroAIType.KillUntilDie] = new KillUntilDieData() };
    internal KillUntilDieData KillData => (KillUntilDieData)aiData[(byte)E_HeroAIType.KillUntilDie];

    /// <summary>The one that is asked for.</summary>
    public E_HeroAIType currentType { get; set; }
    /// <summary>Attacked before all others; 0 for nobody in particular.</summary>
    public int PriorityNpcID { get; set; }
    /// <summary>The kind for which he was sent here; 0 for whoever lives here.</summary>
    public int Prey { get; set; }

    /// <summary>The hero fights without his player, or is about to.</summary>
    public bool IsAuto() => currentType is > E_HeroAIType.None and < E_HeroAIType.KillUntilDie;
    /// <summary>He would, but his player has taken over for a while.</summary>
    public bool IsPause() => IsAuto() && m_Current is HeroAI_Auto { IsPaused: true };

    /// <summary>Ends the automatic fight at once.</summary>
    public void Stop()
    {
        m_Current?.Exit();
        (m_Current, currentType) = (null, E_HeroAIType.None);
    }

    public void Update()
    {
        if (m_Current is { } running)
        {
            running.Update();
            if (m_Current != running || !running.IsOver()) return;
            running.Exit();
            m_Current = null;
            // What was asked for meanwhile is still to come.
            if (currentType == m_CurrentMode) currentType = E_HeroAIType.None;
        }
        foreach (var (type, mode) in m_AIList)
        {
            if (!mode.Condition()) continue;
            (m_Current, m_CurrentMode) = (mode, type);
            mode.Enter();
            return;
        }
    }
}

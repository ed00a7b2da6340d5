namespace Vexal.UI;

/// <summary>The NPCs that the players protect in this dungeon: their health, and buttons that lead to them.</summary>
public class DungeonGuardSkyBehaviour : Component
{
    const int Hundredth = 100;
    const float FlashSeconds = 2;

    List<ImageEx> m_NpcIcons = [];
    List<PressButton> m_NpcButtons = [];
    List<Label> m_NpcNames = [], m_NpcExpTxts = [];
    List<SlideBar> m_NpcSliders = [];
    List<UIEffect> m_HurtEffects = [];

    static DungeonModel m_Model => DungeonModel.Instance;
    /// <summary>Number of NPCs that are shown.</summary>
    int NpcCount => Math.Min(m_NpcSliders.Count, m_Model.guardSkyGuardNpcs.Length);

    protected override void OnCreated()
    {
        for (int i = 0; i < m_NpcButtons.Count; i++)
        {
            int index = i;
            m_NpcButtons[i].AddListener(() => OnNpcClick(index));
        }
    }

    static void OnNpcClick(int index)
    {
        if (index < m_Model.guardSkyGuardNpcs.Length) MapTransferUtility.Instance.MoveToNPC(m_Model.guardSkyGuardNpcs[index], 0, false);
    }

    protected override void OnEnabled()
    {
        TimeMgr.Instance.OnSyntonyEvent += OnSyntonyEvent;
        m_Model.updateMissionEvent += UpdateMissionEvent;
        int buff = GetSmallest(m_Model.guardSkyBuffIds.Select(static skill => SkillConfig.Get(skill)?.EffectValue11 ?? 0));
        // The hero gets the bonus once, as long as at least one of them is alive.
        string bonus = Language.Get("GuardSky_Bonus", buff / Hundredth);
        foreach (var text in m_NpcExpTxts) text.Text = bonus;
        for (int i = 0; i < m_NpcButtons.Count; i++) m_NpcButtons[i].SetActive(i < NpcCount);
        for (int i = 0; i < NpcCount; i++)
        {
            if (NPCConfig.Get(m_Model.guardSkyGuardNpcs[i]) is not { } npc) continue;
            m_NpcIcons[i].SetSprite(npc.HeadPortrait);
            m_NpcNames[i].Text = npc.charName;
            (m_NpcSliders[i].Minimum, m_NpcSliders[i].Maximum) = (1, 100);
        }
        UpdateMissionEvent();
    }

    protected override void OnDisabled()
    {
        if (TimeMgr.IsValid()) TimeMgr.Instance.OnSyntonyEvent -= OnSyntonyEvent;
        m_Model.updateMissionEvent -= UpdateMissionEvent;
    }

    /// <summary>The smallest value that isn't 0.</summary>
    internal static int GetSmallest(IEnumerable<int> values) =>
        values.Aggregate(0, static (least, value) => value < least || least == 0 ? value : least);

    static DungeonNPCInfo GetNpcInfo(int npcId) => Array.Find(m_Model.mission.npc ?? [], one => one.NPCID == npcId);

    void UpdateMissionEvent()
    {
        for (int i = 0; i < NpcCount; i++)
        {
            int health = GetNpcInfo(m_Model.guardSkyGuardNpcs[i]).HPPer;
            if (health is not (0 or 100) && m_NpcSliders[i].Value > health) PlayEffect(i);
            m_NpcSliders[i].Value = health;
            m_NpcIcons[i].gray = health == 0;
        }
        bool isAnyAlive = m_Model.guardSkyGuardNpcs.Any(static npc => GetNpcInfo(npc).HPPer != 0);
        foreach (var text in m_NpcExpTxts) text.SetActive(isAnyAlive);
    }

    /// <summary>The warning effects play until no NPC has been hit for some seconds.</summary>
    void PlayEffect(int index)
    {
        TimeMgr.Instance.Register(TimeMgr.SyntonyType.GuardHurtEffect, FlashSeconds);
        if (!m_HurtEffects[index].IsPlaying) m_HurtEffects[index].Play();
    }

    void OnSyntonyEvent(TimeMgr.SyntonyType type)
    {
        if (type == TimeMgr.SyntonyType.GuardHurtEffect) foreach (var effect in m_HurtEffects) effect.StopImediatly();
    }
}

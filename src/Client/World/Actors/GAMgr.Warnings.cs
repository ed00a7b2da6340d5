// Some boss warnings are shown until all summoned monsters are gone.
public partial class GAMgr
{
    sealed class BossSkillTip_JudgeSummon(int skillID)
    {
        /// <summary>Skips the first update, because the summoned monsters need a moment to appear.</summary>
        bool delayUpdate = true;

        /// <summary>Returns true if no summoned monster is left. The warning is then removed.</summary>
        internal bool Update(List<GActor> all)
        {
            if (delayUpdate) { delayUpdate = false; return false; }
            foreach (var actor in all) if (actor is GA_NpcSummonFight) return false;
            BossNotify.Instance.Release(skillID);
            return true;
        }
    }

    readonly List<BossSkillTip_JudgeSummon> m_BossSkillTipList = [];

    /// <summary>Keeps the warning of this boss skill until the monsters that it summons are gone.</summary>
    public void CreateBossTipReleaseHandler(int skillId) => m_BossSkillTipList.Add(new(skillId));

    void JudgeBossSkillTips()
    {
        for (int i = m_BossSkillTipList.Count - 1; i >= 0; i--) if (m_BossSkillTipList[i].Update(m_AllList)) m_BossSkillTipList.RemoveAt(i);
    }
}

// Some warnings stay until all whom a boss has called are gone.
public partial class GAMgr
{
    sealed class BossSkillTip_JudgeSummon(int skillID)
    {
        /// <summary>Whom the skill calls needs a moment to appear.</summary>
        bool delayUpdate = true;

        /// <summary>True when nobody is left and the warning is over.</summary>
        internal bool Update(List<GActor> all)
        {
            if (delayUpdate) { delayUpdate = false; return false; }
            foreach (var one in all) if (one is GA_NpcSummonFight) return false;
            BossNotify.Instance.Release(skillID);
            return true;
        }
    }

    readonly List<BossSkillTip_JudgeSummon> m_BossSkillTipList = [];

    /// <summary>Watches for what a boss calls with that skill.</summary>
    public void CreateBossTipReleaseHandler(int skillId) => m_BossSkillTipList.Add(new(skillId));

    void JudgeBossSkillTips()
    {
        for (int i = m_BossSkillTipList.Count - 1; i >= 0; i--) if (m_BossSkillTipList[i].Update(m_AllList)) m_BossSkillTipList.RemoveAt(i);
    }
}

using Vexal.UI;

/// <summary>Below the selected boss: whether its drops still suit the hero's level, and the switch for notices when it respawns.</summary>
public class BossSubscribeBehaviour : Component
{
    UIRect m_Reminder, m_SurpassLevel, m_NoDamageTip;
    TickBox m_Subscribe;
    int bossId;

    static FindPreciousModel Bosses => FindPreciousModel.Instance;

    protected override void OnCreated() => m_Subscribe.IfAlive()?.Changed.Add(SwitchSubscribeBoss);
    protected override void OnEnabled() => Bosses.bossSubscribeChangeEvent += OnSubscribeBoss;
    protected override void OnDisabled() => Bosses.bossSubscribeChangeEvent -= OnSubscribeBoss;

    public void Display(int bossId)
    {
        this.bossId = bossId;
        bool isUnlocked = Bosses.IsBossUnlock(bossId);
        m_NoDamageTip.SetActive(!isUnlocked);
        int maxLevel = NPCDropItemConfig.Get(bossId)?.MaxLV ?? 1;
        m_SurpassLevel.SetActive(isUnlocked && maxLevel != 0 && maxLevel < PlayerDatas.Instance.baseData.LV);
        m_Reminder.SetActive(isUnlocked);
        OnSubscribeBoss(bossId);
    }

    void OnSubscribeBoss(int _) { if (m_Subscribe.IfAlive() is { } toggle) toggle.IsOn = Bosses.IsBossSubscribed(bossId); }

    void SwitchSubscribeBoss(bool on)
    {
        if (on == Bosses.IsBossSubscribed(bossId)) return;
        if (on) Bosses.RequestSubscribeBoss(bossId, false);
        else Bosses.RequestDeSubscribeBoss(bossId);
    }
}

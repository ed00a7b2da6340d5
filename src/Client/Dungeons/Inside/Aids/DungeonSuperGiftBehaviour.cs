namespace Vexal.UI;

/// <summary>In the first dungeon: a gift that would help there.</summary>
public class DungeonSuperGiftBehaviour : Component
{
    /// <summary>Which gift, where it is sold, and how many seconds its note stays.</summary>
    int m_PayType, m_JumpType;
    float m_AutoCloseSeconds = 5;
    TreeObject m_ContainerRemind;
    PressButton m_Goto;
    Clock? clock;

    bool IsOffered => PlayerDatas.Instance.baseData.MapID == MapIds.TurningGrove && OSGiftModel.Instance.IsGiftExist(m_PayType);

    protected override void OnCreated() => m_Goto.AddListener(() => WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)m_JumpType));

    public void Display()
    {
        Dispose();
        m_ContainerRemind.Active = true;
        Owner.Active = IsOffered;
        if (Owner.Active) clock = Clock.AlarmAfter(m_AutoCloseSeconds, () => m_ContainerRemind.Active = false);
        VipModel.Instance.rechargeCountEvent += OnRecharge;
    }

    public void Dispose()
    {
        VipModel.Instance.rechargeCountEvent -= OnRecharge;
        Clock.Stop(clock);
        clock = null;
    }

    void OnRecharge(int id) => Owner.Active = IsOffered;
}

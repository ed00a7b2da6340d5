namespace Vexal.UI;

/// <summary>Offers a gift pack that helps in the first dungeon.</summary>
public class DungeonSuperGiftBehaviour : Component
{
    /// <summary>Id of the gift pack, and the jump to its store.</summary>
    int m_PayType, m_JumpType;
    /// <summary>Seconds for which the note about the gift is visible.</summary>
    float m_AutoCloseSeconds = 5;
    TreeObject m_ContainerRemind;
    PressButton m_Goto;
    Clock? clock;

    bool IsOffered => PlayerDatas.Instance.baseData.MapID == MapIds.FairyLand && OSGiftModel.Instance.IsGiftExist(m_PayType);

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

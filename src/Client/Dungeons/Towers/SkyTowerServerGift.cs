namespace Vexal.UI;

/// <summary>Gifts for all players. Each can be collected when the first player on the server has passed the floor.</summary>
public class SkyTowerServerGift : Window
{
    ScrollerController m_ChallengeScroll;

    static SkyTowerModel Model => SkyTowerModel.Instance;

    protected override void AddListeners()
    {
        m_ChallengeScroll.OnRefreshCell += static (_, cell) => ((SkyTowerServeChallengeCell)cell).Display(cell.index);
        ListenWhileOpen(Model, nameof(SkyTowerModel.OnChallengeState), () => m_ChallengeScroll.m_Scorller.RefreshVisible());
    }

    protected override void OnPreOpen()
    {
        m_ChallengeScroll.Refresh();
        foreach (int floor in Model.ChallengeFloors) m_ChallengeScroll.AddCell(ScrollerDataType.Header, floor);
        m_ChallengeScroll.Restart();
        m_ChallengeScroll.JumpIndex(JumpIndex());
    }

    /// <summary>Index of the first gift that can be collected. If there is none, of the last floor that anybody has passed.</summary>
    static int JumpIndex()
    {
        int collectable = Model.ChallengeFloors.FindIndex(Model.CanCollect);
        return collectable >= 0 ? collectable : Math.Max(0, Model.ChallengeInfoFloors.Count - 1);
    }
}

/// <summary>One of these floors: who passed it first, and the gift.</summary>
public class SkyTowerServeChallengeCell : CellView
{
    const byte GiftRewardType = 31;

    Label m_Floor, m_RoleName, m_GetGiftText, m_Taken;
    ImageEx m_RoleHead;
    PressButton m_RoleHeadBtn, m_GetGift;
    ItemCell m_Gift;
    TreeObject m_Dot;

    static SkyTowerModel Model => SkyTowerModel.Instance;

    public void Display(int floorID)
    {
        if (SkyTowerServerChallengeConfig.Get(floorID) is not { rewards: [var gift, ..] } row) return;
        m_Floor.Text = Language.Get("SkyTowerChallenge2", floorID);
        m_Gift.Init(new ItemCellModel(gift.x, true, (ulong)gift.y));
        m_Gift.button?.SetListener(() => ItemTipUtility.Show(gift.x));
        bool isPassed = Model.ChallengeInfoFloors.TryGetValue(floorID, out var first), isCollected = Model.HasCollected(row);
        m_RoleHead.SetSprite(isPassed ? GeneralDefine.GetJobHeadPortrait(first.Job, 0) : "UnKnowIcon");
        m_RoleName.Text = isPassed ? UIHelper.AppendColor(TextColType.DarkGreen, Texts.Escape(first.Name ?? ""), true)
            : UIHelper.AppendColor(TextColType.Gray, Language.Get("L1046"), true);
        m_GetGift.SetActive(!isCollected);
        m_Taken.SetActive(isCollected);
        m_Dot.Active = Model.CanCollect(floorID);
        m_GetGiftText.Text = Language.Get("Z1043");
        m_GetGiftText.Colour = UIHelper.GetUIColor(isPassed ? TextColType.White : TextColType.Gray, true);
        m_RoleHeadBtn.SetListener(() =>
        {
            if (isPassed) RoleParticularModel.Instance.ViewRoleEquip(first.PlayerID);
            else ShowNobodyPassedTip();
        });
        m_GetGift.SetListener(() => { if (isPassed) CollectGift(floorID); else ShowNobodyPassedTip(); });
    }

    static void ShowNobodyPassedTip() => SysNotifyMgr.Instance.ShowTip("SkyTowerChallenge1");

    static void CollectGift(int floor)
    {
        if (PlayerDatas.Instance.baseData.LV < SkyTowerServerChallengeConfig.MinLevel)
            SysNotifyMgr.Instance.ShowTip("RuneSpecialHoleLevelError", SkyTowerServerChallengeConfig.MinLevel);
        else GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward { RewardType = GiftRewardType, DataEx = (uint)floor });
    }
}

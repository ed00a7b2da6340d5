namespace Vexal.UI;

/// <summary>A row of the quest list for a main quest.</summary>
public partial class StoryMissions : Component
{
    const int CanBeHandedInState = 2, AchievementType = 15;

    PressButton m_FlyingShoesTaskButton, m_DeliveryButton;
    RichText m_ContentText;
    TreeObject? m_GuidanceShowImage, m_ImgSelected;

    public PressButton FlyingShoesTaskButton1 { get => m_FlyingShoesTaskButton; set => m_FlyingShoesTaskButton = value; }
    public PressButton DeliveryButton { get => m_DeliveryButton; set => m_DeliveryButton = value; }
    public RichText ContentText { get => m_ContentText; set => m_ContentText = value; }
    public TreeObject? GuidanceShowImage { get => m_GuidanceShowImage; set => m_GuidanceShowImage = value; }
    public TreeObject? ImgSelected { get => m_ImgSelected; set => m_ImgSelected = value; }

    static TaskModel Tasks => TaskModel.Instance;

    protected override void OnCreated()
    {
        m_DeliveryButton.SetListener(Teleport);
        m_FlyingShoesTaskButton.AddListener(() =>
        {
            DropItemManager.StopMissionPickup = true;
            m_ContentText.ExcuteHref(0, 0);
        });
    }

    public void FlyingShoes_Task(int questId)
    {
        if (!Tasks.TryGetTaskData(questId, out var task)) return;
        m_GuidanceShowImage?.Active = false;
        if (TASKINFOConfig.Get(task.InforList) is not { } row) { DebugEx.LogError("任务表格PyTaskInfo配置缺失"); return; }
        var title = task.Type == AchievementType ? Language.Get("Z1800", row.show_writing) : QuestKinds.FormatTitle(task.Type, row.show_writing);
        if (Tasks._DicTaskInformation.TryGetValue(questId, out var values)
            && (values.ContainsKey($"on_kill_{questId}") || values.ContainsKey($"get_byid_{questId}")))
            m_ContentText.SetReplaceInfo(values);
        m_ContentText.Text = Tasks.BountyDic.ContainsKey(questId) || Tasks.FairyAuDic.ContainsKey(questId)
            ? TaskAllocation.Instance.GetTaskInfo(row.show_writing, questId)
            : task.MissionState == CanBeHandedInState ? $"<color=#44e863>{title}</color>" : $"<color=#feed28> {title} </color>";
    }

    /// <summary>Teleports to the goal. This needs cloud boots, or a privilege that makes teleports free.</summary>
    void Teleport()
    {
        int bootsItemId = Numbers.ReadOr<int>(FuncConfigConfig.Get("TransportPay")?.Numerical1 ?? "");
        if (VipModel.Instance.GetVipPrivilegeCnt(VipPrivilegeType.FreeTransfer) > 0
            || PackModel.Instance.GetItemCountByID(PackType.Item, bootsItemId, true) > 0) m_ContentText.ExcuteHref(1, 0);
        else SysNotifyMgr.Instance.ShowTip("Z_NoFlyItem");
    }
}

using System.Collections;

namespace Vexal.UI;

/// <summary>Notice that offers better equipment.</summary>
public class BetterItemGetBehaviour : ItemPushPanel
{
    const int BagSlotsPerLine = 5, White = 1, Blue = 2;

    UIRect? m_ContainerBetterEquip, coolObj;
    ItemCell m_EquipBehaviour;
    Label? m_EquipName, m_Reason, m_FunctionTitle, coolTimeText;
    PressButton m_Puton, m_BetterEquipDetail, m_Close;
    Clock? clock;
    /// <summary>Seconds that the countdown shows; -1 before the first update.</summary>
    int shownSeconds = -1;

    static BetterEquipGetModel Model => GetModel<BetterEquipGetModel>();
    static ItemModel? ShownItem => Model.TryGetBetterEquip(Model.currentEquipGuid, out var item) ? item : null;

    public override int Priority => 5;
    /// <summary>The notice closes after 40 seconds, so that others can show. The piece stays marked in the bag.</summary>
    public override float VisibleSeconds => isPutOnAutomatically ? Model.autoEquipCoolTime : 40;
    /// <summary>True if the piece is put on when the notice closes by itself.</summary>
    bool isPutOnAutomatically;
    protected override UIRect? Body => m_ContainerBetterEquip;
    internal override object Content => Model.currentEquipGuid;
    protected override bool HasItem => Model.currentEquipGuid != "" && Model.ShowBetterEquipAble();
    protected override (PressButton?, Action)[] Buttons =>
        [(m_Puton, PutOnBetterEquip), (m_BetterEquipDetail, ShowBetterEquipDetails), (m_Close, CloseBetterEquip)];

    protected override void SetSubscribed(Action onChanged, bool subscribe)
    {
        if (subscribe) Model.showEquipRefreshEvent += onChanged; else Model.showEquipRefreshEvent -= onChanged;
    }

    public override void Dismiss()
    {
        if (isPutOnAutomatically && ShownItem is not null) Model.PutOnAutomatically(); else CloseBetterEquip();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Clock.Stop(clock);
        clock = null;
    }

    /// <summary>Automatic quests pause for a moment, so that the player can react.</summary>
    protected override void Show()
    {
        GetModel<TaskModel>().taskWait.Push(TaskModel.TaskWaitType.BetterEquip);
        ShowBetterEquip();
    }

    public void ShowBetterEquip()
    {
        m_ContainerBetterEquip.SetActive(false);
        if (ShownItem is not { } item || m_ContainerBetterEquip.IfAlive() is not { } body) return;
        DrawBetterEquip(item);
        body.SetActive(true);
        body.At.Scale = Vector3.One;
        Clock.Stop(clock);
        float flight = ClientDropItemUtility.GetFakeDropItemShowDelay((int)item.itemId);
        if (flight <= 0) return;
        body.At.Scale = Vector3.Zero;
        clock = Clock.AlarmAfter(flight, () => body.At.Scale = Vector3.One);
    }

    void DrawBetterEquip(ItemModel item)
    {
        ShowItemCell(item, m_EquipBehaviour, m_EquipName);
        isPutOnAutomatically = Model.IsPutOnAutomatically(item);
        m_FunctionTitle.Write(Language.Get(IsPutOnAtOnce(item) ? "GoodEquip_FitUp" : "GoodEquip_See"));
        coolObj.SetActive(isPutOnAutomatically);
        m_Reason.SetActive(!isPutOnAutomatically);
    }

    /// <summary>
    /// True if a press puts the piece on immediately. For better qualities, the bag opens instead, so that the player can compare.
    /// </summary>
    bool IsPutOnAtOnce(ItemModel item) => isPutOnAutomatically
        || item.config?.ItemColor <= (PlayerDatas.Instance.baseData.LV >= GeneralDefine.BlueEquipJumpLevel ? Blue : White);

    protected override void OnLateStep()
    {
        int left = (int)MathF.Ceiling(MathF.Max(0, VisibleSeconds - SecondsShown));
        if (!isPutOnAutomatically || left == shownSeconds) return;
        shownSeconds = left;
        coolTimeText.Write(Language.Get("GoodEquip_Countdown", left));
    }

    void PutOnBetterEquip() { if (ShownItem is { } item && Packs.GetItemByGuid(item.guid)?.packType == PackType.Item) ToOpenRoleKanpsack(item); }

    void ToOpenRoleKanpsack(ItemModel item)
    {
        if (!NewBieCenter.Instance.inGuiding && IsPutOnAtOnce(item))
        {
            ItemOperateUtility.Instance.PutOnItem(item.guid);
            // In the next frame, because a guide that points at the button only notices the click while the notice is visible.
            MainThread.Post(() => Model.ReportConfirmBetterEquip(item.guid));
            return;
        }
        Packs.SetLookIndex(item.guid, BagSlotsPerLine);
        WindowCenter.Instance.Close("MainInterfaceWin");
        GetModel<EquipModel>().SelectSet(item.config!.LV);
        WindowCenter.Instance.Open<KnapSackWin>();
        // The notice is part of the main screen, which closes now, so the coroutine must run elsewhere.
        VexalGame.Instance.StartRoutine(Co_OpenRealmEquipDelay(item.guid));
    }

    static IEnumerator Co_OpenRealmEquipDelay(string guid)
    {
        yield return null;
        yield return null;
        yield return Waits.Seconds(0.3f);
        ItemTipUtility.Show(guid, true);
        Model.ReportConfirmBetterEquip(guid);
    }

    static void ShowBetterEquipDetails() { if (ShownItem is { } item) ItemTipUtility.Show(item.guid, false); }
    static void CloseBetterEquip() => Model.ReportConfirmBetterEquip(Model.currentEquipGuid);
}

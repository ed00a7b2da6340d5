using System.Collections;

namespace Vexal.UI;

/// <summary>Exchanges old coins for current money.</summary>
public class LingShiChange : Window
{
    static readonly Wait waitSpeedSlow = Waits.Seconds(0.2f);

    Label? Money, ItemName, m_Count, HaveCount, m_Each;
    PressButton? sureBtn, m_Add, m_Sub, m_Max;
    ItemCell m_Itemcell;
    Routine? m_Coroutine;
    int point, m_haveCnt;

    static PackModel Packs => PackModel.Instance;
    static int m_itemId => Packs.lsItemID;
    internal static int MoneyPerCoin => ItemConfig.Get(m_itemId)?.EffectValueA1 ?? 0;

    protected override void AddListeners()
    {
        sureBtn.AddListener(UseItem);
        m_Max.AddListener(OnMax);
        AddHoldListener(m_Add, 1);
        AddHoldListener(m_Sub, -1);
    }

    /// <summary>Counts up or down while the button is held.</summary>
    void AddHoldListener(PressButton? button, int step)
    {
        if (button.IfAlive()?.Owner.GetOrAdd<PointerDownUp>() is not { } held) return;
        held.AddPointerDownListener(() =>
        {
            Dispose();
            if (button.IfAlive() is { CanAct: true }) m_Coroutine = StartRoutine(Count(step));
        });
        held.AddPointerUpListener(Dispose);
    }

    IEnumerator Count(int step)
    {
        for (; ; )
        {
            point = Math.Clamp(point + step, 0, m_haveCnt);
            ShowMoney();
            yield return waitSpeedSlow;
        }
    }

    void Dispose()
    {
        if (m_Coroutine is not null) StopRoutine(m_Coroutine);
        m_Coroutine = null;
    }

    protected override void OnPreOpen()
    {
        Packs.refreshItemCountEvent += OnItemCountRefresh;
        m_Itemcell.IfAlive()?.Init(new ItemCellModel(m_itemId, true, 1));
        if (ItemName.IfAlive() is { } name) name.Text = ItemConfig.Get(m_itemId)?.ItemName ?? "";
        m_Each.Write(Language.Get("LingShi_Each", MoneyPerCoin));
        ShowOwnedCount();
        OnMax();
    }

    protected override void OnPreClose()
    {
        point = 0;
        Dispose();
        Packs.refreshItemCountEvent -= OnItemCountRefresh;
    }

    void OnItemCountRefresh(PackType packType, int index, int itemId) { if (packType == PackType.Item && itemId == m_itemId) ShowOwnedCount(); }

    void ShowOwnedCount()
    {
        m_haveCnt = Packs.GetItemCountByID(PackType.Item, m_itemId, true);
        var number = UIHelper.AppendColor(m_haveCnt > 0 ? TextColType.Green : TextColType.Red, $"{m_haveCnt}");
        if (HaveCount.IfAlive() is { } held) held.Text = Language.Get("HasCount") + number;
        foreach (var button in (PressButton?[])[m_Add, m_Sub, m_Max]) if (button.IfAlive() is { } live) live.Interactable = m_haveCnt > 0;
    }

    public void OnMax()
    {
        point = m_haveCnt;
        ShowMoney();
    }

    void ShowMoney()
    {
        if (m_Count.IfAlive() is { } count) count.Text = $"{point}";
        if (Money.IfAlive() is { } money) money.Text = $"{point * MoneyPerCoin}";
    }

    /// <summary>Uses up one stack after another until the selected number is reached.</summary>
    public void UseItem()
    {
        int left = point;
        foreach (var stack in Packs.GetItemsById(PackType.Item, m_itemId, true) ?? [])
        {
            int part = Math.Min(left, stack.count);
            if (part <= 0) break;
            ItemOperateUtility.Instance.UseItem(stack.guid, part);
            left -= part;
        }
        CloseImmediately();
    }
}

using System.Collections;

namespace Vexal.UI;

/// <summary>
/// Draws lucky treasures automatically. It stops when the player presses the button, the diamonds run out, the bag is full, the hero dies, or the
/// grand prize is won.
/// </summary>
public class AutomaticTreasureWin : Window
{
    const float Pause = 0.3f;

    ScrollerController container_Awards;
    PressButton treasureBtn;
    Label treasureBtn_Text, m_Count;
    /// <summary>isFirstFree: the first draw is today's free one.</summary>
    bool isStart, isFirstFree;
    /// <summary>The next automatic draw. At most one is scheduled at a time.</summary>
    Routine? next;

    static LuckyTreasureModel Model => LuckyTreasureModel.Instance;

    protected override void AddListeners()
    {
        treasureBtn.AddListener(() => { if (isStart) Stop(); else Begin(); });
        container_Awards.OnRefreshCell += static (_, cell) => (cell as AutoTreasureAwardsRow)?.SetDisplay();
        ListenWhileOpen(Model, nameof(LuckyTreasureModel.UpdateLuckyResultEvent), OnResult);
        ListenWhileOpen(OperationTimeHepler.Instance, nameof(OperationTimeHepler.operationEndEvent),
            (Action<Operation, int>)((kind, _) => { if (kind == Model.Kind) Stop(); }));
        ListenWhileOpen(PlayerDeadModel.Instance, nameof(PlayerDeadModel.playerDieEvent), (Action)(() => Close()));
        // The result of the last draw won't arrive any more.
        RefreshAfterReconnect(Stop);
    }

    protected override void OnPreOpen()
    {
        Model.autoLuckyItems.Clear();
        isFirstFree = Model.isFree;
        UpdateAwardsItem();
        Begin();
    }

    /// <summary>Starts the automatic draws. All prizes are listed from then on, even if a full bag has stopped an earlier run.</summary>
    void Begin()
    {
        if (!Model.IsSatifyLuckyTreasure()) return;
        Model.isAutoLuckyTreasure = true;
        UpdateLuckyTreasureState(true);
        Model.SendStartLuckyTreasure();
    }

    void Stop()
    {
        if (next is not null) StopRoutine(next);
        next = null;
        UpdateLuckyTreasureState(false);
    }

    void UpdateLuckyTreasureState(bool on)
    {
        isStart = on;
        treasureBtn_Text.Text = Language.Get(on ? "LuckyTreasure104" : "LuckyTreasure105");
    }

    void UpdateAwardsItem()
    {
        int count = Model.autoLuckyItems.Count, paid = isFirstFree ? Math.Max(0, count - 1) : count;
        m_Count.Text = Language.Get(paid < count ? "Net_CastsOneFree" : "Net_Casts", count, Model.luckyTreasurePrice, paid * Model.luckyTreasurePrice);
        container_Awards.Fill((count + AutoTreasureAwardsRow.ItemsPerRow - 1) / AutoTreasureAwardsRow.ItemsPerRow);
        container_Awards.JumpIndex(container_Awards.GetNumberOfCells() - 1);
    }

    void OnResult()
    {
        UpdateAwardsItem();
        if (!isStart) return;
        // The flag is cleared by a reconnect: the automatic draws then stop until the player starts them again.
        if (!Model.isAutoLuckyTreasure) Stop();
        else if (Model.IsBigLuckItem()) Close(); else if (next is null) next = StartRoutine(DelaySendLuckyTreasure());
    }

    IEnumerator DelaySendLuckyTreasure()
    {
        yield return Waits.Seconds(Pause);
        next = null;
        if (!isStart) yield break;
        if (!Model.IsEnoughMoney()) Close();
        else if (Model.IsSatifyLuckyTreasure()) Model.SendStartLuckyTreasure();
        else
        {
            UpdateLuckyTreasureState(false);
            Pointer.IgnoreLatePress(treasureBtn.Owner);
        }
    }

    protected override void OnPreClose()
    {
        Stop();
        Model.isAutoLuckyTreasure = false;
        Model.autoLuckyItems.Clear();
    }
}

/// <summary>One row of ten prizes.</summary>
public class AutoTreasureAwardsRow : CellView
{
    internal const int ItemsPerRow = 10;

    ItemCell[] awardItems = [];

    public void SetDisplay() => awardItems.ShowItems([.. LuckyTreasureModel.Instance.autoLuckyItems
        .Skip(index * ItemsPerRow).Take(ItemsPerRow).Select(static one => new Item(one.itemId, one.itemCount))]);
}

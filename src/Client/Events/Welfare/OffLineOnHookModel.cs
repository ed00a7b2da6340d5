namespace Vexal.UI;

/// <summary>
/// Result of the fights that the hero continued while his player was offline. Only the server's last report is kept. "TJG" in names stands for
/// fighting offline. Exp2 counts hundred millions of experience, Exp1 the rest.
/// </summary>
public class OffLineOnHookModel : Model, IBeforePlayerDataInitialize
{
    public class MCTJGInfoClass { public int Exp1, Exp2, Time, PurpleEquip, OrangeEquip, EatPurpleEquip, GiveCount, PlayerLV; }

    public readonly MCTJGInfoClass mCTJGInfoClass = new();
    /// <summary>Item id → count, in the order of the server's list.</summary>
    public readonly OrderedDictionary<int, int> DicItem = [];
    /// <summary>True until the player has seen the report.</summary>
    public bool IsOpenOffLineOnHookBool { get; set; }

    public override void Init() => TipPanel.Steps.Insert(0, TryOpenReport);

    public void OnBeforePlayerDataInitialize() => IsOpenOffLineOnHookBool = false;

    bool TryOpenReport()
    {
        if (!IsOpenOffLineOnHookBool) return false;
        IsOpenOffLineOnHookBool = false;
        PopupWindowsProcessor.Instance.Add(nameof(OffLineOnHookWin));
        return true;
    }

    public void MCTJGInfo(HB409_tagMCTJGInfo record)
    {
        var report = mCTJGInfoClass;
        IsOpenOffLineOnHookBool = true;
        report.Exp1 = (int)record.Exp1;
        report.Exp2 = (int)record.Exp2;
        report.Time = (int)record.Times;
        report.PlayerLV = record.BeforeLV;
        (report.PurpleEquip, report.OrangeEquip, report.EatPurpleEquip, report.GiveCount) =
            (record.PurpleEquip, record.OrangeEquip, record.EatPurpleEquip, record.GiveCnt);
        DicItem.Clear();
        foreach (var item in record.Items ?? []) DicItem.TryAdd((int)item.ItemID, item.Count);
    }
}

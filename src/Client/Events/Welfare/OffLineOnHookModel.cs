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
        var told = mCTJGInfoClass;
        IsOpenOffLineOnHookBool = true;
        told.Exp1 = (int)record.Exp1;
        told.Exp2 = (int)record.Exp2;
        told.Time = (int)record.Times;
        told.PlayerLV = record.BeforeLV;
        (told.PurpleEquip, told.OrangeEquip, told.EatPurpleEquip, told.GiveCount) =
            (record.PurpleEquip, record.OrangeEquip, record.EatPurpleEquip, record.GiveCnt);
        DicItem.Clear();
        foreach (var item in record.Items ?? []) DicItem.TryAdd((int)item.ItemID, item.Count);
    }
}

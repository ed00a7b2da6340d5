namespace Vexal.UI;

/// <summary>Lets the player choose the attribute whose points are reset.</summary>
public partial class WashAttrPointWin : Window
{
    /// <summary>The item that resets the points.</summary>
    public static ItemModel? itemModel;

    TickBox? strenToggle, agilityToggle, physiqueToggle, mentAlityToggle;
    PressButton? okBtn, closeBtn;
    Label? washAttrDesText;
    PropertyType selectAttr = PropertyType.POWER;
    int washPoint;

    (TickBox? Box, PropertyType Attribute)[] Choices =>
        [(strenToggle, PropertyType.POWER), (agilityToggle, PropertyType.AGILITY), (physiqueToggle, PropertyType.PHYSIQUE), (mentAlityToggle, PropertyType.MENTALITY)];

    protected override void AddListeners()
    {
        foreach (var (box, _) in Choices) box.SetListener(_ => Refresh());
        closeBtn.AddListener(() => CloseImmediately());
        okBtn.AddListener(OnOk);
    }

    protected override void OnPreOpen()
    {
        washPoint = 0;
        foreach (var (box, attribute) in Choices) if (box.IfAlive() is { } live) live.IsOn = attribute == PropertyType.POWER;
        if (itemModel?.config is not null) Refresh();
    }

    void Refresh()
    {
        foreach (var (box, attribute) in Choices.Reverse()) if (box.IfAlive() is { IsOn: true }) selectAttr = attribute;
        washPoint = ReikiRootModel.Instance.GetReikiRootFreePoint((int)selectAttr);
        washAttrDesText.Write(Language.Get(washPoint > 0 ? "BagWin_Washpoint2" : "WashWin_None", PlayerPropertyConfig.Get((int)selectAttr)?.Name,
            UIHelper.GetPropertyValue(selectAttr), washPoint));
        if (okBtn.IfAlive() is { } reset) reset.LooksDisabled = washPoint <= 0;
    }

    void OnOk()
    {
        if (itemModel is not { config: { } row } item) return;
        if (washPoint <= 0 || row.EffectValueA1 <= 0) SysNotifyMgr.Instance.ShowTip("WashPoint");
        else
        {
            int count = Math.Min((washPoint + row.EffectValueA1 - 1) / row.EffectValueA1, item.count);
            if (count > 1 && row.BatchUse == 1)
            {
                BatchUseModel.Instance.SetBatchModel(item.guid);
                BatchUseModel.Instance.SetExtraInfo((int)selectAttr, count);
                WindowCenter.Instance.Open<WashPointBatchUseWin>();
            }
            else ItemOperateUtility.Instance.UseItem(item.guid, 1, (int)selectAttr);
        }
        CloseImmediately();
    }
}

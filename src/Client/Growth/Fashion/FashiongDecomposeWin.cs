namespace Vexal.UI;

/// <summary>Recycles spare fashion materials into wardrobe experience.</summary>
public class FashiongDecomposeWin : Window
{
    const int ItemsPerRow = 5;

    PressButton? decomposeBtn;
    Label? wardrobeLvText, upgradeExpText, getExpText;
    ScrollerController? lineCtrl;
    UIRect m_Empty;

    static FashionDressModel Model => FashionDressModel.Instance;
    static FashionDecomposeModel DecomposeModel => FashionDecomposeModel.Instance;

    protected override void AddListeners()
    {
        decomposeBtn.AddListener(ClickDecompose);
        if (lineCtrl.IfAlive() is { } list)
            list.OnRefreshCell += static (_, cell) => (cell as FashionDecomposeLineBeh)?.Display(cell.index * ItemsPerRow);
        ListenWhileOpen(Model, nameof(FashionDressModel.cabinetRefresh), UpdateItems);
        ListenWhileOpen(PackModel.Instance, nameof(PackModel.refreshItemCountEvent),
            (PackType pack, int _, int _) => { if (pack == PackType.Item) UpdateItems(); });
        RefreshAfterReconnect(UpdateItems);
        ListenWhileOpen(DecomposeModel, nameof(FashionDecomposeModel.UpdateDecomposeExpEvent), UpdateGetExp);
    }

    protected override void OnPreOpen()
    {
        DecomposeModel.GetDecomposeItem();
        Display();
    }

    /// <summary>Items that the player has deselected stay deselected. Otherwise the next press would use them up.</summary>
    void UpdateItems()
    {
        DecomposeModel.GetDecomposeItem(keepsDeselected: true);
        Display();
    }

    void Display()
    {
        if (lineCtrl.IfAlive() is { } list)
        {
            list.Refresh();
            for (int row = 0; row * ItemsPerRow < DecomposeModel.decomposeItemGuids.Count; row++) list.AddCell(ScrollerDataType.Header, row);
            list.Restart();
        }
        UpdateGetExp();
        m_Empty.SetActive(DecomposeModel.decomposeItemGuids.Count == 0);
        bool canLevelUp = Model.cabinetLevel < Model.cabinetMaxLevel;
        decomposeBtn.SetActive(canLevelUp && DecomposeModel.decomposeItemGuids.Count > 0);
        wardrobeLvText.Write(Language.Get("FashionDress106", Model.cabinetLevel));
        upgradeExpText.Write(canLevelUp ? Language.Get("Growth_Experience", Model.cabinetExp, FashionDressCabinetConfig.Get(Model.cabinetLevel + 1)?.NeedExp)
            : Language.Get("FashionDress105"));
    }

    void UpdateGetExp() => getExpText.Write($"+{DecomposeModel.GetSumDecomposeExp()}");

    void ClickDecompose()
    {
        if (DecomposeModel.GetSumDecomposeExp() == 0) { SysNotifyMgr.Instance.ShowTip("FashionDecomposeRemind"); return; }
        DecomposeModel.SendDecomposeFashion();
        CloseImmediately();
    }
}

/// <summary>One row with five stacks of material.</summary>
public class FashionDecomposeLineBeh : CellView
{
    ItemCell?[] m_Items = [];
    Picture?[] m_Selects = [];

    public void Display(int first)
    {
        var model = FashionDecomposeModel.Instance;
        for (int i = 0; i < m_Items.Length; i++)
        {
            bool exists = model.TryGetDecomposeItem(model.decomposeItemGuids.ElementAtOrDefault(first + i) ?? "", out var item);
            m_Items[i].SetActive(exists);
            m_Selects.ElementAtOrDefault(i).SetActive(exists && item!.isSelect);
            if (!exists) continue;
            m_Items[i].IfAlive()?.Init(item!.itemModel);
            m_Items[i].IfAlive()?.button.SetListener(() =>
            {
                model.UpdateDecomposeItem(item!.guid, !item.isSelect);
                Display(first);
            });
        }
    }
}

namespace Vexal.UI;

/// <summary>Attribute stones that another player has used on mounts or pets.</summary>
public class ViewPetHorseStoneWin : Window
{
    const int MountStoneType = 22, PetStoneType = 28;

    ScrollerController m_Controller;
    Label m_Title;
    UIRect m_Empty;

    static RoleParticularModel Model => RoleParticularModel.Instance;

    protected override void AddListeners()
    {
        if (m_Controller.IfAlive() is { } list)
            list.OnRefreshCell += static (_, cell) => (cell as ViewPetHorseStoneCell)?.Display(cell.index, cell.info?.infoInt1 ?? 0);
    }

    protected override void OnPreOpen()
    {
        m_Title.Write(Language.Get(Model.viewPetStone ? "PetWin_PetStoneTips_4" : "MountPanel_AttInfo_8"));
        if (Model.GetViewPlayerData(Model.viewPlayer)?.rolePlusData is not { } data || m_Controller.IfAlive() is not { } list) return;
        var eaten = data.alchemyDrugs.Where(static one => ItemConfig.Get(one.item) is { Type: var type }
            && type == (Model.viewPetStone ? PetStoneType : MountStoneType))
            .OrderByDescending(static one => AttrFruitConfig.Get(one.item)?.Sort ?? 0).ThenByDescending(static one => one.item).ToArray();
        m_Empty.SetActive(eaten.Length == 0);
        list.Refresh();
        for (int i = 0; i < eaten.Length; i++) list.AddCell(ScrollerDataType.Header, eaten[i].item, new CellInfo(eaten[i].count, 0, ""));
        list.Restart();
    }
}

/// <summary>One kind of attribute stone with the number used.</summary>
public class ViewPetHorseStoneCell : CellView
{
    ItemCell m_Item;
    SlideBar m_Slider;
    Label m_Name, m_UseNum, m_Property;

    public void Display(int itemId, int count)
    {
        if (ItemConfig.Get(itemId) is not { } row) return;
        int limit = AttrFruitConfig.Get(itemId)?.basicUseLimit ?? 0;
        m_Item.IfAlive()?.Init(new ItemCellModel(itemId));
        m_Item.IfAlive()?.button.SetListener(() => ItemTipUtility.Show(itemId));
        m_Name.Write(UIHelper.AppendColor(row.ItemColor, row.ItemName, true));
        if (m_Slider.IfAlive() is { } bar) bar.Value = limit > 0 ? (float)count / limit : 0;
        m_UseNum.Write(Language.Get("Alchemy_Eaten", count, limit));
        m_Property.Write(MountStoneItem.GetAttributeText(row, count, isOne: false));
    }
}

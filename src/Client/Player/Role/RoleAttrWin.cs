namespace Vexal.UI;

/// <summary>Lists all attributes with the hero's value and a description of the effect.</summary>
public class RoleAttrWin : Window
{
    const int Base = 1, SpecialType = 2, AddedType = 3, PetAttackId = 24, AttackId = 7;

    static readonly Tint selectTxtCol = Tint.Parse("#340701"), unSelectTxtCol = Tint.Parse("#9fb4be");

    PressButton? baseBtn, specialBtn, addBtn;
    Picture? baseImg, specialImg, addImg;
    Label? m_BaseTxt, m_SpecialTxt, m_AddTxt, descText;
    ScrollerController m_Controller;
    int attrShowType;
    bool hasNewValues;
    List<PlayerPropertyConfig> propList = [];

    protected override void AddListeners()
    {
        baseBtn.AddListener(() => SelectType(Base));
        specialBtn.AddListener(() => SelectType(SpecialType));
        addBtn.AddListener(() => SelectType(AddedType));
        if (m_Controller.IfAlive() is not { } list) return;
        list.OnRefreshCell += OnRefreshCell;
        list.OnGetDynamicSize += OnGetDynamicSize;
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent), OnHeroDataChanged);
    }

    /// <summary>The server changes many values at once, so the list is only refreshed at the end of the frame.</summary>
    void OnHeroDataChanged(PlayerDataType type) => hasNewValues = true;

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (!hasNewValues) return;
        hasNewValues = false;
        m_Controller.m_Scorller.RefreshVisible();
    }

    protected override void OnPreOpen()
    {
        attrShowType = 0;
        SelectType(Base);
    }

    void SelectType(int type)
    {
        if (type == attrShowType) return;
        attrShowType = type;
        foreach (var (tabType, image, caption) in ((int, Picture?, Label?)[])[(Base, baseImg, m_BaseTxt), (SpecialType, specialImg, m_SpecialTxt),
            (AddedType, addImg, m_AddTxt)])
        {
            image.SetSprite(tabType == type ? "2LVSelectTab_b" : "2LVUnSelectTab_b");
            if (caption.IfAlive() is { } text) text.Colour = tabType == type ? selectTxtCol : unSelectTxtCol;
        }
        propList = PlayerPropertyConfig.GetPropByType(type) ?? [];
        if (m_Controller.IfAlive() is not { } list) return;
        list.Refresh();
        for (int i = 0; i < propList.Count; i++)
        {
            list.AddCell(ScrollerDataType.Header, i);
            list.AddCell(ScrollerDataType.Normal, i);
        }
        list.Restart();
    }

    void OnRefreshCell(ScrollerDataType type, CellView cell)
    {
        if (cell.index >= propList.Count) return;
        var row = propList[cell.index];
        (cell as RoleAttrCell)?.Display(type == ScrollerDataType.Header ? $"{row.Name}  <color=#109d06>{FormatValue(row)}</color>" : row.desc);
    }

    static string FormatValue(PlayerPropertyConfig row)
    {
        var (fight, pets) = (PlayerDatas.Instance.extersion, PetModel.Instance);
        return row.ID switch
        {
            PetAttackId => pets.MaxAtkNunber == 0 ? "0" : $"{pets.MinAtkNunber}-{pets.MaxAtkNunber}",
            AttackId => $"{UIHelper.ReplaceLargeNum(fight.MINATK)}-{UIHelper.ReplaceLargeNum(fight.MAXATK)}",
            _ => UIHelper.ReplaceLargeNum(UIHelper.ReplacePercentage(UIHelper.GetPropertyValue(row.ID), row.ISPercentage,
                1)) + (row.ISPercentage == 1 ? "%" : ""),
        };
    }

    bool OnGetDynamicSize(ScrollerDataType type, int index, out float height)
    {
        height = type == ScrollerDataType.Normal && index < propList.Count ? descText.GetHeight(propList[index].desc) : 0;
        return type == ScrollerDataType.Normal;
    }
}

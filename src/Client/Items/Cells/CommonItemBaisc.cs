using Vexal.UI;

/// <summary>Size of a cell. With <see cref="None"/>, the layout already contains the cell.</summary>
public enum ItemCellformat { Format_84x84, Format_80x80, Format_70x70, Format_64x64, None }

/// <summary>
/// The common item cell: icon, quality frame, count, and an arrow that says whether the item is better than the equipped one. If the layout
/// element is empty, the cell's widgets are created inside it on first use.
/// </summary>
public partial class CommonItemBaisc : Component
{
    const string ContainerName = "Container_ItemCell", Icon = "Img_Icon";

    public ItemCellformat format;
    /// <summary>Set this when the cell has been moved to another parent, so that the effect is layered again.</summary>
    public bool suitEffectDirty { get; set; }
    TreeObject? cellContainer;
    readonly Dictionary<string, Component?> parts = [];
    EquipSuitEffect? m_SuitEffect;
    ItemBaseEffect? m_BaseEffect;

    public int itemId { get; private set; }
    public Picture? bgIcon => FindPart<Picture>("Img_BackGround");
    public Picture? itemIcon => FindPart<Picture>(Icon);
    /// <summary>Arrow for an item that is better or worse than the equipped one.</summary>
    public Picture? stateIcon => FindPart<Picture>("Img_State");
    public Label? countText => FindPart<Label>("Txt_Count");
    /// <summary>A press does nothing until a listener is set.</summary>
    public PressButton? button => FindPart<PressButton>("");
    public EquipSuitEffect? suitEffect => m_SuitEffect.IfAlive() ?? (m_SuitEffect = EquipSuitEffect.Create(Owner.GetOrAdd<UIRect>()));
    public ItemBaseEffect? itemBaseEffect => m_BaseEffect.IfAlive() ?? (m_BaseEffect = ItemBaseEffect.Create(Owner.GetOrAdd<UIRect>()));

    protected PackModel packModel => PackModel.Instance;
    protected EquipModel equipModel => EquipModel.Instance;

    protected T? FindPart<T>(string name) where T : Component
    {
        if (parts.TryGetValue(name, out var known) && known.IfAlive() is T part) return part;
        var found = (name == "" ? Container : Container?.Find(name))?.Get<T>();
        parts[name] = found;
        return found;
    }

    TreeObject? Container
    {
        get
        {
            if (cellContainer.IfAlive() is { } made) return made;
            cellContainer = Owner.Find(ContainerName) ?? (Owner.Find(Icon) is null ? null : Owner);
            if (cellContainer is not null || format == ItemCellformat.None) return cellContainer;
            cellContainer = UIUtility.CreateWidget("ItemCell_" + format.ToString()[^2..], ContainerName);
            if (cellContainer.IfAlive() is not { } widget) return null;
            widget.GetOrAdd<UIRect>().MatchWhith(Owner.GetOrAdd<UIRect>());
            widget.At.MoveFirst();
            return widget;
        }
    }

    /// <summary>Shows an item from a pack.</summary>
    public virtual void Init(ItemModel model, bool isCompare = false)
    {
        itemId = (int)model.itemId;
        InitUI(model.guid, itemId, (ulong)model.count, model.score, model.packType, isCompare, model.useDataDict);
    }

    public virtual void Init(ItemCellModel model)
    {
        itemId = model.itemId;
        InitUI(model.guid, itemId, model.count, model.score, model.packType, model.isCompare, model.useDataDic);
    }

    /// <summary>Does nothing if the item isn't in the table.</summary>
    void InitUI(string guid, int itemId, ulong count, int score, PackType type, bool isCompare, Dictionary<int, List<int>>? useDataDic)
    {
        if (ItemConfig.Get(itemId) is not { } item) return;
        itemIcon.SetActive(true);
        itemIcon.SetSprite(item.IconKey);
        bgIcon.SetActive(true);
        UIHelper.SetItemBackGround(bgIcon, ItemLogicUtility.Instance.GetItemQuality(itemId, useDataDic), item.QualityEchoType);
        ShowCount(count);
        // Creates effects only for items that have one. A reused cell keeps its effect widget.
        if (m_SuitEffect is not null || ItemLogicUtility.Instance.IsSuitEquip(itemId)) suitEffect?.Display(itemId, suitEffectDirty);
        if (m_BaseEffect is not null || item.BaseEffectID != 0) itemBaseEffect?.Display(itemId, false);
        suitEffectDirty = false;
        ShowState(isCompare ? Compare(type, itemId, score, guid) : Same);
    }

    void ShowCount(ulong count)
    {
        bool hasText = packModel.textCountShow.TryGetValue(itemId, out var fixedText);
        countText.SetActive(hasText || count > 1);
        if (countText is not { } text) return;
        text.Text = !hasText ? UIHelper.ReplaceLargeNum(count) : count < 2 ? fixedText! : $"{fixedText}x{count}";
    }

    void ShowState(int state)
    {
        stateIcon.SetActive(state != Same);
        if (state != Same) stateIcon.SetSprite(state switch { Better => "EquipUpIcon", Worse => "EquipDownIcon", _ => "EquipForbidIcon" });
    }
}

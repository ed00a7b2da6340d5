using Vexal.UI;

/// <summary>Size of a cell. With <see cref="None"/>, the layout already contains the cell.</summary>
public enum ItemCellformat { Format_84x84, Format_80x80, Format_70x70, Format_64x64, None }

/// <summary>
/// The common item cell: icon, quality frame, count, and an arrow that says whether the item is better than the worn one. If the layout element
/// is empty, the cell's widgets are created inside it on first use.
/// </summary>
public partial class CommonItemBaisc : Component
{
    const string Container = "Container_ItemCell", Icon = "Img_Icon";

    public ItemCellformat format;
    /// <summary>Set this when the cell has been moved to another parent, so that the effect is layered again.</summary>
    public bool suitEffectDirty { get; set; }
    TreeObject? cellContainer;
    readonly Dictionary<string, Component?> parts = [];
    EquipSuitEffect? m_SuitEffect;
    ItemBaseEffect? m_BaseEffect;

    public int itemId { get; private set; }
    public Picture? bgIcon => Part<Picture>("Img_BackGround");
    public Picture? itemIcon => Part<Picture>(Icon);
    /// <summary>Arrow for an item that is better or worse than the worn one.</summary>
    public Picture? stateIcon => Part<Picture>("Img_State");
    public Label? countText => Part<Label>("Txt_Count");
    /// <summary>A press does nothing until a listener is set.</summary>
    public PressButton? button => Part<PressButton>("");
    public EquipSuitEffect? suitEffect => m_SuitEffect.Live() ?? (m_SuitEffect = EquipSuitEffect.Create(Owner.GetOrAdd<Box>()));
    public ItemBaseEffect? itemBaseEffect => m_BaseEffect.Live() ?? (m_BaseEffect = ItemBaseEffect.Create(Owner.GetOrAdd<Box>()));

    protected PackModel packModel => PackModel.Instance;
    protected EquipModel equipModel => EquipModel.Instance;

    protected T? Part<T>(string name) where T : Component
    {
        if (parts.TryGetValue(name, out var known) && known.Live() is T part) return part;
        var found = (name == "" ? Whole : Whole?.Find(name))?.Get<T>();
        parts[name] = found;
        return found;
    }

    TreeObject? Whole
    {
        get
        {
            if (cellContainer.Live() is { } made) return made;
            cellContainer = Owner.Find(Container) ?? (Owner.Find(Icon) is null ? null : Owner);
            if (cellContainer is not null || format == ItemCellformat.None) return cellContainer;
            cellContainer = UIUtility.CreateWidget("ItemCell_" + format.ToString()[^2..], Container);
            if (cellContainer.Live() is not { } widget) return null;
            widget.GetOrAdd<Box>().MatchWhith(Owner.GetOrAdd<Box>());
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

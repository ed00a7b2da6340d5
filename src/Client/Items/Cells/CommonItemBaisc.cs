/// <summary>Size of a cell; <see cref="None"/>: its layout is there already.</summary>
public enum ItemCellformat { Format_84x84, Format_80x80, Format_70x70, Format_64x64, None }

/// <summary>The common cell of an item: icon, frame in the colour of its quality, count. It makes its widgets when it is first needed.</summary>
public partial class CommonItemBaisc : Component
{
    const string Container = "Container_ItemCell";

    public ItemCellformat format;
    TreeObject? cellContainer;

    public int itemId { get; private set; }
    public Picture? bgIcon => Part<Picture>("Img_BackGround");
    public Picture? itemIcon => Part<Picture>("Img_Icon");
    /// <summary>Better or worse than what is worn.</summary>
    public Picture? stateIcon => Part<Picture>("Img_State");
    public Label? countText => Part<Label>("Txt_Count");
    /// <summary>Does nothing until somebody listens to it.</summary>
    public PressButton? button => Whole?.Get<PressButton>();

    T? Part<T>(string name) where T : Component => Whole?.Find(name)?.Get<T>();

    TreeObject? Whole
    {
        get
        {
            if (cellContainer.Live() is { } made) return made;
            if ((cellContainer = Owner.Find(Container)) is not null || format == ItemCellformat.None) return cellContainer;
            cellContainer = UIUtility.CreateWidget("ItemCell_" + format.ToString()[^2..], Container);
            cellContainer.Live()?.At.SetParentEx(At, Vector3.Zero, Quaternion.Identity, Vector3.One);
            cellContainer.Live()?.At.MoveFirst();
            return cellContainer;
        }
    }

    /// <summary>An item that the table lacks changes nothing.</summary>
    public virtual void Init(ItemCellModel model)
    {
        itemId = model.itemId;
        if (model.itemConfig is not { } item) return;
        itemIcon.SetSprite(item.IconKey);
        UIHelper.SetItemBackGround(bgIcon, ItemLogicUtility.Instance.GetItemQuality(itemId, model.useDataDic), item.QualityEchoType);
        countText.SetActive(model.count > 1);
        if (countText is { } text) text.Text = UIHelper.ReplaceLargeNum(model.count);
        stateIcon.SetActive(false);
    }
}

/// <summary>An item with its count, as a reward or a price.</summary>
public record struct Item(int id, int count, int quality = 0);

namespace Vexal.UI
{
    /// <summary>Shows an item with its quality and count. Widgets that the layout doesn't bind are found by their usual names.</summary>
    public partial class ItemBehaviour : Component
    {
        /// <summary>Rewards show their count, prices show the owned and the needed count.</summary>
        public enum ItemType { Rewards, Use }

        const string EnoughColour = "#35e112", TooFewColour = "#ff0303", NeededColour = "#f7f7f7";

        public ItemType itemType;
        Picture? m_Icon, m_BackGround;
        UIRect? m_CountContainer;
        Label? m_Count;
        PressButton? m_ViewDetails;
        EquipSuitEffect? m_SuitEffect;
        bool m_ShowCount = true;

        public Picture? icon => m_Icon.IfAlive() ?? (m_Icon = Owner.FindDeep("Img_Icon")?.Get<Picture>());
        public Picture? backGround => m_BackGround.IfAlive() ?? (m_BackGround = Owner.FindDeep("Img_BackGround")?.Get<Picture>());
        public UIRect? countContainer => m_CountContainer.IfAlive() ?? (m_CountContainer = Owner.FindDeep("Txt_Count")?.Get<UIRect>());
        public Label? count => m_Count.IfAlive() ?? (m_Count = countContainer?.Owner.Get<Label>());
        public EquipSuitEffect? equipSuitEffect => m_SuitEffect.IfAlive() ?? (m_SuitEffect = EquipSuitEffect.Create(Owner.GetOrAdd<UIRect>()));

        public int itemId { get; private set; }
        public int itemCount { get; private set; }
        /// <summary>Quality to show; 0 for the item's own.</summary>
        public int itemQuality { get; private set; }

        public bool showCount
        {
            get => m_ShowCount;
            set
            {
                m_ShowCount = value;
                DisplayCount();
            }
        }

        /// <summary>If the layout binds no button for the details, the cell itself is the button.</summary>
        protected override void OnCreated() => (m_ViewDetails.IfAlive() ?? Owner.Get<PressButton>()).SetListener(ViewDetails);
        public void ViewDetails() => ItemTipUtility.Show(itemId);

        public void SetItem(Item item) => SetItem(item.id, item.count, item.quality);

        public void SetItem(int id, int count, int quality = 0)
        {
            (itemId, itemCount, itemQuality) = (id, count, quality);
            DisplayBase();
            DisplayCount();
        }

        public void SetCount(int count)
        {
            itemCount = count;
            DisplayCount();
        }

        void DisplayBase()
        {
            if (ItemConfig.Get(itemId) is not { } row) { DebugEx.Log($"There is no item {itemId}"); return; }
            icon.SetActive(true);
            icon.SetSprite(row.IconKey);
            backGround.SetActive(true);
            UIHelper.SetItemBackGround(backGround, itemQuality == 0 ? row.ItemColor : itemQuality, row.QualityEchoType);
            if (m_SuitEffect is not null || ItemLogicUtility.Instance.IsSuitEquip(itemId)) equipSuitEffect?.Display(itemId, false);
        }

        void DisplayCount()
        {
            if (countContainer is null) return;
            if (itemType == ItemType.Use)
            {
                int owned = PackModel.Instance.GetItemCountByID(PackType.Item, itemId, true);
                Write($"<color={(owned < itemCount ? TooFewColour : EnoughColour)}>{owned}</color><color={NeededColour}>/{itemCount}</color>");
                return;
            }
            // A count of 1 isn't shown.
            bool shown = showCount && itemCount > 1;
            countContainer.SetActive(shown);
            if (shown) Write(UIHelper.ReplaceLargeNum(itemCount));
        }

        void Write(string text) { if (count is { } label) label.Text = text; }

        [PublicApi] public void DisplayEmpty()
        {
            icon.SetActive(false);
            backGround.SetActive(false);
            countContainer.SetActive(false);
        }
    }
}

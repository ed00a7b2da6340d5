namespace Vexal.UI;

/// <summary>The experience potions in the bag. If there are none, the store's potions are shown.</summary>
public class DungeonUseLiquidWin : Window
{
    const int Diamonds = (int)Money.Diamonds, StrengthPerPercent = 100;
    const float RefreshSeconds = 0.5f;

    Label m_Remind, m_LiquidEffect, m_BuffTime;
    ScrollerController m_ScrollerControl;
    TreeObject m_ContaienrLiquidEffect;
    int buffId;
    float timer;

    static DungeonLiquidModel Model => DungeonLiquidModel.Instance;
    static PackModel Packs => PackModel.Instance;

    protected override void OnPreOpen()
    {
        Packs.refreshItemCountEvent += OnItemsChanged;
        BuffModel.Even_ObjAddBuf += DrawEffect;
        BuffModel.Even_ObjDelBuff += DrawEffect;
        DrawList();
        DrawEffect();
    }

    protected override void OnPreClose()
    {
        Packs.refreshItemCountEvent -= OnItemsChanged;
        BuffModel.Even_ObjAddBuf -= DrawEffect;
        BuffModel.Even_ObjDelBuff -= DrawEffect;
    }

    void OnItemsChanged(PackType pack, int slot, int item)
    {
        DrawList();
        if (Model.IsBagHasLiquid) Model.purchaseGuard.OnAnswer();
    }

    void DrawList()
    {
        var (owned, offered) = (Model.liquidItemList, Model.liquidStoreConfigs);
        owned.Clear();
        offered.Clear();
        if (Packs.GetSinglePack(PackType.Item) is { } bag) foreach (int item in Model.liquidItems) owned.AddRange(bag.GetItemsById(item, true));
        owned.Sort(static (one, other) => other.itemId.CompareTo(one.itemId));
        Model.IsBagHasLiquid = owned.Count > 0;
        if (owned.Count == 0) foreach (int item in Model.liquidItems) if (Model.liquidStoreDict[item].TryGetValue(Diamonds, out var good))
            offered.Add(good);
        m_Remind.SetActive(Model.ActiveBuff == 0);
        m_Remind.Text = Language.Get(Model.IsBagHasLiquid ? "FairyLand_Func27" : "FairyLand_Func28");
        m_ScrollerControl.Refresh();
        for (int i = 0; i < owned.Count + offered.Count; i++) m_ScrollerControl.AddCell(ScrollerDataType.Header, i);
        m_ScrollerControl.Restart();
    }

    void DrawEffect()
    {
        buffId = Model.ActiveBuff;
        m_ContaienrLiquidEffect.Active = buffId != 0;
        m_BuffTime.SetActive(buffId != 0);
        if (buffId == 0) return;
        DrawTime();
        m_LiquidEffect.Text = $"<color=#109d06>+{DungeonLiquidModel.GetBuffStrength(buffId) / StrengthPerPercent}%</color>";
    }

    void DrawTime()
    {
        if (BuffModel.Instance._BuffDic.TryGetValue(buffId, out var buff))
            m_BuffTime.Text = TimeUtility.SecondsToDHMSCHS((int)(buff.LastTime - (Clocks.ExactReal - buff._dattTime)));
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (buffId == 0 || (timer += Clocks.Step) <= RefreshSeconds) return;
        timer = 0;
        DrawTime();
    }
}

/// <summary>One potion: its effect, and the button that uses or buys it.</summary>
public class DungeonLiquidCell : ScrollerUI
{
    const int StrengthPerPercent = 100;
    const float IconOffsetY = 8;

    Picture m_ItemIcon, m_ItemBG, m_UpperIcon, m_MoneyIcon;
    Label m_ItemCount, m_ExpUpper, m_ItemTime, m_Cost, m_BtnTxt;
    PressButton m_ItemBtn, m_FuncBtn;
    UIRect m_ContainerUp;
    TreeObject m_ContainerBuy, m_ContainerUse;

    static DungeonLiquidModel Model => DungeonLiquidModel.Instance;

    public override void Refresh(CellView cell)
    {
        if (Model.IsBagHasLiquid) { if (cell.index < Model.liquidItemList.Count) Show(Model.liquidItemList[cell.index]); }
        else if (cell.index < Model.liquidStoreConfigs.Count) Show(Model.liquidStoreConfigs[cell.index]);
    }

    void Show(ItemModel item)
    {
        bool isActive = BuffModel.Instance._BuffDic.ContainsKey(DungeonLiquidModel.GetBuffSkill((int)item.itemId));
        Draw((int)item.itemId, item.count, isActive, null);
        m_ItemBtn.SetListener(() => ItemTipUtility.Show(item.guid));
        m_FuncBtn.SetListener(() =>
        {
            WindowCenter.Instance.Close("DungeonUseLiquidWin");
            ItemOperateUtility.Instance.UseItem(item.guid);
        });
    }

    void Show(StoreConfig good)
    {
        Draw(good.ItemID, 1, false, good);
        UIHelper.SetIconWithMoneyType(m_MoneyIcon, good.MoneyType);
        m_Cost.Text = good.MoneyNumber.ToString();
        m_ItemBtn.SetListener(() => ItemTipUtility.Show(good.ItemID));
        m_FuncBtn.SetListener(() =>
        {
            if (Model.purchaseGuard.TryBegin(() => Diamonds.CanPay(good.GetPrice(1)))) StoreModel.Instance.SendBuyShopItem(good, 1);
        });
    }

    void Draw(int id, int count, bool isActive, StoreConfig? good)
    {
        if (ItemConfig.Get(id) is not { } row) return;
        m_ItemIcon.SetSprite(row.IconKey);
        UIHelper.SetItemBackGround(m_ItemBG, row.ItemColor);
        m_ItemCount.SetActive(count > 1);
        m_ItemCount.Text = count.ToString();
        (m_ContainerUse.Active, m_ContainerBuy.Active) = (isActive, good is not null);
        m_ContainerUp.SetActive(!isActive);
        m_ContainerUp.Anchored = m_ContainerUp.Anchored with { Y = good is null ? 0 : IconOffsetY };
        int strength = DungeonLiquidModel.GetBuffStrength(row.AddSkill1), activeBuff = Model.ActiveBuff;
        m_ExpUpper.Text = Language.Get("FairyLand_Func24", strength / StrengthPerPercent);
        m_ItemTime.Text = Language.Get($"BuyExpShow_{id}");
        m_UpperIcon.SetActive(activeBuff == 0 || DungeonLiquidModel.GetBuffStrength(activeBuff) < strength);
        m_BtnTxt.Text = Language.Get(good is null ? "FairyLand_Func25" : "FairyLand_Func23");
    }
}

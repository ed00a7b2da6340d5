namespace Vexal.UI;

/// <summary>Upgrades the stars of equipment slots. The window reads the model's values every frame and redraws what has changed.</summary>
public partial class EquipStarWin : Window
{
    const int FirstJewelSlot = 9, ClickPauseSeconds = 2, MediumRate = 50, HighRate = 80, FullRate = 100;

    EquipSetTabs m_LevelContainer;
    ScrollerController m_Places;
    UIRect m_OperateContainer, m_EmptyContainer, m_EmptyHint, m_PropertyDetails, m_MaxStarLevelHint, m_AutoContainer;
    Picture?[] m_Stars = [];
    ItemCell m_TargetEquip;
    Label m_EquipStar, m_SuccessRate, m_AutoMoney;
    Label?[] m_BasePropertys = [], m_LevelUpPropertys = [];
    EquipStarMaterialSelectButton m_MaterialSelect;
    EquipStarUpgradeSpecialMaterialBehaviour m_SpecialMaterial;
    PressButton m_StarUpgrade, m_Preview, m_All;
    RoleEquipStarTips m_WornStars;
    TickBox m_Auto;
    float nextClickAt;

    static EquipStarModel Model => EquipStarModel.Instance;
    static EquipModel Sets => EquipModel.Instance;
    static Int2 Position => new(Model.selectedLevel.value, Model.selectedPlace.value);

    protected override void AddListeners()
    {
        m_StarUpgrade.AddListener(StarUpgrade);
        m_Preview.AddListener(static () => EquipStarEffectTipModel.Instance.Preview(Position));
        m_All.AddListener(() => m_WornStars.SetActive(true));
        m_Auto.IfAlive()?.SetListener(OnAutoBuyChanged);
        ListenWhileOpen(PackModel.Instance, nameof(PackModel.refreshItemCountEvent),
            (Action<PackType, int, int>)((pack, _, item) => { if (pack == PackType.Item) Model.OnBagChanged(item); }));
        if (m_Places.IfAlive() is { } list)
            list.OnRefreshCell += static (_, cell) => (cell as EquipStarUpgradeCandidateSlot)?.Display(Model.candidatePlaces[cell.index]);
    }

    protected override void OnPreOpen()
    {
        DTCB511_tagGCEquipStarAutoBuyCostInfo.QueryAutoStarEvent += OnCostReceived;
        Sets.OnSelectFuncSetEvent += OnSetChanged;
        StoreModel.Instance.RefreshBuyResultEvent += OnItemBought;
        if (Model.selectedLevel.value != 0) return;
        var best = Model.GetRecommendEquipPosition();
        Model.SelectLevel(best.x);
        if (Sets.GetEquip(best) != "") Model.SelectPlace(best);
    }

    protected override void OnActived()
    {
        base.OnActived();
        DisplayDynamicInfo(true);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (IsShown) DisplayDynamicInfo(false);
    }

    protected override void OnPreClose()
    {
        DTCB511_tagGCEquipStarAutoBuyCostInfo.QueryAutoStarEvent -= OnCostReceived;
        Sets.OnSelectFuncSetEvent -= OnSetChanged;
        StoreModel.Instance.RefreshBuyResultEvent -= OnItemBought;
    }

    protected override void OnAfterClose() => Model.ResetOperateParams();

    static void OnSetChanged(int level)
    {
        if (Model.selectedLevel.value == level) return;
        Model.SelectLevel(level);
        if (Model.GetRecommendEquipPosition() is { } best && best.x == level && Sets.GetEquip(best) != "") Model.SelectPlace(best);
    }

    void OnCostReceived(HB511_tagGCEquipStarAutoBuyCostInfo record)
    {
        if (new Int2(record.ClassLV, record.EquipPlace) != Position || record.CurStar != Model.GetEquipStarLevel(Position)) return;
        Model.autoBuy.value = record.CurRate < FullRate ? EquipStarModel.AutoBuyNotPossible : (int)record.AutoBuyCostMoney;
        Model.autoBuy.dirty = true;
    }

    /// <summary>The bought item may be missing material, so the success rate is calculated again.</summary>
    static void OnItemBought(int item)
    {
        Model.normalMaterials.dirty = true;
        Model.CalculateStarUpgradeProbability(Position);
    }

    void OnAutoBuyChanged(bool on)
    {
        if (on) { Model.QueryAutoBuy(); return; }
        Model.autoBuy.value = EquipStarModel.AutoBuyOff;
        Model.CalculateStarUpgradeProbability(Position);
    }

    void StarUpgrade()
    {
        if (Clocks.Real < nextClickAt) return;
        if (Model.autoBuy.value == EquipStarModel.AutoBuyNotPossible) { SysNotifyMgr.Instance.ShowTip("AuctionNoEquip"); return; }
        if (Model.upgradePrice.TryBegin(Model.DoStarUpgrade)) nextClickAt = Clocks.Real + ClickPauseSeconds;
    }
}

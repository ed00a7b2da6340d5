using System.Collections;
using Vexal.UI;

/// <summary>
/// Automatic help that the player can switch on: the hero drinks and buys potions, empties the bag and revives. Most of it also works during
/// manual fights.
/// </summary>
public partial class SettingEffectMgr : SingletonMonobehaviour<SettingEffectMgr>
{
    /// <summary>All potions share one cooldown.</summary>
    const int PotionCooldownType = 1;
    const int MinFreeSlots = 4, DevourFunction = FuncIds.EquipDecompose, BagSoldMakeType = 3;
    /// <summary>
    /// Seconds between two checks of the hero's health and of his bag. After the third time a request without an answer counts as lost.
    /// </summary>
    const float HealthCheckSeconds = 1, BagCheckSeconds = 3, AnswerTimeout = 5;
    /// <summary>Seconds in which the player can revive the hero manually, before it happens automatically.</summary>
    const int AutoReviveDelay = 4;
    const byte ReviveWithCharm = 3, ReviveWithDiamonds = 2;
    const int RevivePriceIndex = 2;

    /// <summary>Store ids of potions, worst first.</summary>
    int[] shopIdlist = [];
    float secondTimer, halfSecondTimer, autoSellCoolTimer, autoDecomposeCoolTimer;
    /// <summary>
    /// Real time at which the hero last used a potion, and at which he last bought one. On a slow connection the answer takes longer than the time
    /// until the next check, which must not use or buy a second one.
    /// </summary>
    float m_PotionUsedAt = float.NegativeInfinity, m_PotionBoughtAt = float.NegativeInfinity;
    bool _isAutoHangUp;

    /// <summary>True while a request to devour or to sell is waiting for its answer. No second one is sent meanwhile.</summary>
    public bool isStartDecompose { get; set; }
    public bool isStartOneKeySell { get; set; }

    static PlayerDatas Data => PlayerDatas.Instance;
    static PackModel Bags => PackModel.Instance;
    static PlayerDeadModel Death => PlayerDeadModel.Instance;
    static StoreModel Store => StoreModel.Instance;
    static bool IsSwitchedOn(HangUpSetModel.HangUpAutoBoolType setting) => HangUpSetModel.Instance.GetBool(setting);

    protected override void OnCreated()
    {
        HeroBehaviour.OnStartHandupAI += OnStartHandupAI;
        HeroBehaviour.OnStopHandupAI += OnStopHandupAI;
        Death.playerDieEvent += OnPlayerDie;
        Death.CloseRebornWinEvent += StopRoutines;
        Store.RefreshBuyResultEvent += RefreshBuySuccess;
        Bags.RefreshDecomAttrAct += DecomposeSuccess;
        DTC0721_tagMakeItemAnswer.MakeItemAnswerEvent += OneKeySellSuccess;
    }

    /// <summary>Called at login, because the settings belong to the hero.</summary>
    public void Begin()
    {
        shopIdlist = ConfigParse.GetMultipleStr<int>(FuncConfigConfig.Get("AutoBuyDrug")?.Numerical1) ?? [];
        isStartDecompose = isStartOneKeySell = false;
        m_PotionUsedAt = m_PotionBoughtAt = float.NegativeInfinity;
    }

    /// <summary>True while auto-fight is on.</summary>
    public bool GetSettingEffect() => _isAutoHangUp;

    void OnStartHandupAI()
    {
        _isAutoHangUp = true;
        if (!IsPlayerChoosing) RefreshBagItem();
    }

    void OnStopHandupAI() => _isAutoHangUp = false;
    void DecomposeSuccess() => isStartDecompose = false;
    void OneKeySellSuccess(H0721_tagMakeItemAnswer answer) { if (answer.MakeType == BagSoldMakeType) isStartOneKeySell = false; }
    void RefreshBuySuccess(int shopId) { if (shopIdlist.Contains(shopId)) AutoDrugSetting(); }

    protected override void OnLateStep()
    {
        if (StageLoad.Instance.stageType != Stage.E_StageType.Dungeon) return;
        if (HasElapsed(ref halfSecondTimer, HealthCheckSeconds) && Data.hero is { ActorInfo.serverDie: false }) CheckHealth();
        if (isStartDecompose && HasElapsed(ref autoDecomposeCoolTimer, AnswerTimeout)) isStartDecompose = false;
        if (isStartOneKeySell && HasElapsed(ref autoSellCoolTimer, AnswerTimeout)) isStartOneKeySell = false;
        if (HasElapsed(ref secondTimer, BagCheckSeconds) && !IsPlayerChoosing) RefreshBagItem();
    }

    /// <summary>
    /// True while the player looks at his bag, a store or an item. He decides himself then what he keeps. A dialogue doesn't count, because it waits
    /// for room in the bag.
    /// </summary>
    static bool IsPlayerChoosing => WindowCenter.Instance is var windows
        && (windows.ExistAnyFullScreenOrMaskWin() || PlayerActivity.ReadSecondsLeft > 0 && !windows.IsInDialogue);

    static bool HasElapsed(ref float timer, float length)
    {
        if ((timer += Clocks.Step) < length) return false;
        timer = 0;
        return true;
    }

    void CheckHealth() { if (Bags.GetCooldown(PotionCooldownType) <= 0) AutoDrugSetting(); }

    /// <summary>
    /// True if the hero should drink a potion. Half percents are rounded to the even number. It is false until the server has sent the maximum
    /// health.
    /// </summary>
    internal static bool NeedsPotion(uint health, int maxHealth, float limit) =>
        maxHealth > 0 && limit >= Numbers.RoundInt(health * 100.0 / maxHealth, Rounding.HalfEven);

    /// <summary>If the hero's health is low, uses the best potion that his level allows, or buys one.</summary>
    public void AutoDrugSetting()
    {
        if (CrossServerUtility.IsCrossServerOneVsOne() || !NeedsPotion(Data.baseData.HP, Data.extersion.MaxHP, HangUpSetModel.Instance.GetHpSet()))
            return;
        if (Bags.GetSinglePack(PackType.Item) is not { } bag) return;
        for (int i = shopIdlist.Length - 1; i >= 0; i--)
        {
            if (StoreConfig.Get(shopIdlist[i]) is not { } goods || ItemConfig.Get(goods.ItemID) is not { } potion || potion.UseLV > Data.baseData.LV)
                continue;
            if (bag.GetItemsById(goods.ItemID, true) is [var ownedPotion, ..])
            {
                if (IsAnswerDue(m_PotionUsedAt)) return;
                m_PotionUsedAt = Clocks.Real;
                ItemOperateUtility.Instance.GotoUseItem(ownedPotion.guid);
                return;
            }
            if (!IsSwitchedOn(HangUpSetModel.HangUpAutoBoolType.isAutoBuyDrug) || bag.GetEmptyGridCount() < 1
                || !Store.MoneyIsEnough(goods.MoneyType, goods.MoneyNumber))
                continue;
            if (IsAnswerDue(m_PotionBoughtAt)) return;
            m_PotionBoughtAt = Clocks.Real;
            Store.SendBuyShopItem(goods, 1);
            return;
        }
    }

    static bool IsAnswerDue(float requestedAt) => Clocks.Real - requestedAt < AnswerTimeout;

    /// <summary>Sells or devours equipment when the bag is nearly full.</summary>
    public void RefreshBagItem()
    {
        var rules = ItemLogicUtility.Instance;
        if (Bags.GetSinglePack(PackType.Item) is not { } bag || bag.GetEmptyGridCount() > MinFreeSlots || !rules.isPackResetOk) return;
        if (IsSwitchedOn(HangUpSetModel.HangUpAutoBoolType.isAutoSell) && !isStartOneKeySell
            && rules.GetSellItemList() is { Count: > 0 } itemsToSell)
        {
            var names = itemsToSell.Select(static item => item.config?.ItemName).Distinct();
            SysNotifyMgr.Instance.ShowTip("Bag_Sold", itemsToSell.Count);
            SysNotifyMgr.Instance.ShowTip("Bag_SoldAlone", string.Join(", ", names));
            rules.OneKeySell(itemsToSell);
        }
        else if (IsSwitchedOn(HangUpSetModel.HangUpAutoBoolType.isAutoDevour) && !isStartDecompose && FuncOpen.Instance.IsFuncOpen(DevourFunction))
            Bags.SendEquipdevourQuest(true);
    }

    static bool IsDungeon() => MapConfig.Get(Data.baseData.MapID) is { MapFBType: not 0 };

    void OnPlayerDie()
    {
        // A defence turns auto-fight on, too, but not by the player's wish, so it must not cost him anything.
        if (HeroControl.IsAutoFighting(Data.hero) && IsSwitchedOn(HangUpSetModel.HangUpAutoBoolType.isAutoReborn) && Death.IsCanReborn
            && !IsDungeon())
            StartRoutine(PlayerReborn(Death.RebornConditions.ElementAtOrDefault(RevivePriceIndex)));
    }

    /// <param name="price">Diamonds for the revival. With 0 the price isn't known, and the hero doesn't pay with diamonds.</param>
    IEnumerator PlayerReborn(int price)
    {
        for (int left = AutoReviveDelay; left > 0; left--) yield return WaitingForSecondConst.WaitMS1000;
        if (!Death.playerIsDie) yield break;
        if (Death.IsRebornCoinsEnough()) Death.SendRebornQuest(ReviveWithCharm);
        else if (price > 0 && Data.baseData.diamond >= price) Death.SendRebornQuest(ReviveWithDiamonds);
    }
}

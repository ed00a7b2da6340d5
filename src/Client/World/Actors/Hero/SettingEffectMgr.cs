using System.Collections;
using Vexal.UI;

/// <summary>
/// Automatic help that the player can switch on: the hero drinks and buys potions, empties the bag and revives. While the player fights himself,
/// the hero only drinks the potions that he has.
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
    /// <summary>Seconds without an enemy after which a fight is over.</summary>
    const float FightEndSeconds = 3;
    /// <summary>
    /// Seconds after a fight in which the hero heals completely by himself. The fight counts as over only after the first, because this check runs
    /// before the one that notes the hero's enemy in each frame.
    /// </summary>
    const float FightOverSeconds = 0.2f, HealingSeconds = 30;
    /// <summary>Seconds in which the player can revive the hero manually, before it happens automatically.</summary>
    const int AutoReviveDelay = 4;
    const byte ReviveWithCharm = 3, ReviveWithDiamonds = 2;
    const int RevivePriceIndex = 2;
    /// <summary>
    /// While the player fights himself, the hero drinks only below this percentage of his health. The limit in the settings is for auto-fight.
    /// </summary>
    const float LowHealthPercent = 50;
    /// <summary>At this percentage a player who fights himself for the first time reads that the hero is going to drink.</summary>
    const float AnnouncedHealthPercent = 80;
    /// <summary>The hero spends at most this part of his copper on potions in an hour.</summary>
    const int PotionBudgetDivisor = 3;
    const float PotionBudgetSeconds = 3600;

    /// <summary>Store ids of potions, worst first.</summary>
    int[] shopIdlist = [];
    float secondTimer, halfSecondTimer, autoSellCoolTimer, autoDecomposeCoolTimer;
    /// <summary>
    /// Real time at which the hero last used a potion, and at which he last bought one. On a slow connection the answer takes longer than the time
    /// until the next check, which must not use or buy a second one.
    /// </summary>
    float m_PotionUsedAt = float.NegativeInfinity, m_PotionBoughtAt = float.NegativeInfinity;
    /// <summary>How many potions the hero has drunk by himself during auto-fight since the chat last said so.</summary>
    int m_UnreportedPotions;
    bool _isAutoHangUp;
    /// <summary>Copper that the hero has spent on potions in this hour, the real time at which the hour ends, and the id of this hero.</summary>
    long m_SpentOnPotions;
    float m_PotionHourEnd = float.NegativeInfinity;
    uint m_BudgetOwner;
    /// <summary>True if the player already knows that the bag is nearly full.</summary>
    bool m_HasShownBagHint;
    /// <summary>True if the player of this hero knows that the hero drinks potions by himself.</summary>
    bool m_HasAnnouncedPotions;

    /// <summary>True while a request to devour or to sell is waiting for its answer. No second one is sent meanwhile.</summary>
    public bool isStartDecompose { get; set; }
    public bool isStartOneKeySell { get; set; }

    static PlayerDatas Data => PlayerDatas.Instance;
    static PackModel Bags => PackModel.Instance;
    static PlayerDeadModel Death => PlayerDeadModel.Instance;
    static StoreModel Store => StoreModel.Instance;
    static bool IsSwitchedOn(HangUpSetModel.HangUpAutoBoolType setting) => HangUpSetModel.Instance.GetBool(setting);
    /// <summary>True while the player has left the hero to himself. Only then the hero may spend money or give items away.</summary>
    static bool IsHeroAlone => IsAutoFightOn && !PlayerActivity.IsPresent;
    /// <summary>True while the hero fights by himself because the player wants it or has gone.</summary>
    static bool IsAutoFightOn => PlayerActivity.IsAway || HeroControl.Instance.IsFightSwitchedOn && HeroControl.IsAutoFighting(Data.hero);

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
        m_UnreportedPotions = 0;
        m_HasAnnouncedPotions = false;
    }

    /// <summary>True while auto-fight is on.</summary>
    public bool GetSettingEffect() => _isAutoHangUp;

    void OnStartHandupAI()
    {
        _isAutoHangUp = true;
        if (IsHeroAlone) RefreshBagItem();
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
        // While the player looks at his bag or a store, he decides himself what he keeps.
        if (HasElapsed(ref secondTimer, BagCheckSeconds) && (!PlayerActivity.IsReading || PlayerActivity.IsAway)) CheckBag();
    }

    static bool HasElapsed(ref float timer, float length)
    {
        if ((timer += Clocks.Step) < length) return false;
        timer = 0;
        return true;
    }

    void CheckHealth()
    {
        if (m_UnreportedPotions > 0 && PlayerActivity.IsPresent && PlayerActivity.SecondsSinceFight > FightEndSeconds) ReportPotions();
        // After the announcement, the first potion waits for the next check.
        if (!IsAutoFightOn && TryAnnouncePotions()) return;
        if (Bags.GetCooldown(PotionCooldownType) <= 0) AutoDrugSetting();
    }

    /// <summary>Tells each player once that the hero drinks potions by himself, before it happens. True if he has just been told.</summary>
    bool TryAnnouncePotions()
    {
        if (m_HasAnnouncedPotions || !HangUpSetModel.Instance.DrinksInOwnFights || !IsInFight
            || !NeedsPotion(Data.baseData.HP, Data.extersion.MaxHP, AnnouncedHealthPercent)
            || !Potions.Any(static goods => Bags.GetItemCountByID(PackType.Item, goods.ItemID, true) > 0)) return false;
        m_HasAnnouncedPotions = true;
        return TryShowOnce("PotionsAnnounced", "Potions_Soon");
    }

    static bool IsInFight =>
        Data.hero is { } hero && (HeroControl.GetOpponent(hero) is not null || HeroControl.Instance.FindAttacker(hero) is not null);

    /// <summary>Shows a notice that each hero's player needs only once. False if he has seen it before.</summary>
    internal static bool TryShowOnce(string savedAs, string notice)
    {
        string key = $"{savedAs}{Data.PlayerId}";
        if (LocalSave.GetBool(key, false)) return false;
        LocalSave.SetBool(key, true);
        SysNotifyMgr.Instance.ShowTip(notice);
        return true;
    }

    /// <summary>The store's potions that the hero's level allows, best first.</summary>
    IEnumerable<StoreConfig> Potions => shopIdlist.Reverse().Select(StoreConfig.Get).OfType<StoreConfig>()
        .Where(static goods => ItemConfig.Get(goods.ItemID) is { } potion && potion.UseLV <= Data.baseData.LV);

    /// <summary>
    /// During auto-fight, one line after the fight says how many potions it has cost. A player who was away reads it when he returns.
    /// </summary>
    void ReportPotions()
    {
        int left = shopIdlist.Select(StoreConfig.Get).OfType<StoreConfig>().Select(static goods => goods.ItemID).Distinct()
            .Sum(static potion => Bags.GetItemCountByID(PackType.Item, potion, true));
        SysNotifyMgr.Instance.ShowTip("Potions_UsedInFight", m_UnreportedPotions, left, $"{HangUpSetModel.Instance.GetHpSet():0}%");
        m_UnreportedPotions = 0;
    }

    /// <summary>
    /// True if the hero should drink a potion. Half percents are rounded to the even number. It is false until the server has sent the maximum
    /// health.
    /// </summary>
    internal static bool NeedsPotion(uint health, int maxHealth, float limit) =>
        maxHealth > 0 && limit >= Numbers.RoundInt(health * 100.0 / maxHealth, Rounding.HalfEven);

    /// <summary>True if the hero's last enemy is gone and no other attacks him. He soon heals by himself then, and needs no potion.</summary>
    static bool IsFightWon =>
        PlayerActivity.SecondsSinceFight is > FightOverSeconds and < HealingSeconds && HeroControl.Instance.LastAttacker is null;

    /// <summary>
    /// If the hero's health is low, uses the best potion that his level allows. While he fights alone, he buys it if he has only weaker ones: they
    /// don't help much at a higher level, and the next potion has to wait some seconds.
    /// </summary>
    public void AutoDrugSetting()
    {
        float limit = HangUpSetModel.Instance.GetHpSet();
        if (!IsAutoFightOn) limit = HangUpSetModel.Instance.DrinksInOwnFights ? MathF.Min(limit, LowHealthPercent) : -1;
        if (CrossServerUtility.IsCrossServerOneVsOne() || !NeedsPotion(Data.baseData.HP, Data.extersion.MaxHP, limit)) return;
        if (IsFightWon || Bags.GetSinglePack(PackType.Item) is not { } bag) return;
        bool mayBuy = IsHeroAlone && IsSwitchedOn(HangUpSetModel.HangUpAutoBoolType.isAutoBuyDrug), hasRoom = bag.GetEmptyGridCount() > 0;
        foreach (var goods in Potions)
        {
            if (bag.GetItemsById(goods.ItemID, true) is [var potion, ..])
            {
                // The last one is replaced before he drinks it. Otherwise something else would take its place in a full bag.
                bool isLast = Bags.GetItemCountByID(PackType.Item, goods.ItemID, true) == 1;
                if (isLast && mayBuy && !IsAnswerDue(m_PotionBoughtAt) && IsWithinPotionBudget(goods)) BuyPotion(goods); else UsePotion(potion);
                return;
            }
            if (!mayBuy || !hasRoom || !IsWithinPotionBudget(goods)) continue;
            BuyPotion(goods);
            return;
        }
        if (!IsHeroAlone) ShowPotionHint();
    }

    void UsePotion(ItemModel potion)
    {
        if (IsAnswerDue(m_PotionUsedAt)) return;
        m_PotionUsedAt = Clocks.Real;
        if (IsAutoFightOn) m_UnreportedPotions++;
        else
        {
            // The chat has the details. The short line would cover the text of an open window.
            if (!MessageWin.IsCovered) SysNotifyMgr.Instance.ShowTip("Potions_Drunk", potion.itemId);
            SysNotifyMgr.Instance.ShowTip("Potions_Used", potion.itemId, Bags.GetItemCountByID(PackType.Item, (int)potion.itemId, true) - 1);
        }
        ItemOperateUtility.Instance.GotoUseItem(potion.guid);
    }

    /// <summary>True if the hero can pay the potion from what he may spend in an hour. What he earns meanwhile counts, too.</summary>
    bool IsWithinPotionBudget(StoreConfig goods)
    {
        if (Clocks.Real >= m_PotionHourEnd || m_BudgetOwner != Data.PlayerId)
            (m_BudgetOwner, m_SpentOnPotions, m_PotionHourEnd) = (Data.PlayerId, 0, Clocks.Real + PotionBudgetSeconds);
        long budget = ((long)UIHelper.GetMoneyCnt(Money.Copper) + m_SpentOnPotions) / PotionBudgetDivisor - m_SpentOnPotions;
        return goods.MoneyType == (int)Money.Copper && goods.MoneyNumber <= budget && Store.MoneyIsEnough(goods.MoneyType, goods.MoneyNumber);
    }

    void BuyPotion(StoreConfig goods)
    {
        if (IsAnswerDue(m_PotionBoughtAt)) return;
        m_PotionBoughtAt = Clocks.Real;
        m_SpentOnPotions += goods.MoneyNumber;
        Store.SendBuyShopItem(goods, 1);
    }

    /// <summary>Says once to each hero's player where there are potions, when he needs one in a fight.</summary>
    static void ShowPotionHint() { if (IsInFight) TryShowOnce("PotionHint", "Potions_None"); }

    static bool IsAnswerDue(float requestedAt) => Clocks.Real - requestedAt < AnswerTimeout;

    /// <summary>Empties the bag while the hero is alone. A player who is there does that himself, and is told once that it is nearly full.</summary>
    void CheckBag()
    {
        bool isNearlyFull = Bags.GetSinglePack(PackType.Item) is { } bag && bag.GetEmptyGridCount() <= MinFreeSlots;
        if (isNearlyFull && IsHeroAlone) RefreshBagItem();
        else if (isNearlyFull && !m_HasShownBagHint) SysNotifyMgr.Instance.ShowTip("Bag_NearlyFull");
        m_HasShownBagHint = isNearlyFull;
    }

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

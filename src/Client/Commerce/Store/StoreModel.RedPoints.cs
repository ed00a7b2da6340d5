using Vexal.UI;

// Red dots on store items. The items of the guild store have dots of their own.
public partial class StoreModel
{
    const int GuildRedpointId = 1070106, GuildGoodsBase = 22080000;
    /// <summary>Rules that decide when an item has a dot, numbered as in the settings.</summary>
    const int Free = 1, MustBuy = 2, PetsAndMounts = 3, Affordable = 4, GuildDaily = 6;
    const int PetItem = ItemTypes.PetUnlock, MountItem = ItemTypes.MountUnlock, MissingRecipeError = 1;

    public Redpoint storeFuncPoint { get; } = new(22);
    public Redpoint storeFunc1Point { get; } = new(22, 2201);
    public Redpoint storeFunc2Point { get; } = new(22, 2202);
    public Redpoint storeFunc3Point { get; } = new(22, 2203);
    public Redpoint storeFunc4Point { get; } = new(22, 2204);
    public Redpoint storeFunc5Point { get; } = new(22, 2205);
    public Redpoint storeFunc8Point { get; } = new(GuildRedpointId, 2208);
    public Redpoint fairyStoreRemindRedpoint { get; } = new(GuildRedpointId, 107010601);
    /// <summary>By store id.</summary>
    public Dictionary<int, Redpoint> shopRedDict { get; } = [];

    public Dictionary<int, List<int>> storeRedRuleDict => GeneralDefine.storeRedRules;

    void CreateRedpoints()
    {
        foreach (var good in storeTypeDict.GetValueOrDefault((int)StoreFunc.ToolStore) ?? [])
            shopRedDict[good.shopId] = new(2208, GuildGoodsBase + good.shopId);
    }

    public bool TryGetRedTypeByShopId(int shopId, out int type) => FindRule(GeneralDefine.storeRedRules, shopId, out type);
    public bool TryGetPushTypeByShopId(int shopId, out int type) => FindRule(GeneralDefine.storePushRules, shopId, out type);

    static bool FindRule(Dictionary<int, List<int>> rules, int shopId, out int type)
    {
        (type, var goods) = rules.FirstOrDefault(rule => rule.Value.Contains(shopId));
        return goods is not null;
    }

    void UpdateAllRedpoints()
    {
        UpdateMoneyRedpoints();
        UpdateMustBuyRedpoint();
        UpdatePetAndMountPutAwayRedpoint();
    }

    /// <summary>Updates all dots that depend on the hero's money.</summary>
    void UpdateMoneyRedpoints()
    {
        UpdateFreeShopRedpoint();
        UpdateCanBuyRedpoint();
        UpdateAlchemyStudyItemRedpoint();
        UpdateDailyRedpoinit();
    }

    public void UpdateFreeShopRedpoint() => UpdateRule(Free, good => !IsSellOut(good));
    public void UpdateCanBuyRedpoint() =>
        UpdateRule(Affordable, good => !IsSellOut(good) && MoneyIsEnough(good.storeConfig.MoneyType, good.storeConfig.MoneyNumber));
    public void UpdateMustBuyRedpoint() => UpdateRule(MustBuy, CheckIsMustBuy);

    public bool CheckIsMustBuy(StoreData good) => IsMustBuyDay && !IsSellOut(good);

    void UpdateRule(int rule, Func<StoreData, bool> isOn)
    {
        if (!IsStoreOpen) return;
        foreach (var good in GetGoodsOfRule(rule, showStoreTypeDict.Values.SelectMany(static goods => goods))) SetRedpoint(good.shopId, isOn(good));
    }

    static IEnumerable<StoreData> GetGoodsOfRule(int rule, IEnumerable<StoreData> goods) =>
        GeneralDefine.storeRedRules.TryGetValue(rule, out var shopIds) ? goods.Where(good => shopIds.Contains(good.shopId)).ToArray() : [];

    void SetRedpoint(int shopId, bool isOn)
    {
        if (shopRedDict.TryGetValue(shopId, out var point)) point.IsOn = isOn;
    }

    static bool IsPetOrMount(StoreData good) => ItemConfig.Get(good.storeConfig.ItemID) is { Type: PetItem or MountItem };

    /// <summary>Dots for pets and mounts that the hero can buy and hasn't looked at. A notice on the main screen offers them as well.</summary>
    public void UpdatePetAndMountPutAwayRedpoint()
    {
        if (!IsStoreOpen) return;
        foreach (var good in GetGoodsOfRule(PetsAndMounts, showStoreTypeDict.GetValueOrDefault((int)StoreFunc.BindStore) ?? []).Where(IsPetOrMount))
        {
            bool isAnnounced = LocalSave.HasKey(SeenKey(good.shopId)), soldOut = IsSellOut(good);
            if (!soldOut && !isAnnounced)
            {
                if (shopRedDict.ContainsKey(good.shopId)) LocalSave.SetBool(SeenKey(good.shopId), true);
                // The store shows it some levels before the hero can buy it.
                if (Hero.baseData.LV >= good.storeConfig.LV) SetPetAndMountPushData(good.shopId);
            }
            SetRedpoint(good.shopId, !soldOut && (!isAnnounced || LocalSave.GetBool(SeenKey(good.shopId))));
        }
    }

    /// <summary>Dots for daily items of the guild store that the hero can buy.</summary>
    public void UpdateDailyRedpoinit()
    {
        foreach (int id in GeneralDefine.storeRedRules.GetValueOrDefault(GuildDaily) ?? [])
            SetRedpoint(id, GetStoreData(id) is { storeConfig.ShopType: (int)StoreFunc.ToolStore } good && IsForGuild(good)
                && IsRequireDailyRedRemind(id));
    }

    bool IsForGuild(StoreData good)
    {
        var row = good.storeConfig;
        return !IsSellOut(good) && Hero.fairyData.fairy is { } guild && guild.FamilyLV >= row.LimitValue
            && (row.VIPLV is not [var vipLevel, ..] || Hero.baseData.VIPLv >= vipLevel) && MoneyIsEnough(row.MoneyType, row.MoneyNumber);
    }

    public void UpdateAlchemyStudyItemRedpoint() { foreach (int type in GeneralDefine.storeRecipes.Keys) UpdateAlchemyStudyItemRedpoint(type); }

    /// <summary>Dots for recipes that the hero could learn after buying them.</summary>
    public void UpdateAlchemyStudyItemRedpoint(int shopType)
    {
        if (!GeneralDefine.storeRecipes.TryGetValue(shopType, out var recipes)
            || showStoreTypeDict.GetValueOrDefault(shopType) is not { Count: > 0 } shown) return;
        foreach (int id in recipes) SetRedpoint(id, IsStoreOpen && shown.Find(good => good.shopId == id) is { } good && CanStudy(good));
    }

    bool CanStudy(StoreData good)
    {
        var row = good.storeConfig;
        return (StoreFunc)row.ShopType switch
        {
            StoreFunc.ToolStore => IsForGuild(good),
            StoreFunc.IntegralStore => !IsSellOut(good) && MoneyIsEnough(row.MoneyType, row.MoneyNumber),
            _ => false,
        } && IsSatisfyStudyAlchemy(row.ItemID);
    }

    public bool IsSatisfyStudyAlchemy(int itemId)
    {
        var alchemy = AlchemyModel.Instance;
        return alchemy.TryGetAlchemyByStudyMaterial(itemId, out int recipe) && !alchemy.IsGraspRecipe(recipe)
            && !alchemy.TryLearn(recipe, out int error) && error == MissingRecipeError;
    }

    /// <summary>Clears the dot of an item that the player has looked at.</summary>
    public void CloseRedPoint(StoreConfig storeConfig)
    {
        ClearMustBuyRedpoint(storeConfig);
        ClearPetAndMountRedpoint(storeConfig);
    }

    public void ClearMustBuyRedpoint(StoreConfig storeConfig)
    {
        if (!shopRedDict.ContainsKey(storeConfig.ID) || !TryGetRedTypeByShopId(storeConfig.ID, out int rule) || rule is not (Free or MustBuy)) return;
        SetRedpoint(storeConfig.ID, false);
        if (rule == MustBuy) IsMustBuyDay = false;
    }

    public void ClearPetAndMountRedpoint(StoreConfig storeConfig)
    {
        if (GetStoreData(storeConfig.ID) is not { } good || !IsPetOrMount(good)
            || shopRedDict.GetValueOrDefault(good.shopId) is not { state: RedPointState.Simple }) return;
        SetRedpoint(good.shopId, false);
        LocalSave.SetBool(SeenKey(good.shopId), false);
    }

    /// <summary>When the player leaves the store page with pets and mounts, their dots are cleared.</summary>
    public void CloseAllRedpoint(StoreFunc storeFunc)
    {
        if (storeFunc == StoreFunc.GrowStrongerStore || storeFuncType != StoreFunc.GrowStrongerStore) return;
        foreach (int id in shopRedDict.Keys.ToArray()) if (StoreConfig.Get(id) is { } row) ClearPetAndMountRedpoint(row);
    }

    string SeenKey(int shopId) => $"{Hero.baseData.PlayerID}ShopId{shopId}";
}

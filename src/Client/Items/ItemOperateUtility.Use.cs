using Vexal.UI;

// Using items.
public partial class ItemOperateUtility
{
    internal const int SlotKeyItem = 951;
    const int RenameItem = 953, DuelTicket = 1506;
    const int RecipeType = ItemTypes.Recipe, ChestType = ItemTypes.Chest, FashionType = 83, GuildEffect = 209, OfflineTimeEffect = 3106,
        Alchemy = FuncIds.Alchemy;
    const int UsableByLevel = 0, NoLimit = 0, LimitReached = 1, NoSuchItem = 999;

    /// <summary>The item that the player used last.</summary>
    public ItemModel? useItemModel { get; internal set; }

    /// <param name="error">0: can be used. 1: a limit is reached. 999: the item doesn't exist.</param>
    public bool CanUseItem(string guid, int useCnt, out int error)
    {
        error = NoSuchItem;
        if (Packs.GetItemByGuid(guid) is not { config: { } row }) return false;
        int left = Packs.GetUsesLeft(row);
        error = left > 0 && left >= useCnt ? NoLimit : LimitReached;
        return error == NoLimit;
    }

    /// <param name="extra">Additional number for some items, e.g. the selected option or the target.</param>
    public void UseItem(string guid, int useCnt = 1, int extra = 0)
    {
        if (CanUseItem(guid, useCnt, out int error)) UseItemMainServer(guid, useCnt, extra);
        // Some items have a limit for each day, others one for all time.
        else if (error == LimitReached && Packs.GetItemByGuid(guid)?.config is { } row)
            Tip(row.MaxSkillCnt > 0 ? "EverydayUseLimit" : "Item_LimitTotal", row.ID);
    }

    public void UseItemMainServer(string guid, int useCnt, int extra) => Rules.RunWhenSorted(guid, item =>
    {
        Send(new CA323_tagCMUseItems { ItemIndex = (byte)item.gridIndex, UseCnt = (ushort)useCnt, ExData = (uint)extra });
    });

    [PublicApi] public void UseItemCrossServer(string guid)
    {
        if (Packs.GetItemByGuid(guid) is { } item) GameNetSystem.Instance.SendToCrossServer(new CC107_tagCMCrossUseItem { ItemID = item.itemId });
    }

    /// <summary>Opens the window that asks how many of the item to use. Returns false if it isn't needed.</summary>
    internal bool TryAskHowMany(ItemModel item)
    {
        if (item.config is not { BatchUse: not 0 }) return false;
        Packs.IsReachUseLimit(item.guid, out ulong usable);
        if (usable <= 1) return false;
        BatchUseModel.Instance.SetBatchModel(item.guid);
        Open("BatchWin");
        return true;
    }

    /// <summary>Uses the item, or opens the window in which it is used.</summary>
    public void GotoUseItem(string guid)
    {
        useItemModel = Packs.GetItemByGuid(guid);
        if (useItemModel is not { config: { } row } item) return;
        if (row.Type == FashionType) GetModel<FashionDressModel>().jumpFashionDress = row.EffectValueA1;
        if (row.ID == DuelTicket && !GetModel<CrossServerOneVsOneModel>().TryGetBuyMatchTimes("CrossMatching26")) return;
        if (Rules.IsSpiritWeapon(row.ID))
        {
            if (EquipPlaceMapConfig.TryGetServerPlace(row.LV, row.EquipPlace, out int place)) PutOnEquip(place, guid);
        }
        else if (Rules.IsThanksItem(row.ID)) Send(new CB014_tagCGUseAssistThanksGift { ItemID = item.itemId, IsPreview = 1 });
        else if (row.Type == RecipeType) OpenRecipe(row.ID);
        else if (row.Type == ChestType) GetModel<BoxGetItemModel>().SetModel(guid, row.ID);
        else if (row.ID == SlotKeyItem) UnlockSlots();
        else if (Packs.CheckIsDrugById(row.ID)) OpenElixirs(row.ID);
        else if (GetModel<ItemTipsModel>().jumpAndUseTypes.Contains(row.Type))
        {
            if (CheckUseCondition(item) && CanUseItem(guid, 1, out _) && row.Jump != 0) JumpTo((JumpUIType)row.Jump);
        }
        else if (row.Jump != 0) JumpTo((JumpUIType)row.Jump);
        else CheckUseCondition(item);
    }

    static void OpenRecipe(int item)
    {
        var alchemy = GetModel<AlchemyModel>();
        if (!FuncOpen.Instance.IsFuncOpen(Alchemy)) { FuncOpen.Instance.ProcessorFuncErrorTip(Alchemy); return; }
        if (!alchemy.TryGetAlchemyByStudyMaterial(item, out int recipe) || AlchemyConfig.Get(recipe) is not { } row) return;
        if (alchemy.IsStoveAlcheming(row.AlchemType, out _)) { Tip("AlchemyStudyJumpError_1"); return; }
        if (alchemy.IsGraspRecipe(recipe)) { Tip("AlchemyStudyJumpError_2"); return; }
        alchemy.jumpAlchemy = recipe;
        JumpTo(row.AlchemType == 1 ? JumpUIType.AlchemyNormal : JumpUIType.AlchemyFairy);
    }

    void OpenElixirs(int item)
    {
        if (!CheckItemUselimit(item)) return;
        if (AttrFruitConfig.Get(item)?.drugType is 1) JumpTo(JumpUIType.UseNormalDrug);
        if (AttrFruitConfig.Get(item)?.drugType is 2) JumpTo(JumpUIType.UseFairyDrug);
    }

    void UnlockSlots()
    {
        if (Packs.GetSinglePack(PackType.Item) is not { unlockedGridCount: var open }) return;
        int slotCount = GetExtendGridCnt(open - GeneralDefine.initBagGridCount, 0, 0);
        if (slotCount > 0) Packs.UnLockPackGrid(open + slotCount, PackType.Item);
    }

    /// <summary>How many slots the owned keys can unlock. At least one, unless all are unlocked.</summary>
    /// <param name="startLockIndex">How many slots that cost keys are already unlocked.</param>
    public int GetExtendGridCnt(int startLockIndex, int needTool, int extendCnt)
    {
        int locked = GeneralDefine.maxBagGridCount - (Packs.GetSinglePack(PackType.Item)?.unlockedGridCount ?? 0);
        int owned = useItemModel is { } key ? Packs.GetItemCountByID(PackType.Item, (int)key.itemId, true) : 0;
        for (; extendCnt < locked; extendCnt++)
        {
            needTool += ItemLogicUtility.GetSlotPrice(++startLockIndex);
            if (needTool > owned) break;
        }
        return Math.Max(Math.Min(Math.Max(extendCnt, 1), locked), 0);
    }

    /// <summary>True if the hero's level and realm are high enough. Otherwise a notice says what is missing.</summary>
    public bool CheckItemUselimit(int itemId)
    {
        if (ItemConfig.Get(itemId) is not { } row) return false;
        foreach (int condition in row.UseCondiType ?? [])
        {
            if (condition == NeedsRealm) return CheckPutOnRealm(itemId);
            if (condition != UsableByLevel || Hero.LV >= row.UseLV) continue;
            ServerTipDetails.DisplayNormalTip(Language.Get("MakeUseItem101", row.UseLV));
            return false;
        }
        return true;
    }

    /// <summary>Uses the item if all conditions are met. Returns true if it was used or if a window has opened for it.</summary>
    public bool CheckUseCondition(ItemModel item)
    {
        if (item.config is not { } row || !CheckItemUselimit(row.ID)) return false;
        bool isGuildName = row.ID == GetModel<FairyModel>().changeFairyNameItem;
        if ((row.Effect1 == GuildEffect || isGuildName) && !PlayerDatas.Instance.fairyData.HasFairy) { Tip("jiazu_kestuvo_0"); return false; }
        if (row.Effect1 == OfflineTimeEffect)
        {
            if (GetOfflineMaxNum(item) > 1)
            {
                BatchUseModel.Instance.SetOfflineUseModel(item.guid);
                Open("OfflineHangUpUseWin");
                return true;
            }
            if (CheckIsMaxOfflineTime(1, item)) return false;
            UseItem(item.guid);
            return true;
        }
        if (row.ID == GetModel<DogzModel>().AddAssistItem) { GetModel<DogzModel>().MakeUseAddAssistNum(); return true; }
        if (isGuildName) { Open("FamilyChangeNameWin"); return true; }
        if (TryAskHowMany(item)) return true;
        if (row.ID == RenameItem) { Open("RoleRenameWin"); return true; }
        if (KnapsackTimeCDMgr.Instance.GetItemCoolById(item.guid)?.GetRemainTime() > 0) return false;
        UseItem(item.guid);
        return true;
    }

    /// <summary>True if the item isn't used right now: either the offline time is full, or the player is asked whether to lose the excess.</summary>
    public bool CheckIsMaxOfflineTime(int useNum, ItemModel item)
    {
        var (owned, maximum) = (HangUpSetModel.Instance.offlinePluginTime, HangUpSetModel.Instance.maxOfflinePluginTime);
        if (maximum - owned < 1) { Tip("OfflinePluginTime"); return true; }
        if (owned + (long)(item.config?.EffectValueA1 ?? 0) * useNum <= maximum) return false;
        ConfirmCancel.ShowPopConfirm(Language.Get("OfflinePluginTime102"), Language.Get("OfflinePluginTime101"),
            isYes => { if (isYes) UseItem(item.guid, useNum); });
        return true;
    }

    /// <summary>How many items fill up the offline time.</summary>
    public int GetOfflineMaxNum(ItemModel item)
    {
        int missingTime = HangUpSetModel.Instance.maxOfflinePluginTime - HangUpSetModel.Instance.offlinePluginTime;
        if (missingTime < 1 || item.config is not { EffectValueA1: > 0 and var each }) return 0;
        return Math.Min((missingTime + each - 1) / each, item.count);
    }
}

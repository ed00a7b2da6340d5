namespace Vexal.UI;

// Sends crafting requests and opens the window at a recipe.
public partial class ComposeWinModel
{
    internal const int FullRate = 10000;
    const int MaxTimes = 99, CopperItem = 2100;

    /// <summary>Optional item that raises the success rate: its id, its count, and the increase in hundredths of a percent.</summary>
    public static (int Item, int Count, int More)? GetRateBoost(ItemCompoundConfig recipe) =>
        recipe.successRateIncrease is [var item, var count, var more, ..] ? (item, count, more) : null;

    /// <summary>Checks the requirements, asks for confirmation if something valuable would be lost, and sends the request.</summary>
    public void SendComposeRequest(ItemCompoundConfig recipe, int times, bool withBoost)
    {
        var picks = SelectEquipModel.Instance;
        if (IsTrailerByLevel(recipe)) { ServerTipDetails.DisplayNormalTip(Language.Get("FuncOpenLv", recipe.levelNeed)); return; }
        if (!IsEnoughUnfixedMat(recipe)) { ServerTipDetails.DisplayNormalTip(Language.Get("Compose101")); return; }
        int missingItem = recipe.itemID.Zip(recipe.itemCount).FirstOrDefault(static one => GetOwnedCount(one.First) < one.Second).First;
        if (missingItem != 0) { ItemTipUtility.Show(missingItem); return; }
        if (!IsEnoughMoney(recipe)) { ItemTipUtility.Show(CopperItem); return; }
        Confirm([.. GetWarnings(recipe, times, withBoost, picks)], () =>
        {
            // The player may select something else while the request waits.
            string[] selected = [.. picks.GetHaveUnfixedSelectItem().Select(static item => item.guid)];
            string[] extras = [.. picks.GetHaveAddSelectItem().Select(static item => item.guid)];
            ItemLogicUtility.Instance.RunWhenSorted(() => Send(recipe, times, withBoost, selected, extras));
        });
    }

    /// <summary>Asks the questions one after the other. If the player declines one, nothing is sent.</summary>
    static void Confirm(string[] questions, Action onConfirmed)
    {
        if (questions is not [var first, .. var others]) { onConfirmed(); return; }
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), first, yes => { if (yes) Confirm(others, onConfirmed); });
    }

    static IEnumerable<string> GetWarnings(ItemCompoundConfig recipe, int times, bool withBoost, SelectEquipModel picks)
    {
        var made = ItemConfig.Get(recipe.makeID[0])?.ItemName;
        if (times > 1)
        {
            yield return Language.Get(recipe.money > 0 ? "Compose_AllPaid" : "Compose107", times, made, (long)recipe.money * times);
            yield break;
        }
        int rate = recipe.successRate + (withBoost && GetRateBoost(recipe) is var (_, _, more) ? more : 0);
        if (recipe.successUpper > 0 && rate < recipe.successUpper) yield return Language.Get("ComposeSucRate", rate / 100f);
        if (picks.GetHaveUnfixedSelectItem().Min(SelectEquipModel.GetSecondsLeft) is { } left)
            yield return Language.Get("Compose111", SelectEquipModel.SecondsToHM(left), made);
        else if (rate < FullRate && IsEatHaveRefineMat(picks)) yield return Language.Get("Compose108");
    }

    /// <summary>True if refined wings are among the selected material. Their refinement is lost if it fails.</summary>
    static bool IsEatHaveRefineMat(SelectEquipModel picks) =>
        picks.GetHaveUnfixedSelectItem().Any(static item => item.GetUseData(ItemUseDataKey.wingProgressValue) is [> 0, ..]);

    static void Send(ItemCompoundConfig recipe, int times, bool withBoost, string[] selected, string[] extras)
    {
        static byte[] GetSlots(string[] guids) =>
            [.. guids.Select(Packs.GetItemByGuid).OfType<ItemModel>().Select(static item => (byte)item.gridIndex)];
        static byte[] FindSlots(int item, int count) =>
            [.. (Packs.GetSinglePack(GetPackType(item))?.GetItemIndexsAppointedCount(item, count, true) ?? []).Select(static grid => (byte)grid)];
        byte[] fixedSlots = [.. recipe.itemID.SelectMany((item, i) => FindSlots(item, recipe.itemCount[i] * times))];
        byte[] selectedSlots = GetSlots(selected), extraSlots = GetSlots(extras);
        byte[] boostSlots = withBoost && GetRateBoost(recipe) is var (item, count, _) ? FindSlots(item, count) : [];
        GameNetSystem.Instance.SendInfo(new CA303_tagCMItemCompound
        {
            ID = (uint)recipe.id, CompoundCnt = (ushort)times,
            UnfixedItemIndexCnt = (byte)selectedSlots.Length, UnfixedItemIndex = selectedSlots,
            FixedItemIndexCnt = (byte)fixedSlots.Length, FixedItemIndex = fixedSlots,
            AddonsItemIndexCnt = (byte)extraSlots.Length, AddonsItemIndex = extraSlots, AddonsItemCount = [.. extraSlots.Select(static _ => (byte)1)],
            RateIncreaseItemIndexCnt = (byte)boostSlots.Length, RateIncreaseItemIndex = boostSlots,
        });
    }

    ItemCompoundConfig? FindRecipe(int itemId) =>
        ItemConfig.Get(itemId)?.JumpComposeCondi is [var first, var second, var third, ..]
            && TryGetThirdTypeData(first, second, third, out var recipe) ? recipe : null;

    /// <summary>True if the hero can use the item in a recipe. Shows no notice.</summary>
    public bool CanCompose(int itemId) => FindRecipe(itemId) is { } recipe && !IsTrailerByLevel(recipe);

    /// <summary>Prepares a link to the recipe that uses the item. If the hero's level is too low, a notice says so.</summary>
    public bool CheckComposeItemById(int itemId, out int jumpId)
    {
        const int FirstJump = 16, TabCount = 5;
        jumpId = 0;
        if (FindRecipe(itemId) is not { } recipe || !IsReady(recipe)) return false;
        if (recipe.firstType is >= 1 and <= TabCount) jumpId = recipe.firstType + FirstJump;
        (secondType, thirdType) = (recipe.secondType, recipe.thirdType);
        return true;
    }

    static bool IsReady(ItemCompoundConfig recipe)
    {
        if (!IsTrailerByLevel(recipe)) return true;
        SysNotifyMgr.Instance.ShowTip("TicketComposeUnlock", recipe.levelNeed, recipe.secondTypeName);
        return false;
    }

    public bool CheckIsComposeByType(int first, int second, int third) =>
        TryGetThirdTypeData(first, second, third, out var recipe) && IsReady(recipe);

    public void SetJumpToModel(int first, int second, int third)
    {
        (secondType, thirdType) = (second, third);
        if (TryGetThirdTypeData(first, second, third, out _)) return;
        SysNotifyMgr.Instance.ShowTip("FuncLimit_Level");
        ResetJumpToModel();
    }

    /// <summary>Resets the requested recipe once the window is open.</summary>
    public void ResetJumpToModel() => (secondType, thirdType, AchievementGoto.guideAchievementId) = (0, 0, 0);
}

namespace PracticeWorld.Features;

/// <summary>
/// Makes items from other items by recipe. Requests name slots of the bag; the items there are looked up. If an attempt fails, the hero gets all
/// materials back by mail, but not the money. The third attempt in a row always succeeds.
/// </summary>
sealed class Composing : Feature
{
    const int Function = FuncIds.Composing, FullRate = 10000, GuaranteedAttempt = 3, MaxAtOnce = 99;

    ComposeExtras? extras;

    /// <summary>Failed attempts in a row, by recipe.</summary>
    sealed class HeroData { public Dictionary<int, int> Failed = []; }

    void Answer(Hero hero, CA303_tagCMItemCompound request)
    {
        if (ServerTables<ItemCompoundConfig>.Get((int)request.ID) is not { makeID.Length: > 0 } recipe || !Functions.IsOpen(hero, Function)
            || hero.Level < recipe.levelNeed) return;
        int times = recipe.unfixedItemCount > 0 ? 1 : Math.Clamp((int)request.CompoundCnt, 1, MaxAtOnce);
        var bag = Packs.GetPack(hero, PackType.Item);
        int[] FindSlots(byte[]? slots, int limit, Func<ItemStack, bool> accepts) => [.. (slots ?? []).Select(static slot => (int)slot).Distinct()
            .Where(slot => bag.TryGetValue(slot, out var piece) && accepts(piece) && !(piece.Ends < Clocks.Now)).Take(limit)];
        int[] chosenSlots = FindSlots(request.UnfixedItemIndex, recipe.unfixedItemCount, piece => recipe.unfixedItemID.Contains(piece.Item));
        if (chosenSlots.Length < recipe.unfixedItemCount) return;
        extras ??= new(static key => ServerTables<FuncConfigConfig>.Get(key));
        chosenSlots = [.. chosenSlots.Union(FindSlots(request.AddonsItemIndex, recipe.addonsCountMax, piece => extras.Accepts(piece.Row)))];
        ItemStack[] used = [.. chosenSlots.Select(slot => bag[slot])];
        Gift[] fixedMaterials = [.. recipe.itemID.Select((item, i) => new Gift(item, recipe.itemCount[i] * times))];
        Gift[] rateItems = request.RateIncreaseItemIndexCnt > 0 && recipe.successRateIncrease is [var rateItem, var count, ..]
            && Packs.Count(hero, rateItem) >= count
            ? [new(rateItem, count)] : [];
        // The chosen pieces may be of a kind that the recipe needs anyway, so they are not counted twice.
        if (fixedMaterials.Concat(rateItems).GroupBy(static one => one.Item)
            .Any(kind => Packs.Count(hero, kind.Key) - used.Count(one => one.Item == kind.Key) < kind.Sum(static one => one.Count))) return;
        if (recipe.money > 0 && !World.Get<Wallet>().Pay(hero, Money.Copper, (uint)(recipe.money * times))) return;

        // Taking a piece changes its stack, so the pieces for the mail are copied before.
        ItemStack[] returned = Array.ConvertAll(used, CopyPiece);
        int product = recipe.makeID[Chance.Int(0, recipe.makeID.Length)];
        var upgraded = Wings.CreateFromOld(used, product) ?? DivineBeasts.CreateFromOld(hero, fixedMaterials, product);
        foreach (int slot in chosenSlots) Packs.TakeFromSlot(hero, PackType.Item, slot, 1);
        foreach (var gift in fixedMaterials.Concat(rateItems)) World.Get<Packs>().TryTake(hero, gift.Item, gift.Count);
        bool isSuccess = RollSuccess(hero, recipe, rateItems.Length > 0 ? recipe.successRateIncrease[2] : 0);
        if (isSuccess)
        {
            bool isUpgraded = upgraded is not null && World.Get<Packs>().TryAdd(hero, product, template: upgraded);
            World.Get<Mail>().GiveOrMail(hero, product, isUpgraded ? times - 1 : times);
            World.ReportActivity(hero, HeroActivity.Composed, times, product);
        }
        else
            World.Get<Mail>().SendItems(hero, "Compose_Safe", returned, [.. fixedMaterials, .. rateItems],
                ServerTables<ItemConfig>.Get(product)?.ItemName ?? "");
        hero.Send(new HA814_tagMCMakeItemAnswer { MakeType = (byte)MakeType.ItemCompound, Result = isSuccess ? (byte)1
            : (byte)0, MakeItemID = (uint)product });
    }

    /// <summary>One piece of the stack with all its data, so that the player can still auction it. The last piece is the stack itself.</summary>
    static ItemStack CopyPiece(ItemStack stack)
    {
        var piece = new ItemStack { Item = stack.Item, Data = stack.Data, CanBeAuctioned = stack.CanBeAuctioned, Ends = stack.Ends };
        if (stack.Count == 1) piece.Guid = stack.Guid;
        return piece;
    }

    static bool RollSuccess(Hero hero, ItemCompoundConfig recipe, int extraRate)
    {
        var failed = hero.Saved<HeroData>().Failed;
        int failures = failed.GetValueOrDefault(recipe.id);
        bool isSuccess = failures + 1 >= GuaranteedAttempt || Chance.Int(0, FullRate) < recipe.successRate + extraRate;
        failed[recipe.id] = isSuccess ? 0 : failures + 1;
        return isSuccess;
    }
}

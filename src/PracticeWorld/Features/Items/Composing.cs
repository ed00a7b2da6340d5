namespace PracticeWorld.Features;

/// <summary>
/// Makes items from other items by recipe. Requests name places in the bag; the items there are looked up. If it fails, all materials except the
/// money are sent back by mail. The third attempt in a row always succeeds.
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
        int[] FindGrids(byte[]? grids, int limit, Func<ItemStack, bool> accepts) => [.. (grids ?? []).Select(static grid => (int)grid).Distinct()
            .Where(grid => bag.TryGetValue(grid, out var piece) && accepts(piece) && !(piece.Ends < Clocks.Device)).Take(limit)];
        int[] chosen = FindGrids(request.UnfixedItemIndex, recipe.unfixedItemCount, piece => recipe.unfixedItemID.Contains(piece.Item));
        if (chosen.Length < recipe.unfixedItemCount) return;
        extras ??= new(static key => ServerTables<FuncConfigConfig>.Get(key));
        chosen = [.. chosen.Union(FindGrids(request.AddonsItemIndex, recipe.addonsCountMax, piece => extras.Accepts(piece.Row)))];
        ItemStack[] used = [.. chosen.Select(grid => bag[grid])];
        Gift[] always = [.. recipe.itemID.Select((item, i) => new Gift(item, recipe.itemCount[i] * times))];
        Gift[] help = request.RateIncreaseItemIndexCnt > 0 && recipe.successRateIncrease is [var aid, var count, ..]
            && Packs.Count(hero, aid) >= count
            ? [new(aid, count)] : [];
        // The chosen pieces may be of a kind that the recipe needs anyway, so they are not counted twice.
        if (always.Concat(help).GroupBy(static one => one.Item)
            .Any(kind => Packs.Count(hero, kind.Key) - used.Count(one => one.Item == kind.Key) < kind.Sum(static one => one.Count))) return;
        if (recipe.money > 0 && !World.Get<Wallet>().Pay(hero, Money.Copper, (uint)(recipe.money * times))) return;

        // Taking a piece changes its stack, so the pieces for the mail are copied before.
        ItemStack[] returned = Array.ConvertAll(used, CopyPiece);
        foreach (int grid in chosen) Packs.TakeFromPlace(hero, PackType.Item, grid, 1);
        foreach (var gift in always.Concat(help)) World.Get<Packs>().TryTake(hero, gift.Item, gift.Count);
        int made = recipe.makeID[Chance.Int(0, recipe.makeID.Length)];
        bool holds = RollSuccess(hero, recipe, help.Length > 0 ? recipe.successRateIncrease[2] : 0);
        if (holds)
        {
            if (Wings.MakeFrom(used, made) is not { } wings || !World.Get<Packs>().TryAdd(hero, made, like: wings))
                World.Get<Mail>().GiveOrMail(hero, made, times);
            World.ReportActivity(hero, HeroActivity.Composed, times, made);
        }
        else World.Get<Mail>().SendItems(hero, "Compose_Safe", returned, [.. always, .. help], ServerTables<ItemConfig>.Get(made)?.ItemName ?? "");
        hero.Send(new HA814_tagMCMakeItemAnswer { MakeType = (byte)MakeType.ItemCompound, Result = holds ? (byte)1
            : (byte)0, MakeItemID = (uint)made });
    }

    /// <summary>One piece of the stack with all its data, so that the player can still auction it. The last piece is the stack itself.</summary>
    static ItemStack CopyPiece(ItemStack stack)
    {
        var piece = new ItemStack { Item = stack.Item, Data = stack.Data, Auctioned = stack.Auctioned, Ends = stack.Ends };
        if (stack.Count == 1) piece.Guid = stack.Guid;
        return piece;
    }

    static bool RollSuccess(Hero hero, ItemCompoundConfig recipe, int more)
    {
        var failed = hero.Saved<HeroData>().Failed;
        int before = failed.GetValueOrDefault(recipe.id);
        bool holds = before + 1 >= GuaranteedAttempt || Chance.Int(0, FullRate) < recipe.successRate + more;
        failed[recipe.id] = holds ? 0 : before + 1;
        return holds;
    }
}

namespace PracticeWorld.Features;

// Requests of players for their packs. The items in the given slots are always looked up.
public sealed partial class Packs
{
    const int LastSetSlot = 12;

    static bool TryGetStack(Hero hero, PackType pack, int slot, out ItemStack stack) => GetPack(hero, pack).TryGetValue(slot, out stack!);
    static bool IsValidSlot(Hero hero, PackType pack, int slot) => slot >= 0 && slot < GetSize(hero, pack);

    /// <summary>The slot in which a piece is worn; below 0 if it can't be worn.</summary>
    internal static int GetEquipSlot(ItemConfig row)
    {
        if (row.EquipPlace == 0) return -1;
        // Each equipment set has twelve slots of its own. Wings, guards and similar pieces have one slot for all sets.
        int set = row.EquipPlace <= LastSetSlot ? row.LV : 0;
        return ServerTables<EquipPlaceMapConfig>.All.FirstOrDefault(one => one.LV == set && one.EquipPlace == row.EquipPlace)?.PackIndex ?? -1;
    }

    void Answer(Hero hero, C0703_tagCEquipItem request)
    {
        if (!TryGetStack(hero, PackType.Item, request.ItemIndex, out var piece) || GetEquipSlot(piece.Row) is not (>= 0 and var slot)) return;
        if (piece.Row.JobLimit != 0 && piece.Row.JobLimit != hero.Job || piece.Ends < Clocks.Now) return;
        if (piece.Row.UseLV > hero.Level) { Notices.Send(hero, "Wear_Later", $"{piece.Row.UseLV}"); return; }
        var (equipped, bag) = (GetPack(hero, PackType.Equip), GetPack(hero, PackType.Item));
        equipped.TryGetValue(slot, out var oldPiece);
        (equipped[slot], piece.CanBeAuctioned) = (piece, false);
        if (oldPiece is null) bag.Remove(request.ItemIndex); else bag[request.ItemIndex] = oldPiece;
        SendSlot(hero, PackType.Equip, slot);
        SendSlot(hero, PackType.Item, request.ItemIndex);
        OnEquipmentChanged(hero);
    }

    void Answer(Hero hero, C0704_tagCUnEquipItem request)
    {
        // Mounts and fashion never go into the bag; other features manage them.
        if (!TryGetStack(hero, PackType.Equip, request.EquipIndex, out var piece) || (RoleEquipType)piece.Row.EquipPlace is RoleEquipType.Mount
            or RoleEquipType.FashionWeapon or RoleEquipType.FashionClothes or RoleEquipType.FashionWeapon2) return;
        if (TakeOff(hero, request.EquipIndex, request.PackIndex) < 0) Notices.Send(hero, "BagFull");
    }

    /// <summary>Puts a worn piece into the bag, into the wanted slot if it is free. Returns its slot there; -1 if the bag is full.</summary>
    internal int TakeOff(Hero hero, int equipSlot, int wanted = -1)
    {
        var (worn, bag) = (GetPack(hero, PackType.Equip), GetPack(hero, PackType.Item));
        int slot = IsValidSlot(hero, PackType.Item, wanted) && !bag.ContainsKey(wanted) ? wanted : FindFreeSlot(hero, PackType.Item);
        if (slot < 0 || !worn.Remove(equipSlot, out var piece)) return -1;
        bag[slot] = piece;
        SendSlot(hero, PackType.Item, slot);
        SendSlot(hero, PackType.Equip, equipSlot);
        OnEquipmentChanged(hero);
        return slot;
    }

    /// <summary>Called when the worn equipment has changed: sends the new attributes and appearance.</summary>
    internal void OnEquipmentChanged(Hero hero)
    {
        World.Get<HeroHealth>().SendAttributes(hero);
        hero.SendValue(PlayerDataType.EquipShowSwitch, EquipSuits.GetShowSwitch(hero));
        World.Get<NearbyPlayers>().OnEquipmentChanged(hero);
        World.Get<Wings>().OnEquipmentChanged(hero);
    }

    void Answer(Hero hero, C0708_tagCDragItem request) =>
        Move(hero, PackType.Item, request.SrcIndex, PackType.Item, request.DestIndex, request.ItemCount);
    void Answer(Hero hero, C073D_tagCPackItemExchange request)
    {
        // All other packs belong to features that check what can be stored in them.
        if (((PackType)request.SrcBackpack, (PackType)request.DesBackPack) is (PackType.Item, PackType.Warehouse) or (PackType.Warehouse,
            PackType.Item))
            Move(hero, (PackType)request.SrcBackpack, request.SrcIndex, (PackType)request.DesBackPack, request.DestIndex, int.MaxValue);
    }

    void Answer(Hero hero, C0C01_tagCPutItemInWarehouse request) =>
        Transfer(hero, PackType.Item, request.ItemIndex, PackType.Warehouse, request.WarehouseIndex, request.Count);
    void Answer(Hero hero, C0C02_tagCGetItemInWarehouse request) =>
        Transfer(hero, PackType.Warehouse, request.WarehouseIndex, PackType.Item, request.ItemIndex, request.Count);

    /// <summary>Moves an item between bag and warehouse. If the wanted slot has another item, any other slot is used.</summary>
    void Transfer(Hero hero, PackType from, int slot, PackType to, int targetSlot, int count)
    {
        if (!TryGetStack(hero, from, slot, out var stack)) return;
        for (int left = Math.Min(count, stack.Count); left > 0; targetSlot = -1)
        {
            if ((targetSlot = FindSlot(hero, to, stack, targetSlot)) < 0)
            {
                Notices.Send(hero, to == PackType.Item ? "BagFull" : "DepotFull");
                return;
            }
            int oldCount = stack.Count;
            Move(hero, from, slot, to, targetSlot, left);
            if (!TryGetStack(hero, from, slot, out var rest) || rest != stack) return;
            left -= oldCount - stack.Count;
        }
    }

    /// <summary>The wanted slot if possible, else a stack of the same item, else a free slot; -1 if there is none.</summary>
    static int FindSlot(Hero hero, PackType pack, ItemStack stack, int wanted)
    {
        bool HasSpaceAt(int slot) =>
            TryGetStack(hero, pack, slot, out var existing) ? existing.CanStackWith(stack) && existing.Count < stack.Row.PackCount
            : IsValidSlot(hero, pack, slot);
        return HasSpaceAt(wanted) ? wanted : GetPack(hero, pack).Keys.Where(HasSpaceAt).FirstOrDefault(FindFreeSlot(hero, pack));
    }

    void Answer(Hero hero, CA204_tagCMOpenLongWarehouse request) => Send(hero, PackType.Warehouse);

    /// <summary>Moves a stack to a free slot, merges it with the same item, or swaps two stacks. A part of a stack needs a free slot.</summary>
    void Move(Hero hero, PackType from, int slot, PackType to, int targetSlot, int count)
    {
        if (!TryGetStack(hero, from, slot, out var stack) || !IsValidSlot(hero, to, targetSlot) || from == to && slot == targetSlot || count <= 0)
            return;
        var (source, target) = (GetPack(hero, from), GetPack(hero, to));
        count = Math.Min(count, stack.Count);
        if (!target.TryGetValue(targetSlot, out var targetStack))
        {
            if (count == stack.Count) { source.Remove(slot); target[targetSlot] = stack; }
            else
            {
                stack.Count -= count;
                target[targetSlot] = new() { Item = stack.Item, Count = count, Data = stack.Data,
                    CanBeAuctioned = stack.CanBeAuctioned, Ends = stack.Ends };
            }
        }
        else if (targetStack.CanStackWith(stack))
        {
            int moved = Math.Min(count, Math.Max(1, stack.Row.PackCount) - targetStack.Count);
            (targetStack.Count, stack.Count) = (targetStack.Count + moved, stack.Count - moved);
            if (stack.Count == 0) source.Remove(slot);
        }
        else if (count == stack.Count) (source[slot], target[targetSlot]) = (targetStack, stack);
        else return;
        SendSlot(hero, from, slot);
        SendSlot(hero, to, targetSlot);
        // A quest may need an item that was in the warehouse.
        if (from != to) World.Get<Quests>().OnItemFound(hero, stack.Item);
    }

    /// <summary>Sorts the pack: items of the same type together, better ones first, stacks merged.</summary>
    void Answer(Hero hero, C070F_tagCItemPackReset request)
    {
        var pack = (PackType)request.Type;
        if (pack is not (PackType.Item or PackType.Warehouse or PackType.Treasure)) return;
        var (all, sorted) = (GetPack(hero, pack), new List<ItemStack>());
        foreach (var stack in all.Values.OrderBy(static one => one.Row.Type).ThenByDescending(static one => one.Row.ItemColor)
            .ThenByDescending(static one => one.Row.LV)
            .ThenBy(static one => one.Item).ThenByDescending(static one => one.Count))
        {
            int most = Math.Max(1, stack.Row.PackCount);
            if (sorted is [.., var last] && last.CanStackWith(stack) && last.Count < most)
            {
                int moved = Math.Min(stack.Count, most - last.Count);
                (last.Count, stack.Count) = (last.Count + moved, stack.Count - moved);
            }
            if (stack.Count > 0) sorted.Add(stack);
        }
        all.Clear();
        for (int slot = 0; slot < sorted.Count; slot++) all[slot] = sorted[slot];
        hero.Send(new H0711_tagClearItemPack { PackIndex = request.Type, ItemEndIndex = (ushort)(GetSize(hero, pack) - 1) });
        Send(hero, pack);
        hero.Send(new H0316_tagPackResetOK { Type = request.Type });
    }

    void Answer(Hero hero, C0806_tagCPlayerSellItem request) => Sell(hero, (PackType)request.PackType, [request.ItemIndex]);

    void Answer(Hero hero, CA311_tagCMSellItem request)
    {
        Sell(hero, (PackType)request.PackType, request.ItemIndex ?? []);
        hero.Send(new H0721_tagMakeItemAnswer { MakeType = 3, Result = 1 });
    }

    void Sell(Hero hero, PackType pack, byte[] slots)
    {
        if (pack != PackType.Item) return;
        uint price = 0;
        foreach (byte slot in slots)
        {
            if (!TryGetStack(hero, pack, slot, out var stack) || stack.Row.CanSell == 0) continue;
            price += (uint)(stack.Row.SilverPrice * stack.Count);
            World.ReportActivity(hero, HeroActivity.Sold, stack.Count);
            TakeFromSlot(hero, pack, slot, stack.Count);
        }
        if (price > 0) World.Get<Wallet>().Add(hero, Money.Copper, price);
    }

    /// <summary>Unlocks more slots. Each costs more items than the one before.</summary>
    void Answer(Hero hero, C0741_tagCOpenPackCount request)
    {
        var pack = (PackType)request.PackType;
        if (pack is not (PackType.Item or PackType.Warehouse) || ServerTables<FuncConfigConfig>.Get("OpenBagItem") is not { } rule) return;
        var moved = hero.Saved<HeroData>().ExtraSlots;
        int most = pack == PackType.Item ? GetCellCount("MaxBagCellCount", 100) : GetCellCount("MaxDepotCellCount", 160);
        int opened = moved.GetValueOrDefault(pack), wanted = Math.Min(request.Count, most - GetSize(hero, pack)), price = 0;
        for (int i = 1; i <= wanted; i++) price += ItemLogicUtility.GetSlotPrice(opened + i, rule);
        int unlockItem = Numbers.ReadOr<int>(rule.Numerical1), missing = Math.Max(0, price - Count(hero, unlockItem));
        if (wanted <= 0 || !World.Get<Wallet>().Pay(hero, Money.BoundDiamonds, (uint)(missing * Numbers.ReadOr<int>(rule.Numerical3)))) return;
        if (price > missing) TryTake(hero, unlockItem, price - missing);
        moved[pack] = opened + wanted;
        hero.Send(new H0724_tagRolePackCanUseCount { PackType = request.PackType, CanUseCount = (ushort)GetSize(hero, pack) });
    }

    void Answer(Hero hero, CA323_tagCMUseItems request)
    {
        int count = Math.Max(1, (int)request.UseCnt);
        if (!TryGetStack(hero, PackType.Item, request.ItemIndex, out var stack) || stack.Count < count || stack.Ends < Clocks.Now) return;
        if (stack.Row.UseLV > hero.Level) { Notices.Send(hero, "Item_Later", $"{stack.Row.UseLV}"); return; }
        if ((count = Math.Min(count, GetUsesLeft(hero, stack.Row))) == 0) { Notices.Send(hero, "EverydayUseLimit"); return; }
        if (!World.AnyFeature(feature => feature.TryUseItem(hero, stack, ref count, request.ExData))) return;
        TakeFromSlot(hero, PackType.Item, request.ItemIndex, count);
        CountUsed(hero, stack.Row, count);
        CountLimited(hero, stack.Row, count);
        hero.Send(new H0706_tagUseItemSuccess { PlayerID = hero.ID, ItemID = (uint)stack.Item, ItemIndex = request.ItemIndex });
    }

    void CountUsed(Hero hero, ItemConfig item, int count)
    {
        const int chest = 81, dish = 8, healEffect = 3101;
        if (item.Type == chest) World.ReportActivity(hero, HeroActivity.OpenedChest, count);
        else if (item.Effect1 == healEffect) World.ReportActivity(hero, HeroActivity.UsedPotion, count);
        else if (item.Type == dish && item.AddSkill1 > 0) World.ReportActivity(hero, HeroActivity.AteDish, count, item.ID);
    }

    /// <summary>The client reports expired items. Only those that have really expired are removed.</summary>
    void Answer(Hero hero, CA308_tagCMItemTimeout request)
    {
        var pack = (PackType)request.PackType;
        foreach (int slot in GetPack(hero, pack).Where(one => (request.IsAll == 1 || one.Key == request.ItemIndex) && one.Value.Ends < Clocks.Now)
            .Select(static one => one.Key).ToArray())
            TakeFromSlot(hero, pack, slot, GetPack(hero, pack)[slot].Count);
        if (pack == PackType.Equip) OnEquipmentChanged(hero);
    }
}

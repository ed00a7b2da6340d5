namespace PracticeWorld.Features;

/// <summary>
/// Items on the ground. Only the hero who won them can pick them up. Boss loot disappears after a minute and is then sent to its owner by mail,
/// unless he has left it on purpose. All other items stay longer, because they are lost then. In the hero's own dungeon they stay until he leaves it,
/// and are then mailed, too.
/// </summary>
public sealed class GroundItems : Feature
{
    const double BossLootSeconds = 60, ItemSeconds = 180;
    /// <summary>
    /// Maximum pick-up distance in server cells. It is large because the client moves items away from places that can't be reached.
    /// </summary>
    const float PickUpDistance = 14;
    const byte PlayerOwner = 1;
    /// <summary>User data with which only the owner's client shows the item. Otherwise other heroes on auto-fight would try to pick it up.</summary>
    const string OwnerOnly = """{"5":1}""";

    /// <summary>
    /// If a player has so many mails with unclaimed items, he gets no more plain equipment by mail. He may have turned off all pick-up, and his
    /// mailbox would fill up.
    /// </summary>
    const int MaxUnclaimedMails = 50;

    sealed record GroundItem(int Item, int Count, Place Position, uint Owner, double ExpiresAt, bool IsBossLoot)
    {
        /// <summary>
        /// True if the owner has picked up other items of the same fight while this one was on the ground, and has neither died nor lost his
        /// connection since.
        /// </summary>
        internal bool HasOwnerPickedUpOthers;

        /// <summary>Many players don't want plain equipment. In their settings they have excluded it from what the hero picks up.</summary>
        internal bool IsPlainEquipment => ServerTables<ItemConfig>.Get(Item) is { IsPlainEquipment: true };
    }

    /// <summary>A hero's boss loot that is still on the ground. If the game is killed meanwhile, he gets it by mail at his next login.</summary>
    sealed class LootOnGround { public List<Gift> Items = []; }

    readonly Dictionary<ushort, GroundItem> items = [];
    ushort lastId;

    public void Drop(Hero owner, int item, int count, Place at, bool isBossLoot = false)
    {
        // The player still has time to make room. Most bosses drop several items, but he is told only once.
        if (isBossLoot && owner.Saved<LootOnGround>().Items.Count == 0 && !World.Get<Packs>().HasRoom(owner)) Notices.Send(owner, "BagFull");
        do lastId++; while (lastId == 0 || items.ContainsKey(lastId));
        var groundItem = items[lastId] = new(item, count, at, owner.ID, Clocks.ExactReal + (isBossLoot ? BossLootSeconds : ItemSeconds), isBossLoot);
        if (isBossLoot) owner.Saved<LootOnGround>().Items.Add(new(item, count));
        foreach (var hero in World.HeroesOn(at)) Show(hero, lastId, groundItem);
    }

    public override void OnLogin(Hero hero)
    {
        var loot = hero.Saved<LootOnGround>().Items;
        if (loot.Count == 0 || items.Values.Any(groundItem => groundItem.IsBossLoot && groundItem.Owner == hero.ID)) return;
        MailLoot(hero, [.. loot], isBagFull: true);
        loot.Clear();
    }

    static void Show(Hero hero, ushort id, GroundItem groundItem) => hero.Send(new H0701_tagItemDrop
    {
        DropID = id, ItemTypeID = (uint)groundItem.Item, PosX = groundItem.Position.CellX, PosY = groundItem.Position.CellY, OwnerType = PlayerOwner,
            OwnerID = groundItem.Owner,
        RemainTime = (uint)Math.Max(0, (groundItem.ExpiresAt - Clocks.ExactReal) * 1000), UserData = OwnerOnly,
    });

    public override void OnMapEntered(Hero hero)
    {
        KeyValuePair<ushort, GroundItem>[] left =
            [.. items.Where(one => one.Value.Owner == hero.ID && IsInOwnDungeon(one.Value) && one.Value.Position.InstanceId != hero.InstanceId)];
        // The result of a dungeon covers the ground, and the hero can't go back. If he has left nothing but plain equipment, he doesn't want it.
        if (Array.Exists(left, static one => !one.Value.IsPlainEquipment)) OnPickUpInterrupted(hero);
        RemoveItems(left);
        foreach (var (id, groundItem) in items)
            if (groundItem.Position.Map == hero.MapID && groundItem.Position.InstanceId == hero.InstanceId) Show(hero, id, groundItem);
    }

    bool IsInOwnDungeon(GroundItem groundItem) => World.Get<Dungeons>().IsOwnDungeon(groundItem.Position.InstanceId);

    public override void OnDisconnected(Hero hero) => OnPickUpInterrupted(hero);
    public override void OnActivity(Hero hero, HeroActivity activity, int times, int targetId)
    {
        if (activity == HeroActivity.Died) OnPickUpInterrupted(hero);
    }

    /// <summary>The hero may not be able to pick up the rest any more, so he doesn't leave it on purpose.</summary>
    void OnPickUpInterrupted(Hero hero)
    {
        foreach (var groundItem in items.Values) if (groundItem.Owner == hero.ID) groundItem.HasOwnerPickedUpOthers = false;
    }

    public override void OnUpdate(double seconds) => RemoveItems([.. items.Where(one => one.Value.ExpiresAt <= Clocks.ExactReal
        && (one.Value.IsBossLoot || !IsInOwnDungeon(one.Value)))]);

    /// <summary>Takes everything off the ground when the world closes. Boss loot is mailed, because nobody can pick it up any more.</summary>
    internal void Clear() => RemoveItems([.. items]);

    void RemoveItems(KeyValuePair<ushort, GroundItem>[] expired)
    {
        foreach (var (id, groundItem) in expired) Remove(id, groundItem);
        foreach (var grouping in expired.Select(static one => one.Value)
            .Where(groundItem => groundItem.IsBossLoot || IsInOwnDungeon(groundItem)).GroupBy(static groundItem => groundItem.Owner))
            MailLeftItems(grouping.Key, grouping);
    }

    void MailLeftItems(uint owner, IEnumerable<GroundItem> groundItems)
    {
        if (FindOwner(owner) is not { } hero) return;
        if (!World.Get<Packs>().HasRoomFor(hero, ToGifts(groundItems)))
        {
            MailLoot(hero, ToGifts(groundItems), isBagFull: true);
            return;
        }
        bool hasManyMails = hero.Saved<Mail.Mailbox>().Mails.Count(static mail => mail.HasAttachments) >= MaxUnclaimedMails;
        MailLoot(hero, ToGifts(groundItems.Where(one => !one.IsPlainEquipment || !hasManyMails && !one.HasOwnerPickedUpOthers)),
            isBagFull: false);
    }

    /// <summary>Mails boss loot. The hero can auction its equipment as if he had picked it up.</summary>
    void MailLoot(Hero hero, Gift[] loot, bool isBagFull)
    {
        var mail = World.Get<Mail>();
        ItemStack[] equipment = [.. loot.SelectMany(static one => Enumerable.Repeat(one.Item, one.Count))
            .Select(item => Auctions.CreateFoundItem(hero, item)).Where(static one => one.CanBeAuctioned)];
        Gift[] others = [.. loot.Where(one => !Array.Exists(equipment, stack => stack.Item == one.Item))];
        if (equipment.Length > 0) mail.SendItems(hero, isBagFull ? "BagFull" : "SecondTry", equipment, others);
        else if (isBagFull) mail.Send(hero, "BagFull", others);
        else mail.MailLeftItems(hero, others);
    }

    static Gift[] ToGifts(IEnumerable<GroundItem> groundItems) =>
        [.. groundItems.GroupBy(static one => one.Item).Select(static same => new Gift(same.Key, same.Sum(static one => one.Count)))];

    Hero? FindOwner(uint owner) => World.Accounts.Heroes.FirstOrDefault(one => one.ID == owner);

    void Remove(ushort id, GroundItem groundItem)
    {
        items.Remove(id);
        if (groundItem.IsBossLoot) FindOwner(groundItem.Owner)?.Saved<LootOnGround>().Items.Remove(new(groundItem.Item, groundItem.Count));
        foreach (var hero in World.HeroesOn(groundItem.Position)) hero.Send(new H0702_tagDropItemDisappear { DropID = [id] });
    }

    bool TryTake(Hero hero, GroundItem groundItem)
    {
        var template = Auctions.CreateFoundItem(hero, groundItem.Item);
        if (!World.Get<Packs>().TryAdd(hero, groundItem.Item, groundItem.Count, template: template)) return false;
        if (groundItem.IsBossLoot || IsInOwnDungeon(groundItem))
            foreach (var other in items.Values) other.HasOwnerPickedUpOthers |= other.Owner == hero.ID;
        return true;
    }

    void Answer(Hero hero, C0701_tagPickUpItem request)
    {
        var id = (ushort)request.MapItemID;
        if (!items.TryGetValue(id, out var groundItem) || groundItem.Owner != hero.ID
            || Place.Of(hero).DistanceTo(groundItem.Position) > PickUpDistance + World.Get<HeroMovement>().GetUncertainty(hero)
            || !TryTake(hero, groundItem))
            return;
        hero.Send(new H0703_tagRolePickupItem { PlayerID = hero.ID, MapItemID = id });
        Remove(id, groundItem);
    }

    /// <summary>Maximum distance in server cells between the hero and an item that his guard picks up.</summary>
    const float GuardDistance = 52;
    const int GuardSlot = 14;

    /// <summary>The hero's guard picks up items. It must not have expired, and not every guard can do it.</summary>
    void Answer(Hero hero, CA312_tagCMGuardPickupItem request)
    {
        var guard = Packs.GetPack(hero, PackType.Equip).Values.FirstOrDefault(static one => one.Row.EquipPlace == GuardSlot);
        if (guard is null || guard.Ends < Clocks.Now || ServerTables<GuardConfig>.Get(guard.Item) is not { autoPick: 1 }) return;
        var pickedUp = new List<ushort>();
        foreach (ushort id in (request.MapItemID ?? []).Distinct())
            if (items.TryGetValue(id, out var groundItem) && groundItem.Owner == hero.ID
                && Place.Of(hero).DistanceTo(groundItem.Position) <= GuardDistance
                && TryTake(hero, groundItem))
                pickedUp.Add(id);
        if (pickedUp.Count == 0) return;
        hero.Send(new HA812_tagMCGuradPickupItemSucc { MapItemID = [.. pickedUp] });
        foreach (ushort id in pickedUp) Remove(id, items[id]);
    }
}

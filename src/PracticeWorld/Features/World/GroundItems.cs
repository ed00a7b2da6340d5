namespace PracticeWorld.Features;

/// <summary>
/// Items on the ground. Only the hero who won them can pick them up, and they disappear after a minute. Boss loot that the owner could not pick
/// up, because his bag was full or he was disconnected, is sent by mail.
/// </summary>
public sealed class GroundItems : Feature
{
    const double SecondsOnGround = 60;
    /// <summary>
    /// Maximum pick-up distance in server cells. It is large because the client moves items away from places that can't be reached.
    /// </summary>
    const float Reach = 14;
    const byte PlayerOwner = 1;
    /// <summary>User data with which only the owner's client shows the item. Otherwise other heroes on auto-fight would try to pick it up.</summary>
    const string OwnerOnly = """{"5":1}""";

    sealed record GroundItem(int Item, int Count, Place At, uint Owner, double Until, bool IsBossLoot)
    {
        /// <summary>
        /// True if the owner was disconnected after the item was dropped. He may have returned at another place, where he can't pick it up.
        /// </summary>
        internal bool OwnerWasCutOff;
    }

    readonly Dictionary<ushort, GroundItem> items = [];
    ushort lastId;

    public void Drop(Hero owner, int item, int count, Place at, bool great = false)
    {
        do lastId++; while (lastId == 0 || items.ContainsKey(lastId));
        var find = items[lastId] = new(item, count, at, owner.ID, Clocks.ExactReal + SecondsOnGround, great) { OwnerWasCutOff = !owner.IsInWorld };
        foreach (var hero in World.HeroesOn(at)) Show(hero, lastId, find);
    }

    static void Show(Hero hero, ushort id, GroundItem find) => hero.Send(new H0701_tagItemDrop
    {
        DropID = id, ItemTypeID = (uint)find.Item, PosX = find.At.CellX, PosY = find.At.CellY, OwnerType = PlayerOwner, OwnerID = find.Owner,
        RemainTime = (uint)Math.Max(0, (find.Until - Clocks.ExactReal) * 1000), UserData = OwnerOnly,
    });

    public override void OnMapEntered(Hero hero) { foreach (var (id, find) in items) if (find.At.Map == hero.MapID && find.At.InstanceId == hero.InstanceId) Show(hero, id, find); }

    public override void OnDisconnected(Hero hero) { foreach (var find in items.Values) find.OwnerWasCutOff |= find.Owner == hero.ID; }

    public override void OnUpdate(double seconds) => TakeAway([.. items.Where(static one => one.Value.Until <= Clocks.ExactReal)]);

    /// <summary>Takes everything off the ground when the world closes. Boss loot is mailed, because nobody can pick it up any more.</summary>
    internal void Clear()
    {
        foreach (var find in items.Values) find.OwnerWasCutOff = true;
        TakeAway([.. items]);
    }

    void TakeAway(KeyValuePair<ushort, GroundItem>[] over)
    {
        foreach (var (id, find) in over) Remove(id, find);
        foreach (var grouping in over.Select(static one => one.Value).Where(static find => find.IsBossLoot).GroupBy(static find => find.Owner))
            MailBossLoot(grouping.Key, grouping);
    }

    /// <summary>Mails boss loot to its owner, except for items that he could have picked up.</summary>
    void MailBossLoot(uint owner, IEnumerable<GroundItem> finds)
    {
        if (World.Accounts.Heroes.FirstOrDefault(one => one.ID == owner) is not { } hero) return;
        var things = finds.ToLookup(static find => find.OwnerWasCutOff, static find => new Gift(find.Item, find.Count));
        bool hadRoom = hero.IsInWorld && World.Get<Packs>().HasRoomFor(hero, things[false]);
        Gift[] left = [.. (hadRoom ? things[true] : things.SelectMany(static some => some)).GroupBy(static one => one.Item)
            .Select(static same => new Gift(same.Key, same.Sum(static one => one.Count)))];
        if (left.Length > 0) World.Get<Mail>().Send(hero, "BagFull", left);
    }

    void Remove(ushort id, GroundItem find)
    {
        items.Remove(id);
        foreach (var hero in World.HeroesOn(find.At)) hero.Send(new H0702_tagDropItemDisappear { DropID = [id] });
    }

    bool TryTake(Hero hero, GroundItem find) =>
        World.Get<Packs>().TryAdd(hero, find.Item, find.Count, like: Auctions.CreateFoundItem(hero, find.Item));

    void Answer(Hero hero, C0701_tagPickUpItem request)
    {
        var id = (ushort)request.MapItemID;
        if (!items.TryGetValue(id, out var find) || find.Owner != hero.ID
            || Place.Of(hero).DistanceTo(find.At) > Reach + World.Get<HeroMovement>().GetUncertainty(hero)
            || !TryTake(hero, find))
            return;
        hero.Send(new H0703_tagRolePickupItem { PlayerID = hero.ID, MapItemID = id });
        Remove(id, find);
    }

    /// <summary>Maximum distance in server cells between the hero and an item that his guard picks up.</summary>
    const float GuardDistance = 52;
    const int GuardSlot = 14;

    /// <summary>The hero's guard picks up items. It must not have expired, and not every guard can do it.</summary>
    void Answer(Hero hero, CA312_tagCMGuardPickupItem request)
    {
        var guard = Packs.GetPack(hero, PackType.Equip).Values.FirstOrDefault(static one => one.Row.EquipPlace == GuardSlot);
        if (guard is null || guard.Ends < Clocks.Device || ServerTables<GuardConfig>.Get(guard.Item) is not { autoPick: 1 }) return;
        var brought = new List<ushort>();
        foreach (ushort id in (request.MapItemID ?? []).Distinct())
            if (items.TryGetValue(id, out var find) && find.Owner == hero.ID && Place.Of(hero).DistanceTo(find.At) <= GuardDistance
                && TryTake(hero, find))
                brought.Add(id);
        if (brought.Count == 0) return;
        hero.Send(new HA812_tagMCGuradPickupItemSucc { MapItemID = [.. brought] });
        foreach (ushort id in brought) Remove(id, items[id]);
    }
}

using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>
/// Souls with attributes and skills. The hero equips them in slots, upgrades them with soul dust, and combines or decomposes them. Client and
/// server share the rules in <see cref="SoulRules"/>.
/// </summary>
sealed class GatherSouls : Feature
{
    const int KeysItem = 9395, KeysLevel = 95;

    static readonly Lazy<SoulRules> rules = new(static () =>
        new(ServerTables<FuncConfigConfig>.Get, ServerTables<GatherSoulConfig>.All, ServerTables<GatherSoulPropertyConfig>.All,
            ServerTables<ItemConfig>.Get));

    sealed class HeroData
    {
        /// <summary>Equipped souls by slot.</summary>
        [JsonPropertyName("Worn")] public Dictionary<int, uint> Equipped = [];
        /// <summary>True when the hero has received the item that unlocks certain souls.</summary>
        public bool HasKeys;
    }

    static Dictionary<int, uint> GetEquipped(Hero hero) => hero.Saved<HeroData>().Equipped;
    static Func<int, int> CreateSlotLookup(Hero hero) =>
        slot => GetEquipped(hero).TryGetValue(slot, out uint data) ? VirtualPackItem.GetItemId(data) : 0;
    static SortedDictionary<int, uint> GetPack(Hero hero) => VirtualPacks.GetPack(hero, PackType.GatherSoul);

    /// <summary>Souls of this quality with a single attribute.</summary>
    internal static IEnumerable<GatherSoulConfig> GetSimpleSouls(int quality) => ServerTables<GatherSoulConfig>.All.Where(row =>
        row.AttrType.Length == 1 && ServerTables<ItemConfig>.Get(row.ID) is { Type: SoulRules.Soul } item && item.ItemColor == quality);

    internal static int GetRandomSoul(int quality) => GetSimpleSouls(quality).ElementAt(Chance.Int(0, GetSimpleSouls(quality).Count())).ID;

    /// <summary>A hero who starts at a higher level has souls in his slots, and some more in the pack.</summary>
    public override void OnHeroCreated(Hero hero)
    {
        if (!Functions.IsOpen(hero, FuncIds.Souls)) return;
        int quality = hero.Level >= 130 ? 4 : hero.Level >= 100 ? 3 : 2;
        foreach (var soul in GetSimpleSouls(quality).DistinctBy(static row => row.AttrType[0]))
        {
            int freeSlot = Array.FindIndex([.. rules.Value.Holes.Select((_, slot) => slot)],
                slot => !GetEquipped(hero).ContainsKey(slot) && rules.Value.GetError(soul.ID, slot, hero.Level, CreateSlotLookup(hero)) == 0);
            if (freeSlot < 0) VirtualPacks.PutItem(hero, PackType.GatherSoul, VirtualPackItem.Encode(soul.ID, 1));
            else
                GetEquipped(hero)[freeSlot] = VirtualPackItem.Encode(soul.ID, Math.Clamp((hero.Level - 80) / 2, 1, rules.Value.GetMaxLevel(soul.ID)));
        }
        World.Get<Wallet>().Add(hero, Money.SoulDust, (uint)(hero.Level * 10));
    }

    public override void OnLogin(Hero hero)
    {
        SendEquipped(hero);
        SendKeys(hero);
    }

    public override void OnLevelUp(Hero hero) => SendKeys(hero);

    void SendKeys(Hero hero)
    {
        if (hero.Level < KeysLevel || hero.Saved<HeroData>().HasKeys) return;
        hero.Saved<HeroData>().HasKeys = true;
        World.Get<Mail>().Send(hero, "Relics_House", [new(KeysItem)]);
    }

    static void SendEquipped(Hero hero) => hero.Send(new HA31E_tagMCGatherSoulHoleInfo
    {
        GatherSoulDataList = [.. rules.Value.Holes.Select((_, slot) => GetEquipped(hero).GetValueOrDefault(slot))],
    });

    /// <summary>Called when the equipped souls have changed.</summary>
    void OnChanged(Hero hero)
    {
        SendEquipped(hero);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    void Answer(Hero hero, C073D_tagCPackItemExchange request)
    {
        if (!Functions.IsOpen(hero, FuncIds.Souls)) return;
        var (from, to) = ((PackType)request.SrcBackpack, (PackType)request.DesBackPack);
        if (from == PackType.GatherSoul && to == PackType.InterimPack) Equip(hero, request.SrcIndex, request.DestIndex);
        else if (from == PackType.InterimPack && to == PackType.GatherSoul) Unequip(hero, request.SrcIndex);
    }

    /// <summary>Equips a soul. The soul that was in the slot goes to the pack, where the new one was.</summary>
    void Equip(Hero hero, int packSlot, int slot)
    {
        if (!GetPack(hero).TryGetValue(packSlot, out uint soul)
            || rules.Value.GetError(VirtualPackItem.GetItemId(soul), slot, hero.Level, CreateSlotLookup(hero)) != 0)
            return;
        if (GetEquipped(hero).TryGetValue(slot, out uint oldSoul))
        {
            GetPack(hero)[packSlot] = oldSoul;
            VirtualPacks.SendSlots(hero, PackType.GatherSoul, packSlot);
        }
        else VirtualPacks.RemoveSlots(hero, PackType.GatherSoul, packSlot);
        GetEquipped(hero)[slot] = soul;
        OnChanged(hero);
    }

    void Unequip(Hero hero, int slot)
    {
        if (VirtualPacks.GetFreeSlots(hero, PackType.GatherSoul) < 1 || !GetEquipped(hero).Remove(slot, out uint soul)) return;
        VirtualPacks.SendSlots(hero, PackType.GatherSoul, VirtualPacks.PutItem(hero, PackType.GatherSoul, soul));
        OnChanged(hero);
    }

    /// <summary>The souls in the pack or in the slots, as a request names them. An unknown type has none, so the request finds no soul.</summary>
    static IDictionary<int, uint> GetSouls(Hero hero, byte placeType) => placeType switch
    {
        GatherSoulItem.InPack => GetPack(hero),
        GatherSoulItem.InHole => GetEquipped(hero),
        _ => new Dictionary<int, uint>(),
    };

    void Answer(Hero hero, CA518_tagCMGatherSoulUp request)
    {
        var places = GetSouls(hero, request.PlaceType);
        if (!Functions.IsOpen(hero, FuncIds.Souls) || !places.TryGetValue(request.PlaceIndex, out uint soul)) return;
        var (id, level) = (VirtualPackItem.GetItemId(soul), VirtualPackItem.GetLevel(soul));
        if (level >= rules.Value.GetMaxLevel(id) || !World.Get<Wallet>().Pay(hero, Money.SoulDust, (uint)rules.Value.GetLevelUpCost(id, level)))
            return;
        places[request.PlaceIndex] = VirtualPackItem.Encode(id, level + 1);
        if (request.PlaceType == GatherSoulItem.InHole) OnChanged(hero);
        else VirtualPacks.SendSlots(hero, PackType.GatherSoul, request.PlaceIndex);
    }

    /// <summary>Decomposes souls into soul dust. A combined soul also gives back its parts.</summary>
    void Answer(Hero hero, CA519_tagCMGatherSoulDecompose request)
    {
        int[] slots = [.. (request.PlaceIndexList ?? []).Distinct().Select(static slot => (int)slot).Where(GetPack(hero).ContainsKey)];
        if (!Functions.IsOpen(hero, FuncIds.Souls) || slots.Length == 0) return;
        uint dust = 0;
        var parts = new List<Gift>();
        foreach (uint soul in slots.Select(slot => GetPack(hero)[slot]))
        {
            int id = VirtualPackItem.GetItemId(soul);
            var recipe = ServerTables<GatherSoulComposeConfig>.Get(id);
            dust += (uint)rules.Value.GetReturnedDust(id, VirtualPackItem.GetLevel(soul), recipe is not null);
            if (recipe is null) continue;
            parts.AddRange(recipe.NeedItem.Select(static part => new Gift(part)));
            World.Get<Wallet>().Add(hero, Money.SoulSplinters, (uint)recipe.NeedSoulSplinters);
            World.Get<Wallet>().Add(hero, Money.SoulCores, (uint)recipe.NeedSoulCore);
        }
        VirtualPacks.RemoveSlots(hero, PackType.GatherSoul, slots);
        World.Get<Mail>().GiveOrMail(hero, parts);
        hero.Send(new H0721_tagMakeItemAnswer { MakeType = (byte)MakeType.GatherSoulDecompose, Result = 1 });
        World.Get<Wallet>().Add(hero, Money.SoulDust, dust);
    }

    void Answer(Hero hero, CA51C_tagCMGatherSoulCompound request)
    {
        if (!Functions.IsOpen(hero, FuncIds.SoulCompose) || ServerTables<GatherSoulComposeConfig>.Get((int)request.TagItemID) is not { } recipe
            || hero.Level < recipe.NeedLV) return;
        (byte Type, int Index)[] places = [.. (request.PackList ?? []).Zip(request.IndexList ?? [], static (type, index) => (type, (int)index))];
        uint[] souls = [.. places.Distinct().Select(slot => GetSouls(hero, slot.Type).TryGetValue(slot.Index, out uint soul) ? soul : 0)];
        if (!souls.Select(VirtualPackItem.GetItemId).SequenceEqual(recipe.NeedItem)) return;
        var wallet = World.Get<Wallet>();
        var usedSlots = places.Where(static slot => slot.Type == GatherSoulItem.InHole).Select(static slot => slot.Index).ToArray();
        int freeSlot = FindSlot(hero, recipe.TagItemID, usedSlots);
        if (freeSlot < 0 && usedSlots.Length == places.Length && VirtualPacks.GetFreeSlots(hero, PackType.GatherSoul) < 1)
        {
            Notices.Send(hero, "GeRen_qorth_676165", $"{(int)PackType.GatherSoul}");
            return;
        }
        if (Wallet.GetAmount(hero, Money.SoulSplinters) < recipe.NeedSoulSplinters || !wallet.Pay(hero, Money.SoulCores, (uint)recipe.NeedSoulCore))
            return;
        wallet.Pay(hero, Money.SoulSplinters, (uint)recipe.NeedSoulSplinters);

        foreach (int slot in usedSlots) GetEquipped(hero).Remove(slot);
        VirtualPacks.RemoveSlots(hero, PackType.GatherSoul,
            [.. places.Where(static slot => slot.Type == GatherSoulItem.InPack).Select(static slot => slot.Index)]);
        (int Id, int Level)[] parts = [.. souls.Select(static soul => (VirtualPackItem.GetItemId(soul), VirtualPackItem.GetLevel(soul)))];
        int level = rules.Value.GetComposedLevel(recipe, parts);
        // The new soul keeps the dust that was spent on its parts. What its level doesn't need is given back.
        int rest = parts.Sum(static part => rules.Value.GetReturnedDust(part.Id, part.Level, composed: true))
            - rules.Value.GetReturnedDust(recipe.TagItemID, level, composed: true);
        if (rest > 0) wallet.Add(hero, Money.SoulDust, (uint)rest);
        uint newSoul = VirtualPackItem.Encode(recipe.TagItemID, level);
        if (freeSlot >= 0) GetEquipped(hero)[freeSlot] = newSoul;
        else VirtualPacks.SendSlots(hero, PackType.GatherSoul, VirtualPacks.PutItem(hero, PackType.GatherSoul, newSoul));
        if (usedSlots.Length > 0) OnChanged(hero);
        hero.Send(new H0721_tagMakeItemAnswer { MakeType = (byte)MakeType.GatherSoulCompound, Result = 1 });
    }

    /// <summary>The slot for a combined soul if its parts were equipped, or -1 if it fits into none of theirs.</summary>
    static int FindSlot(Hero hero, int soul, int[] usedSlots) => usedSlots.Append(-1).First(slot => slot < 0
        || rules.Value.GetError(soul, slot, hero.Level, other => usedSlots.Contains(other) ? 0 : CreateSlotLookup(hero)(other)) == 0);

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (uint soul in GetEquipped(hero).Values)
        {
            int id = VirtualPackItem.GetItemId(soul);
            foreach (int property in rules.Value.GetAttributes(id))
                sum.Add(property, rules.Value.GetAttributeValue(id, property, VirtualPackItem.GetLevel(soul)));
        }
    }

    /// <summary>Skills that the equipped souls give.</summary>
    internal static IEnumerable<int> GetSkills(Hero hero) =>
        GetEquipped(hero).Values.Select(static soul => ServerTables<ItemConfig>.Get(VirtualPackItem.GetItemId(soul))?.AddSkill1 ?? 0)
            .Where(static skill => skill > 0);
}

namespace PracticeWorld.Features;

/// <summary>
/// Souls with attributes and skills. The hero equips them in slots, upgrades them with soul dust, and combines or decomposes them. Client and
/// server share the rules in <see cref="SoulRules"/>.
/// </summary>
sealed class GatherSouls : Feature
{
    const int Keys = 9395, KeysLevel = 95;

    static readonly Lazy<SoulRules> rules = new(static () =>
        new(ServerTables<FuncConfigConfig>.Get, ServerTables<GatherSoulConfig>.All, ServerTables<GatherSoulPropertyConfig>.All,
            ServerTables<ItemConfig>.Get));

    sealed class HeroData
    {
        /// <summary>Equipped souls by slot.</summary>
        public Dictionary<int, uint> Worn = [];
        /// <summary>True when the hero has received the item that unlocks certain souls.</summary>
        public bool HasKeys;
    }

    static Dictionary<int, uint> GetEquipped(Hero hero) => hero.Saved<HeroData>().Worn;
    static Func<int, int> In(Hero hero) => hole => GetEquipped(hero).TryGetValue(hole, out uint data) ? VirtualPackItem.GetItemId(data) : 0;
    static SortedDictionary<int, uint> GetPack(Hero hero) => VirtualPacks.GetPack(hero, PackType.GatherSoul);

    /// <summary>Souls of this quality with a single attribute.</summary>
    internal static IEnumerable<GatherSoulConfig> GetSimpleSouls(int quality) => ServerTables<GatherSoulConfig>.All.Where(row =>
        row.AttrType.Length == 1 && ServerTables<ItemConfig>.Get(row.ID) is { Type: SoulRules.Soul } thing && thing.ItemColor == quality);

    internal static int Any(int quality) => GetSimpleSouls(quality).ElementAt(Chance.Int(0, GetSimpleSouls(quality).Count())).ID;

    /// <summary>A hero who starts at a higher level has souls in his slots, and some more in the pack.</summary>
    public override void OnHeroCreated(Hero hero)
    {
        if (!Functions.IsOpen(hero, FuncIds.Souls)) return;
        int quality = hero.Level >= 130 ? 4 : hero.Level >= 100 ? 3 : 2;
        foreach (var soul in GetSimpleSouls(quality).DistinctBy(static row => row.AttrType[0]))
        {
            int home = Array.FindIndex([.. rules.Value.Holes.Select((_, hole) => hole)],
                hole => !GetEquipped(hero).ContainsKey(hole) && rules.Value.GetError(soul.ID, hole, hero.Level, In(hero)) == 0);
            if (home < 0) VirtualPacks.PutItem(hero, PackType.GatherSoul, VirtualPackItem.Encode(soul.ID, 1));
            else GetEquipped(hero)[home] = VirtualPackItem.Encode(soul.ID, Math.Clamp((hero.Level - 80) / 2, 1, rules.Value.GetMaxLevel(soul.ID)));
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
        World.Get<Mail>().Send(hero, "Relics_House", [new(Keys)]);
    }

    static void SendEquipped(Hero hero) => hero.Send(new HA31E_tagMCGatherSoulHoleInfo
    {
        GatherSoulDataList = [.. rules.Value.Holes.Select((_, hole) => GetEquipped(hero).GetValueOrDefault(hole))],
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

    /// <summary>Equips a soul. The one that was in the slot goes to its place in the pack.</summary>
    void Equip(Hero hero, int place, int hole)
    {
        if (!GetPack(hero).TryGetValue(place, out uint soul)
            || rules.Value.GetError(VirtualPackItem.GetItemId(soul), hole, hero.Level, In(hero)) != 0)
            return;
        if (GetEquipped(hero).TryGetValue(hole, out uint before))
        {
            GetPack(hero)[place] = before;
            VirtualPacks.SendPlaces(hero, PackType.GatherSoul, place);
        }
        else VirtualPacks.RemovePlaces(hero, PackType.GatherSoul, place);
        GetEquipped(hero)[hole] = soul;
        OnChanged(hero);
    }

    void Unequip(Hero hero, int hole)
    {
        if (VirtualPacks.GetFreePlaces(hero, PackType.GatherSoul) < 1 || !GetEquipped(hero).Remove(hole, out uint soul)) return;
        VirtualPacks.SendPlaces(hero, PackType.GatherSoul, VirtualPacks.PutItem(hero, PackType.GatherSoul, soul));
        OnChanged(hero);
    }

    /// <summary>The souls in the pack or in the slots, as a request names them. An unknown type has none, so the request finds no soul.</summary>
    static IDictionary<int, uint> GetPlaces(Hero hero, byte placeType) => placeType switch
    {
        GatherSoulItem.InPack => GetPack(hero),
        GatherSoulItem.InHole => GetEquipped(hero),
        _ => new Dictionary<int, uint>(),
    };

    void Answer(Hero hero, CA518_tagCMGatherSoulUp request)
    {
        var places = GetPlaces(hero, request.PlaceType);
        if (!Functions.IsOpen(hero, FuncIds.Souls) || !places.TryGetValue(request.PlaceIndex, out uint soul)) return;
        var (id, level) = (VirtualPackItem.GetItemId(soul), VirtualPackItem.GetLevel(soul));
        if (level >= rules.Value.GetMaxLevel(id) || !World.Get<Wallet>().Pay(hero, Money.SoulDust, (uint)rules.Value.GetLevelUpCost(id, level)))
            return;
        places[request.PlaceIndex] = VirtualPackItem.Encode(id, level + 1);
        if (request.PlaceType == GatherSoulItem.InHole) OnChanged(hero);
        else VirtualPacks.SendPlaces(hero, PackType.GatherSoul, request.PlaceIndex);
    }

    /// <summary>Decomposes souls into soul dust. A combined soul also gives back its parts.</summary>
    void Answer(Hero hero, CA519_tagCMGatherSoulDecompose request)
    {
        int[] going = [.. (request.PlaceIndexList ?? []).Distinct().Select(static place => (int)place).Where(GetPack(hero).ContainsKey)];
        if (!Functions.IsOpen(hero, FuncIds.Souls) || going.Length == 0) return;
        uint dust = 0;
        var parts = new List<Gift>();
        foreach (uint soul in going.Select(place => GetPack(hero)[place]))
        {
            int id = VirtualPackItem.GetItemId(soul);
            var recipe = ServerTables<GatherSoulComposeConfig>.Get(id);
            dust += (uint)rules.Value.GetReturnedDust(id, VirtualPackItem.GetLevel(soul), recipe is not null);
            if (recipe is null) continue;
            parts.AddRange(recipe.NeedItem.Select(static part => new Gift(part)));
            World.Get<Wallet>().Add(hero, Money.SoulSplinters, (uint)recipe.NeedSoulSplinters);
            World.Get<Wallet>().Add(hero, Money.SoulCores, (uint)recipe.NeedSoulCore);
        }
        VirtualPacks.RemovePlaces(hero, PackType.GatherSoul, going);
        World.Get<Mail>().GiveOrMail(hero, parts);
        hero.Send(new H0721_tagMakeItemAnswer { MakeType = (byte)MakeType.GatherSoulDecompose, Result = 1 });
        World.Get<Wallet>().Add(hero, Money.SoulDust, dust);
    }

    void Answer(Hero hero, CA51C_tagCMGatherSoulCompound request)
    {
        if (!Functions.IsOpen(hero, FuncIds.SoulCompose) || ServerTables<GatherSoulComposeConfig>.Get((int)request.TagItemID) is not { } recipe
            || hero.Level < recipe.NeedLV) return;
        (byte Type, int Index)[] places = [.. (request.PackList ?? []).Zip(request.IndexList ?? [], static (type, index) => (type, (int)index))];
        uint[] souls = [.. places.Distinct().Select(place => GetPlaces(hero, place.Type).TryGetValue(place.Index, out uint soul) ? soul : 0)];
        if (!souls.Select(VirtualPackItem.GetItemId).SequenceEqual(recipe.NeedItem)) return;
        var purse = World.Get<Wallet>();
        var worn = places.Where(static place => place.Type == GatherSoulItem.InHole).Select(static place => place.Index).ToArray();
        int home = FindSlot(hero, recipe.TagItemID, worn);
        if (home < 0 && worn.Length == places.Length && VirtualPacks.GetFreePlaces(hero, PackType.GatherSoul) < 1) { Notices.Send(hero, "GeRen_qorth_676165"); return; }
        if (Wallet.GetAmount(hero, Money.SoulSplinters) < recipe.NeedSoulSplinters || !purse.Pay(hero, Money.SoulCores, (uint)recipe.NeedSoulCore))
            return;
        purse.Pay(hero, Money.SoulSplinters, (uint)recipe.NeedSoulSplinters);

        foreach (int hole in worn) GetEquipped(hero).Remove(hole);
        VirtualPacks.RemovePlaces(hero, PackType.GatherSoul,
            [.. places.Where(static place => place.Type == GatherSoulItem.InPack).Select(static place => place.Index)]);
        int level = rules.Value.GetComposedLevel(recipe,
            souls.Select(static soul => (VirtualPackItem.GetItemId(soul), VirtualPackItem.GetLevel(soul))));
        uint made = VirtualPackItem.Encode(recipe.TagItemID, level);
        if (home >= 0) GetEquipped(hero)[home] = made;
        else VirtualPacks.SendPlaces(hero, PackType.GatherSoul, VirtualPacks.PutItem(hero, PackType.GatherSoul, made));
        if (worn.Length > 0) OnChanged(hero);
        hero.Send(new H0721_tagMakeItemAnswer { MakeType = (byte)MakeType.GatherSoulCompound, Result = 1 });
    }

    /// <summary>The slot for a combined soul if its parts were equipped, or -1 if it fits into none of theirs.</summary>
    static int FindSlot(Hero hero, int soul, int[] leaving) => leaving.Append(-1).First(hole => hole < 0
        || rules.Value.GetError(soul, hole, hero.Level, other => leaving.Contains(other) ? 0 : In(hero)(other)) == 0);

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

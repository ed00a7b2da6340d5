namespace PracticeWorld.Features;

/// <summary>
/// Souls with attributes and skills. The hero equips them in slots, upgrades them with soul dust, and combines or decomposes them. Client and
/// server share the rules in <see cref="SoulRules"/>.
/// </summary>
sealed class GatherSouls : Feature
{
    const int Keys = 9395, KeysFrom = 95;

    static readonly Lazy<SoulRules> rules = new(static () =>
        new(ServerTables<FuncConfigConfig>.Get, ServerTables<GatherSoulConfig>.All, ServerTables<GatherSoulPropertyConfig>.All, ServerTables<ItemConfig>.Get));

    sealed class HeroData
    {
        /// <summary>Equipped souls by slot.</summary>
        public Dictionary<int, uint> Worn = [];
        /// <summary>True when the hero has received the item that unlocks certain souls.</summary>
        public bool HasKeys;
    }

    static Dictionary<int, uint> Worn(Hero hero) => hero.Saved<HeroData>().Worn;
    static Func<int, int> In(Hero hero) => hole => Worn(hero).TryGetValue(hole, out uint data) ? VirtualPackItem.GetItemId(data) : 0;
    static SortedDictionary<int, uint> Pack(Hero hero) => VirtualPacks.Of(hero, PackType.GatherSoul);

    /// <summary>Souls of this quality with a single attribute.</summary>
    static IEnumerable<GatherSoulConfig> Plain(int quality) => ServerTables<GatherSoulConfig>.All.Where(row =>
        row.AttrType.Length == 1 && ServerTables<ItemConfig>.Get(row.ID) is { Type: SoulRules.Soul } thing && thing.ItemColor == quality);

    internal static int Any(int quality) => Plain(quality).ElementAt(Chance.Int(0, Plain(quality).Count())).ID;

    /// <summary>A hero who starts at a higher level has souls in his slots, and some more in the pack.</summary>
    public override void OnHeroCreated(Hero hero)
    {
        if (!Functions.IsOpen(hero, FuncIds.Souls)) return;
        int quality = hero.Level >= 130 ? 4 : hero.Level >= 100 ? 3 : 2;
        foreach (var soul in Plain(quality).DistinctBy(static row => row.AttrType[0]))
        {
            int home = Array.FindIndex([.. rules.Value.Holes.Select((_, hole) => hole)],
                hole => !Worn(hero).ContainsKey(hole) && rules.Value.GetError(soul.ID, hole, hero.Level, In(hero)) == 0);
            if (home < 0) VirtualPacks.Lay(hero, PackType.GatherSoul, VirtualPackItem.Encode(soul.ID, 1));
            else Worn(hero)[home] = VirtualPackItem.Encode(soul.ID, Math.Clamp((hero.Level - 80) / 2, 1, rules.Value.GetMaxLevel(soul.ID)));
        }
        World.Get<Wallet>().Add(hero, Money.SoulDust, (uint)(hero.Level * 10));
    }

    public override void OnLogin(Hero hero)
    {
        Tell(hero);
        BringKeys(hero);
    }

    public override void OnLevelUp(Hero hero) => BringKeys(hero);

    void BringKeys(Hero hero)
    {
        if (hero.Level < KeysFrom || hero.Saved<HeroData>().HasKeys) return;
        hero.Saved<HeroData>().HasKeys = true;
        World.Get<Mail>().Send(hero, "Relics_House", [new(Keys)]);
    }

    static void Tell(Hero hero) => hero.Send(new HA31E_tagMCGatherSoulHoleInfo
    {
        GatherSoulDataList = [.. rules.Value.Holes.Select((_, hole) => Worn(hero).GetValueOrDefault(hole))],
    });

    /// <summary>Called when the equipped souls have changed.</summary>
    void Changed(Hero hero)
    {
        Tell(hero);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    void Answer(Hero hero, C073D_tagCPackItemExchange wish)
    {
        if (!Functions.IsOpen(hero, FuncIds.Souls)) return;
        var (from, to) = ((PackType)wish.SrcBackpack, (PackType)wish.DesBackPack);
        if (from == PackType.GatherSoul && to == PackType.InterimPack) MoveIn(hero, wish.SrcIndex, wish.DestIndex);
        else if (from == PackType.InterimPack && to == PackType.GatherSoul) MoveOut(hero, wish.SrcIndex);
    }

    /// <summary>Equips a soul. The one that was in the slot goes to its place in the pack.</summary>
    void MoveIn(Hero hero, int place, int hole)
    {
        if (!Pack(hero).TryGetValue(place, out uint soul) || rules.Value.GetError(VirtualPackItem.GetItemId(soul), hole, hero.Level, In(hero)) != 0)
            return;
        if (Worn(hero).TryGetValue(hole, out uint before))
        {
            Pack(hero)[place] = before;
            VirtualPacks.Tell(hero, PackType.GatherSoul, place);
        }
        else VirtualPacks.Take(hero, PackType.GatherSoul, place);
        Worn(hero)[hole] = soul;
        Changed(hero);
    }

    void MoveOut(Hero hero, int hole)
    {
        if (VirtualPacks.Room(hero, PackType.GatherSoul) < 1 || !Worn(hero).Remove(hole, out uint soul)) return;
        VirtualPacks.Tell(hero, PackType.GatherSoul, VirtualPacks.Lay(hero, PackType.GatherSoul, soul));
        Changed(hero);
    }

    /// <summary>The souls in the pack or in the slots, as a request names them. An unknown type has none, so the request finds no soul.</summary>
    static IDictionary<int, uint> PlacesOf(Hero hero, byte placeType) => placeType switch
    {
        GatherSoulItem.InPack => Pack(hero),
        GatherSoulItem.InHole => Worn(hero),
        _ => new Dictionary<int, uint>(),
    };

    void Answer(Hero hero, CA518_tagCMGatherSoulUp wish)
    {
        var places = PlacesOf(hero, wish.PlaceType);
        if (!Functions.IsOpen(hero, FuncIds.Souls) || !places.TryGetValue(wish.PlaceIndex, out uint soul)) return;
        var (id, level) = (VirtualPackItem.GetItemId(soul), VirtualPackItem.GetLevel(soul));
        if (level >= rules.Value.GetMaxLevel(id) || !World.Get<Wallet>().Pay(hero, Money.SoulDust, (uint)rules.Value.GetLevelUpCost(id, level))) return;
        places[wish.PlaceIndex] = VirtualPackItem.Encode(id, level + 1);
        if (wish.PlaceType == GatherSoulItem.InHole) Changed(hero);
        else VirtualPacks.Tell(hero, PackType.GatherSoul, wish.PlaceIndex);
    }

    /// <summary>Decomposes souls into soul dust. A combined soul also gives back its parts.</summary>
    void Answer(Hero hero, CA519_tagCMGatherSoulDecompose wish)
    {
        int[] going = [.. (wish.PlaceIndexList ?? []).Distinct().Select(static place => (int)place).Where(Pack(hero).ContainsKey)];
        if (!Functions.IsOpen(hero, FuncIds.Souls) || going.Length == 0) return;
        uint dust = 0;
        var parts = new List<Gift>();
        foreach (uint soul in going.Select(place => Pack(hero)[place]))
        {
            int id = VirtualPackItem.GetItemId(soul);
            var recipe = ServerTables<GatherSoulComposeConfig>.Get(id);
            dust += (uint)rules.Value.GetReturnedDust(id, VirtualPackItem.GetLevel(soul), recipe is not null);
            if (recipe is null) continue;
            parts.AddRange(recipe.NeedItem.Select(static part => new Gift(part)));
            World.Get<Wallet>().Add(hero, Money.SoulSplinters, (uint)recipe.NeedSoulSplinters);
            World.Get<Wallet>().Add(hero, Money.SoulCores, (uint)recipe.NeedSoulCore);
        }
        VirtualPacks.Take(hero, PackType.GatherSoul, going);
        World.Get<Mail>().GiveOrMail(hero, parts);
        hero.Send(new H0721_tagMakeItemAnswer { MakeType = (byte)MakeType.GatherSoulDecompose, Result = 1 });
        World.Get<Wallet>().Add(hero, Money.SoulDust, dust);
    }

    void Answer(Hero hero, CA51C_tagCMGatherSoulCompound wish)
    {
        if (!Functions.IsOpen(hero, FuncIds.SoulCompose) || ServerTables<GatherSoulComposeConfig>.Get((int)wish.TagItemID) is not { } recipe
            || hero.Level < recipe.NeedLV) return;
        (byte Type, int Index)[] places = [.. (wish.PackList ?? []).Zip(wish.IndexList ?? [], static (type, index) => (type, (int)index))];
        uint[] souls = [.. places.Distinct().Select(place => PlacesOf(hero, place.Type).TryGetValue(place.Index, out uint soul) ? soul : 0)];
        if (!souls.Select(VirtualPackItem.GetItemId).SequenceEqual(recipe.NeedItem)) return;
        var purse = World.Get<Wallet>();
        var worn = places.Where(static place => place.Type == GatherSoulItem.InHole).Select(static place => place.Index).ToArray();
        int home = HomeOf(hero, recipe.TagItemID, worn);
        if (home < 0 && worn.Length == places.Length && VirtualPacks.Room(hero, PackType.GatherSoul) < 1) { Notices.Send(hero, "GeRen_qorth_676165"); return; }
        if (Wallet.Of(hero, Money.SoulSplinters) < recipe.NeedSoulSplinters || !purse.Pay(hero, Money.SoulCores, (uint)recipe.NeedSoulCore)) return;
        purse.Pay(hero, Money.SoulSplinters, (uint)recipe.NeedSoulSplinters);

        foreach (int hole in worn) Worn(hero).Remove(hole);
        VirtualPacks.Take(hero, PackType.GatherSoul,
            [.. places.Where(static place => place.Type == GatherSoulItem.InPack).Select(static place => place.Index)]);
        int level = rules.Value.GetComposedLevel(recipe, souls.Select(static soul => (VirtualPackItem.GetItemId(soul), VirtualPackItem.GetLevel(soul))));
        uint made = VirtualPackItem.Encode(recipe.TagItemID, level);
        if (home >= 0) Worn(hero)[home] = made;
        else VirtualPacks.Tell(hero, PackType.GatherSoul, VirtualPacks.Lay(hero, PackType.GatherSoul, made));
        if (worn.Length > 0) Changed(hero);
        hero.Send(new H0721_tagMakeItemAnswer { MakeType = (byte)MakeType.GatherSoulCompound, Result = 1 });
    }

    /// <summary>The slot for a combined soul if its parts were equipped, or -1 if it fits into none of theirs.</summary>
    static int HomeOf(Hero hero, int soul, int[] leaving) => leaving.Append(-1).First(hole => hole < 0
        || rules.Value.GetError(soul, hole, hero.Level, other => leaving.Contains(other) ? 0 : In(hero)(other)) == 0);

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (uint soul in Worn(hero).Values)
        {
            int id = VirtualPackItem.GetItemId(soul);
            foreach (int property in rules.Value.GetAttributes(id))
                sum.Add(property, rules.Value.GetAttributeValue(id, property, VirtualPackItem.GetLevel(soul)));
        }
    }

    /// <summary>Skills that the equipped souls give.</summary>
    internal static IEnumerable<int> SkillsOf(Hero hero) =>
        Worn(hero).Values.Select(static soul => ServerTables<ItemConfig>.Get(VirtualPackItem.GetItemId(soul))?.AddSkill1 ?? 0).Where(static skill => skill > 0);
}

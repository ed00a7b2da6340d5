using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>Runes: the hero equips them in slots, upgrades them, combines two into one, and decomposes them into essence.</summary>
sealed class Runes : Feature
{
    const int Function = FuncIds.Runes, MaxPerRequest = 50;
    const byte InPack = 0, InSlot = 1;

    sealed class HeroData
    {
        public uint[] Holes = new uint[RuneRules.RUNE_HOLE_COUNT];
        /// <summary>True if the player has bought the ninth slot.</summary>
        public bool Bought;
    }

    /// <summary>Mails with a rune that the hero gets at certain levels.</summary>
    static readonly (int Level, string MailTemplate, int Item)[] levelGifts =
        [(25, "Relics_Words", 9191), (32, "Relics_Verb", 9194), (45, "Relics_Words", 9192)];

    static readonly Lazy<RuneRules> rules =
        new(static () => new(static key => ServerTables<FuncConfigConfig>.Get(key), ServerTables<RuneConfig>.All,
            static id => ServerTables<ItemConfig>.Get(id)));
    internal static RuneRules Rules => rules.Value;

    /// <summary>The equipped runes by slot, as a copy.</summary>
    static IReadOnlyDictionary<int, int> GetEquipped(Hero hero) => hero.Saved<HeroData>().Holes.Index().Where(static one => one.Item != 0)
        .ToDictionary(static one => one.Index, static one => VirtualPackItem.GetItemId(one.Item));

    static uint GetOpenSlots(Hero hero) =>
        Rules.GetOpenHoles(RuneTower.GetHighestFloor(hero)) | (hero.Saved<HeroData>().Bought ? 1u << RuneRules.SpecialHole : 0);
    static bool IsOpen(Hero hero, int slot) => slot is >= 0 and < RuneRules.RUNE_HOLE_COUNT && (GetOpenSlots(hero) >> slot & 1) == 1;

    internal static int GetTotalLevel(Hero hero) => hero.Saved<HeroData>().Holes.Where(static one => one != 0).Sum(VirtualPackItem.GetLevel);

    /// <summary>Skills of the equipped runes. Only combined runes have one.</summary>
    internal static IEnumerable<int> GetSkills(Hero hero) =>
        GetEquipped(hero).Values.Select(static rune => ServerTables<ItemConfig>.Get(rune)?.AddSkill1 ?? 0).Where(static skill => skill > 0);

    public override void OnLogin(Hero hero) => SendRunes(hero);

    internal static void SendRunes(Hero hero) =>
        hero.Send(new HA31F_tagMCRuneInfo { RuneHoleOpenState = GetOpenSlots(hero), RuneDataList = [.. hero.Saved<HeroData>().Holes] });

    void OnChanged(Hero hero)
    {
        SendRunes(hero);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    public override void OnLevelUp(Hero hero)
    {
        foreach (var (level, mailTemplate, item) in levelGifts)
            if (hero.Level >= level && hero.Saved<ReadLetters>().Letters.Add(item))
                World.Get<Mail>().Send(hero, mailTemplate, [new(item)], hero.Name);
    }

    sealed class ReadLetters { public HashSet<int> Letters = []; }

    /// <summary>Runes are sold to heroes who have cleared the tower floor that they belong to.</summary>
    public override bool CanSell(Hero hero, StoreConfig good) =>
        (StoreFunc)good.ShopType is StoreFunc.RuneStore or StoreFunc.XBRuneStore
            && Rules.GetRow(good.ItemID)?.TowerID <= RuneTower.GetHighestFloor(hero);

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (uint one in hero.Saved<HeroData>().Holes)
        {
            if (one == 0) continue;
            int rune = VirtualPackItem.GetItemId(one);
            foreach (int property in Rules.GetAttributes(rune))
                sum.Add(property, Rules.GetAttributeValue(rune, VirtualPackItem.GetLevel(one), property));
        }
    }

    /// <summary>In this request the rune slots are a pack of their own.</summary>
    void Answer(Hero hero, C073D_tagCPackItemExchange request)
    {
        if (!Functions.IsOpen(hero, Function)) return;
        switch ((PackType)request.SrcBackpack, (PackType)request.DesBackPack)
        {
            case (PackType.RunePack, PackType.InterimPack): Equip(hero, request.SrcIndex, request.DestIndex); break;
            case (PackType.InterimPack, PackType.RunePack): Unequip(hero, request.SrcIndex); break;
        }
    }

    void Equip(Hero hero, int packSlot, int slot)
    {
        if (!IsOpen(hero, slot) || !VirtualPacks.GetPack(hero, PackType.RunePack).TryGetValue(packSlot, out uint rune)
            || ServerTables<ItemConfig>.Get(VirtualPackItem.GetItemId(rune)) is not { Type: RuneRules.RUNE_TYPE } row || hero.Level < row.UseLV
            || Rules.CheckFit(GetEquipped(hero), row.ID, slot, RuneTower.GetHighestFloor(hero), out _) != RuneFit.Fits) return;
        VirtualPacks.RemoveSlots(hero, PackType.RunePack, packSlot);
        ReturnToPack(hero, slot);
        hero.Saved<HeroData>().Holes[slot] = rune;
        OnChanged(hero);
    }

    void Unequip(Hero hero, int slot)
    {
        if (!IsOpen(hero, slot) || hero.Saved<HeroData>().Holes[slot] == 0) return;
        if (VirtualPacks.GetFreeSlots(hero, PackType.RunePack) < 1) { Notices.Send(hero, "RunePackFull"); return; }
        ReturnToPack(hero, slot);
        OnChanged(hero);
    }

    static void ReturnToPack(Hero hero, int slot)
    {
        var slots = hero.Saved<HeroData>().Holes;
        if (slots[slot] != 0) VirtualPacks.SendSlots(hero, PackType.RunePack, VirtualPacks.PutItem(hero, PackType.RunePack, slots[slot]));
        slots[slot] = 0;
    }

    void Answer(Hero hero, CA565_tagCMRuneUp request)
    {
        int slot = request.PlaceIndex;
        if (!Functions.IsOpen(hero, Function) || request.PlaceType != InSlot || !IsOpen(hero, slot)
            || hero.Saved<HeroData>().Holes[slot] is not (> 0 and var rune)) return;
        var (item, level) = (VirtualPackItem.GetItemId(rune), VirtualPackItem.GetLevel(rune));
        if (Rules.IsMaxLevel(item, level) || !World.Get<Wallet>().Pay(hero, Money.RuneEssence, (uint)Rules.GetLevelUpCost(item, level))) return;
        hero.Saved<HeroData>().Holes[slot] = RuneItem.CreateData(item, level + 1, RuneItem.GetSource(rune));
        OnChanged(hero);
    }

    void Answer(Hero hero, CA513_tagCMUnlockRuneHole request)
    {
        var condition = Rules.Conditions[RuneRules.SpecialHole];
        if (request.HoleIndex != RuneRules.SpecialHole || IsOpen(hero, RuneRules.SpecialHole) || !Functions.IsOpen(hero, Function)
            || hero.Level < condition.playerLevel
            || !World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)condition.diamond)) return;
        hero.Saved<HeroData>().Bought = true;
        SendRunes(hero);
    }

    void Answer(Hero hero, CA566_tagCMRuneDecompose request)
    {
        var pack = VirtualPacks.GetPack(hero, PackType.RunePack);
        int[] packSlots = [.. (request.PlaceIndexList ?? []).Select(static packSlot => (int)packSlot).Distinct().Where(pack.ContainsKey)
            .Take(MaxPerRequest)];
        if (packSlots.Length == 0 || !Functions.IsOpen(hero, Function)) return;
        var (essence, magic) = (0f, 0);
        foreach (uint rune in packSlots.Select(packSlot => pack[packSlot]))
        {
            int item = VirtualPackItem.GetItemId(rune);
            essence += Rules.GetEssence(item, VirtualPackItem.GetLevel(rune), forComposing: false);
            magic += Rules.GetReturnedMagicEssence(ServerTables<RuneComposeConfig>.Get(item), RuneItem.GetSource(rune));
        }
        VirtualPacks.RemoveSlots(hero, PackType.RunePack, packSlots);
        World.Get<Wallet>().Add(hero, Money.RuneEssence, (uint)essence);
        if (magic > 0) World.Get<Wallet>().Add(hero, Money.MagicEssence, (uint)magic);
    }

    /// <summary>Combines two runes. The new one keeps the essence that was spent on them. What its level doesn't need is given back.</summary>
    void Answer(Hero hero, CA578_tagCMRuneCompound request)
    {
        if (!Functions.IsOpen(hero, Function)
            || ServerTables<RuneComposeConfig>.Get((int)request.TagItemID) is not { NeedItem: [var a, var b, ..] } recipe
            || Rules.GetRow(recipe.TagItemID)?.TowerID > RuneTower.GetHighestFloor(hero)
            || request is not { PackList: [var packA, var packB], IndexList: [var slotA, var slotB] } || (packA, slotA) == (packB, slotB)) return;
        var (first, second) = (FindRune(hero, packA, slotA), FindRune(hero, packB, slotB));
        if (VirtualPackItem.GetItemId(first) != a || VirtualPackItem.GetItemId(second) != b) return;
        if (packA == InSlot && packB == InSlot && VirtualPacks.GetFreeSlots(hero, PackType.RunePack) < 1)
        {
            Notices.Send(hero, "RunePackFull");
            return;
        }
        if (!World.Get<Wallet>().Pay(hero, Money.MagicEssence, (uint)recipe.NeedMJ)) return;
        Remove(hero, packA, slotA);
        Remove(hero, packB, slotB);
        float SumEssence(bool forComposing) => ((uint[])[first, second]).Sum(rune =>
            Rules.GetEssence(VirtualPackItem.GetItemId(rune), VirtualPackItem.GetLevel(rune), forComposing));
        int level = Rules.GetLevelByEssence(recipe.TagItemID, SumEssence(forComposing: true));
        uint newRune = RuneItem.CreateData(recipe.TagItemID, level, RuneRules.SourceComposed);
        float rest = SumEssence(forComposing: false) - Rules.GetEssence(recipe.TagItemID, level, forComposing: false);
        if (rest > 0) World.Get<Wallet>().Add(hero, Money.RuneEssence, (uint)rest);
        VirtualPacks.SendSlots(hero, PackType.RunePack, VirtualPacks.PutItem(hero, PackType.RunePack, newRune));
        OnChanged(hero);
        hero.Send(new H0721_tagMakeItemAnswer { MakeType = (byte)MakeType.RuneCompound, Result = 1 });
    }

    static uint FindRune(Hero hero, byte pack, byte slot) => pack switch
    {
        InPack => VirtualPacks.GetPack(hero, PackType.RunePack).GetValueOrDefault(slot),
        InSlot => hero.Saved<HeroData>().Holes.ElementAtOrDefault(slot),
        _ => 0,
    };

    static void Remove(Hero hero, byte pack, byte slot)
    {
        if (pack == InSlot) hero.Saved<HeroData>().Holes[slot] = 0; else VirtualPacks.RemoveSlots(hero, PackType.RunePack, slot);
    }

    /// <summary>A random rune from a rune chest, of those whose tower floor the hero has cleared if possible. Null for other items.</summary>
    internal static int? OpenChest(Hero hero, int box)
    {
        var candidates = Rules.GetBoxContent(box);
        int[] unlocked = [.. candidates.Where(rune => Rules.GetRow(rune)?.TowerID <= RuneTower.GetHighestFloor(hero))];
        if (unlocked.Length > 0) candidates = unlocked;
        return candidates.Length == 0 ? null : candidates[Chance.Int(0, candidates.Length)];
    }

    /// <summary>A hero who starts at a higher level has cleared as many tower floors as others, and has runes in his slots.</summary>
    public override void OnHeroCreated(Hero hero)
    {
        if (hero.StartLevel <= 1 || !Functions.IsOpen(hero, Function)) return;
        int highestFloor = RuneTower.GetHighestFloor(hero), quality = 1 + GetTower(highestFloor) / 2;
        int[] found = [.. ServerTables<RuneConfig>.All.Where(row => row.AttrType.Length == 1 && row.TowerID <= highestFloor
            && ServerTables<ItemConfig>.Get(row.ID)?.ItemColor == quality).Select(static row => row.ID)];
        float essence = RuneTower.EstimateEssence(hero) / (float)RuneRules.RUNE_HOLE_COUNT;
        for (int slot = 0; slot < RuneRules.SpecialHole; slot++)
            foreach (int rune in found)
            {
                if (!IsOpen(hero, slot) || Rules.CheckFit(GetEquipped(hero), rune, slot, highestFloor, out _) != RuneFit.Fits) continue;
                hero.Saved<HeroData>().Holes[slot] = RuneItem.CreateData(rune, Rules.GetLevelByEssence(rune, essence), RuneRules.SourceFound);
                break;
            }
        foreach (var (level, _, item) in levelGifts) if (hero.StartLevel > level) hero.Saved<ReadLetters>().Letters.Add(item);
    }

    static int GetTower(int floor) => ServerTables<RuneTowerFloorConfig>.Get(floor)?.TowerId ?? 1;
}

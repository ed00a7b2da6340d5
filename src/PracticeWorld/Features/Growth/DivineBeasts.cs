namespace PracticeWorld.Features;

/// <summary>
/// Divine beasts. A beast with equipment in every slot can be deployed; the hero then gets its attributes and skills. Equipment is upgraded with
/// other equipment and with items.
/// </summary>
sealed partial class DivineBeasts : Feature
{
    const byte Deployed = 1;

    sealed class HeroData
    {
        /// <summary>How many additional beasts can be deployed because the player has bought a place.</summary>
        public int Places;
        public HashSet<int> Helping = [];
        public bool Met, GotCushion;
    }

    static readonly Lazy<FuncConfigConfig> settings = new(static () => ServerTables<FuncConfigConfig>.Get("DogzAssist")!);
    static readonly Lazy<int[]> places = new(static () => ReadNumbers(settings.Value.Numerical1)),
        prices = new(static () => ReadNumbers(settings.Value.Numerical3));
    static readonly Lazy<Dictionary<int, int>> levels = new(static () => ConfigParse.GetDic<int, int>(settings.Value.Numerical4) ?? []);
    static readonly Lazy<Dictionary<(int, int), DogzEquipPlusConfig>> upgradeRows = new(static () =>
        ServerTables<DogzEquipPlusConfig>.All.ToDictionary(static row => (row.equipplace, row.level)));

    static int[] ReadNumbers(string cell) => [.. cell.Split('|').Select(static one => Numbers.ReadOr<int>(one))];
    static int GetMaxDeployed(Hero hero) => places.Value[0] + hero.Saved<HeroData>().Places;
    static int PlaceItemId => Numbers.ReadOr<int>(settings.Value.Numerical2);

    static SortedDictionary<int, ItemStack> GetAllEquipment(Hero hero) => Packs.GetPack(hero, PackType.DogzEquip);
    static IEnumerable<ItemStack> GetEquipmentOf(Hero hero, int beast) =>
        GetAllEquipment(hero).Where(one => DogzConfig.GetBeastByGrid(one.Key) == beast).Select(static one => one.Value);
    static bool HasFullSet(Hero hero, int beast) => GetEquipmentOf(hero, beast).Count() == DogzConfig.SlotCount;
    internal static IEnumerable<DogzConfig> GetDeployed(Hero hero) =>
        ServerTables<DogzConfig>.All.Where(row => hero.Saved<HeroData>().Helping.Contains(row.ID));
    internal static IEnumerable<int> GetSkills(Hero hero) => GetDeployed(hero).SelectMany(static row => row.HelpBattleSkills);

    /// <summary>Level and experience of a piece, or null if it was never upgraded.</summary>
    static (int Level, int Care)? GetUpgrade(ItemStack gift) =>
        ConfigParse.Analysis(gift.Data)?.GetValueOrDefault(ItemUseDataKey.dogzEquipPlus) is [var level, var care, ..] ? (level, care) : null;

    static void SetExp(ItemStack gift, int care)
    {
        int level = DogzEquipPlusConfig.GetLevel(care, levels.Value.GetValueOrDefault(gift.Row.ItemColor),
            at => upgradeRows.Value.GetValueOrDefault((gift.Row.EquipPlace, at)));
        gift.Data = $"{{'{ItemUseDataKey.dogzEquipPlus}':[{level},{care}]}}";
    }

    public override void OnLogin(Hero hero)
    {
        Packs.Send(hero, PackType.DogzItem);
        Packs.Send(hero, PackType.DogzEquip);
        SendPlaces(hero);
        foreach (var row in ServerTables<DogzConfig>.All) SendState(hero, row.ID);
        SendStartingItems(hero);
    }

    public override void OnLevelUp(Hero hero) => SendStartingItems(hero);

    static void SendPlaces(Hero hero) => hero.Send(new HA3C0_tagMCDogzInfo { BuyHelpbattleCount = (byte)hero.Saved<HeroData>().Places });
    static void SendState(Hero hero, int beast) => hero.Send(new HA3C1_tagMCDogzHelpbattleState
    {
        DogzID = (byte)beast, BatteState = hero.Saved<HeroData>().Helping.Contains(beast) ? Deployed : (byte)0,
    });

    void Answer(Hero hero, CA5C0_tagCMDogzEquipItem request)
    {
        if (ServerTables<DogzConfig>.Get(request.DogzID) is not { } beast || !Functions.IsOpen(hero, Function)) return;
        var things = Packs.GetPack(hero, PackType.DogzItem);
        foreach (int at in request.EquipIndexList ?? [])
        {
            if (!things.TryGetValue(at, out var gift) || !beast.CanWear(gift.Row)) continue;
            int grid = DogzConfig.GetGrid(beast.ID, gift.Row.EquipPlace);
            if (GetAllEquipment(hero).TryGetValue(grid, out var before)) things[at] = before; else things.Remove(at);
            GetAllEquipment(hero)[grid] = gift;
            Packs.SendPlace(hero, PackType.DogzItem, at);
            Packs.SendPlace(hero, PackType.DogzEquip, grid);
        }
        OnEquipmentChanged(hero);
    }

    /// <summary>Takes off one piece, or all if the slot is 0. A beast with an empty slot is recalled.</summary>
    void Answer(Hero hero, CA5C1_tagCMDogzUnEquipItem request)
    {
        int[] grids = [.. GetAllEquipment(hero).Keys.Where(grid => DogzConfig.GetBeastByGrid(grid) == request.DogzID
            && (request.EquipPlace == 0 || DogzConfig.GetEquipPlaceByGrid(grid) == request.EquipPlace))];
        if (grids.Length == 0 || !World.Get<Packs>().HasRoom(hero, grids.Length, PackType.DogzItem)) return;
        foreach (int grid in grids)
        {
            GetAllEquipment(hero).Remove(grid, out var gift);
            Packs.SendPlace(hero, PackType.DogzEquip, grid);
            Packs.PutItem(hero, PackType.DogzItem, gift!);
        }
        if (hero.Saved<HeroData>().Helping.Remove(request.DogzID)) SendState(hero, request.DogzID);
        OnEquipmentChanged(hero);
    }

    void Answer(Hero hero, CA5C2_tagCMDogzBattleStateChange request)
    {
        var helping = hero.Saved<HeroData>().Helping;
        bool comes = request.BatteState == Deployed;
        if (comes && (!HasFullSet(hero, request.DogzID) || helping.Count >= GetMaxDeployed(hero))
            || !(comes ? helping.Add(request.DogzID) : helping.Remove(request.DogzID))) return;
        SendState(hero, request.DogzID);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    void Answer(Hero hero, CA5C3_tagCMDogzBuyBatteCount request)
    {
        var owned = hero.Saved<HeroData>();
        if (GetMaxDeployed(hero) >= places.Value[1]
            || !World.Get<Packs>().TryTake(hero, PlaceItemId, DogzConfig.GetAssistPlacePrice(prices.Value, owned.Places))) return;
        owned.Places++;
        SendPlaces(hero);
    }

    void Answer(Hero hero, CA5C4_tagCMDogzEquipPlus request)
    {
        var things = Packs.GetPack(hero, PackType.DogzItem);
        var spent = (request.IndexList ?? []).Zip(request.IndexUseCountList
            ?? [], static (at, count) => (At: (int)at, Count: (int)Math.Min(count, int.MaxValue))).ToArray();
        bool isThere = spent.Length > 0 && spent.DistinctBy(static one => one.At).Count() == spent.Length
            && Array.TrueForAll(spent, one => one.Count > 0 && things.TryGetValue(one.At, out var thing) && thing.Count >= one.Count
                && EnhancementGain.HasExperience(thing.Row));
        bool grows = GetAllEquipment(hero).TryGetValue(request.EquipIndex, out var gift)
            && (GetUpgrade(gift)?.Level ?? 0) < levels.Value.GetValueOrDefault(gift.Row.ItemColor);
        var sum = isThere ? spent.Select(one => EnhancementGain.Calculate(things[one.At].Row, one.Count, GetUpgrade(things[one.At])?.Care))
            .Aggregate(static (one, other) => one + other) : default;
        bool doubles = request.IsDouble == 1;
        bool done = isThere && grows && (!doubles || sum.Price == 0 || World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)sum.Price));
        if (done)
        {
            foreach (var (at, count) in spent) Packs.TakeFromPlace(hero, PackType.DogzItem, at, count);
            SetExp(gift!, (GetUpgrade(gift!)?.Care ?? 0) + (doubles ? sum.DoubleProficiency : sum.SingleProficiency));
            Packs.SendPlace(hero, PackType.DogzEquip, request.EquipIndex);
            World.Get<HeroHealth>().SendAttributes(hero);
        }
        hero.Send(new H0721_tagMakeItemAnswer { MakeType = (byte)MakeType.DogzEquipPlus, Result = done ? (byte)1 : (byte)0 });
    }

    void OnEquipmentChanged(Hero hero)
    {
        World.Get<HeroHealth>().SendAttributes(hero);
        SendStartingItems(hero);
    }

    /// <summary>Attributes of the deployed beasts and of their equipment with its upgrades.</summary>
    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (var beast in GetDeployed(hero))
        {
            foreach (var (type, value) in beast.BaseAttrTypes.Zip(beast.BaseAttrValues)) sum.Add(type, value);
            foreach (var gift in GetEquipmentOf(hero, beast.ID))
            {
                foreach (var (effect, value) in gift.Row.Effects) if (beast.BaseAttrTypes.Contains(effect)) sum.Add(effect, value);
                if (GetUpgrade(gift) is var (level, _) && upgradeRows.Value.GetValueOrDefault((gift.Row.EquipPlace, level)) is { } step)
                    foreach (var (type, value) in step.attType.Zip(step.attValue)) sum.Add(type, value);
            }
        }
    }
}

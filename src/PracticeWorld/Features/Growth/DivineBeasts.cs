using System.Text.Json.Serialization;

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
        /// <summary>How many additional beasts the player has paid to deploy.</summary>
        public int Places;
        [JsonPropertyName("Helping")] public HashSet<int> DeployedBeasts = [];
        [JsonPropertyName("Met")] public bool GotFirstEquipment;
        [JsonPropertyName("GotCushion")] public bool GotExtraPlace;
    }

    const string Settings = "DogzAssist";
    static int[] PlaceLimits => field ??= ServerTables.List(Settings);
    static int[] PlacePrices => field ??= ServerTables.List(Settings, 3);
    static Dictionary<int, int> HighestLevels => field ??= ServerTables.Pairs(Settings, 4);
    static readonly Lazy<Dictionary<(int, int), DogzEquipPlusConfig>> upgradeRows = new(static () =>
        ServerTables<DogzEquipPlusConfig>.All.ToDictionary(static row => (row.equipplace, row.level)));

    static int GetMaxDeployed(Hero hero) => PlaceLimits[0] + hero.Saved<HeroData>().Places;
    static int PlaceItemId => ServerTables.Number(Settings, 2);

    static SortedDictionary<int, ItemStack> GetAllEquipment(Hero hero) => Packs.GetPack(hero, PackType.DogzEquip);
    static IEnumerable<ItemStack> GetEquipmentOf(Hero hero, int beast) =>
        GetAllEquipment(hero).Where(one => DogzConfig.GetBeastByGrid(one.Key) == beast).Select(static one => one.Value);
    static bool HasFullSet(Hero hero, int beast) => GetEquipmentOf(hero, beast).Count() == DogzConfig.SlotCount;
    internal static IEnumerable<DogzConfig> GetDeployed(Hero hero) =>
        ServerTables<DogzConfig>.All.Where(row => hero.Saved<HeroData>().DeployedBeasts.Contains(row.ID));
    internal static IEnumerable<int> GetSkills(Hero hero) => GetDeployed(hero).SelectMany(static row => row.HelpBattleSkills);

    /// <summary>Level and experience of a piece, or null if it was never upgraded.</summary>
    static (int Level, int Exp)? GetUpgrade(ItemStack piece) =>
        ConfigParse.Analysis(piece.Data)?.GetValueOrDefault(ItemUseDataKey.dogzEquipPlus) is [var level, var exp, ..] ? (level, exp) : null;

    static void SetExp(ItemStack piece, int exp)
    {
        int level = DogzEquipPlusConfig.GetLevel(exp, HighestLevels.GetValueOrDefault(piece.Row.ItemColor),
            nextLevel => upgradeRows.Value.GetValueOrDefault((piece.Row.EquipPlace, nextLevel)));
        piece.Data = $"{{'{ItemUseDataKey.dogzEquipPlus}':[{level},{exp}]}}";
    }

    /// <summary>
    /// Equipment that is made from other pieces keeps the experience that they have. Must be called before they are taken from the pack. Null if
    /// they have none.
    /// </summary>
    internal static ItemStack? CreateFromOld(Hero hero, IEnumerable<Gift> pieces, int item)
    {
        int exp = pieces.SelectMany(one => Packs.GetPack(hero, PackType.DogzItem).Values.Where(piece => piece.Item == one.Item).Take(one.Count))
            .Sum(static piece => GetUpgrade(piece)?.Exp ?? 0);
        if (exp == 0) return null;
        var made = new ItemStack { Item = item };
        SetExp(made, exp);
        return made;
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
        DogzID = (byte)beast, BatteState = hero.Saved<HeroData>().DeployedBeasts.Contains(beast) ? Deployed : (byte)0,
    });

    void Answer(Hero hero, CA5C0_tagCMDogzEquipItem request)
    {
        if (ServerTables<DogzConfig>.Get(request.DogzID) is not { } beast || !Functions.IsOpen(hero, Function)) return;
        var items = Packs.GetPack(hero, PackType.DogzItem);
        foreach (int slot in request.EquipIndexList ?? [])
        {
            if (!items.TryGetValue(slot, out var piece) || !beast.CanWear(piece.Row)) continue;
            int grid = DogzConfig.GetGrid(beast.ID, piece.Row.EquipPlace);
            if (GetAllEquipment(hero).TryGetValue(grid, out var oldPiece)) items[slot] = oldPiece; else items.Remove(slot);
            GetAllEquipment(hero)[grid] = piece;
            Packs.SendSlot(hero, PackType.DogzItem, slot);
            Packs.SendSlot(hero, PackType.DogzEquip, grid);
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
            GetAllEquipment(hero).Remove(grid, out var piece);
            Packs.SendSlot(hero, PackType.DogzEquip, grid);
            Packs.PutItem(hero, PackType.DogzItem, piece!);
        }
        if (hero.Saved<HeroData>().DeployedBeasts.Remove(request.DogzID)) SendState(hero, request.DogzID);
        OnEquipmentChanged(hero);
    }

    void Answer(Hero hero, CA5C2_tagCMDogzBattleStateChange request)
    {
        var deployed = hero.Saved<HeroData>().DeployedBeasts;
        bool isDeploying = request.BatteState == Deployed;
        if (isDeploying && (!HasFullSet(hero, request.DogzID) || deployed.Count >= GetMaxDeployed(hero))
            || !(isDeploying ? deployed.Add(request.DogzID) : deployed.Remove(request.DogzID))) return;
        SendState(hero, request.DogzID);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    void Answer(Hero hero, CA5C3_tagCMDogzBuyBatteCount request)
    {
        var data = hero.Saved<HeroData>();
        if (GetMaxDeployed(hero) >= PlaceLimits[1]
            || !World.Get<Packs>().TryTake(hero, PlaceItemId, DogzConfig.GetAssistPlacePrice(PlacePrices, data.Places))) return;
        data.Places++;
        SendPlaces(hero);
    }

    void Answer(Hero hero, CA5C4_tagCMDogzEquipPlus request)
    {
        var items = Packs.GetPack(hero, PackType.DogzItem);
        var materials = (request.IndexList ?? []).Zip(request.IndexUseCountList
            ?? [], static (slot, count) => (At: (int)slot, Count: (int)Math.Min(count, int.MaxValue))).ToArray();
        bool areAvailable = materials.Length > 0 && materials.DistinctBy(static one => one.At).Count() == materials.Length
            && Array.TrueForAll(materials, one => one.Count > 0 && items.TryGetValue(one.At, out var item) && item.Count >= one.Count
                && EnhancementGain.HasExperience(item.Row));
        bool canUpgrade = GetAllEquipment(hero).TryGetValue(request.EquipIndex, out var piece)
            && (GetUpgrade(piece)?.Level ?? 0) < HighestLevels.GetValueOrDefault(piece.Row.ItemColor);
        var sum = areAvailable ? materials.Select(one => EnhancementGain.Calculate(items[one.At].Row, one.Count, GetUpgrade(items[one.At])?.Exp))
            .Aggregate(static (one, other) => one + other) : default;
        bool isDouble = request.IsDouble == 1;
        bool isDone = areAvailable && canUpgrade && (!isDouble || sum.Price == 0 || World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)sum.Price));
        if (isDone)
        {
            foreach (var (slot, count) in materials) Packs.TakeFromSlot(hero, PackType.DogzItem, slot, count);
            SetExp(piece!, (GetUpgrade(piece!)?.Exp ?? 0) + (isDouble ? sum.DoubleProficiency : sum.SingleProficiency));
            Packs.SendSlot(hero, PackType.DogzEquip, request.EquipIndex);
            World.Get<HeroHealth>().SendAttributes(hero);
        }
        hero.Send(new H0721_tagMakeItemAnswer { MakeType = (byte)MakeType.DogzEquipPlus, Result = isDone ? (byte)1 : (byte)0 });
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
            foreach (var piece in GetEquipmentOf(hero, beast.ID))
            {
                foreach (var (effect, value) in piece.Row.Effects) if (beast.BaseAttrTypes.Contains(effect)) sum.Add(effect, value);
                if (GetUpgrade(piece) is var (level, _) && upgradeRows.Value.GetValueOrDefault((piece.Row.EquipPlace, level)) is { } step)
                    foreach (var (type, value) in step.attType.Zip(step.attValue)) sum.Add(type, value);
            }
        }
    }
}

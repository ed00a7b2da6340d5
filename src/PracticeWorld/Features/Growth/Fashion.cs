using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

/// <summary>Fashion: patterns unlock pieces and add stars to them. Patterns that are left over raise the level of the wardrobe.</summary>
sealed class Fashion : Feature
{
    internal const int Function = FuncIds.Fashion;
    const int ExpPerPattern = 10;

    sealed class HeroData
    {
        /// <summary>Stars of each piece by its id.</summary>
        public Dictionary<int, int> Stars = [];
        public int Level, Exp;
    }

    static readonly Dictionary<int, int> slotTypes =
        ServerTables<EquipPlaceMapConfig>.All.Where(static row => row is { LV: 0, EquipPlace: >= 20 and <= 22 })
            .ToDictionary(static row => row.PackIndex, static row => row.EquipPlace);

    static HeroData GetData(Hero hero) => hero.Saved<HeroData>();
    static int GetItemFor(Hero hero, FashionDressConfig piece) => piece.EquipItemID.ElementAtOrDefault(hero.Job - 1);

    /// <summary>A random pattern of a piece that the hero can still add stars to; 0 if there is none.</summary>
    internal static int GetRandomPattern(Hero hero)
    {
        var rows = ServerTables<FashionDressConfig>.All.Where(piece => GetData(hero).Stars.GetValueOrDefault(piece.CoatID) < piece.MaxLV
            && FashionPatternGifts.HasSuit(hero, piece)).ToArray();
        return rows.Length == 0 ? 0 : rows[Chance.Int(0, rows.Length)].UnlockItemID;
    }

    public override void OnLogin(Hero hero) => SendPieces(hero, GetData(hero).Stars);

    static void SendPieces(Hero hero, IEnumerable<KeyValuePair<int, int>> pieces) => hero.Send(new HB102_tagMCClothesCoatSkinState
    {
        CoatChestLV = (uint)GetData(hero).Level, CoatChestExp = (uint)GetData(hero).Exp,
        CoatInfoList = [.. pieces.Select(static one =>
            new HB102_tagMCClothesCoatSkinState.tagMCClothesCoatLVInfo { CoatIndex = (uint)one.Key, CoatLV = (byte)one.Value })],
    });

    void Answer(Hero hero, CA50B_tagCMCoatUp request)
    {
        if (ServerTables<FashionDressConfig>.Get((int)request.CoatIndex) is not { } piece || !Functions.IsOpen(hero, Function)) return;
        int stars = GetData(hero).Stars.GetValueOrDefault(piece.CoatID);
        if (stars >= piece.MaxLV || piece.CostItemCnt.ElementAtOrDefault(stars) is not (> 0 and var cost)
            || !World.Get<Packs>().TryTake(hero, piece.UnlockItemID, cost)) return;
        GetData(hero).Stars[piece.CoatID] = stars + 1;
        SendPieces(hero, [new(piece.CoatID, stars + 1)]);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    /// <summary>Decomposes patterns whose pieces have all stars.</summary>
    void Answer(Hero hero, CA520_tagCMCoatDecompose request)
    {
        int gainedExp = 0;
        foreach (var (slot, item) in (request.IndexList ?? []).Zip(request.ItemIDList ?? []).Distinct())
        {
            if (!Packs.GetPack(hero, PackType.Item).TryGetValue(slot, out var stack) || stack.Item != item) continue;
            FashionDressConfig[] pieces = [.. ServerTables<FashionDressConfig>.All.Where(piece => piece.UnlockItemID == stack.Item)];
            if (pieces.Length == 0 || pieces.Any(piece => GetData(hero).Stars.GetValueOrDefault(piece.CoatID) < piece.MaxLV)) continue;
            gainedExp += stack.Count * (stack.Row.EffectValueB1 > 0 ? stack.Row.EffectValueB1 : ExpPerPattern);
            Packs.TakeFromSlot(hero, PackType.Item, slot, stack.Count);
        }
        if (gainedExp == 0) return;
        var heroData = GetData(hero);
        heroData.Exp += gainedExp;
        while (ServerTables<FashionDressCabinetConfig>.Get(heroData.Level + 1) is { } next && heroData.Exp >= next.NeedExp)
            (heroData.Level, heroData.Exp) = (heroData.Level + 1, heroData.Exp - next.NeedExp);
        SendPieces(hero, []);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    /// <summary>Puts a piece of the wardrobe on, or takes it off.</summary>
    void Answer(Hero hero, C073D_tagCPackItemExchange request)
    {
        var (from, to, equipped) = ((PackType)request.SrcBackpack, (PackType)request.DesBackPack, Packs.GetPack(hero, PackType.Equip));
        bool isEquipping = from == PackType.InterimPack && to == PackType.Equip, isUnequipping = from == PackType.Equip && to == PackType.InterimPack;
        int slot = isEquipping ? request.DestIndex : request.SrcIndex;
        if (!isEquipping && !isUnequipping || !slotTypes.TryGetValue(slot, out int slotType)) return;
        if (isUnequipping && !equipped.Remove(slot)) return;
        if (isEquipping)
        {
            if (ServerTables<FashionDressConfig>.Get(request.SrcIndex) is not { } piece || GetData(hero).Stars.GetValueOrDefault(piece.CoatID) == 0)
                return;
            if (ServerTables<ItemConfig>.Get(GetItemFor(hero, piece)) is not { } item || item.EquipPlace != slotType) return;
            equipped[slot] = new() { Item = item.ID };
        }
        Packs.SendSlot(hero, PackType.Equip, slot);
        World.Get<NearbyPlayers>().OnEquipmentChanged(hero);
    }

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        var heroData = GetData(hero);
        foreach (var (id, stars) in heroData.Stars)
            foreach (var (property, value) in ServerTables<FashionDressConfig>.Get(id)?.AttributesByStar.GetValueOrDefault(stars)
                ?? []) sum.Add(property, value);
        foreach (var (property, value) in ServerTables<FashionDressCabinetConfig>.Get(heroData.Level)?.Attributes ?? []) sum.Add(property, value);
    }
}

using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

/// <summary>Decomposes equipment from the bag. That gives experience for a level with attributes, and an item for every 50 pieces.</summary>
sealed class EquipDecompose : Feature
{
    const int Function = FuncIds.EquipDecompose, RelicItemType = ItemTypes.Relic, AwardItem = 2125, AwardCount = 10,
        PiecesPerAward = 50, VipExpPrivilege = 11;
    const double RatioBase = 10000;

    sealed class HeroData { public int Level = 1, Exp, Count; public uint Setting; }

    static HashSet<int>? slots, colours;

    static bool IsDecomposable(ItemConfig row) =>
        row.Type == RelicItemType || (slots ??= [.. ServerTables.List("PetAbsorbType")]).Contains(row.EquipPlace)
            && (colours ??= [.. ServerTables.List("EquipDecomposeScreen", 2)]).Contains(row.ItemColor);

    static int GetExp(ItemStack stack) => stack.Row.Type == RelicItemType ? stack.Count * stack.Row.EffectValueA1
        : ServerTables<PetEatEquipConfig>.All.FirstOrDefault(row => row.EquipColor == stack.Row.ItemColor && row.EquipClass == stack.Row.LV)?.Exp
            ?? 0;

    public override void OnLogin(Hero hero) => SendInfo(hero, 0);

    static void SendInfo(Hero hero, int award)
    {
        var data = hero.Saved<HeroData>();
        JArray awardItems = award == 0 ? [] : new(new JObject { ["ItemID"] = AwardItem, ["Count"] = award, ["IsSuite"] = 0, ["UserData"] = "" });
        string json = awardItems.ToString(Newtonsoft.Json.Formatting.None);
        hero.Send(new HA31C_tagMCEquipDecomposeInfo
        {
            LV = (ushort)(data.Level - 1), Exp = (uint)data.Exp, Seting = data.Setting, DecomposeCnt = (byte)data.Count,
            GetItemLen = (ushort)json.Length, GetItemData = json,
        });
    }

    void Answer(Hero hero, CA32D_tagCMDecomposeSeting request) => hero.Saved<HeroData>().Setting = request.Seting;

    void Answer(Hero hero, CA32C_tagCMEquipDecompose request)
    {
        var bag = Packs.GetPack(hero, PackType.Item);
        int gainedExp = 0, pieces = 0;
        List<int> forAuction = [];
        foreach (var (grid, item) in (request.IndexList ?? []).Zip(request.ItemIDList ?? []).Distinct())
        {
            if (!bag.TryGetValue(grid, out var piece) || piece.Item != item || !IsDecomposable(piece.Row)) continue;
            if (request.IsAuto != 0 && piece.CanBeAuctioned) { forAuction.Add(grid); continue; }
            gainedExp += GetExp(piece);
            Packs.TakeFromSlot(hero, PackType.Item, grid, piece.Count);
            pieces++;
        }
        if (!World.Get<Packs>().HasRoom(hero)) MailForAuction(hero, forAuction);
        AddExp(hero, gainedExp, pieces);
    }

    /// <summary>
    /// Equipment that can be auctioned isn't dismantled automatically, because other players would pay for it. If it fills the bag, it is sent to the
    /// player by mail, because the hero can't continue his quests without a free slot.
    /// </summary>
    void MailForAuction(Hero hero, List<int> slots)
    {
        if (slots.Count == 0) return;
        var bag = Packs.GetPack(hero, PackType.Item);
        ItemStack[] pieces = [.. slots.Select(slot => bag[slot])];
        foreach (int slot in slots)
        {
            bag.Remove(slot);
            Packs.SendSlot(hero, PackType.Item, slot);
        }
        World.Get<Mail>().MailForAuction(hero, pieces);
    }

    /// <summary>
    /// Decomposes equipment from offline hunting, up to the quality that the player has selected, if it isn't better than what the hero wears.
    /// Returns the pieces that he keeps.
    /// </summary>
    internal List<ItemStack> DecomposeUseless(Hero hero, List<ItemStack> gear)
    {
        if (!Functions.IsOpen(hero, Function)) return gear;
        int bestQuality = (int)PackModel.ReadSelectedQuality(hero.Saved<HeroData>().Setting);
        var useless = gear.Where(piece => IsDecomposable(piece.Row) && piece.Row.ItemColor <= bestQuality && !IsBetter(hero, piece.Row)).ToArray();
        if (useless.Length > 0) AddExp(hero, useless.Sum(GetExp), useless.Length);
        return [.. gear.Except(useless)];
    }

    /// <summary>The hero wears several sets at once, so a piece is only compared with the one in its own set.</summary>
    static bool IsBetter(Hero hero, ItemConfig piece) => (piece.JobLimit == 0 || piece.JobLimit == hero.Job)
        && (!Packs.GetPack(hero, PackType.Equip).TryGetValue(Packs.GetEquipSlot(piece), out var worn) || worn.Row.ItemColor < piece.ItemColor);

    void AddExp(Hero hero, int gainedExp, int pieces)
    {
        var data = hero.Saved<HeroData>();
        int award = (data.Count + pieces) / PiecesPerAward * AwardCount;
        data.Count = (data.Count + pieces) % PiecesPerAward;
        data.Exp += gainedExp + (int)(gainedExp * (Vip.GetPrivilege(hero, VipExpPrivilege) / RatioBase));
        int before = data.Level;
        while (ServerTables<EquipDeComposeConfig>.Get(data.Level + 1) is not null
            && ServerTables<EquipDeComposeConfig>.Get(data.Level)!.UpNeedExp is var neededExp
            && data.Exp >= neededExp)
            (data.Level, data.Exp) = (data.Level + 1, data.Exp - neededExp);
        if (award > 0) World.Get<Mail>().GiveOrMail(hero, AwardItem, award);
        SendInfo(hero, award);
        if (data.Level != before) World.Get<HeroHealth>().SendAttributes(hero);
    }

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        if (ServerTables<EquipDeComposeConfig>.Get(hero.Saved<HeroData>().Level) is not { } row || !Functions.IsOpen(hero, Function)) return;
        foreach (var (property, value) in row.Attributes) sum.Add(property, value);
    }
}

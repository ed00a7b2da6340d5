using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>Equipment sets: which one the hero shows, and which set bonuses he has activated.</summary>
sealed class EquipSuits : Feature
{
    const int BitsPerNumber = 31, SuitSlots = 8;

    sealed class HeroData
    {
        public int Shown;
        [JsonPropertyName("Woken")] public HashSet<int> ActivatedBonuses = [];
    }

    /// <summary>
    /// The set that other players see: the one that the player chose, or else the one with the most visible pieces. A new necklace doesn't replace
    /// the coat and the shield of an older set.
    /// </summary>
    internal static int GetShownSet(Hero hero)
    {
        var sets = Packs.GetPack(hero, PackType.Equip).Values.Select(static one => one.Row).Where(static row => row.EquipPlace is > 0 and <= 12)
            .ToLookup(static row => row.LV);
        int chosen = hero.Saved<HeroData>().Shown;
        return sets.Contains(chosen) ? chosen : sets.MaxBy(static set => (set.Count(IsVisible), set.Key))?.Key ?? 1;
    }

    static bool IsVisible(ItemConfig piece) =>
        (RoleEquipType)piece.EquipPlace is RoleEquipType.Weapon or RoleEquipType.Weapon2 or RoleEquipType.Clothes;

    /// <summary>
    /// The shown set, its strengthening bonus, which gives the hero an aura, and 1 for a complete suit, which gleams. The client reads them from the
    /// digits of this number.
    /// </summary>
    internal static uint GetShowSwitch(Hero hero)
    {
        int set = GetShownSet(hero);
        return (uint)((CountPieces(hero, set) == SuitSlots ? 1 : 0) + set * 10 + EquipStrengthening.GetMasterLevel(hero, set) * 1000);
    }

    void Answer(Hero hero, C032F_tagCRequestEquipShowHide request)
    {
        if (ServerTables<EquipControlConfig>.All.All(row => row.level != request.EquipShowSwitch)) return;
        hero.Saved<HeroData>().Shown = (int)request.EquipShowSwitch;
        hero.SendValue(PlayerDataType.EquipShowSwitch, GetShowSwitch(hero));
        World.Get<NearbyPlayers>().OnEquipmentChanged(hero);
    }

    public override void OnLogin(Hero hero) => SendActivated(hero);

    static void SendActivated(Hero hero)
    {
        var activated = hero.Saved<HeroData>().ActivatedBonuses;
        var bits = new uint[activated.DefaultIfEmpty().Max() / BitsPerNumber + 1];
        foreach (int flag in activated) bits[flag / BitsPerNumber] |= 1u << flag % BitsPerNumber;
        hero.Send(new HA3B2_tagMCEquipPartSuiteActivateInfo { SuiteActivateStateInfo = bits });
    }

    void Answer(Hero hero, CA5C6_tagCMEquipPartSuiteActivate request)
    {
        var tier = ServerTables<EquipSuitConfig>.All.FirstOrDefault(row => row.suiteID == hero.Job * 100 + request.ClassLV
            && row.suiteCnt == request.SuiteCount && row.star == request.Star);
        if (tier is null || !HasEnoughPieces(hero, request.ClassLV, tier) || !hero.Saved<HeroData>().ActivatedBonuses.Add(tier.activateIndex)) return;
        SendActivated(hero);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    static bool HasEnoughPieces(Hero hero, int set, EquipSuitConfig tier) => CountPieces(hero, set, tier.star) >= tier.suiteCnt;

    static int CountPieces(Hero hero, int set, int minStars = 0) =>
        Packs.GetPack(hero, PackType.Equip).Count(equipped => equipped.Value.Row is var row
        && row.LV == set && row.EquipPlace is > 0 and <= SuitSlots && row.SuiteiD > 0
        && EquipStars.GetStars(hero, equipped.Key, equipped.Value) >= minStars);

    /// <summary>An activated bonus counts only while enough pieces of the set are worn.</summary>
    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (int flag in hero.Saved<HeroData>().ActivatedBonuses)
            if (ServerTables<EquipSuitConfig>.All.FirstOrDefault(row => row.activateIndex == flag && row.suiteID / 100 == hero.Job) is { } tier
                && HasEnoughPieces(hero, tier.suiteID % 100, tier))
                foreach (var gain in tier.attr) sum.Add(gain.x, gain.y);
    }
}

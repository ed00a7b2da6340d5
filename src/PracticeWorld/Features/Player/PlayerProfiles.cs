using Newtonsoft.Json.Linq;
using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>Answers the client's questions about other players: their profile, equipment and the sources of their fighting power.</summary>
sealed class PlayerProfiles : Feature
{
    const int OrangeQuality = 4, SetSlots = 12;
    /// <summary>Server group of simulated arena opponents. Players can't befriend them.</summary>
    const int OtherServerGroup = 2;
    const int PetAttackRow = 7, MountRow = 8, PetItemsRow = 18, MountItemsRow = 19;

    /// <summary>The functions in the tables ViewRoleFunc and RoleStronger, and the features that give each its fighting power.</summary>
    static readonly Dictionary<int, Type[]> featuresByRow = new()
    {
        [1] = [typeof(EquipScore), typeof(EquipSuits)], [2] = [typeof(EquipStrengthening)], [3] = [typeof(Gems)], [4] = [typeof(ReikiRoots)],
        [5] = [typeof(Guilds)], [6] = [typeof(EquipTraining)],
        [PetAttackRow] = [typeof(Pets)], [MountRow] = [typeof(Mounts)], [9] = [typeof(Realms)], [10] = [typeof(GodWeapons)], [11] = [typeof(Wings)],
        [12] = [typeof(Runes)], [13] = [typeof(EquipStars)], [14] = [typeof(Treasures)], [15] = [typeof(Elixirs)], [22] = [typeof(Fashion)],
    };
    /// <summary>Rows for a single category of treasures. Row 14 is for all of them.</summary>
    static readonly Dictionary<int, TreasureCategory> treasuresByRow = new()
    {
        [16] = TreasureCategory.Demon, [17] = TreasureCategory.Fairy, [23] = TreasureCategory.King,
    };

    /// <summary>Public data of a real or simulated player, which other players see in his profile.</summary>
    sealed record Profile(uint Id, string Name, byte Job, ushort Level, int Realm, uint Power, Hero? Hero,
        IEnumerable<(int Slot, ItemStack Piece)> Equipment);

    Profile? Find(uint id, Hero viewer)
    {
        if ((World.Get<PlayerDirectory>().Find(id, viewer) ?? CrossServerArena.GetSimulatedPlayer(id)) is not { } profile) return null;
        return profile.Hero is { } hero
            ? new(id, profile.Name, profile.Job, profile.Level, profile.Realm, World.Get<HeroHealth>().GetAttributes(hero).Power, hero,
                Packs.GetPack(hero, PackType.Equip).Select(static one => (one.Key, one.Value)))
            : new(id, profile.Name, profile.Job, profile.Level, profile.Realm, profile.Power, null,
                GetEquipment(profile).Select(static item => new ItemStack { Item = (int)item })
                .Select(static piece => (GetEquipSlot(piece.Row), piece)));
    }

    /// <summary>What a simulated player wears.</summary>
    internal uint[] GetEquipment(PersonInfo profile) => Array.Find(World.Get<SimulatedPlayers>().People, one => one.Id == profile.ID)?.Equipment
        ?? Array.Find(PlayerDirectory.Adventurers, one => one.Id == profile.ID)?.Equipment ?? GroupDungeon.DefaultEquipment(profile.Job);

    static int GetEquipSlot(ItemConfig item) =>
        ServerTables<EquipPlaceMapConfig>.All.FirstOrDefault(row => row.EquipPlace == item.EquipPlace
            && (row.EquipPlace > SetSlots || row.LV == item.LV))?.PackIndex ?? 0;

    void Answer(Hero hero, CA212_tagCMViewPlayerInfo request) => Show(hero, request.PlayerID, request.EquipClassLV);
    /// <summary>Also answered while the hero is on the way to the cross-server, because the client shows his next opponent.</summary>
    void Answer(Session session,
        CC002_tagCGViewCrossPlayerInfo request) { if (session.Hero is { } hero) Show(hero, request.PlayerID, request.EquipClassLV); }

    void Show(Hero hero, uint id, int set)
    {
        if (Find(id, hero) is not { } profile) return;
        if (set > 0) hero.Send(new HA719_tagSCPlayerEquipCacheResult { PlayerID = id, EquipClassLV = (byte)set,
            ItemData = RecordReading.Write(CreateEquipment(profile, set)) });
        else hero.Send(new HA705_tagSCQueryPlayerCacheResult { PlayerID = id, PropData = RecordReading.Write(CreateProfile(profile, hero)),
            ItemData = "{}",
            PlusData = RecordReading.Write(CreateProgress(profile)) });
    }

    JObject CreateProfile(Profile profile, Hero viewer) => new()
    {
        ["LV"] = profile.Level, ["RealmLV"] = profile.Realm, ["Name"] = profile.Name, ["Job"] = profile.Job, ["FightPower"] = profile.Power,
        ["FamilyID"] = World.Get<Guilds>().GetGuild(profile.Id)?.Id ?? 0, ["FamilyName"] = World.Get<Guilds>().GetGuild(profile.Id)?.Name ?? "",
        ["ServerGroupID"] = World.Get<PlayerDirectory>().Find(profile.Id, viewer) is null ? OtherServerGroup : 0,
        ["EquipShowSwitch"] = profile.Hero is { } hero ? EquipSuits.GetShowSwitch(hero) : 0,
        // The client needs the rank to show the last gem slot as open.
        ["VIPLV"] = profile.Hero is { } member ? Vip.Rank(member) : 0,
        ["EquipShowID"] = new JArray(SortByVisibility(profile).Select(static one => one.Item)),
        ["LingGenPoint"] = new JArray(ReikiRoots.All.Select(root => profile.Hero is { } knownHero ? ReikiRoots.GetPoints(knownHero, root) : 0)),
    };

    /// <summary>The client shows the first piece of each slot: that of the chosen set, else the one with the highest level.</summary>
    static IEnumerable<ItemStack> SortByVisibility(Profile profile)
    {
        int shownSet = profile.Hero is { } hero ? EquipSuits.GetShownSet(hero) : 0;
        return profile.Equipment.Select(static one => one.Piece).OrderByDescending(piece => piece.Row.LV == shownSet)
            .ThenByDescending(static piece => piece.Row.LV);
    }

    /// <summary>Progress of the player in each part of the game that gives fighting power.</summary>
    JObject CreateProgress(Profile profile)
    {
        var pieces = profile.Equipment.Where(static one => one.Piece.Row.EquipPlace is > 0 and <= SetSlots).ToArray();
        var progress = new JObject { ["EquipOrangeCount"] = pieces.Count(static one => one.Piece.Row.ItemColor >= OrangeQuality) };
        if (profile.Hero is not { } hero) return progress;
        progress["FightPowerDict"] = new JObject(GetPowerByRow(hero).Select(static one => new JProperty($"{one.Row}", one.Power)));
        progress["TotalEquipStar"] = pieces.Sum(one => EquipStars.GetStars(hero, one.Slot, one.Piece));
        progress["TotalPlusLV"] = pieces.Sum(one => EquipStrengthening.GetSlot(hero, one.Slot).Level);
        progress["TotalPlusEvolveLV"] = pieces.Sum(one => EquipStrengthening.GetSlot(hero, one.Slot).EvolveLevel);
        progress["TotalStoneLV"] =
            pieces.Sum(one => Gems.FindGems(hero, one.Slot).Sum(static gem => ServerTables<ItemConfig>.Get(gem)?.EffectValueB1 ?? 0));
        progress["TotalEquipWashLV"] = pieces.Sum(one => EquipTraining.GetSlot(hero, one.Slot).Level);
        progress["Rune"] = Runes.GetTotalLevel(hero);
        progress["TotalSkillLV"] = Skills.GetLevels(hero).Values.Sum();
        progress["Horse"] = new JArray(Mounts.GetUnlocked(hero).Select(static mount => new JObject { ["id"] = mount, ["lv"] = 1 }));
        // In this record pet ranks start at 0.
        progress["Pet"] = new JObject
        {
            ["AtkSpeed"] = HeroHealth.AttackSpeed,
            ["PetLV"] = new JArray(Pets.GetPets(hero).Select(static pet => new JObject { ["id"] = pet.Kind, ["lv"] = pet.Class - 1 })),
        };
        progress["Fruit"] = new JObject(CompanionTreats.GetUsed(hero).Concat(Elixirs.GetUsed(hero))
            .Select(static item => new JProperty($"{item.Key}", item.Value)));
        progress["GodWeapon"] = new JObject(GodWeapons.GetLevels(hero).Select(static tool => new JProperty($"{tool.Key}", tool.Value)));
        progress["MagicWeapon"] = new JObject(Treasures.CountByCategory(hero).Select(static kind => new JProperty($"{kind.Key}", kind.Value)));
        return progress;
    }

    static JObject CreateEquipment(Profile profile, int set)
    {
        var equipment = new JObject();
        foreach (var (slot, piece) in profile.Equipment)
        {
            if (piece.Row.EquipPlace is not (> 0 and <= SetSlots) || piece.Row.LV != set) continue;
            var one = new JObject { ["ItemID"] = piece.Item, ["UserData"] = Packs.GetItemData(piece) };
            if (profile.Hero is { } hero)
            {
                (one["Star"], one["PlusLV"], one["EvolveLV"]) =
                    (EquipStars.GetStars(hero, slot, piece), EquipStrengthening.GetSlot(hero, slot).Level,
                        EquipStrengthening.GetSlot(hero, slot).EvolveLevel);
                one["Stone"] = new JArray(Gems.FindGems(hero, slot));
                one["Wash"] = new JObject { ["LV"] = EquipTraining.GetSlot(hero, slot).Level,
                    ["Value"] = new JArray(EquipTraining.GetSlot(hero, slot).Values) };
            }
            equipment[$"{slot}"] = one;
        }
        return equipment;
    }

    IEnumerable<(int Row, uint Power)> GetPowerByRow(Hero hero)
    {
        foreach (var (row, features) in featuresByRow)
        {
            var sum = new HeroAttributes { Level = hero.Level };
            World.ForEachFeature(feature => { if (features.Contains(feature.GetType())) feature.AddAttributes(hero, sum); });
            yield return (row, sum.Power);
        }
        foreach (var (row, category) in treasuresByRow)
        {
            var sum = new HeroAttributes { Level = hero.Level };
            Treasures.AddAttributesOf(hero, sum, category);
            yield return (row, sum.Power);
        }
        var (petItems, mountItems) = (new HeroAttributes { Level = hero.Level }, new HeroAttributes { Level = hero.Level });
        CompanionTreats.AddAttributesOf(hero, petItems, CompanionTreats.PetItemType);
        CompanionTreats.AddAttributesOf(hero, mountItems, CompanionTreats.MountItemType);
        yield return (PetItemsRow, petItems.Power);
        yield return (MountItemsRow, mountItems.Power);
    }

    internal uint GetPetPower(Hero hero) => SumPower(hero, PetAttackRow, PetItemsRow);
    internal uint GetMountPower(Hero hero) => SumPower(hero, MountRow, MountItemsRow);
    uint SumPower(Hero hero, params int[] rows) => (uint)GetPowerByRow(hero).Where(one => rows.Contains(one.Row)).Sum(static one => one.Power);

    /// <summary>Sends the hero the sources of his own fighting power.</summary>
    internal void SendPowerSources(Hero hero, uint total) => hero.Send(new HA3A1_tagMCModuleFightPowerInfo
    {
        TotalFightPower = total, MFPList = [.. GetPowerByRow(hero)
            .Select(static one => new HA3A1_tagMCModuleFightPowerInfo.tagMCModuleFightPower { MfpType = (byte)one.Row, FightPower = one.Power })],
    });
}

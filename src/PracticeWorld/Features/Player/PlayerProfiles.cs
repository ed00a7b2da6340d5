using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

/// <summary>Answers the client's questions about other players: their profile, equipment and the sources of their fighting power.</summary>
sealed class PlayerProfiles : Feature
{
    const int OrangeQuality = 4, SetSlots = 12;
    /// <summary>Server group of simulated arena opponents. Players can't befriend them.</summary>
    const int OtherServerGroup = 2;
    const int PetAttackRow = 7, MountRow = 8, PetItemsRow = 18, MountItemsRow = 19;

    /// <summary>Rows of the table ViewRoleFunc, and the features whose fighting power each row shows.</summary>
    static readonly Dictionary<int, Type[]> featuresByRow = new()
    {
        [1] = [typeof(EquipScore), typeof(EquipSuits)], [2] = [typeof(EquipStrengthening)], [3] = [typeof(Gems)], [4] = [typeof(ReikiRoots)], [6] = [typeof(EquipTraining)],
        [MountRow] = [typeof(Mounts)], [9] = [typeof(Realms)], [10] = [typeof(GodWeapons)], [11] = [typeof(Wings)], [12] = [typeof(Runes)], [13] = [typeof(EquipStars)],
        [14] = [typeof(Treasures)], [22] = [typeof(Fashion)],
    };

    /// <summary>Public data of a real or simulated player, which other players see in his profile.</summary>
    sealed record Profile(uint Id, string Name, byte Job, ushort Level, int Realm, uint Power, Hero? Hero,
        IEnumerable<(int Place, ItemStack Piece)> Equipment);

    Profile? Find(uint id, Hero seenBy)
    {
        if ((World.Get<PlayerDirectory>().Find(id, seenBy) ?? CrossServerArena.GetSimulatedPlayer(id)) is not { } who) return null;
        return who.Hero is { } hero
            ? new(id, who.Name, who.Job, who.Level, who.Realm, World.Get<HeroHealth>().GetAttributes(hero).Power, hero,
                Packs.GetPack(hero, PackType.Equip).Select(static one => (one.Key, one.Value)))
            : new(id, who.Name, who.Job, who.Level, who.Realm, who.Power, null,
                GetEquipment(who).Select(static item => new ItemStack { Item = (int)item }).Select(static piece => (GetEquipSlot(piece.Row), piece)));
    }

    IEnumerable<uint> GetEquipment(PersonInfo who) => Array.Find(World.Get<SimulatedPlayers>().People, one => one.Id == who.ID)?.Equipment
        ?? (DungeonAssist.GetEquipment(who.ID) is { Length: > 0 } worn ? worn : GroupDungeon.DefaultEquipment(who.Job));

    static int GetEquipSlot(ItemConfig item) =>
        ServerTables<EquipPlaceMapConfig>.All.FirstOrDefault(row => row.EquipPlace == item.EquipPlace
            && (row.EquipPlace > SetSlots || row.LV == item.LV))?.PackIndex ?? 0;

    void Answer(Hero hero, CA212_tagCMViewPlayerInfo request) => Show(hero, request.PlayerID, request.EquipClassLV);
    /// <summary>Also answered while the hero is on the way to the cross-server, because the client shows his next opponent.</summary>
    void Answer(Session session,
        CC002_tagCGViewCrossPlayerInfo request) { if (session.Hero is { } hero) Show(hero, request.PlayerID, request.EquipClassLV); }

    void Show(Hero hero, uint id, int set)
    {
        if (Find(id, hero) is not { } who) return;
        if (set > 0) hero.Send(new HA719_tagSCPlayerEquipCacheResult { PlayerID = id, EquipClassLV = (byte)set,
            ItemData = RecordReading.Write(Gear(who, set)) });
        else hero.Send(new HA705_tagSCQueryPlayerCacheResult { PlayerID = id, PropData = RecordReading.Write(CreateProfile(who, hero)),
            ItemData = "{}",
            PlusData = RecordReading.Write(CreateProgress(who)) });
    }

    JObject CreateProfile(Profile who, Hero seenBy) => new()
    {
        ["LV"] = who.Level, ["RealmLV"] = who.Realm, ["Name"] = who.Name, ["Job"] = who.Job, ["FightPower"] = who.Power,
        ["FamilyID"] = World.Get<Guilds>().GetGuild(who.Id)?.Id ?? 0, ["FamilyName"] = World.Get<Guilds>().GetGuild(who.Id)?.Name ?? "",
        ["ServerGroupID"] = World.Get<PlayerDirectory>().Find(who.Id, seenBy) is null ? OtherServerGroup : 0,
        ["EquipShowSwitch"] = who.Hero is { } hero ? EquipSuits.GetShownSet(hero) : 0,
        ["EquipShowID"] = new JArray(SortByVisibility(who).Select(static one => one.Item)),
        ["LingGenPoint"] = new JArray(ReikiRoots.All.Select(root => who.Hero is { } known ? ReikiRoots.GetPoints(known, root) : 0)),
    };

    /// <summary>The client shows the first piece of each slot: that of the chosen set, else the one with the highest level.</summary>
    static IEnumerable<ItemStack> SortByVisibility(Profile who)
    {
        uint shown = who.Hero is { } hero ? EquipSuits.GetShownSet(hero) / 10 : 0;
        return who.Equipment.Select(static one => one.Piece).OrderByDescending(piece => piece.Row.LV == shown)
            .ThenByDescending(static piece => piece.Row.LV);
    }

    /// <summary>Progress of the player in each part of the game that gives fighting power.</summary>
    JObject CreateProgress(Profile who)
    {
        var told = new JObject { ["EquipOrangeCount"] = who.Equipment.Count(static one => one.Piece.Row.ItemColor >= OrangeQuality) };
        if (who.Hero is not { } hero) return told;
        var pieces = who.Equipment.Where(static one => one.Piece.Row.EquipPlace is > 0 and <= SetSlots).ToArray();
        told["FightPowerDict"] = new JObject(GetPowerByRow(hero).Select(static one => new JProperty($"{one.Way}", one.Power)));
        told["TotalEquipStar"] = pieces.Sum(one => EquipStars.GetStars(hero, one.Place, one.Piece));
        told["TotalPlusLV"] = pieces.Sum(one => EquipStrengthening.GetSlot(hero, one.Place).Level);
        told["TotalPlusEvolveLV"] = pieces.Sum(one => EquipStrengthening.GetSlot(hero, one.Place).Woken);
        told["TotalStoneLV"] = pieces.Sum(one => Gems.In(hero, one.Place).Sum(static gem => ServerTables<ItemConfig>.Get(gem)?.EffectValueB1 ?? 0));
        told["TotalEquipWashLV"] = pieces.Sum(one => EquipTraining.GetSlot(hero, one.Place).Level);
        told["Rune"] = Runes.GetTotalLevel(hero);
        told["TotalSkillLV"] = Skills.GetLevels(hero).Values.Sum();
        told["Horse"] = new JArray(Mounts.All(hero).Select(static mount => new JObject { ["id"] = mount, ["lv"] = 1 }));
        // In this record pet ranks start at 0.
        told["Pet"] = new JObject
        {
            ["AtkSpeed"] = HeroHealth.AttackSpeed,
            ["PetLV"] = new JArray(Pets.All(hero).Select(static pet => new JObject { ["id"] = pet.Kind, ["lv"] = pet.Class - 1 })),
        };
        told["Fruit"] = new JObject(CompanionTreats.GetUsed(hero).Select(static treat => new JProperty($"{treat.Key}", treat.Value)));
        told["GodWeapon"] = new JObject(GodWeapons.GetLevels(hero).Select(static tool => new JProperty($"{tool.Key}", tool.Value)));
        told["MagicWeapon"] = new JObject(Treasures.CountByCategory(hero).Select(static kind => new JProperty($"{kind.Key}", kind.Value)));
        return told;
    }

    static JObject Gear(Profile who, int set)
    {
        var told = new JObject();
        foreach (var (place, piece) in who.Equipment)
        {
            if (piece.Row.EquipPlace is not (> 0 and <= SetSlots) || piece.Row.LV != set) continue;
            var one = new JObject { ["ItemID"] = piece.Item, ["UserData"] = piece.Data };
            if (who.Hero is { } hero)
            {
                (one["Star"], one["PlusLV"], one["EvolveLV"]) =
                    (EquipStars.GetStars(hero, place, piece), EquipStrengthening.GetSlot(hero, place).Level,
                        EquipStrengthening.GetSlot(hero, place).Woken);
                one["Stone"] = new JArray(Gems.In(hero, place));
                one["Wash"] = new JObject { ["LV"] = EquipTraining.GetSlot(hero, place).Level,
                    ["Value"] = new JArray(EquipTraining.GetSlot(hero, place).Values) };
            }
            told[$"{place}"] = one;
        }
        return told;
    }

    IEnumerable<(int Way, uint Power)> GetPowerByRow(Hero hero)
    {
        foreach (var (way, features) in featuresByRow)
        {
            var sum = new HeroAttributes();
            World.ForEachFeature(feature => { if (features.Contains(feature.GetType())) feature.AddAttributes(hero, sum); });
            yield return (way, sum.Power);
        }
        var (bite, forPets, forMounts) =
            (new HeroAttributes { [HeroAttributes.Attack] = Pets.GetAttack(hero) }, new HeroAttributes(), new HeroAttributes());
        CompanionTreats.Add(hero, forPets, CompanionTreats.PetItemType);
        CompanionTreats.Add(hero, forMounts, CompanionTreats.MountItemType);
        yield return (PetAttackRow, bite.Power);
        yield return (PetItemsRow, forPets.Power);
        yield return (MountItemsRow, forMounts.Power);
    }

    internal uint GetPetPower(Hero hero) => SumPower(hero, PetAttackRow, PetItemsRow);
    internal uint GetMountPower(Hero hero) => SumPower(hero, MountRow, MountItemsRow);
    uint SumPower(Hero hero, params int[] ways) => (uint)GetPowerByRow(hero).Where(one => ways.Contains(one.Way)).Sum(static one => one.Power);

    /// <summary>Sends the hero the sources of his own fighting power.</summary>
    internal void SendPowerSources(Hero hero, uint whole) => hero.Send(new HA3A1_tagMCModuleFightPowerInfo
    {
        TotalFightPower = whole, MFPList = [.. GetPowerByRow(hero)
            .Select(static one => new HA3A1_tagMCModuleFightPowerInfo.tagMCModuleFightPower { MfpType = (byte)one.Way, FightPower = one.Power })],
    });
}

using Newtonsoft.Json.Linq;

namespace Vexal.UI;

// Data of another player, as the server sends it.
public partial class RoleParticularModel
{
    public class ViewPlayerData
    {
        public RolePropData rolePropData = new();
        public RolePlusData rolePlusData = new();
        /// <summary>Device time at which the data arrived.</summary>
        public DateTime getTime;

        /// <summary>The first shown item in that slot, or 0 for none.</summary>
        public int GetItemId(RoleEquipType type) => Array.Find(rolePropData.EquipShowID ?? [], id => ItemConfig.Get(id)?.EquipPlace == (int)type);

        /// <summary>Appearance of the player for the 3D stage.</summary>
        public UI3DPlayerExhibitionData ExhibitionData => new()
        {
            job = rolePropData.Job, clothesId = GetItemId(RoleEquipType.Clothes), weaponId = GetItemId(RoleEquipType.Weapon),
            wingsId = GetItemId(RoleEquipType.Wing), secondaryId = GetItemId(RoleEquipType.Weapon2),
            fashionClothesId = GetItemId(RoleEquipType.FashionClothes), fashionWeaponId = GetItemId(RoleEquipType.FashionWeapon),
            fashionSecondaryId = GetItemId(RoleEquipType.FashionWeapon2),
            suitLevel = rolePropData.suitLevel, equipLevel = rolePropData.equipLevel, reikiRootEffectId = rolePropData.reikiRootEffectId,
        };

        public bool IsCrossServerPlayer() =>
            rolePropData.ServerGroupID != 0 && rolePropData.ServerGroupID != PlayerDatas.Instance.baseData.ServerGroupId;
    }

    /// <summary>Name, level and appearance of the player. The fields have the names of the server's JSON.</summary>
    public class RolePropData
    {
        public int LV, RealmLV;
        public string Name = "", FamilyName = "";
        public int Job, JobRank, FamilyID;
        public ulong FightPower;
        public uint EquipShowSwitch;
        public int ServerGroupID, VIPLV;
        public int[]? EquipShowID, LingGenPoint;

        // Decimal digits of one number, from the right: suit effect, equipment level, root effect.
        public int suitLevel => (int)(EquipShowSwitch % 10);
        public int equipLevel => (int)(EquipShowSwitch / 10 % 100);
        public int reikiRootEffectId => (int)(EquipShowSwitch / 1000 % 1000);
    }

    public readonly record struct HorseInfo(int id, int lv);
    public readonly record struct PetInfo(int id, int lv);
    public readonly record struct AlchemyDrug(int item, int count);

    /// <summary>Progress of the player in each function of the game, with the fight power that it gives.</summary>
    public class RolePlusData
    {
        const int AlchemyFruitKind = 2;

        public readonly Dictionary<int, ulong> fightPowerDict = [];
        public readonly Dictionary<int, int> godWeaponDict = [], treasureDict = [];
        public int orangeEquipsCount, totalEquipStarLevel, totalEquipStrengthLevel, totalEquipEvolveLevel, totalGemsLevel, totalEquipWashLevel,
            totalSkillLevel;
        public readonly List<HorseInfo> horses = [];
        public readonly List<PetInfo> pets = [];
        public readonly List<AlchemyDrug> alchemyDrugs = [];
        public int AtkSpeed, Rune;
        public int Horse => horses.Count;
        public int Pet => pets.Count;

        public ulong GetFightPower(int type) => fightPowerDict.GetValueOrDefault(type);
        public int GetGodWeaponLevel(int type) => godWeaponDict.GetValueOrDefault(type);
        public int GetTreasureCount(int type) => treasureDict.GetValueOrDefault(type);
        public int GetUseAlchemyDrugsCount() =>
            alchemyDrugs.Where(static drug => AttrFruitConfig.Get(drug.item)?.FuncID == AlchemyFruitKind).Sum(static drug => drug.count);

        /// <summary>If a value is invalid, reading stops and the values before it are kept.</summary>
        public void AnalysisRolePlusData(string? text)
        {
            try { Read(RecordReading.Parse(UIHelper.ServerStringTrim(text)) as JObject ?? []); }
            catch (Exception failure) { LogBook.Exception(failure, nameof(ViewPlayerData)); }
        }

        void Read(JObject json)
        {
            foreach (var (type, power) in GetEntries(json, "FightPowerDict")) fightPowerDict[type] = Numbers.Read<ulong>($"{power}");
            orangeEquipsCount = Number(json["EquipOrangeCount"]);
            totalEquipStarLevel = Number(json["TotalEquipStar"]);
            totalEquipStrengthLevel = Number(json["TotalPlusLV"]);
            totalEquipEvolveLevel = Number(json["TotalPlusEvolveLV"]);
            totalGemsLevel = Number(json["TotalStoneLV"]);
            totalEquipWashLevel = Number(json["TotalEquipWashLV"]);
            totalSkillLevel = Number(json["TotalSkillLV"]);
            foreach (var (type, level) in GetEntries(json, "GodWeapon")) godWeaponDict[type] = Number(level);
            foreach (var (id, level) in ReadLevels(json["Horse"])) horses.Add(new(id, level));
            horses.Sort(static (one, other) => CompareSort(HorseConfig.Get(one.id)?.Sort, HorseConfig.Get(other.id)?.Sort));
            ReadPets(json["Pet"] as JObject);
            Rune = Number(json["Rune"]);
            foreach (var (type, count) in GetEntries(json, "MagicWeapon")) treasureDict[type] = Number(count);
            foreach (var (item, count) in GetEntries(json, "Fruit")) alchemyDrugs.Add(new(item, Number(count)));
        }

        /// <summary>The server counts pet levels from 0, the client from 1.</summary>
        void ReadPets(JObject? json)
        {
            AtkSpeed = Number(json?["AtkSpeed"]);
            foreach (var (id, level) in ReadLevels(json?["PetLV"])) pets.Add(new(id, level + 1));
            pets.Sort(static (one, other) => CompareSort(PetInfoConfig.Get(one.id)?.Sort, PetInfoConfig.Get(other.id)?.Sort));
        }

        static int CompareSort(int? one, int? other) => one is { } first && other is { } second ? second.CompareTo(first) : 0;
        static int Number(JToken? value) => value is null or JContainer ? 0 : Numbers.Read<int>($"{value}");
        static IEnumerable<(int Id, int Level)> ReadLevels(JToken? list) =>
            (list as JArray ?? []).OfType<JObject>().Select(static one => (Number(one["id"]), Number(one["lv"])));

        static IEnumerable<(int Key, JToken? Value)> GetEntries(JObject json, string name)
        {
            foreach (var (key, value) in json[name] as JObject ?? []) yield return (Numbers.Read<int>(key), value);
        }
    }
}

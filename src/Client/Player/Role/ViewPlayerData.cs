using Newtonsoft.Json.Linq;

namespace Vexal.UI;

// What the server tells of another player.
public partial class RoleParticularModel
{
    public class ViewPlayerData
    {
        public RolePropData rolePropData = new();
        public RolePlusData rolePlusData = new();
        /// <summary>When it came.</summary>
        public DateTime getTime;

        /// <summary>The first thing that shows in that place; 0 for none.</summary>
        public int GetItemId(RoleEquipType type) => Array.Find(rolePropData.EquipShowID ?? [], id => ItemConfig.Get(id)?.EquipPlace == (int)type);

        /// <summary>How he stands on a stage.</summary>
        public UI3DPlayerExhibitionData Figure => new()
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

    /// <summary>Who he is. The names are those of the server's text.</summary>
    public class RolePropData
    {
        public int LV, RealmLV;
        public string Name = "", FamilyName = "";
        public int Job, JobRank, FamilyID;
        public ulong FightPower;
        public uint EquipShowSwitch;
        public int ServerGroupID, VIPLV;
        public int[]? EquipShowID, LingGenPoint;

        // Digits of one number: how much of a suit he wears, of which level, and the light of his roots.
        public int suitLevel => (int)(EquipShowSwitch % 10);
        public int equipLevel => (int)(EquipShowSwitch / 10 % 100);
        public int reikiRootEffectId => (int)(EquipShowSwitch / 1000 % 1000);
    }

    public readonly record struct HorseInfo(int id, int lv);
    public readonly record struct PetInfo(int id, int lv);
    public readonly record struct AlchemyDrug(int item, int count);

    /// <summary>How he got strong: what each function of the game gives him.</summary>
    public class RolePlusData
    {
        const int OfTheKettle = 2;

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
            alchemyDrugs.Where(static drug => AttrFruitConfig.Get(drug.item)?.FuncID == OfTheKettle).Sum(static drug => drug.count);

        /// <summary>What cannot be read ends the reading; all before it stays.</summary>
        public void AnalysisRolePlusData(string? json)
        {
            try { Read(RecordReading.Parse(UIHelper.ServerStringTrim(json)) as JObject ?? []); }
            catch (Exception failure) { LogBook.Exception(failure, nameof(ViewPlayerData)); }
        }

        void Read(JObject told)
        {
            foreach (var (type, power) in Members(told, "FightPowerDict")) fightPowerDict[type] = Numbers.Read<ulong>($"{power}");
            orangeEquipsCount = Number(told["EquipOrangeCount"]);
            totalEquipStarLevel = Number(told["TotalEquipStar"]);
            totalEquipStrengthLevel = Number(told["TotalPlusLV"]);
            totalEquipEvolveLevel = Number(told["TotalPlusEvolveLV"]);
            totalGemsLevel = Number(told["TotalStoneLV"]);
            totalEquipWashLevel = Number(told["TotalEquipWashLV"]);
            totalSkillLevel = Number(told["TotalSkillLV"]);
            foreach (var (type, level) in Members(told, "GodWeapon")) godWeaponDict[type] = Number(level);
            foreach (var (id, level) in Grown(told["Horse"])) horses.Add(new(id, level));
            horses.Sort(static (one, other) => Order(HorseConfig.Get(one.id)?.Sort, HorseConfig.Get(other.id)?.Sort));
            ReadPets(told["Pet"] as JObject);
            Rune = Number(told["Rune"]);
            foreach (var (type, count) in Members(told, "MagicWeapon")) treasureDict[type] = Number(count);
            foreach (var (item, count) in Members(told, "Fruit")) alchemyDrugs.Add(new(item, Number(count)));
        }

        /// <summary>The server counts a pet's levels from 0.</summary>
        void ReadPets(JObject? told)
        {
            AtkSpeed = Number(told?["AtkSpeed"]);
            foreach (var (id, level) in Grown(told?["PetLV"])) pets.Add(new(id, level + 1));
            pets.Sort(static (one, other) => Order(PetInfoConfig.Get(one.id)?.Sort, PetInfoConfig.Get(other.id)?.Sort));
        }

        static int Order(int? one, int? other) => one is { } first && other is { } second ? second.CompareTo(first) : 0;
        static int Number(JToken? value) => value is null or JContainer ? 0 : Numbers.Read<int>($"{value}");
        static IEnumerable<(int Id, int Level)> Grown(JToken? list) =>
            (list as JArray ?? []).OfType<JObject>().Select(static one => (Number(one["id"]), Number(one["lv"])));

        static IEnumerable<(int Key, JToken? Value)> Members(JObject told, string name)
        {
            foreach (var (key, value) in told[name] as JObject ?? []) yield return (Numbers.Read<int>(key), value);
        }
    }
}

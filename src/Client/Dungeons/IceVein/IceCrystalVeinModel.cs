using Vexal.UI;

/// <summary>Rewards for the stars that the hero has collected in the ice vein today.</summary>
public class IceLodeStarAwardConfig : TableRow<IceLodeStarAwardConfig>
{
    public int id, index, Star;
    public string LV, ItemList;
    public int Type;

    /// <summary>Lowest and highest level of the hero.</summary>
    public int[] Levels => field ??= RecordReading.ReadStrict<int[]>(LV);
    public List<Item> Items => field ??= ItemCells.Read(ItemList);
}

namespace Vexal.UI
{
    /// <summary>One of these rewards, read from the table: number of stars, hero levels, and item.</summary>
    public class IceLodeStarAwardClass
    {
        public int Index, Star, MinLv, MaxLv, ItemID, ItemCount, Type;
    }

    /// <summary>
    /// The ice vein: a dungeon with a different selection of stages each day. Each stage gives up to three stars, and the sum of today's stars
    /// unlocks rewards. The first run through a stage is free.
    /// </summary>
    public partial class IceCrystalVeinModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
    {
        public const int ICECRYSTALVEIN_MAPID = MapIds.IceVein;
        const int MaxAwardIndex = 32;

        [Tunable("IceLodeCfg")] public int Cost { get; private set; }
        [Tunable("IceLodeCfg", 3)] public int SweepingNeedMoney { get; private set; }
        [Tunable("IceLodeCfg", 5)] public int NeedVipLv { get; private set; }
        [Tunable("IceCrystalVeinIcon")] public Dictionary<int, string> IconKeyDic { get; private set; } = [];
        /// <summary>Possible rewards of every run.</summary>
        [Tunable("IceCrystalVeinReward")] public Dictionary<int, int> Gifts { get; private set; } = [];

        public readonly Dictionary<int, IceLodeStarAwardClass> DicIceLodeStarAward = [];
        /// <summary>The rewards for the hero's level at the beginning of the day.</summary>
        public readonly List<IceLodeStarAwardClass> IceLodeStarAwardList = [];
        /// <summary>Today's stages. Each is a line of the dungeon's map.</summary>
        public readonly List<int> LineList = [];
        public int AwardRecord { get; private set; }
        public int HasSweep { get; private set; }
        public int DayLv { get; private set; }
        /// <summary>The hero is in the dungeon or sees its result. The ice vein's window opens again afterwards.</summary>
        public bool IsIceCrystalVein_Copy { get; set; }

        public event Action? UpdateIceLodeInf;

        public override void Init()
        {
            TunableReader.Fill(this);
            Assignment();
        }

        void Assignment()
        {
            foreach (var row in IceLodeStarAwardConfig.GetValues())
            {
                if (row.index is < 0 or >= MaxAwardIndex) { DebugEx.LogErrorFormat("IceLodeStarAward {0}: there is no bit {1}", row.id, row.index); continue; }
                var item = row.Items.FirstOrDefault();
                DicIceLodeStarAward[row.id] = new()
                {
                    Index = row.index, Star = row.Star, Type = row.Type,
                    MinLv = row.Levels.ElementAtOrDefault(0), MaxLv = row.Levels.ElementAtOrDefault(1),
                    ItemID = item.id, ItemCount = item.count,
                };
            }
        }

        public void OnBeforePlayerDataInitialize() => IsIceCrystalVein_Copy = false;
        public void OnPlayerLoginOk() => AddIceLodeStarAwardList();

        public void IceLodeInfo(HB204_tagMCIceLodeInfo record)
        {
            if (record.LineList is { Length: > 0 } lines)
            {
                LineList.Clear();
                LineList.AddRange(lines.Select(static line => (int)line));
            }
            (AwardRecord, HasSweep, DayLv) = ((int)record.AwardRecord, record.HasSweep, record.DayLV);
            AddIceLodeStarAwardList();
            Signals.RaiseEach(UpdateIceLodeInf);
        }

        public void AddIceLodeStarAwardList()
        {
            IceLodeStarAwardList.Clear();
            IceLodeStarAwardList.AddRange(DicIceLodeStarAward.Values.Where(award => award.MinLv <= DayLv && DayLv <= award.MaxLv));
        }

        public static int GetStars(int line) => DungeonModel.Instance.GetGrade(new(MapIds.IceVein, line));
        public int GetAllStar() => LineList.Sum(GetStars);
        public bool IsFree(int line) => GetStars(line) < 1;
        public bool IsCollected(IceLodeStarAwardClass award) => (AwardRecord >> award.Index & 1) == 1;

        public void SendGetAward(int index) =>
            GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward { RewardType = (byte)GotServerRewardType.Def_RewardType_IceLodeStar,
                DataEx = (uint)index });
    }
}

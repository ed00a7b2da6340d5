// The server's record of rare drops. The best ones of today come first.
public partial class FindPreciousModel
{
    const byte DropRecordType = 25;
    /// <summary>Number of records at the top that are sorted by rarity. The others are sorted by time.</summary>
    const int TopRecords = 5;
    /// <summary>Hour at which a new day of drop records starts.</summary>
    const int DayStartHour = 5;

    readonly List<DropRecord> bossDropRecords = [];
    public IReadOnlyList<DropRecord> DropRecords => bossDropRecords;
    public event Action? preciousDropRecordUpdateEvent;

    public void RequestViewPreciousDropRecord()
    {
        bossDropRecords.Clear();
        GameNetSystem.Instance.SendInfo(new CA001_tagViewUniversalGameRec { ViewType = DropRecordType });
    }

    public void OnPreciousDropRecordUpdate(HA003_tagUniversalGameRecInfo record)
    {
        if (record.Type != DropRecordType) return;
        var today = TimeUtility.ServerNow.Date.AddHours(DayStartHour);
        var all = (record.UniversalGameRec ?? []).Select(DropRecord.Read)
            .OrderByDescending(drop => drop.time > today).ThenByDescending(static drop => drop.rarility)
            .ThenByDescending(static drop => drop.time).ToArray();
        bossDropRecords.Clear();
        bossDropRecords.AddRange(all.Take(TopRecords).Concat(all.Skip(TopRecords).OrderByDescending(static drop => drop.time))
            .Select(static (drop, index) => drop with { index = index }));
        Signals.RaiseEach(preciousDropRecordUpdateEvent);
    }

    /// <summary>A player got a rare item from a boss.</summary>
    public struct DropRecord
    {
        public int index, mapId, lineId, bossId, itemId, playerId, rarility, serverGroupId, playerLevel;
        public DateTime time;
        public string playerName, userdata;

        internal static DropRecord Read(HA003_tagUniversalGameRecInfo.tagUniversalGameRec rec)
        {
            var player = (rec.StrValue2 ?? "").Split('|');
            return new()
            {
                time = TimeUtility.GetTime(rec.Time), playerName = rec.StrValue1 ?? "", userdata = rec.StrValue3 ?? "", mapId = (int)rec.Value1 / 100,
                lineId = (int)rec.Value1 % 100, bossId = (int)rec.Value2, itemId = (int)rec.Value3, playerId = (int)rec.Value4,
                rarility = (int)rec.Value5,
                serverGroupId = player.Length > 1 ? Numbers.ReadOr<int>(player[0]) : 0, playerLevel = player.Length > 1
                ? Numbers.ReadOr<int>(player[1]) : 0,
            };
        }

        /// <summary>The text has links for the player, the place and the item.</summary>
        public override readonly string ToString() =>
            Language.Get("FightTreasure_DropRecord", time.ToString("yyyy-MM-dd HH:mm:ss"), UIHelper.FormatPlayerText(playerName), playerId,
                mapId, bossId,
            itemId, userdata, serverGroupId, playerLevel, lineId);
    }
}

// The state of one boss, as the server has sent it.
public partial class FindPreciousModel
{
    /// <summary>Who killed the boss, when, and how much damage this player dealt.</summary>
    public readonly record struct BossKillRecord(string playerName, DateTime killTime, long hurt)
    {
        public override string ToString() =>
            Language.Get("FightTreasure_KillTime", killTime.ToString("HH:mm:ss"), UIHelper.FormatPlayerText(playerName));

        /// <summary>Reads "time_name_damage". The name may contain "_", and the damage may be missing.</summary>
        internal static BossKillRecord? Read(string text)
        {
            int first = text.IndexOf('_');
            if (first < 0 || !uint.TryParse(text.AsSpan(0, first), out uint time)) return null;
            int last = text.LastIndexOf('_');
            bool hasDamage = last > first & long.TryParse(text.AsSpan(last + 1), out long hurt);
            return new(hasDamage ? text[(first + 1)..last] : text[(first + 1)..], TimeUtility.GetTime(time), hasDamage ? hurt : 0);
        }
    }

    public class BossInfo(int bossId)
    {
        public int bossId { get; } = bossId;
        public bool isCommunalAlive { get; set; }
        public DateTime refreshTime { get; set; }
        public int rebornTotalCd { get; set; }
        public readonly List<BossKillRecord> killRecords = [];
        readonly Dictionary<int, bool> lineToAlives = [];

        internal void UpdateBossInfo(HA902_tagGCGameWorldBossInfo.tagBossInfoObj entry)
        {
            (isCommunalAlive, rebornTotalCd) = (entry.IsAlive == 1, (int)entry.RefreshCD);
            killRecords.Clear();
            killRecords.AddRange((entry.KillRecord ?? "").Split('|', StringSplitOptions.RemoveEmptyEntries).Select(BossKillRecord.Read)
                .OfType<BossKillRecord>());
            refreshTime = TimeUtility.ServerNow.AddSeconds(entry.RefreshSecond);
        }

        internal void UpdateLines(byte[] lines, byte[] states)
        {
            lineToAlives.Clear();
            for (int i = 0; i < Math.Min(lines.Length, states.Length); i++) lineToAlives[lines[i]] = states[i] == 1;
        }

        public bool IsLineBossAlive(int lineId) => lineToAlives.GetValueOrDefault(lineId);
        public bool IsAnyLineBossDead() => lineToAlives.ContainsValue(false);
        public bool IsAnyLineBossAlive() => lineToAlives.ContainsValue(true);

        /// <summary>
        /// A boss may exist on several lines of its map. Then what the hero sees or has seen lately counts first, and after that what the server
        /// has sent about the lines.
        /// </summary>
        public bool IsBossAlive()
        {
            var lines = BossFakeLineUtility.Instance;
            if (!lines.IsShuntBoss(bossId)) return isCommunalAlive;
            if (lines.IsBossVisible(bossId)) return true;
            if (lines.IsBossTombstoneVisble(bossId)) return false;
            int currentLine = (int)Hero.FBID;
            if (lines.HasSawLineBossRecently(bossId, currentLine)) return true;
            if (lines.HasSawLineStoneRecently(bossId, currentLine)) return false;
            if (WorldBossConfig.Get(bossId)?.MapID == Hero.MapID && GeneralDefine.neutralMaps.Contains(Hero.MapID))
                return IsLineBossAlive(currentLine);
            return lines.IsBossKilledRecently(bossId) ? !IsAnyLineBossDead() : IsAnyLineBossAlive();
        }
    }
}

namespace Vexal.UI;

/// <summary>The demon kings' maps, and how many players are on each line.</summary>
public partial class HazyDemonKingModel : Model
{
    static readonly int[] kingMaps = [MapIds.HazyDemonKingClient, MapIds.HazyDemonKing, MapIds.HazyDemonKingCrossServer];

    readonly Dictionary<(int Map, int Line), int> playerCounts = [];

    /// <summary>The buff that makes a demon king invulnerable.</summary>
    [Tunable("HazyDemonKingInvincibleBuff", IsOptional = true)] public int invincibleBuff { get; private set; }

    public event Action? onPlayerCountRefresh;

    public static bool IsInDungeon => kingMaps.Contains(PlayerDatas.Instance.baseData.MapID);

    public override void Init() => TunableReader.Fill(this);

    [PublicApi] public int GetPlayerCount(int map, int line) => playerCounts.GetValueOrDefault((map, line));

    public void ReceivePackage(HA007_tagGCFBLinePlayerCnt record)
    {
        int map = (int)record.MapID;
        if (!kingMaps.Contains(map)) return;
        foreach (var lineInfo in record.FBLineInfoList ?? []) playerCounts[(map, lineInfo.FBLineID)] = lineInfo.PlayerCnt;
        Signals.RaiseEach(onPlayerCountRefresh);
    }

    public void RequestExitDungeon() => MapRules.Current.Leave();
}

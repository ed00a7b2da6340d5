namespace Vexal.UI;

/// <summary>The demon kings' maps, and how many players are on each line.</summary>
public partial class HazyDemonKingModel : Model
{
    static readonly int[] halls = [MapIds.MistKing, MapIds.KingsHall, MapIds.KingsHallAbroad];

    readonly Dictionary<(int Map, int Line), int> playerCounts = [];

    /// <summary>The buff that makes a demon king invulnerable.</summary>
    [Tunable("HazyDemonKingInvincibleBuff", Optional = true)] public int invincibleBuff { get; private set; }

    public event Action? onPlayerCountRefresh;

    public static bool IsInDungeon => halls.Contains(PlayerDatas.Instance.baseData.MapID);

    public override void Init() => TunableReader.Fill(this);

    public int CountOf(int map, int line) => playerCounts.GetValueOrDefault((map, line));

    public void ReceivePackage(HA007_tagGCFBLinePlayerCnt record)
    {
        int map = (int)record.MapID;
        if (!halls.Contains(map)) return;
        foreach (var one in record.FBLineInfoList ?? []) playerCounts[(map, one.FBLineID)] = one.PlayerCnt;
        Signals.RaiseEach(onPlayerCountRefresh);
    }

    public void RequestExitDungeon() => PlaceRules.Here.Leave();
}

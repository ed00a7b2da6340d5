namespace Vexal.UI;

/// <summary>Kings of the mist: where they hold court, how many are there, and the way out.</summary>
public partial class HazyDemonKingModel : Model
{
    static readonly int[] halls = [MapIds.MistKing, MapIds.KingsHall, MapIds.KingsHallAbroad];

    readonly Dictionary<(int Map, int Line), int> playerCounts = [];

    /// <summary>The status that keeps a king from all harm.</summary>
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

namespace Vexal.UI;

/// <summary>Healing that some dungeons sell, and when the hero bought it last.</summary>
public class DungeonUseBuffModel : Model, IBeforePlayerDataInitialize
{
    readonly Dictionary<int, List<int>> m_UseBuffMaps = [];
    /// <summary>By map and price, in seconds of the server.</summary>
    readonly Dictionary<(int Map, int Price), uint> m_UseBuffTimes = [];

    /// <summary>The player is asked before he pays. He may say no more of it until the next map.</summary>
    public bool moneyCostRemind { get; set; }
    public event Action? onUseBuffTimeRefresh;

    public override void Init()
    {
        foreach (var row in DungeonUseBuffConfig.GetValues()) m_UseBuffMaps.At(row.DataMapId).Add(row.ID);
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
    }

    public override void UnInit() { if (StageLoad.IsValid()) StageLoad.Instance.onStageLoadFinish -= OnStageLoadFinish; }
    void OnStageLoadFinish() => moneyCostRemind = true;
    public void OnBeforePlayerDataInitialize() => m_UseBuffTimes.Clear();

    public bool IsDungeonUseBuff(int mapId) => m_UseBuffMaps.ContainsKey(mapId);
    public List<int>? GetDungeonUseBuffs(int mapId) => m_UseBuffMaps.GetValueOrDefault(mapId);
    public uint GetUseBuffTime(int mapId, int moneyCnt) => m_UseBuffTimes.GetValueOrDefault((mapId, moneyCnt));

    public void ReceivePackage(HB215_tagMCFBBuyBuffInfo record)
    {
        foreach (var one in record.InfoList ?? []) m_UseBuffTimes[((int)one.MapID, one.MoneyCnt)] = one.BuyTime;
        Signals.RaiseEach(onUseBuffTimeRefresh);
    }
}

namespace Vexal.UI;

/// <summary>Healing that some dungeons offer, and when the hero last used it.</summary>
public class DungeonUseBuffModel : Model, IBeforePlayerDataInitialize
{
    readonly Dictionary<int, List<int>> m_UseBuffMaps = [];
    /// <summary>Server time of the last use, by map and price.</summary>
    readonly Dictionary<(int Map, int Price), uint> m_UseBuffTimes = [];

    /// <summary>Ask before paying. If the player turns the question off, it comes back on the next map.</summary>
    public bool moneyCostRemind { get; set; }
    public event Action? onUseBuffTimeRefresh;

    public override void Init()
    {
        foreach (var row in DungeonUseBuffConfig.GetValues()) m_UseBuffMaps.GetOrAdd(row.DataMapId).Add(row.ID);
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
        foreach (var buffTime in record.InfoList ?? []) m_UseBuffTimes[((int)buffTime.MapID, buffTime.MoneyCnt)] = buffTime.BuyTime;
        Signals.RaiseEach(onUseBuffTimeRefresh);
    }
}

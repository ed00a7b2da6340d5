using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>One row of a ranking.</summary>
public partial class RankData
{
    public int type, subType;
    public uint id, value1, value2, cmpValue, cmpValue2, cmpValue3;
    public string name1 = "", name2 = "";

    internal void CopyFrom(int type, H1001_tagBillboard.tagBillboardList row)
    {
        this.type = type;
        subType = row.Type2;
        id = row.ID;
        name1 = UIHelper.FormatPlayerText(row.Name1);
        name2 = UIHelper.FormatPlayerText(row.Name2);
        value1 = row.Value1;
        value2 = row.Value2;
        cmpValue = row.CmpValue;
        cmpValue2 = row.CmpValue2;
        cmpValue3 = row.CmpValue3;
    }
}

/// <summary>Stores the rankings that have been requested from the server.</summary>
public partial class RankModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    readonly Dictionary<int, List<RankData>> m_RankDatas = [];
    /// <summary>
    /// Types of the rankings that were requested since the login, even if the server hasn't answered. They are requested again after a reconnect,
    /// because a window may still show them.
    /// </summary>
    readonly HashSet<int> requestedTypes = [];
    readonly ObjectPool<RankData> m_RankDataPool = new();

    int m_SelectRankId, m_SelectSubRankId;

    /// <summary>The ranking that the window shows when it opens next, or -1 for the default.</summary>
    public int jumpRankType { get; set; } = -1;
    /// <summary>Number of rows that the window shows.</summary>
    public int displayRankCount { get; set; }
    public readonly List<int> displayRanks = [];
    /// <summary>Main ranking → its sub-rankings. Rankings without any are missing.</summary>
    public readonly Dictionary<int, List<int>> displaySubRanks = [];
    public readonly Dictionary<int, bool> subRankSpreads = [];

    /// <summary>Passes the type of the ranking.</summary>
    public event Action<int>? onRankRefresh;
    public event Action? selectRankIdRefresh, selectSubRankIdRefresh;

    public int selectRankId { get => m_SelectRankId; set => Signals.Change(ref m_SelectRankId, value, selectRankIdRefresh); }
    public int selectSubRankId { get => m_SelectSubRankId; set => Signals.Change(ref m_SelectSubRankId, value, selectSubRankIdRefresh); }
    /// <summary>The selected row of the table.</summary>
    public RankListConfig? selectedRank => RankListConfig.Get(displaySubRanks.ContainsKey(selectRankId) ? selectSubRankId : selectRankId);
    public int selectRankType => selectedRank?.type ?? 0;

    public override void Init()
    {
        displayRankCount = Numbers.ReadOr<int>(FuncConfigConfig.Get("RankListCnt")?.Numerical1 ?? "");
        foreach (var row in RankListConfig.GetValues())
            if (row.ID > 99) displaySubRanks.GetOrAdd(row.ID / 100).Add(row.ID);
            else displayRanks.Add(row.ID);
    }

    public void SendBegRank(int type)
    {
        requestedTypes.Add(type);
        GameNetSystem.Instance.SendInfo(new C1001_tagCWatchBillboard { Type = (byte)type });
    }

    /// <summary>The returned list is updated by the next record for its type.</summary>
    public bool TryGetRanks(int type, [NotNullWhen(true)] out List<RankData>? rows) => m_RankDatas.TryGetValue(type, out rows);

    public bool TryGetMyRank(int type, out int rank)
    {
        rank = TryGetRanks(type, out var rows) ? rows.FindIndex(row => row.id == PlayerDatas.Instance.PlayerId) + 1 : 0;
        return rank > 0;
    }

    /// <summary>Row objects are reused, because rankings are long and arrive often.</summary>
    public void ReceivePackage(H1001_tagBillboard billboard)
    {
        int type = billboard.Type;
        if (!m_RankDatas.TryGetValue(type, out var rows)) m_RankDatas[type] = rows = [];
        var lists = billboard.Billboard ?? [];
        for (int i = 0; i < lists.Length; i++)
        {
            if (i == rows.Count) rows.Add(m_RankDataPool.inactivedCount > 0 ? m_RankDataPool.Get()! : new());
            rows[i].CopyFrom(type, lists[i]);
        }
        TrimRows(rows, lists.Length);
        Signals.RaiseEach(onRankRefresh, type);
    }

    void TrimRows(List<RankData> rows, int count)
    {
        for (int i = rows.Count - 1; i >= count; i--) m_RankDataPool.Release(rows[i]);
        rows.RemoveRange(count, rows.Count - count);
    }

    public void OnBeforePlayerDataInitialize()
    {
        foreach (var rows in m_RankDatas.Values) TrimRows(rows, 0);
        m_RankDatas.Clear();
    }

    public void OnPlayerLoginOk()
    {
        int[] types = [.. requestedTypes];
        requestedTypes.Clear();
        foreach (int type in types.Where(type => !m_RankDatas.ContainsKey(type))) SendBegRank(type);
    }
}

namespace Vexal.UI;

/// <summary>
/// The two great beasts for which all guilds meet in the evening, each at its own hour: who they are, what they leave, how they stand, and what
/// courage is good for there.
/// </summary>
public class AllianceBossModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public const int DATAMAPID = MapIds.AllianceBoss;
    const int Parent = 218;

    /// <summary>Players there, and the beast's health in percent.</summary>
    public readonly record struct AllianceBossLine(int playerCount, int hp);

    int[] m_BossIds = [];
    readonly Dictionary<int, List<Item>> m_Items = [];
    readonly Dictionary<int, AllianceBossLine> m_AllianceBossLines = [];

    public readonly Redpoint redpoint = new(Parent, 21802);

    public event Action? allianceBossStateRefresh, allianceBossLineRefresh;

    /// <summary>The one whose hour it is lies down already.</summary>
    public bool isActivityOver { get; private set; }
    /// <summary>So many of a guild must be there before it gets anything.</summary>
    public int participateLimit { get; private set; }
    public List<Item> inspireRewards { get; private set; } = [];
    /// <summary>How often one hero may inspire his guild in a fight.</summary>
    public int personalInspireCount { get; private set; }

    static PlayerDatas Hero => PlayerDatas.Instance;

    public override void Init()
    {
        ParseConfig();
        DailyQuestActionTimer.Instance.RefreshDailyQuestState += UpdateRedpoint;
        Hero.fairyData.OnRefreshFairyMine += UpdateRedpoint;
    }

    public override void UnInit()
    {
        DailyQuestActionTimer.Instance.RefreshDailyQuestState -= UpdateRedpoint;
        Hero.fairyData.OnRefreshFairyMine -= UpdateRedpoint;
    }

    void ParseConfig()
    {
        participateLimit = Numbers.ReadOr<int>(FuncConfigConfig.Get("LeagueBOSSNumber1")?.Numerical1);
        var courage = FuncConfigConfig.Get("LeagueBOSSReward1");
        (inspireRewards, personalInspireCount) = (ItemCells.Read(courage?.Numerical1), Numbers.ReadOr<int>(courage?.Numerical2));
        var beasts = FuncConfigConfig.Get("AllianceBoss");
        m_BossIds = Numerals(beasts?.Numerical1);
        (m_Items[0], m_Items[1]) = (Preview(beasts?.Numerical2), Preview(beasts?.Numerical3));
    }

    static int[] Numerals(string? cell) => ConfigParse.GetMultipleStr<int>(cell ?? "") ?? [];
    static List<Item> Preview(string? cell) => [.. Numerals(cell).Select(static id => new Item(id, 1))];

    public void OnBeforePlayerDataInitialize()
    {
        isActivityOver = false;
        m_AllianceBossLines.Clear();
    }

    public void OnPlayerLoginOk() => UpdateRedpoint();

    public void ReceivePackage(HA40C_tagGCAllFamilyBossInfo record)
    {
        isActivityOver = record.IsEnd == 1;
        Signals.RaiseEach(allianceBossStateRefresh);
        UpdateRedpoint();
    }

    public void ReceivePackage(HA007_tagGCFBLinePlayerCnt record)
    {
        if (record.MapID != DATAMAPID) return;
        m_AllianceBossLines.Clear();
        foreach (var line in record.FBLineInfoList ?? []) m_AllianceBossLines[line.FBLineID] = new(line.PlayerCnt, BossLineHealth.Of(line));
        Signals.RaiseEach(allianceBossLineRefresh);
    }

    /// <summary>0 for a place where nobody lives.</summary>
    public int GetBossNpcId(int index) => m_BossIds.ElementAtOrDefault(index);
    public bool TryGetItems(int index, out List<Item>? items) => m_Items.TryGetValue(index, out items);
    public bool TryGetBossLine(int index, out AllianceBossLine line) => m_AllianceBossLines.TryGetValue(index, out line);

    public void UpdateRedpoint()
    {
        var state = DailyQuestModel.Instance.GetQuestState(DailyQuestType.AllianceBoss);
        redpoint.Lit = state == DailyQuestModel.DailyQuestState.Normal && !isActivityOver;
    }
}

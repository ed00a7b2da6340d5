namespace Vexal.UI;

/// <summary>
/// The two alliance bosses. All guilds fight them in the evening, each at its own hour. Holds their rewards, their health and the rules for
/// inspiring the guild.
/// </summary>
public class AllianceBossModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public const int DATAMAPID = MapIds.AllianceBoss;
    const int ParentRedpoint = 218;

    /// <summary>Number of players on the line, and the boss's health in percent.</summary>
    public readonly record struct AllianceBossLine(int playerCount, int hp);

    int[] m_BossIds = [];
    readonly Dictionary<int, List<Item>> m_Items = [];
    readonly Dictionary<int, AllianceBossLine> m_AllianceBossLines = [];

    public readonly Redpoint redpoint = new(ParentRedpoint, 21802);

    public event Action? allianceBossStateRefresh, allianceBossLineRefresh;

    /// <summary>The boss of the current hour has been defeated.</summary>
    public bool isActivityOver { get; private set; }
    /// <summary>A guild gets rewards only if at least this many of its members take part.</summary>
    public int participateLimit { get; private set; }
    public List<Item> inspireRewards { get; private set; } = [];
    /// <summary>How often one hero can inspire the guild in a fight.</summary>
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
        var inspireSettings = FuncConfigConfig.Get("LeagueBOSSReward1");
        (inspireRewards, personalInspireCount) = (ItemCells.Read(inspireSettings?.Numerical1), Numbers.ReadOr<int>(inspireSettings?.Numerical2));
        var bossSettings = FuncConfigConfig.Get("AllianceBoss");
        m_BossIds = ParseIds(bossSettings?.Numerical1);
        (m_Items[0], m_Items[1]) = (ParsePreviewItems(bossSettings?.Numerical2), ParsePreviewItems(bossSettings?.Numerical3));
    }

    static int[] ParseIds(string? cell) => ConfigParse.GetMultipleStr<int>(cell ?? "") ?? [];
    static List<Item> ParsePreviewItems(string? cell) => [.. ParseIds(cell).Select(static id => new Item(id, 1))];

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
        foreach (var line in record.FBLineInfoList ?? [])
            m_AllianceBossLines[line.FBLineID] = new(line.PlayerCnt, BossLineHealth.GetHealthPercent(line));
        Signals.RaiseEach(allianceBossLineRefresh);
    }

    /// <summary>Returns 0 if there is no boss with this index.</summary>
    public int GetBossNpcId(int index) => m_BossIds.ElementAtOrDefault(index);
    public bool TryGetItems(int index, out List<Item>? items) => m_Items.TryGetValue(index, out items);
    public bool TryGetBossLine(int index, out AllianceBossLine line) => m_AllianceBossLines.TryGetValue(index, out line);

    public void UpdateRedpoint()
    {
        var state = DailyQuestModel.Instance.GetQuestState(DailyQuestType.AllianceBoss);
        redpoint.IsOn = state == DailyQuestModel.DailyQuestState.Normal && !isActivityOver;
    }
}

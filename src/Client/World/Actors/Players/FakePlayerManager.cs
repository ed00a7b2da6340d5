/// <summary>Creates fake players that make a new server look busy. They exist only on this client and disappear after a while.</summary>
public partial class FakePlayerManager : Singleton<FakePlayerManager>
{
    const float m_CraeteInterval = 2;
    internal const float EachPlayerLastTime = 20;

    readonly List<FakePlayerController> m_ControllerList = [];
    float m_CraeteCalcTime = float.MinValue;

    /// <summary>
    /// Fake players appear only below this level of the hero and until this day after the server's opening. The last value is the maximum number
    /// of players in view, including real ones.
    /// </summary>
    [Tunable("FakePlayer", IsOptional = true)] int m_LevelLimit { get; set; }
    [Tunable("FakePlayer", 2, IsOptional = true)] int ServerDayLimit { get; set; }
    [Tunable("FakePlayer", 3, IsOptional = true)] int m_MaxPlayerCount { get; set; }
    /// <summary>Clothes, weapon and off-hand weapon of the two jobs.</summary>
    [Tunable("FakePlayer", 4, IsOptional = true)] List<int> warriorItems { get; set; } = [];
    [Tunable("FakePlayer", 5, IsOptional = true)] List<int> mageItems { get; set; } = [];
    bool m_IsConfigRead;

    /// <summary>True while fake players are created and updated.</summary>
    public bool Start { get; set; }

    public void Update()
    {
        if (!Start || AdventureStage.IsInAdventureStage) return;
        for (int i = m_ControllerList.Count - 1; i >= 0; i--)
        {
            var controller = m_ControllerList[i];
            controller.Update();
            if (!controller.IsDone) continue;
            controller.UnInit();
            m_ControllerList.RemoveAt(i);
        }
        if (Clocks.Game - m_CraeteCalcTime >= m_CraeteInterval && CanCreate()) Create();
    }

    bool CanCreate()
    {
        if (!m_IsConfigRead) TunableReader.Fill(this);
        m_IsConfigRead = true;
        if (TimeUtility.OpenDay > ServerDayLimit || PlayerDatas.Instance.baseData.LV > m_LevelLimit) return false;
        m_CraeteCalcTime = Clocks.Game;
        var actors = GAMgr.Instance;
        return (actors.GetTypeList(E_ActorClassType.Player)?.Count ?? 0)
            + (actors.GetTypeList(E_ActorClassType.FakePlayer)?.Count ?? 0) < m_MaxPlayerCount;
    }

    void Create()
    {
        const int warrior = 1, mage = 2;
        int job = Chance.Int(warrior, mage + 1);
        var items = job == warrior ? warriorItems : mageItems;
        var controller = new FakePlayerController();
        controller.Init(new(job, RandomNameConfig.GetFirstName(job) + RandomNameConfig.GetSecondName(job),
            items.ElementAtOrDefault(0), items.ElementAtOrDefault(1), items.ElementAtOrDefault(2),
            FakePlayerController.E_BehaviourType.MoveBeTweenNpc));
        m_ControllerList.Add(controller);
    }

    public void UnInit()
    {
        for (int i = m_ControllerList.Count - 1; i >= 0; i--) m_ControllerList[i].UnInit();
        m_ControllerList.Clear();
    }
}

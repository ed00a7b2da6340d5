/// <summary>Creates monsters in waves, for the steps of the prologue and for areas of the map.</summary>
public class RefreshNpcHandler(SoMap.E_TriggerType type, uint id)
{
    /// <summary>NPC ids: the stones, and the monsters that appear after the first stones are broken.</summary>
    const int Rock = 1000, SecondWaveNpc = 1002, DustEffect = 1099;

    readonly SoMap.E_TriggerType triggerType = type;
    readonly uint triggerID = id;
    readonly List<RefreshNpcProcess> m_WaveList = [];
    SoMap.RefreshNPC? settings;
    RefreshWaveProcess? m_WaveProcess;

    public void Init(SoMap.RefreshNPC data)
    {
        settings = data;
        m_WaveProcess = new(this);
    }

    public void Update()
    {
        if (m_WaveProcess is not { } waves) return;
        if (!waves.IsOver()) waves.Update();
        if (m_WaveList.Count == 0) return;
        foreach (var wave in m_WaveList) wave.Update();
        m_WaveList.RemoveAll(static wave => wave.IsOver());
    }

    /// <summary>True if all monsters have been created.</summary>
    internal bool IsOver() => m_WaveProcess?.IsOver() != false && m_WaveList.Count == 0;

    public void AddRefreshNpcProcess(RefreshNpcProcess process) => m_WaveList.Add(process);

    /// <summary>Starts the waves one after another.</summary>
    public class RefreshWaveProcess(RefreshNpcHandler parent)
    {
        float m_LastWaveStartTime;
        int m_CurWaveCount;

        public bool IsOver() => m_CurWaveCount == parent.settings!.waveCount;

        public void Update()
        {
            if (parent.settings!.waveCount - m_CurWaveCount < 1 || Clocks.Game - m_LastWaveStartTime < parent.settings.waveInterval) return;
            m_LastWaveStartTime = Clocks.Game;
            parent.AddRefreshNpcProcess(new(parent));
            m_CurWaveCount++;
        }
    }

    /// <summary>Creates the monsters of one wave.</summary>
    public class RefreshNpcProcess(RefreshNpcHandler parent)
    {
        int m_CurRefreshCount;
        float m_LastRefreshStartTime;

        SoMap.RefreshNPC Settings => parent.settings!;

        public bool IsOver() => m_CurRefreshCount == Settings.count;

        public void Update()
        {
            if (Settings.refreshInterval == 0)
            {
                for (int i = 0; i < Settings.count; i++) Refresh();
                return;
            }
            if (Settings.count - m_CurRefreshCount < 1 || Clocks.Game - m_LastRefreshStartTime <= Settings.refreshInterval) return;
            m_LastRefreshStartTime = Clocks.Game;
            Refresh();
        }

        public void Refresh()
        {
            if (Settings.NpcID == SecondWaveNpc && !PreFightMission.Instance.needCreate1002) return;
            var npc = PreFightMission.CreateMonster(Settings.NpcID, ChoosePosition(), Settings.eulerAngles);
            m_CurRefreshCount++;
            if (npc is null) return;
            if (Settings.NpcID == Rock) PreFightMission.PlayAppear(npc);
            if (parent.triggerType == SoMap.E_TriggerType.Mission) PreFightMission.Instance.RegisterNpc(parent.triggerID, npc);
        }

        /// <summary>Chooses a random direction in space. Only its horizontal part is used.</summary>
        Vector3 ChoosePosition()
        {
            if (!Settings.randomPostion) return Settings.position;
            float height = Chance.Float(-1, 1), angle = Chance.Float(0, MathF.Tau), horizontalDistance = MathF.Sqrt(1 - height * height)
                * Settings.randomDist;
            return Settings.position + new Vector3(MathF.Sin(angle) * horizontalDistance, 0, MathF.Cos(angle) * horizontalDistance);
        }
    }
}

/// <summary>The stones that block the way on the prologue's second island.</summary>
public class EarlyStageFirstWaveRock : DataAsset
{
    public SingleRockData[] data = [];

    public class SingleRockData
    {
        public int npcID;
        public Vector3 position, eularAngle;
    }
}

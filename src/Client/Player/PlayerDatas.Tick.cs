/// <summary>The clock of the server that the hero is on, continued from the last tick that this server sent.</summary>
public partial class PlayerDatas
{
    /// <summary>Device time in milliseconds at which the last tick arrived.</summary>
    int m_Tick;
    public uint crossServerTick { get; private set; }

    uint LastTick => CrossServerUtility.IsCrossServer() ? crossServerTick : extersion.Tick;

    void StoreTick(bool isMainServerData, uint tick)
    {
        if (isMainServerData) extersion.Tick = tick;
        else crossServerTick = tick;
        m_Tick = (int)Clocks.Ticks;
    }

    public void RequestWorldTick() => GameNetSystem.Instance.SendToHeroServer(new CA102_tagCMWorldTick());

    [PublicApi] public void ClearTick() => (extersion.Tick, crossServerTick) = (0, 0);
    public bool IsTickVaild() => LastTick != 0;
    /// <summary>The counters wrap at 32 bits, which leaves the difference correct.</summary>
    public uint GetWorldTick() => Clocks.Ticks + LastTick - (uint)m_Tick;
}

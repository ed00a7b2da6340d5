/// <summary>The clock of the world that the hero stands in, carried on from the last tick that its server sent.</summary>
public partial class PlayerDatas
{
    /// <summary>When the last tick arrived, on the device's own count.</summary>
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

    [Spare] public void ClearTick() => (extersion.Tick, crossServerTick) = (0, 0);
    public bool IsTickVaild() => LastTick != 0;
    /// <summary>Both counts wrap at 32 bits, and the sum stays right.</summary>
    public uint GetWorldTick() => Clocks.Ticks + LastTick - (uint)m_Tick;
}

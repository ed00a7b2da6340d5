/// <summary>The one store of the hero's own data.</summary>
public partial class PlayerDatas : Singleton<PlayerDatas>
{
    public PlayerBaseData baseData { get; } = new();
    /// <summary>As the server last told it, before and during the game.</summary>
    public H0309_tagPlayerLoginInfo? loginInfo { get; set; }

    /// <summary>One of the hero's values has changed.</summary>
    public event Action<PlayerDataType>? playerDataRefreshEvent;
    internal void Refreshed(PlayerDataType type) => playerDataRefreshEvent?.Invoke(type);
}

public partial class PlayerBaseData
{
    public uint MapID;
    public ulong allCopper, diamond, bindDiamond;
    public uint PlayerID;
    public string PlayerName = "";
    public byte Job, VIPLv;
    public ushort LV;
    public string FamilyName = "";
}

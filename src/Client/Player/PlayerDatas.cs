/// <summary>The one store of the hero's own data.</summary>
public partial class PlayerDatas : Singleton<PlayerDatas>
{
    public PlayerBaseData baseData { get; } = new();
}

public partial class PlayerBaseData
{
    public uint MapID;
    public uint PlayerID;
    public string PlayerName = "";
    public byte Job;
}

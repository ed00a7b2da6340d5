using Vexal.UI;

/// <summary>The hero's full data, sent at each login.</summary>
public class H0102_tagCDBPlayer : HeroRecord
{
    [Chars(100)] public string Setting;
    [WORD] public ushort PKValue, ActiveValue;
    [BYTE] public byte BackpackLV, WarehouseLV;
    [DWORD] public uint TeamID;
    [BYTE] public byte UseGoldType, UseSilverType, AttackMode;
    [DWORD] public uint LastWeekOnlineTime;
    [BYTE] public byte FBID, FamilyLV;
    [DWORD] public uint FriendFavor, Energy, EquipShowSwitch, LuckValue;
    [DWORD] public uint ExAttr1, ExAttr2, ExAttr3, ExAttr4, ExAttr5;
    [BYTE] public byte Faction;
    [DWORD] public uint InfamyValue;
    [BYTE] public byte OfficialRank;
    [DWORD] public uint ChangeCoinPointTotal;
    [BYTE] public byte VIPLv, VIPLvForPhone;
    [DWORD] public uint ExAttr6, ExAttr7, ExAttr8, ExAttr9, ExAttr10, ModelMark, ExAttr11, ExAttr12, ExAttr13, ExAttr14, OperateInfo;
    [Chars(15)] public string Operate;
    [DWORD] public uint ServerID, ExAttr15, ExAttr16, ExAttr17, ExAttr18, ExAttr19, ExAttr20;
}

/// <summary>
/// Handles the hero's full record, which arrives at login, after a reconnect and from the cross-server. It resets all features, stores the data
/// and loads the hero's map.
/// </summary>
public partial class DTC0102_tagCDBPlayer : DtcBasic<H0102_tagCDBPlayer>
{
    /// <summary>Raised at each login after the hero's data was stored.</summary>
    public static event Action? afterPlayerDataInitializeEvent;
    /// <summary>Player id of the last record from the main connection.</summary>
    public static uint playerIdBuf;
    /// <summary>Raised when a record has arrived on the main connection, before it is stored.</summary>
    public static event Action? beforePlayerDataInitializeEvent;
    /// <summary>Raised if the record belongs to another hero than the last one.</summary>
    public static event Action? switchAccountEvent;

    static PlayerBaseData Data => PlayerDatas.Instance.baseData;

    internal static void RaiseAfterPlayerDataInitialize() => Signals.RaiseEach(afterPlayerDataInitializeEvent);

    public override void Done(H0102_tagCDBPlayer player)
    {
        bool isMainServer = player.socketType == ServerType.Main;
        StageLoadTimeOutCatcher.RecordProtocol(player.socketType, "0102", Clocks.Now);
        DTC0403_tagPlayerLoginLoadOK.finishedLogin = false;
        var travel = MapTransferUtility.Instance;
        (travel.lastMoveToWorldBossTime, travel.lastMoveToWorldBossNpcID) = (float.MinValue, 0);

        if (isMainServer) NotifyBeforeData();
        GA_Hero.recordServerPos = new(player.PosX, 0, player.PosY);
        PlayerDatas.Instance.InitPlayerData(player);
        PlayerDatas.Instance.RequestWorldTick();
        if (isMainServer) NotifyAfterData();

        PrepareMap((int)player.ExAttr14);
        if (!isMainServer && PlayerDatas.Instance.hero is { } fighter) fighter.ActorInfo.recordServerDie = fighter.ActorInfo.serverDie;
        StartFeatures(player.Setting);
        ClearWorld();
        PlaceHero(player);
        GA_Hero.s_MapSwitching = true;
        if (DebugUtility.debugAccount) GMCommand.Begin();
        LoadMap(player.socketType);
    }

    static void NotifyBeforeData()
    {
        DTC0403_tagPlayerLoginLoadOK.neverLoginOk = true;
        Signals.RaiseEach(beforePlayerDataInitializeEvent);
        Signals.RaiseEach(TessikCallLua.OnBeforePlayerDataInitialize);
        Signals.RaiseEach(RedpointCenter.Instance.ResetAllRedpointState);
    }

    static void NotifyAfterData()
    {
        if (playerIdBuf != 0 && playerIdBuf != Data.PlayerID)
        {
            Signals.RaiseEach(switchAccountEvent);
            Signals.RaiseEach(TessikCallLua.OnSwitchAccount);
        }
        playerIdBuf = Data.PlayerID;
        RaiseAfterPlayerDataInitialize();
        Signals.RaiseEach(TessikCallLua.OnAfterPlayerDataInitialize);
    }

    static void StartFeatures(string setting)
    {
        DTCA713_tagMCDynamicBarrierState.Clear();
        MainRedDot.Instance.Register();
        SettingEffectMgr.Instance.Begin();
        QuickSetting.Instance.SetQuickSetting(setting);
        ClientSceneManager.Instance.ReConnectClear();
    }
}

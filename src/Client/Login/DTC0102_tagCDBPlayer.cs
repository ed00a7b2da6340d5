/// <summary>The hero's full record arrives.</summary>
public partial class DTC0102_tagCDBPlayer : DtcBasic<H0102_tagCDBPlayer>
{
    /// <summary>On every login, when the hero's data has been filled.</summary>
    public static event Action? afterPlayerDataInitializeEvent;
    /// <summary>The hero of the last record on the main connection.</summary>
    public static uint playerIdBuf;
    /// <summary>A record has arrived on the main connection and is not stored yet.</summary>
    public static event Action? beforePlayerDataInitializeEvent;
    /// <summary>The stored record belongs to another hero than the one before.</summary>
    public static event Action? switchAccountEvent;

    internal static void RaiseAfterPlayerDataInitialize() => Signals.RaiseEach(afterPlayerDataInitializeEvent);

    public override void Done(H0102_tagCDBPlayer player)
    {
        DTC0403_tagPlayerLoginLoadOK.finishedLogin = false;
        StageLoad.Instance.UpdateServerFlag(player.socketType, false);
        if (player.socketType != ServerType.Main) return;
        DTC0403_tagPlayerLoginLoadOK.neverLoginOk = true;
        Signals.RaiseEach(beforePlayerDataInitializeEvent);
        Signals.RaiseEach(TessikCallLua.OnBeforePlayerDataInitialize);
        PlayerDatas.Instance.InitPlayerData(player);
        PlayerDatas.Instance.RequestWorldTick();
        var hero = PlayerDatas.Instance.baseData;
        if (playerIdBuf != 0 && playerIdBuf != hero.PlayerID)
        {
            Signals.RaiseEach(switchAccountEvent);
            Signals.RaiseEach(TessikCallLua.OnSwitchAccount);
        }
        playerIdBuf = hero.PlayerID;
        RaiseAfterPlayerDataInitialize();
        Signals.RaiseEach(TessikCallLua.OnAfterPlayerDataInitialize);
    }
}

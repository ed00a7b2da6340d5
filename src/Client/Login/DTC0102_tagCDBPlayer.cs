/// <summary>The hero's full record arrives.</summary>
public partial class DTC0102_tagCDBPlayer : DtcBasic<H0102_tagCDBPlayer>
{
    /// <summary>On every login, when the hero's data has been filled.</summary>
    public static event Action? afterPlayerDataInitializeEvent;

    internal static void RaiseAfterPlayerDataInitialize() => Signals.RaiseEach(afterPlayerDataInitializeEvent);

    public override void Done(H0102_tagCDBPlayer player)
    {
        DTC0403_tagPlayerLoginLoadOK.finishedLogin = false;
        if (player.socketType != ServerType.Main) return;
        DTC0403_tagPlayerLoginLoadOK.neverLoginOk = true;
        var hero = PlayerDatas.Instance.baseData;
        (hero.PlayerID, hero.PlayerName, hero.Job) = (player.PlayerID, UIHelper.ServerStringTrim(player.PlayerName), player.Job);
        RaiseAfterPlayerDataInitialize();
    }
}

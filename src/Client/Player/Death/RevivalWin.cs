using System.Collections;

namespace Vexal.UI;

/// <summary>
/// Base of the windows for a dead hero. When the waiting time is over it asks the server to revive him, and repeats the request until he is
/// alive.
/// </summary>
public abstract class RevivalWin : Window
{
    const int MaxRequests = 5;

    Label m_Price;
    TreeObject m_Feather, m_Diamonds;
    /// <summary>Highlights over the buttons that make the free revival the main choice.</summary>
    TreeObject[] m_FreeWayFaces = [];
    int questTimes;
    Routine? requestRoutine;

    protected static PlayerDeadModel Model => PlayerDeadModel.Instance;
    protected static TimeDownMgr Countdowns => TimeDownMgr.Instance;

    protected static int RoundSeconds(float seconds) => Numbers.RoundInt(seconds, Rounding.HalfEven);

    protected override void OnPreOpen() => questTimes = 0;
    /// <summary>Covers the other windows. Only a question to the player, for example whether he leaves, stays above.</summary>
    protected override void OnAfterOpen()
    {
        At.MoveLast();
        if (WindowCenter.Instance.IsOpen<PopConfirmWin>()) WindowCenter.Instance.Get<PopConfirmWin>()?.At.MoveLast();
    }

    protected override void OnPreClose() => StopRequests();

    /// <summary>Price of a revival on the spot. Without a charm it costs diamonds, so the free revival is highlighted instead.</summary>
    protected void ShowPrice()
    {
        bool hasCharm = Model.IsRebornCoinsEnough();
        m_Price.Text = hasCharm ? "1" : $"{Model.rebornPrice}";
        m_Feather.Active = hasCharm;
        m_Diamonds.Active = !hasCharm;
        foreach (var face in m_FreeWayFaces) face.Active = !hasCharm;
    }

    protected void RequestRevival()
    {
        Model.SendRebornQuest(PlayerDeadModel.ReviveAtSafePlace);
        StopRequests();
        if (IsShown) requestRoutine = StartRoutine(CheckPlayerIsReborn());
    }

    void StopRequests()
    {
        StopRoutine(requestRoutine);
        requestRoutine = null;
    }

    IEnumerator CheckPlayerIsReborn()
    {
        for (questTimes = 0; questTimes < MaxRequests;)
        {
            yield return WaitingForSecondConst.WaitMS1000;
            // A lost connection must not use up the requests. Until the player is back, it is also unknown whether the hero is alive.
            if (GameNetSystem.Instance.netState != GameNetSystem.NetState.Connected) continue;
            questTimes++;
            if (!Model.playerIsDie) yield break;
            Model.SendRebornQuest(PlayerDeadModel.ReviveAtSafePlace);
        }
    }
}

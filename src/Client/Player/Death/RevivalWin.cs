using System.Collections;

namespace Vexal.UI;

/// <summary>A window in which the dead hero waits. When his time is up it asks the server to revive him, and asks again until he lives.</summary>
public abstract class RevivalWin : Window
{
    const int MostQuestions = 5;

    Label m_Price;
    TreeObject m_Feather, m_Diamonds;
    /// <summary>Faces over the buttons that make the free way back the golden one.</summary>
    TreeObject[] m_FreeWayFaces = [];
    int questTimes;
    Routine? asking;

    protected static PlayerDeadModel Model => PlayerDeadModel.Instance;
    protected static TimeDownMgr Countdowns => TimeDownMgr.Instance;

    protected static int Rounded(float seconds) => Numbers.RoundInt(seconds, Rounding.HalfEven);

    protected override void OnPreOpen() => questTimes = 0;
    protected override void OnAfterOpen() => At.MoveLast();
    protected override void OnPreClose() => StopAsking();

    /// <summary>What it costs to revive on the spot. A player without a feather would pay diamonds: then the free way is the main one.</summary>
    protected void ShowPrice()
    {
        bool hasFeather = Model.IsRebornCoinsEnough();
        m_Price.Text = hasFeather ? "1" : $"{Model.rebornPrice}";
        m_Feather.Active = hasFeather;
        m_Diamonds.Active = !hasFeather;
        foreach (var face in m_FreeWayFaces) face.Active = !hasFeather;
    }

    protected void AskForRevival()
    {
        Model.SendRebornQuest(PlayerDeadModel.AtSafePlace);
        StopAsking();
        if (IsShown) asking = StartRoutine(CheckPlayerIsReborn());
    }

    void StopAsking()
    {
        StopRoutine(asking);
        asking = null;
    }

    IEnumerator CheckPlayerIsReborn()
    {
        for (questTimes = 0; questTimes < MostQuestions;)
        {
            yield return WaitingForSecondConst.WaitMS1000;
            questTimes++;
            if (!Model.playerIsDie) yield break;
            Model.SendRebornQuest(PlayerDeadModel.AtSafePlace);
        }
    }
}

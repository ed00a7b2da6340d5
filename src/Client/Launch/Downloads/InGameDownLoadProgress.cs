using Dominant = InGameDownLoad.Dominant;
using State = InGameDownLoad.State;

namespace Vexal.UI;

/// <summary>
/// Badge on the main screen with the progress of the download. It opens the download window. It is hidden while the game downloads without
/// involving the player.
/// </summary>
public class InGameDownLoadProgress : Component
{
    Picture m_ProgressSlider;
    Label m_ProgressText;
    ButtonEx m_ViewDownLoad;

    static InGameDownLoad Download => InGameDownLoad.Instance;
    static bool IsPlayerInvolved => Download.dominantState != Dominant.None;

    protected override void OnCreated()
    {
        Download.downLoadStateChangeEvent += OnStateChange;
        Download.dominantDownLoadEvent += OnDominantChange;
        m_ViewDownLoad.AddListener(static () => { if (!Download.isDone) WindowCenter.Instance.Open<InGameDownLoadWin>(); });
        Owner.Active = IsPlayerInvolved || !Download.hasReward && Download.IsForThisAccount;
    }

    protected override void OnEnabled()
    {
        Refresh();
        GlobalTimeEvent.Instance.secondEvent += Refresh;
    }

    protected override void OnDisabled() { if (GlobalTimeEvent.IsValid()) GlobalTimeEvent.Instance.secondEvent -= Refresh; }

    protected override void OnDestroyed()
    {
        m_ViewDownLoad.RemoveAllListeners();
        if (!InGameDownLoad.IsValid()) return;
        Download.downLoadStateChangeEvent -= OnStateChange;
        Download.dominantDownLoadEvent -= OnDominantChange;
    }

    void OnStateChange(State state)
    {
        if (state == State.Pause) return;
        Owner.Active = state switch { State.Award => true, State.Completed => false, _ => IsPlayerInvolved };
        Refresh();
    }

    void OnDominantChange(Dominant dominant)
    {
        Refresh();
        Owner.Active = IsPlayerInvolved;
    }

    /// <summary>Shows 100 % only when the reward for the complete download can be claimed.</summary>
    void Refresh()
    {
        m_ProgressSlider.Fill = Download.progress;
        int percent = Download.state == State.Award ? 100 : Math.Clamp(Numbers.RoundInt(Download.progress * 100, Rounding.HalfEven), 0, 99);
        if (m_ProgressText.IfAlive() is { } text) text.Text = $"{percent}%";
    }
}

using Dominant = InGameDownLoad.Dominant;
using State = InGameDownLoad.State;

namespace Vexal.UI;

/// <summary>
/// Badge on the main screen with the progress of the download. It opens the download window and is visible only to players who are involved.
/// </summary>
public class InGameDownLoadProgress : Component
{
    Picture m_ProgressSlider;
    Label m_ProgressText;
    ButtonEx m_ViewDownLoad;

    static InGameDownLoad Rest => InGameDownLoad.Instance;
    static bool Involved => Rest.dominantState != Dominant.None;

    protected override void OnCreated()
    {
        Rest.downLoadStateChangeEvent += OnStateChange;
        Rest.dominantDownLoadEvent += OnDominantChange;
        m_ViewDownLoad.AddListener(static () => { if (!Rest.isDone) WindowCenter.Instance.Open<InGameDownLoadWin>(); });
        Owner.Active = Involved || !Rest.hasReward && Rest.IsForThisAccount;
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
        Rest.downLoadStateChangeEvent -= OnStateChange;
        Rest.dominantDownLoadEvent -= OnDominantChange;
    }

    void OnStateChange(State state)
    {
        if (state == State.Pause) return;
        Owner.Active = state switch { State.Award => true, State.Completed => false, _ => Involved };
        Refresh();
    }

    void OnDominantChange(Dominant dominant)
    {
        Refresh();
        Owner.Active = Involved;
    }

    /// <summary>Shows 100 % only when the reward can be claimed.</summary>
    void Refresh()
    {
        m_ProgressSlider.Fill = Rest.progress;
        int percent = Rest.state == State.Award ? 100 : Math.Clamp(Numbers.RoundInt(Rest.progress * 100, Rounding.HalfEven), 0, 99);
        if (m_ProgressText.Live() is { } text) text.Text = $"{percent}%";
    }
}

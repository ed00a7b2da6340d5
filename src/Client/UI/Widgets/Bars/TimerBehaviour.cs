namespace Vexal.UI;

/// <summary>Counts down to a time of the server's clock, then hides itself and calls back.</summary>
public class TimerBehaviour : Component
{
    public enum Pattern { English, Chinese }

    Label? m_TimeShow;
    Pattern m_Pattern;
    DateTime endTime;
    Action? onTime;
    float secondTimer;

    public Label? timeShow => m_TimeShow.IfAlive() ?? (m_TimeShow = Owner.FindBelow<Label>(true));
    protected double remaining => (endTime - TimeUtility.ServerNow).TotalSeconds;

    public void Begin(int seconds, Action? callBack)
    {
        (endTime, onTime) = (TimeUtility.ServerNow.AddSeconds(seconds), callBack);
        Owner.Active = seconds > 0;
        if (seconds > 0) UpdateTimeShow();
    }

    public void Stop()
    {
        (endTime, onTime) = (DateTime.MinValue, null);
        Owner.Active = false;
    }

    protected override void OnLateStep()
    {
        if (remaining < 0) { Finish(); return; }
        secondTimer += Clocks.Step;
        if (secondTimer <= 1) return;
        secondTimer %= 1;
        UpdateTimeShow();
    }

    /// <summary>Hides itself before calling back, because the callback may start it again.</summary>
    void Finish()
    {
        var callback = onTime;
        Stop();
        callback?.Invoke();
    }

    public virtual void UpdateTimeShow()
    {
        int seconds = (int)Math.Round(remaining, MidpointRounding.ToEven);
        SetText(m_Pattern == Pattern.English ? TimeUtility.SecondsToHMS(seconds) : TimeUtility.SecondsToDHMSCHS(seconds));
    }

    protected void SetText(string text) { if (timeShow is { } label) label.Text = text; }
}

/// <summary>Writes the units in words and adds a text behind them.</summary>
public class TimerToChsBehaviour : TimerBehaviour
{
    public string addtionInfo = "";
    public override void UpdateTimeShow() => SetText(TimeUtility.SecondsToDHMSCHS((int)remaining) + addtionInfo);
}

/// <summary>Says in how many minutes, hours or days a boss respawns.</summary>
public class RespawnTimer : TimerBehaviour
{
    public override void UpdateTimeShow() => SetText(Language.Get("Beasts_NextIn", TimeUtility.SecondsToTitleDHMS((int)remaining)));
}

/// <summary>Shows on a button how many seconds remain until it can be clicked again.</summary>
public class CoolDownBehaviour : Component
{
    ButtonEx? m_ButtonEx;
    Label? m_OriginalText, m_CoolDownText;
    ImageEx? m_GrayImage;
    float timer;

    protected override void OnEnabled() => timer = 0;

    protected override void OnLateStep()
    {
        if ((m_ButtonEx.IfAlive() ?? (m_ButtonEx = Get<ButtonEx>())) is not { } button) return;
        float secondsLeft = button.ableTime - Clocks.Real;
        m_CoolDownText.SetActive(secondsLeft > 0);
        m_OriginalText.SetActive(secondsLeft <= 0);
        if (m_GrayImage.IfAlive() is { } image) image.gray = secondsLeft > 0;
        if (secondsLeft <= 0) { timer = 0; return; }
        if ((timer -= Clocks.Step) >= 0) return;
        timer = 1;
        if (m_CoolDownText.IfAlive() is { } text)
            text.Text = TimeUtility.Seconds((int)Math.Round(secondsLeft, MidpointRounding.ToEven));
    }
}

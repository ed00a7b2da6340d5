using Vexal.UI;

/// <summary>Shows the hours of the event that multiplies experience, and its factor.</summary>
public class MultipleExpWin : Window
{
    Label m_MultipleTime, m_MultipleDate, m_ActivityRule;
    Picture m_MultipleIcon1, m_MultipleIcon2;

    protected override void AddListeners() =>
        ListenWhileOpen(OperationTimeHepler.Instance, nameof(OperationTimeHepler.operationTimeUpdateEvent), OperationTimeUpdateEvent);

    protected override void OnPreOpen()
    {
        MultipleExpModel.Instance.SetDayRemind();
        Display();
    }

    void OperationTimeUpdateEvent(Operation type) { if (type == Operation.MultipleExp) Display(); }

    void Display()
    {
        if (!OperationTimeHepler.Instance.TryGetOperation<OperationMultiExp>(Operation.MultipleExp, out var record)) return;
        var (first, last) = (record.startDate, record.endDate);
        m_MultipleTime.Text = record.ToDisplayTime();
        m_MultipleDate.Text =
            Language.Get("OperationDate") + first.ToDisplay(true) + (last != first ? " – " + last.ToDisplay(last.year != first.year) : "");
        m_ActivityRule.Text = Language.Get("MultipleExp_Rule_2", record.GetMultipleCHS());
        foreach (var icon in (Picture[])[m_MultipleIcon1, m_MultipleIcon2])
            icon.SetSprite("MultipleExp_Icon_" + record.multiple / OperationMultiExp.NormalFactor);
    }
}

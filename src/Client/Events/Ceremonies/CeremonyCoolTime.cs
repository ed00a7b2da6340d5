namespace Vexal.UI;

/// <summary>How long a ceremony still goes on, beside the button that leads there.</summary>
public class CeremonyCoolTime : Component
{
    const int Day = 24 * 3600;

    [Kept] int operation;
    Label? Time => field ??= Owner.Get<Label>();

    protected override void OnEnabled()
    {
        GlobalTimeEvent.Instance.secondEvent += RefreshSecond;
        RefreshSecond();
    }

    protected override void OnDisabled() => GlobalTimeEvent.Instance.secondEvent -= RefreshSecond;

    /// <summary>Only its last hours are counted: days are no hurry.</summary>
    void RefreshSecond()
    {
        int left = OperationTimeHepler.Instance.GetOperationSurplusTime((Operation)operation);
        Time.Write(left is > 0 and < Day ? TimeUtility.SecondsToHMS(left) : "");
    }
}

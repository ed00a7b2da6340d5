namespace Vexal.UI;

/// <summary>Remaining time of a ceremony, shown on the button that opens it.</summary>
public class CeremonyCoolTime : Component
{
    const int SecondsPerDay = 24 * 3600;

    [Kept] int operation;
    Label? Time => field ??= Owner.Get<Label>();

    protected override void OnEnabled()
    {
        GlobalTimeEvent.Instance.secondEvent += RefreshSecond;
        RefreshSecond();
    }

    protected override void OnDisabled() => GlobalTimeEvent.Instance.secondEvent -= RefreshSecond;

    /// <summary>The time is shown only during the last 24 hours.</summary>
    void RefreshSecond()
    {
        int left = OperationTimeHepler.Instance.GetOperationSurplusTime((Operation)operation);
        Time.Write(left is > 0 and < SecondsPerDay ? TimeUtility.SecondsToHMS(left) : "");
    }
}

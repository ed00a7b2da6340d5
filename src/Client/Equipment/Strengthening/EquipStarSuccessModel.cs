namespace Vexal.UI;

/// <summary>The star upgrade that the success window shows.</summary>
public class EquipStarSuccessModel : Model
{
    public Int2 equipPosition { get; private set; }
    public int star { get; private set; }
    /// <summary>Raised for each new star. The player can add the next one while the window is still open.</summary>
    public event Action? newStarEvent;

    public void Show(Int2 position, int star)
    {
        (equipPosition, this.star) = (position, star);
        WindowCenter.Instance.Open<EquipStarSuccessWin>();
        Signals.RaiseEach(newStarEvent);
    }
}

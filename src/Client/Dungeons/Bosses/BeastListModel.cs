namespace Vexal.UI;

/// <summary>A list of great beasts, and whom the player has chosen in it. Its lines and its window follow.</summary>
public abstract class BeastListModel : Model
{
    int m_SelectedBoss;

    public event Action<int>? bossSelectedEvent;

    protected static FindPreciousModel Beasts => FindPreciousModel.Instance;

    public int selectedBoss
    {
        get => m_SelectedBoss;
        set
        {
            if (m_SelectedBoss == value) return;
            m_SelectedBoss = value;
            Signals.RaiseEach(bossSelectedEvent, value);
        }
    }
}

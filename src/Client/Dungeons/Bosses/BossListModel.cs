namespace Vexal.UI;

/// <summary>Base of the boss list models. Holds which boss the player has selected; the rows and the window update when it changes.</summary>
public abstract class BossListModel : Model
{
    int m_SelectedBoss;

    public event Action<int>? bossSelectedEvent;

    protected static FindPreciousModel Bosses => FindPreciousModel.Instance;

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

namespace Vexal.UI;

/// <summary>
/// Base class for the windows in which a hero is created or selected. It shows the hero's job and its three fighting styles ("spirits"), each
/// with a chart and a text.
/// </summary>
public abstract class RoleWin : Window
{
    protected PressButton m_Back;
    protected Picture m_JobName, m_SpiritRadar;
    protected SpiritButton[] m_SpiritButtons;
    protected Label m_SpiritWords;

    protected static LoginModel model => LoginModel.Instance;
    /// <summary>Job of the shown hero.</summary>
    protected abstract int Job { get; }

    protected override void AddListeners()
    {
        m_Back.SetListener(GameNetSystem.Instance.LoginOut);
        for (int i = 1; i <= m_SpiritButtons.Length; i++)
        {
            int index = i;
            m_SpiritButtons[i - 1].SetListener(() => ShowSpirit(index));
        }
    }

    protected void ShowJob(int spirit)
    {
        if (CreateRoleConfig.Get(Job) is not { } row) return;
        m_JobName.SetSprite(row.jobName);
        m_JobName.SetNativeSize();
        InitSpiritButtons(Job);
        ShowSpirit(spirit);
    }

    void ShowSpirit(int index)
    {
        DisplaySpiritRadar(index);
        SelectSpiritButton(index);
        m_SpiritWords.Text = Language.Get($"CreateRole_Path{Job}{index}");
    }

    public void InitSpiritButtons(int job)
    {
        if (CreateRoleConfig.Get(job) is not { } row) return;
        for (int i = 0; i < m_SpiritButtons.Length; i++) m_SpiritButtons[i].Init(row.spiritSelectedIcons[i], row.spiritUnSelectedIcons[i]);
    }

    /// <param name="index">Counted from 1.</param>
    public void DisplaySpiritRadar(int index)
    {
        if (index >= 1 && index <= m_SpiritButtons.Length && CreateRoleConfig.Get(Job) is { } row)
            m_SpiritRadar.SetSprite(row.spiritRadars[index - 1]);
    }

    public void SelectSpiritButton(int index)
    {
        if (index < 1 || index > m_SpiritButtons.Length) return;
        for (int i = 0; i < m_SpiritButtons.Length; i++) m_SpiritButtons[i].SetSelected(i == index - 1);
    }
}

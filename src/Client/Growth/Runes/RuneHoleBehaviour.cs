using System.Collections;

namespace Vexal.UI;

/// <summary>One rune hole: locked, empty or with its rune.</summary>
public class RuneHoleBehaviour : Component
{
    TreeObject m_Lock, m_Selected, m_Rune;
    ImageEx m_Icon, m_Ground;
    Label m_Level;
    PressButton m_Select, m_Add;
    RedpointBehaviour m_Redpoint;
    UIEffect m_MultiEffect;

    Routine? openRoutine;
    bool isListening;

    public int hole { get; private set; }
    static RuneModel Model => RuneModel.Instance;

    protected override void OnCreated()
    {
        m_Select.SetListener(OnSelect);
        m_Add.SetListener(() =>
        {
            Model.selectHole = RunePackWin.selectHole = hole;
            WindowCenter.Instance.Open<RunePackWin>();
        });
    }

    public void Display(int hole)
    {
        this.hole = hole;
        if (!isListening)
        {
            Model.onSelectHoleRefresh += ShowSelected;
            Model.onOpenNewHole += OnNewHole;
            Model.onRuneHoleRefresh += OnHolesRefresh;
        }
        isListening = true;
        ShowBase();
        ShowSelected();
        if (Model.TryGetRedpoint(hole, out var points)) m_Redpoint.redpointId = points.redpoint.id;
    }

    public void Release()
    {
        Model.onSelectHoleRefresh -= ShowSelected;
        Model.onOpenNewHole -= OnNewHole;
        Model.onRuneHoleRefresh -= OnHolesRefresh;
        isListening = false;
        if (openRoutine is not null) StopRoutine(openRoutine);
        openRoutine = null;
    }

    void ShowBase()
    {
        bool open = Model.IsOpen(hole), filled = Model.TryGetRuneHoleItem(hole, out var rune);
        m_Lock.Active = !open;
        m_Add.SetActive(open && !filled);
        m_Rune.Active = open && filled;
        m_MultiEffect.StopImediatly();
        if (!open || rune is null || ItemConfig.Get(rune.id) is not { } row) return;
        m_Icon.SetSprite(row.IconKey);
        m_Ground.SetSprite($"RuneHole_{row.ItemColor}");
        m_Level.Text = $"{rune.level}";
        if (Model.IsMultiPropertyRune(rune.id)) m_MultiEffect.Play();
    }

    void ShowSelected() => m_Selected.Active = Model.selectHole == hole;

    void OnHolesRefresh() { if (hole != Model.specialHole || !Model.unlockingSpecialHole) ShowBase(); }
    void OnNewHole(int opened) { if (opened == hole && hole == Model.specialHole) openRoutine = StartRoutine(ShowOpened()); }

    IEnumerator ShowOpened()
    {
        yield return Waits.Seconds(RuneMosaicWin.OpenAnimationSeconds);
        openRoutine = null;
        ShowBase();
    }

    void OnSelect()
    {
        if (Model.IsOpen(hole) || hole == Model.specialHole) Model.selectHole = hole;
        else if (Model.TryGetRuneHoleCondition(hole, out var condition))
            SysNotifyMgr.Instance.ShowTip("RuneUnlock", RuneTowerConfig.GetFloorInSentence(condition.runeTowerFloor));
    }
}

using Vexal.UI;

/// <summary>Shows the progress of a stove's current brew, and a button that opens the stove. Hidden while the stove is idle.</summary>
public class AlchemyDrugProgressBehaviour : Component
{
    AlchemyType m_AlchemyType = AlchemyType.Normal;
    SlideBar m_Progress;
    Label m_Left;
    PressButton m_Goto;
    int alchemyId;

    static AlchemyModel Model => AlchemyModel.Instance;

    protected override void OnCreated() => m_Goto.SetListener(Goto);

    public void Initialize()
    {
        Model.alchemyStateRefresh -= Display;
        Model.alchemyStateRefresh += Display;
        Display();
    }

    public void UnInitialize() => Model.alchemyStateRefresh -= Display;

    public void Display()
    {
        bool isBrewing = Model.IsStoveAlcheming((int)m_AlchemyType, out alchemyId) && Model.GetStoveState(alchemyId) == AlchemyModel.Brewing;
        Owner.Active = isBrewing;
        if (isBrewing) DisplayProgress(); else alchemyId = 0;
    }

    void DisplayProgress()
    {
        var (left, total) = Model.GetBrewTime(alchemyId);
        if (total <= 0) return;
        if (m_Progress.IfAlive() is { } bar) bar.Value = (float)Math.Clamp(left / total, 0, 1);
        m_Left.Write(TimeUtility.SecondsToHMS((int)Math.Max(0, left)));
    }

    protected override void OnLateStep()
    {
        if (alchemyId == 0) return;
        if (Model.GetStoveState(alchemyId) == AlchemyModel.Brewing) DisplayProgress(); else Display();
    }

    void Goto() => WindowJumpMgr.Instance.WindowJumpTo(m_AlchemyType == AlchemyType.Fairy ? JumpUIType.AlchemyFairy : JumpUIType.AlchemyNormal);
}

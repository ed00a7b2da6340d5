namespace Vexal.UI;

/// <summary>The frame of the divine beasts: who they are, and the care for what they wear.</summary>
public class DogzWin : OneLevelWin
{
    internal const int BeastTab = 0, CareTab = 1;

    static DogzModel Model => DogzModel.Instance;
    static GodBeastModel Care => GodBeastModel.Instance;

    protected override void AddListeners()
    {
        base.AddListeners();
        EachTabOpensItsWindow();
        WhileOpen(Model, nameof(DogzModel.OpenFuncEvent), (Action<int, int>)Lead);
    }

    /// <summary>Whoever was led here has chosen already.</summary>
    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        if (!WindowJumpMgr.Instance.IsJumpState || Model.presentSelectDogz == 0) Model.SetDefaultSelectDogz();
    }

    /// <summary>Whichever side needs the player comes first, the beasts before their gifts.</summary>
    protected override void OnActived()
    {
        if (!WindowJumpMgr.Instance.IsJumpState && functionOrder == BeastTab && !Model.WantsBeasts && Care.redPointStre1.state != RedPointState.None) functionOrder = CareTab;
        base.OnActived();
    }

    void Lead(int order, int gift)
    {
        Care.ItemPlace = gift;
        WindowCenter.Instance.Close(nameof(DogzPackWin));
        m_Group.Live()?.TriggerByOrder(order);
    }
}

namespace Vexal.UI;

/// <summary>Notifies the player that the pack holds equipment for an empty slot of a beast.</summary>
public class DogzNotifyBehaviour : PushPanel
{
    Picture dogzImg;
    Label m_Text;
    PressButton gotoBtn, closeBtn;

    static DogzModel Model => DogzModel.Instance;

    public override void Init()
    {
        Model.UpdateDogzPutRedEvent += SetDisplay;
        gotoBtn.SetListener(ClickGoto);
        closeBtn.SetListener(CloseNotify);
        SetDisplay();
    }

    public override void UnInit() => Model.UpdateDogzPutRedEvent -= SetDisplay;

    public void SetDisplay()
    {
        var row = DogzConfig.Get(Model.dogzPutRedId);
        Owner.Active = row is not null;
        if (row is null) return;
        StartTimeFor(Model.dogzPutRedId);
        dogzImg.SetSprite(row.HeadIcon);
        m_Text.Text = Language.Get("Beasts_Notice", row.Name);
    }

    /// <summary>Closes only the notice. The red points stay lit.</summary>
    void CloseNotify()
    {
        Model.dogzPutRedId = 0;
        Owner.Active = false;
    }

    void ClickGoto()
    {
        WindowCenter.Instance.Open<DogzWin>();
        CloseNotify();
    }
}

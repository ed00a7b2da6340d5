namespace Vexal.UI;

/// <summary>There is a gift for a beast that lacks it.</summary>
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
        dogzImg.SetSprite(row.HeadIcon);
        m_Text.Text = Language.Get("Beasts_Notice", row.Name);
    }

    /// <summary>The red points stay.</summary>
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

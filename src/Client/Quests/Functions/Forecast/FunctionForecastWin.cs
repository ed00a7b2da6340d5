namespace Vexal.UI;

/// <summary>Details of the function that the hero will unlock next.</summary>
public class FunctionForecastWin : Window
{
    PressButton CloseBtn;
    Picture FunctionImage;
    Label IconText, ContentText, ContentText1;
    int OpenID;

    protected override void AddListeners() => CloseBtn.AddListener(CloseClick);

    protected override void OnPreOpen()
    {
        if (WindowCenter.Instance.IsOpen("CombatModeWin")) WindowCenter.Instance.Close("CombatModeWin");
        OpenID = FunctionForecastTip.OpenTag;
        FunctionForecastTip.FunctionOpenTagEvent += OnNextFunctionChanged;
    }

    protected override void OnAfterOpen() => Fill();
    protected override void OnPreClose() => FunctionForecastTip.FunctionOpenTagEvent -= OnNextFunctionChanged;

    void OnNextFunctionChanged(int function)
    {
        OpenID = function;
        Fill();
    }

    void Fill()
    {
        if (FunctionForecastConfig.Get(OpenID) is not { } row) { Close(); return; }
        FunctionImage.SetSprite(row.FuncIconKey);
        (IconText.Text, ContentText.Text, ContentText1.Text) = (row.FuncName, row.DetailDescribe, row.OpenDescribe);
    }
}

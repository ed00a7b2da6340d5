namespace Vexal.UI;

/// <summary>Shows the unlock of a treasure's feature: a screenshot fades out, then the feature's icon flies to its button.</summary>
public class TreasureStageUpTriggerWin : Window
{
    const int FurnaceTreasure = 301;
    const float FadeSeconds = 0.5f;

    TexturePicture m_Picture;
    Label m_FunctionName;
    float secondsLeft;

    public static Texture? screenShotCut { get; set; }
    static TreasureModel Model => TreasureModel.Instance;
    static int UnlockedFunction => Model.TryGetTreasure(FurnaceTreasure, out var furnace)
        ? furnace.treasureStages.Find(static stage => stage.func != 0)?.func ?? 0 : 0;

    protected override void OnActived()
    {
        base.OnActived();
        (Model.treasureStageUpShow, secondsLeft) = (true, FadeSeconds);
        m_FunctionName.Write(FuncOpenLVConfig.Get(UnlockedFunction)?.Remark ?? "");
        if (m_Picture.IfAlive() is { } picture) picture.Texture = screenShotCut;
    }

    protected override void LateUpdate()
    {
        if (secondsLeft <= 0) return;
        secondsLeft -= Clocks.Step;
        if (m_Picture.IfAlive() is { } picture) picture.Colour = new(1, 1, 1, Math.Max(0, secondsLeft / FadeSeconds));
        if (secondsLeft <= 0) Fly();
    }

    void Fly()
    {
        int function = UnlockedFunction;
        if (function == 0 || FunctionUnlockFlyObject.Create("FunctionUnlockFlyObject", At) is not { } icon) { CloseClick(); return; }
        icon.SetContent(FunctionUnlockType.Normal, function);
        icon.Begin(CloseClick);
    }

    protected override void OnAfterClose()
    {
        Model.treasureStageUpShow = false;
        if (m_Picture.IfAlive() is { } picture) picture.Texture = null;
        CameraUtility.StopShotCut(screenShotCut);
        screenShotCut = null;
    }
}

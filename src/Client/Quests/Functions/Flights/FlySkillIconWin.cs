namespace Vexal.UI;

/// <summary>A mount or pet has unlocked a skill. Its icon flies to its place in the skill list.</summary>
public class FlySkillIconWin : Window
{
    public static Action<int>? FlySkillID;
    public static event Action? FairyJadeDEvent;

    FunctionUnlockFlyObject? flyObject;

    static int Skill => RidingAndPetActivationModel.Instance.SkillID1;

    protected override void OnPreOpen() => Signals.RaiseEach(FlySkillID, Skill);

    protected override void OnAfterOpen()
    {
        if (FunctionUnlockFlyObject.Create("SkillUnlockFlyObject", At) is not { } icon) { CloseClick(); return; }
        flyObject = icon;
        icon.SetContent(FunctionUnlockType.Skill, Skill);
        icon.Begin(CloseClick);
    }

    protected override void OnPreClose()
    {
        flyObject.IfAlive()?.Owner.Destroy();
        flyObject = null;
        Signals.RaiseEach(FairyJadeDEvent);
    }
}

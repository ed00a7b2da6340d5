namespace Vexal.UI;

/// <summary>Name of a skill that has been triggered automatically. It rises above the actor and fades out.</summary>
public partial class HeadUpSkillName : Component
{
    const string Layout = nameof(HeadUpSkillName);
    /// <summary>
    /// The first value is the height at which the text starts: above the actor's name and title, while damage numbers stay below them.
    /// </summary>
    const float StartHeight = 64, RiseHeight = 30, StaySeconds = 0.7f, FadeSeconds = 0.5f;

    /// <summary>Seconds between two names. In a crowd there would otherwise be too many to read.</summary>
    const float MinSecondsBetween = 0.8f;
    static float lastTime = float.NegativeInfinity;

    Label m_SkillName;

    public static void Popup(int skillId, Vector3 position, Camera? camera)
    {
        if (Clocks.Game - lastTime is >= 0 and < MinSecondsBetween) return;
        if (SkillConfig.Get(skillId) is not { } skill || camera.IfAlive() is not { } eye
            || WindowCenter.Instance.uiRoot.IfAlive()?.nameCanvas is not { } canvas) return;
        var place = CameraUtility.ConvertToUIPosition(eye, position);
        if (Overheads.IsUnderPanel(place)) return;
        var template = UILoader.LoadPrefab(Layout);
        if (GameObjectPoolManager.Instance.RequestGameObject(template) is not { } instance || instance.Get<HeadUpSkillName>() is not { } name) return;
        lastTime = Clocks.Game;
        instance.At.SetParent(canvas.At, false);
        (instance.At.Position, instance.At.Scale) = (place, Vector3.One);
        instance.At.LocalPosition = new(instance.At.LocalPosition.X, instance.At.LocalPosition.Y + StartHeight, 0);
        instance.Active = true;
        name.Show(skill.SkillName, () => GameObjectPoolManager.Instance.ReleaseGameObject(template, instance));
    }

    /// <summary>Hides the text under windows, because it would show through their transparent parts.</summary>
    protected override void OnLateStep() => m_SkillName.SetActive(!Overheads.IsUnderPanel(At.Position));

    void Show(string text, Action onFinished)
    {
        m_SkillName.Text = text;
        var group = Owner.GetOrAdd<GroupFade>();
        group.Alpha = 1;
        PropertyAnimation.Move(At, At.LocalPosition + new Vector3(0, RiseHeight, 0), StaySeconds + FadeSeconds);
        new AnimationSequence().Wait(StaySeconds).Then(PropertyAnimation.Fade(group, 0, FadeSeconds)).Do(() =>
        {
            Owner.Active = false;
            onFinished();
        });
    }
}

namespace Vexal.UI;

/// <summary>Name of a skill that has been triggered automatically. It rises above the actor and fades out.</summary>
public partial class HeadUpSkillName : Component
{
    const string Layout = nameof(HeadUpSkillName);
    /// <summary>
    /// The first value is the height at which the text starts: above the actor's name and title, while damage numbers stay below them.
    /// </summary>
    const float StartHeight = 64, RiseHeight = 30, StaySeconds = 0.7f, Leave = 0.5f;

    /// <summary>Seconds between two names. In a crowd there would otherwise be too many to read.</summary>
    const float MinSecondsBetween = 0.8f;
    static float lastTime = float.NegativeInfinity;

    Label m_SkillName;

    public static void Popup(int skillId, Vector3 position, Camera? camera)
    {
        if (Clocks.Game - lastTime is >= 0 and < MinSecondsBetween) return;
        if (SkillConfig.Get(skillId) is not { } skill || camera.OrNullIfDestroyed() is not { } eye
            || WindowCenter.Instance.uiRoot.OrNullIfDestroyed()?.nameCanvas is not { } sheet) return;
        var place = CameraUtility.ConvertToUIPosition(eye, position);
        if (Overheads.IsUnderPanel(place)) return;
        var template = UILoader.LoadPrefab(Layout);
        if (GameObjectPoolManager.Instance.RequestGameObject(template) is not { } made || made.Get<HeadUpSkillName>() is not { } name) return;
        lastTime = Clocks.Game;
        made.At.SetParent(sheet.At, false);
        (made.At.Position, made.At.Scale) = (place, Vector3.One);
        made.At.LocalPosition = new(made.At.LocalPosition.X, made.At.LocalPosition.Y + StartHeight, 0);
        made.Active = true;
        name.Show(skill.SkillName, () => GameObjectPoolManager.Instance.ReleaseGameObject(template, made));
    }

    /// <summary>Hides the text under windows, because it would show through their transparent parts.</summary>
    protected override void OnLateStep() => m_SkillName.SetActive(!Overheads.IsUnderPanel(At.Position));

    void Show(string words, Action over)
    {
        m_SkillName.Text = words;
        var group = Owner.GetOrAdd<GroupFade>();
        group.Alpha = 1;
        PropertyAnimation.Move(At, At.LocalPosition + new Vector3(0, RiseHeight, 0), StaySeconds + Leave);
        new AnimationSequence().Wait(StaySeconds).Then(PropertyAnimation.Fade(group, 0, Leave)).Do(() =>
        {
            Owner.Active = false;
            over();
        });
    }
}

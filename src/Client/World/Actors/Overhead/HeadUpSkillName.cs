namespace Vexal.UI;

/// <summary>The name of a skill that works by itself: rises over whom it works for, and is gone.</summary>
public partial class HeadUpSkillName : Component
{
    const string Layout = nameof(HeadUpSkillName);
    /// <summary>It begins above his own name and his title; the numbers of the fight keep below them.</summary>
    const float Above = 64, Rise = 30, Stay = 0.7f, Leave = 0.5f;

    /// <summary>In a crowd names would pile up until nobody reads any.</summary>
    const float Between = 0.8f;
    static float lastTime = float.NegativeInfinity;

    Label m_SkillName;

    public static void Popup(int skillId, Vector3 position, Viewer? camera)
    {
        if (Clocks.Game - lastTime is >= 0 and < Between) return;
        if (SkillConfig.Get(skillId) is not { } skill || camera.Live() is not { } eye || WindowCenter.Instance.uiRoot.Live()?.nameCanvas is not { } sheet) return;
        var place = CameraUtility.ConvertToUIPosition(eye, position);
        if (Overheads.IsUnderPanel(place)) return;
        var template = UILoader.LoadPrefab(Layout);
        if (GameObjectPoolManager.Instance.RequestGameObject(template) is not { } made || made.Get<HeadUpSkillName>() is not { } name) return;
        lastTime = Clocks.Game;
        made.At.SetParent(sheet.At, false);
        (made.At.Position, made.At.Scale) = (place, Vector3.One);
        made.At.LocalPosition = new(made.At.LocalPosition.X, made.At.LocalPosition.Y + Above, 0);
        made.Active = true;
        name.Show(skill.SkillName, () => GameObjectPoolManager.Instance.ReleaseGameObject(template, made));
    }

    /// <summary>A window has opened there: what is see-through in it must not show names.</summary>
    protected override void OnLateStep() => m_SkillName.SetActive(!Overheads.IsUnderPanel(At.Position));

    void Show(string words, Action over)
    {
        m_SkillName.Text = words;
        var group = Owner.GetOrAdd<GroupFade>();
        group.Alpha = 1;
        Flow.Move(At, At.LocalPosition + new Vector3(0, Rise, 0), Stay + Leave);
        new FlowChain().Wait(Stay).Then(Flow.Fade(group, 0, Leave)).Do(() =>
        {
            Owner.Active = false;
            over();
        });
    }
}

using Vexal.UI;

/// <summary>Shows a hero on his platform with his entrance animation and effects, then opens the window for naming him.</summary>
public class CreateRoleBehaviour
{
    public enum State { Idle, EnterShow, RoutimeShow }

    const float SecondsBeforeShadow = 0.1f, SecondsBeforeWindow = 2;

    readonly CreateRoleTimeLine showTimeLine = new();
    readonly List<SFXController> sfxControllers = [];
    TreeObject? behaviour;
    ActorShadowCaster? shadow;
    CreateRoleHeroPlatform? platform;

    public State state { get; private set; }

    public void SetActive(bool active) { if (behaviour.IfAlive() is { } made) made.Active = active; }

    public void Show(RoleShowParams show)
    {
        if (behaviour.IfAlive() is null) LoadPlatform(show);
        if (platform.IfAlive() is not { } stand) return;
        SetShadow(null);
        stand.At.LocalAngles = new(0, 180, 0);
        stand.ForbidSeconds(show.animationDuration);
        CreateRoleManager.Instance.LoadModel(show.job, (ok, model) => { if (ok && platform == stand) Enter(show, model!); });
    }

    void LoadPlatform(RoleShowParams show)
    {
        behaviour = RolePlatform.Create(show);
        shadow = behaviour?.FindBelow<ActorShadowCaster>(inactiveToo: true);
        platform = behaviour?.FindBelow<CreateRoleHeroPlatform>(inactiveToo: true);
        // The platform's own camera isn't needed, because the scene has one that moves between the heroes.
        if (behaviour?.Find(RolePlatform.OwnCamera) is { } ownCamera) ownCamera.Active = false;
    }

    void Enter(RoleShowParams show, TreeObject model)
    {
        model.At.SetParentEx(platform!.At, Vector3.Zero, Quaternion.Identity, new(show.scale));
        bool hidden = show.enterPictureType == RoleShowParams.EnterPictureType.OutIn;
        model.Active = !hidden;
        if (!hidden) SetShadow(model);
        ReleaseEffects();
        state = State.RoutimeShow;
        showTimeLine.ClearNode();
        showTimeLine.AddNone(0, () =>
        {
            model.Active = true;
            model.Get<AnimationStateMachine>()?.Play(show.animation);
        });
        showTimeLine.AddNone(SecondsBeforeShadow, () => { if (hidden) SetShadow(model); });
        foreach (int effect in show.persistentEffects ?? []) showTimeLine.AddNone(0, () => PlayEffect(model, effect));
        showTimeLine.AddNone(0, () => PlayEffect(model, show.showEffect));
        showTimeLine.AddNone(SecondsBeforeWindow, static () => WindowCenter.Instance.Open<CreateRoleWin>());
        showTimeLine.OnComplete(() => state = State.Idle);
        showTimeLine.Begin();
    }

    void SetShadow(TreeObject? model)
    {
        if (shadow.IfAlive() is not { } caster) return;
        caster.Owner.Active = model is not null;
        if (model is not null) caster.Cast(model);
    }

    public void PlayEffect(TreeObject model, int effectId)
    {
        if (EffectConfig.Get(effectId) is not { } row) return;
        var at = string.IsNullOrEmpty(row.nodeName) ? model.At : model.At.GetChildTransformDeeply(row.nodeName);
        if (SFXPlayUtility.Instance.Play(effectId, at, 1) is { } playing) sfxControllers.Add(playing);
    }

    public void ReleaseEffects()
    {
        for (int i = sfxControllers.Count - 1; i >= 0; i--) SFXPlayUtility.Instance.Release(sfxControllers[i]);
        sfxControllers.Clear();
    }

    public void Dispose()
    {
        showTimeLine.Dispose();
        ReleaseEffects();
        (behaviour, shadow, platform) = (null, null, null);
    }
}

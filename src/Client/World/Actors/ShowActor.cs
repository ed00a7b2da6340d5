/// <summary>An actor in a boss entrance, with its own position and animations.</summary>
public partial class ShowActor
{
    /// <summary>Value of the NPC id that stands for a copy of the hero.</summary>
    const int HeroCopy = 1;
    const int DefaultAction = 200, CircleShadow = 999999, Mage = 2, Boss = 1;
    /// <summary>Factor from positions in the table to world units.</summary>
    const float UnitsPerTableValue = 1 / 200f;
    const float GroundRayHeight = 100;

    readonly int m_NpcId, m_Instance;
    readonly NPCConfig? m_NpcCfg;
    int m_Index;
    ActorShowConfig actorShowModel;
    AnimationStateMachine? m_Animator;
    MachineAsset? m_CacheAnimator;
    int m_CacheLayer, m_CacheEffectLayer, m_NextAction;
    Vector3 m_CacheScale;
    SFXController? sfxController, shadow;

    public TreeObject? m_Model { get; set; }
    public int npcId => m_NpcId;

    public int nextAction
    {
        get => m_Animator.IfAlive() is { } machine ? m_NextAction = machine[GAStaticDefine.Param_Action] : m_NextAction;
        set
        {
            m_NextAction = value;
            if (m_Animator.IfAlive() is { } machine) machine[GAStaticDefine.Param_Action] = value;
        }
    }

    /// <param name="instanceid">Id by which the states of the animator find this actor.</param>
    public ShowActor(int npcID, int index, int instanceid, ActorShowConfig actorShowConfig)
    {
        (m_NpcId, m_Instance, actorShowModel) = (npcID, instanceid, actorShowConfig);
        if (npcID != HeroCopy) m_NpcCfg = NPCConfig.Get(npcID);
        Appear(index, actorShowConfig);
    }

    /// <summary>Places the actor for an entrance. An existing model is reused.</summary>
    public void Appear(int index, ActorShowConfig actorShowConfig)
    {
        (m_Index, actorShowModel) = (index, actorShowConfig);
        if (m_Model.IfAlive() is null) CreateModel();
        if (m_Model.IfAlive() is not { } model) return;
        model.Active = true;
        m_CacheScale = model.At.Scale;
        model.At.Scale = new(actorShowConfig.scale[index] / 100f);
        model.At.Position = GetPosition(index, actorShowConfig);
        model.At.Rotation = MathUtility.GetClientRotationFromAngle(actorShowConfig.NpcFace[index]);
        StartAnimation(index, actorShowConfig);
        PlayEffect(model, actorShowConfig.effect?.ElementAtOrDefault(index) ?? 0);
        RequestCircleShadow();
        if (shadow is not { } blob || m_NpcId == HeroCopy) return;
        blob.At.Scale = new(m_NpcCfg?.IsBoss >= Boss ? 3 : 1);
        blob.Owner.SetLayer(LayerUtility.BossShow, true);
    }

    void CreateModel()
    {
        m_Model = m_NpcId == HeroCopy ? PlayerDatas.Instance.hero?.Body?.Copy() : GameObjectPoolManager.Instance.RequestNpcGameObject(m_NpcId);
        if (m_Model.IfAlive() is not { } model) return;
        m_Animator = model.FindBelow<AnimationStateMachine>(true) ?? model.Add<AnimationStateMachine>();
        m_CacheLayer = model.Layer;
        model.SetLayer(LayerUtility.BossShow, true);
    }

    /// <summary>Position on the ground. The table can name another place from which the first actor takes its height.</summary>
    static Vector3 GetPosition(int index, ActorShowConfig show)
    {
        var position = new Vector3(show.PosX[index] * UnitsPerTableValue, 0, show.PosY[index] * UnitsPerTableValue);
        var sample = index == 0 && show.Height is { Length: >= 2 } heightPosition
            ? new(heightPosition[0] * UnitsPerTableValue, 0, heightPosition[1] * UnitsPerTableValue) : position;
        return RayQuery.Cast(sample with { Y = GroundRayHeight }, -Vector3.UnitY, GroundRayHeight, LayerUtility.WalkbleMask, out var ground)
            ? position with { Y = ground.Point.Y } : position;
    }

    void StartAnimation(int index, ActorShowConfig show)
    {
        if (m_Animator.IfAlive() is not { } machine) return;
        var controllerName = m_NpcId != HeroCopy ? show.mob[index] : PlayerDatas.Instance.baseData.Job == Mage ? "A_Fs" : "A_Zs";
        if (AnimatorControllerLoader.LoadMobController(AnimatorControllerLoader.controllerShowSuffix, controllerName) is not { } asset)
        {
            machine.Enabled = true;
            nextAction = 0;
            return;
        }
        m_CacheAnimator ??= machine.Asset;
        machine.Asset = asset;
        machine[GAStaticDefine.Param_ActorInstID] = m_Instance;
        machine.Enabled = true;
        nextAction = show.clipActions is { } actions && index < actions.Length ? actions[index] : DefaultAction;
        machine.Evaluate(0);
    }

    void PlayEffect(TreeObject model, int effect)
    {
        ReleaseEffect();
        if (effect == 0 || SFXPlayUtility.Instance.Play(effect, model.At, 1) is not { } played) return;
        (sfxController, m_CacheEffectLayer, played.duration) = (played, played.Owner.Layer, 0);
        if (played.Owner.Find("Animation")?.Get<AnimationStateMachine>() is { } machine && machine.HasState(GAStaticDefine.State_IdleHash))
            machine.Play(GAStaticDefine.State_IdleHash);
        played.Owner.SetLayer(LayerUtility.BossShow, true);
    }

    void ReleaseEffect()
    {
        if (sfxController.IfAlive() is { } played)
        {
            played.Owner.SetLayer(m_CacheEffectLayer, true);
            SFXPlayUtility.Instance.Release(played);
        }
        sfxController = null;
    }

    public void RequestCircleShadow()
    {
        RecyleCircleShadow();
        if (actorShowModel.shadow != 1 || m_Model.IfAlive() is not { } model) return;
        shadow = SFXPlayUtility.Instance.PlayBattleEffect(CircleShadow, model.At.Position, Vector3.UnitZ, 1);
        if (shadow is { } blob) (blob.duration, blob.At.Angles) = (0, default);
    }

    public void RecyleCircleShadow()
    {
        if (shadow.IfAlive() is { } blob)
        {
            blob.Owner.SetLayer(LayerUtility.DefaultLayer, true);
            SFXPlayUtility.Instance.Release(blob);
        }
        shadow = null;
    }

    /// <summary>Hides the actor until the next entrance. Its model returns to the pool in its original state.</summary>
    public void Disappear()
    {
        if (m_Animator.IfAlive() is { } machine)
        {
            machine.Play("Idle");
            machine.Enabled = false;
            if (m_CacheAnimator is { } asset) machine.Asset = asset;
        }
        (m_CacheAnimator, m_Animator) = (null, null);
        ReleaseEffect();
        RecyleCircleShadow();
        if (m_Model.IfAlive() is { } model)
        {
            model.At.Scale = m_CacheScale;
            model.SetLayer(m_CacheLayer, true);
            GameObjectPoolManager.Instance.ReleaseGameObject(InstanceResourcesLoader.LoadNpcPrefab(m_NpcId), model);
        }
        m_Model = null;
    }

    /// <summary>Destroys the model. Used for the copy of the hero, which isn't pooled.</summary>
    public void Destroy()
    {
        ReleaseEffect();
        RecyleCircleShadow();
        m_Model.IfAlive()?.Destroy();
        m_Model = null;
    }
}

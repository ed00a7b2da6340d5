using Vexal.UI;

// Riding. The mount is a model of its own, and the player's body is attached to it.
public abstract partial class GActorPlayerBase
{
    const uint MaxMountId = 2000000000;
    const float PoseFadeSeconds = 0.2f;

    readonly PooledModel m_Horse = new();
    readonly List<SFXController> m_HorseEffectList = [];
    Transform? m_HorseBindNode;
    int m_HorseActionType;

    /// <summary>Id of the current mount in <see cref="HorseConfig"/>; 0 for none.</summary>
    public uint HorseID { get; protected set; }
    /// <summary>Id of the mount's awakened form that is shown.</summary>
    public int horseAwakeId { get; set; }

    private protected override TreeObject? VisibleModel => m_Horse.Model ?? Body;

    /// <summary>Called when the server lets the player mount or dismount.</summary>
    public virtual void OnHorse(bool upOrDown) => SwitchHorse(upOrDown ? ActorInfo.horseItemID : 0);
    /// <summary>Called when the model of the mount has been created.</summary>
    protected virtual void OnSwitchHorse(uint horseID, TreeObject? horse) { }

    /// <summary>Mounts by the item that unlocks the mount; 0 dismounts.</summary>
    public void SwitchHorse(uint horseItemID)
    {
        uint mount = GetMountId(horseItemID);
        if (mount == 0 ? !RemoveMount() : !ShowMount(mount)) return;
        RequestShadow();
        if (State is E_ActorState.AutoRun or E_ActorState.CtrlRun) Run(); else Idle();
        if (mount != 0 && ShowOrHide) ShowHorseEffect();
    }

    static uint GetMountId(uint item)
    {
        if (item == 0) return 0;
        var mountIds = GAStaticDefine.HorseItemID2ConfigID;
        if (!mountIds.ContainsKey(item)) foreach (var row in HorseConfig.GetValues()) if (row.ItemID == item) mountIds[item] = (uint)row.HorseID;
        return mountIds.GetValueOrDefault(item);
    }

    bool ShowMount(uint mount)
    {
        if (MovingState == E_MovingState.Ride && HorseID == mount || HorseConfig.Get((int)mount) is not { } row
            || ModelResConfig.Get(row.Model) is not { } modelRow)
            return false;
        var ownModel = InstanceResourcesLoader.LoadModelRes(modelRow.ID);
        if ((ownModel ?? InstanceResourcesLoader.LoadDefaultHorse()) is not { } template) return false;
        HideHorseEffect();
        AttachBodyTo(Root);
        m_Horse.UseModel(template);
        (m_HorseActionType, HorseID) = (row.ActionType, mount);
        if (m_Horse.Machine is { } machine)
            machine.Asset = ownModel is null ? AnimatorControllerLoader.LoadDefaultMobAnimatorController_Horse()
                : AnimatorControllerLoader.Load(AnimatorControllerLoader.controllerSuffix, modelRow.ID);
        m_Horse.AttachTo(Root, ShowOrHide);
        if (modelRow.Scale != default) m_Horse.Model!.At.Scale = modelRow.Scale;
        m_Horse.Model?.SetLayer(ModelLayer, true);
        OnSwitchHorse(mount, m_Horse.Model);
        m_HorseBindNode = m_Horse.Model?.FindDeep(modelRow.BindPoint)?.At;
        SetMovingState(E_MovingState.Ride);
        AttachBody();
        SwitchHeadNameBindNode(true);
        return true;
    }

    bool RemoveMount()
    {
        HideHorseEffect();
        if (MovingState != E_MovingState.Ride) return false;
        AttachBodyTo(Root);
        m_Horse.Release();
        (m_HorseBindNode, HorseID) = (null, 0);
        if (Body is { } body) body.At.LocalPosition = ShowOrHide && !IsPolyMorph ? default : Constants.Special_Hide_Position;
        SetMovingState(StateWithoutMount);
        SwitchHeadNameBindNode(false);
        return true;
    }

    E_MovingState StateWithoutMount => m_Wing.Model is null ? E_MovingState.Normal : E_MovingState.Fly;

    void SetMovingState(E_MovingState state)
    {
        MovingState = state;
        if (!IsPolyMorph && Animator is { } machine) machine[GAStaticDefine.Param_MoveState] = (int)state;
    }

    /// <summary>Attaches the body to the mount or to the actor's root, after a change of clothes or mount.</summary>
    void AttachBody()
    {
        SetMovingState(m_Horse.Model is null ? StateWithoutMount : E_MovingState.Ride);
        AttachBodyTo(m_Horse.Model is null ? Root : m_HorseBindNode ?? Root);
        if (m_Horse.Model is null && !ShowOrHide && Body is { } body)
        {
            ChangeBinderToRoot();
            body.At.LocalPosition = Constants.Special_Hide_Position;
        }
    }

    void AttachBodyTo(Transform? parent)
    {
        if (Body is not { } body || parent is null) return;
        body.At.SetParent(parent, false);
        // A scaled mount doesn't change the size of its rider.
        var parentScale = Root is { } root && parent != root ? parent.WorldScale / root.WorldScale : Vector3.One;
        (body.At.LocalPosition, body.At.LocalRotation, body.At.Scale) = (default, Quaternion.Identity, Vector3.One / parentScale);
    }

    public void ShowHorseEffect()
    {
        HideHorseEffect();
        if (HorseID is 0 or > MaxMountId || m_Horse.Model is not { } mount) return;
        if (HorseConfig.Get((int)HorseID) is not { } row) { DebugEx.LogError("找不到配置HorseConfig: " + HorseID); return; }
        ShowModelEffects(m_HorseEffectList, mount, row.Model);
        var awakenings = PetModel.Instance;
        if (awakenings.GetPetHorseEffect((int)HorseID, horseAwakeId) is not (> 0 and var awakened)) return;
        var node = awakenings.GetPetHorseEffectNode((int)HorseID, horseAwakeId);
        if (SFXPlayUtility.Instance.PlayBattleEffect(awakened, string.IsNullOrEmpty(node) ? mount.At : mount.FindDeep(node)?.At, 1) is { } played)
            m_HorseEffectList.Add(played);
    }

    public void HideHorseEffect() => ReleaseEffects(m_HorseEffectList);
}

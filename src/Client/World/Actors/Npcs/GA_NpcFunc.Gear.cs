// Equipment of an NPC. The table has it as "weapon|off-hand|mount|wings|aura".
public partial class GA_NpcFunc
{
    enum GearSlot { Weapon, Secondary, Mount, Wing }

    const int AuraIndex = 4, MountIdleAction = 666;
    const float MountIdleSeconds = 10;
    /// <summary>Part of the model names of swordsmen.</summary>
    const string SwordsmanModel = "A_Zs";

    static readonly GearSlot[] order = [GearSlot.Weapon, GearSlot.Secondary, GearSlot.Wing, GearSlot.Mount];

    readonly PooledModel[] m_Gear = [new(), new(), new(), new()];
    readonly int[] m_GearIds = new int[4];
    SFXController? m_ReikiEffect;
    /// <summary>Real time of the mount's last idle animation.</summary>
    float m_PlayDanceTime;

    void Wear(string? equips)
    {
        if (string.IsNullOrEmpty(equips)) return;
        var ids = equips.Split('|');
        if (!Array.TrueForAll(ids, static one => Numbers.TryRead<int>(one, out _)))
        {
            DebugEx.LogErrorFormat("NPC {0} cannot wear '{1}'", NpcId, equips);
            return;
        }
        foreach (var place in order) if (GetGearId((int)place) is > 0 and var id) LoadGear(place, id);
        if (GetGearId(AuraIndex) is not (> 0 and var aura)) return;
        SFXPlayUtility.Instance.Release(m_ReikiEffect);
        m_ReikiEffect = SFXPlayUtility.Instance.Play(aura, Root, 1);

        int GetGearId(int place) => place < ids.Length ? Numbers.ReadOr<int>(ids[place]) : -1;
    }

    void LoadGear(GearSlot place, int id)
    {
        int model = place == GearSlot.Mount ? HorseConfig.Get(id)?.Model ?? 0 : id;
        m_GearIds[(int)place] = id;
        InstanceResourcesLoader.AsyncLoadModelRes(model, (loaded, asset) =>
        {
            // While the model was loading, the actor may have been reused for another NPC or may have got other equipment.
            if (IsUnInit || !loaded || m_GearIds[(int)place] != id || !m_Gear[(int)place].UseModel(asset.OrNullIfDestroyed() as TreeObject)) return;
            if (place == GearSlot.Mount) Ride(HorseConfig.Get(id)!); else AttachGear(place, model);
        });
    }

    void AttachGear(GearSlot place, int model)
    {
        var piece = m_Gear[(int)place];
        var bone = place switch
        {
            GearSlot.Weapon => "Bip001 Prop1",
            GearSlot.Wing => "Bip001 Spine1",
            _ => NpcConfig?.MODE.Contains(SwordsmanModel) == true ? "Bip001 L Forearm" : "Bip001 Prop2",
        };
        piece.AttachTo(Body?.FindDeep(bone)?.At);
        if (place == GearSlot.Wing && ModelResConfig.Get(model)?.Scale is { } scale && scale != default && piece.Model is { } wings)
            wings.At.Scale = scale;
        piece.Model?.SetLayer(LayerUtility.Monster, true);
    }

    void Ride(HorseConfig row)
    {
        var mount = m_Gear[(int)GearSlot.Mount];
        if (ModelResConfig.Get(row.Model) is not { } look) return;
        var name = InstanceResourcesLoader.GetModel(look);
        if (mount.Machine is { } moves) moves.Asset = AnimatorControllerLoader.LoadMobController(AnimatorControllerLoader.controllerSuffix, name);
        mount.AttachTo(Root);
        mount.Model?.SetLayer(LayerUtility.Monster, true);
        if (mount.Model?.FindDeep(look.BindPoint) is not { } saddle || Body is not { } body) return;
        body.At.SetParent(saddle.At, false);
        (body.At.LocalPosition, body.At.LocalRotation) = (default, Quaternion.Identity);
        NextAction = GAStaticDefine.Act_HorseIdle;
        if (row.ActionType is >= 0 and <= 4) Play(MachineAsset.Hash(row.ActionType == 0 ? "HorseIdle_6" : $"HorseIdle_6{row.ActionType}"));
    }

    protected override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        if (m_Gear[(int)GearSlot.Mount].Model is null || Clocks.Real - m_PlayDanceTime <= MountIdleSeconds) return;
        m_PlayDanceTime = Clocks.Real;
        NextAction = MountIdleAction;
    }

    void ReleaseGear()
    {
        SFXPlayUtility.Instance.Release(m_ReikiEffect);
        m_ReikiEffect = null;
        if (m_Gear[(int)GearSlot.Mount].Model is not null) Body?.At.SetParent(Root, false);
        foreach (var piece in m_Gear) piece.Release();
        Array.Clear(m_GearIds);
    }
}

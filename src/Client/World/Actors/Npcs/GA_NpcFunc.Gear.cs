// Equipment of an NPC. The table has it as "weapon|off-hand|mount|wings|aura".
public partial class GA_NpcFunc
{
    enum GearSlot { Weapon, Secondary, Mount, Wing }

    const int AuraIndex = 4, MountIdleAction = 666;
    const float MountIdleSeconds = 10;
    /// <summary>Part of the model names of swordsmen.</summary>
    const string SwordsmanModel = "A_Zs";

    static readonly GearSlot[] loadOrder = [GearSlot.Weapon, GearSlot.Secondary, GearSlot.Wing, GearSlot.Mount];

    readonly PooledModel[] m_Gear = [new(), new(), new(), new()];
    readonly int[] m_GearIds = new int[4];
    SFXController? m_ReikiEffect;
    /// <summary>Real time of the mount's last idle animation.</summary>
    float m_PlayDanceTime;

    void PutOnEquipment(string? equips)
    {
        if (string.IsNullOrEmpty(equips)) return;
        var ids = equips.Split('|');
        if (!Array.TrueForAll(ids, static one => Numbers.TryRead<int>(one, out _)))
        {
            DebugEx.LogErrorFormat("NPC {0} cannot wear '{1}'", NpcId, equips);
            return;
        }
        foreach (var slot in loadOrder) if (GetGearId((int)slot) is > 0 and var id) LoadGear(slot, id);
        if (GetGearId(AuraIndex) is not (> 0 and var aura)) return;
        SFXPlayUtility.Instance.Release(m_ReikiEffect);
        m_ReikiEffect = SFXPlayUtility.Instance.Play(aura, Root, 1);

        int GetGearId(int slot) => slot < ids.Length ? Numbers.ReadOr<int>(ids[slot]) : -1;
    }

    void LoadGear(GearSlot slot, int id)
    {
        int model = slot == GearSlot.Mount ? HorseConfig.Get(id)?.Model ?? 0 : id;
        m_GearIds[(int)slot] = id;
        InstanceResourcesLoader.AsyncLoadModelRes(model, (loaded, asset) =>
        {
            // While the model was loading, the actor may have been reused for another NPC or may have got other equipment.
            if (IsUnInit || !loaded || m_GearIds[(int)slot] != id || !m_Gear[(int)slot].UseModel(asset.IfAlive() as TreeObject)) return;
            if (slot == GearSlot.Mount) SitOnMount(HorseConfig.Get(id)!); else AttachGear(slot, model);
        });
    }

    void AttachGear(GearSlot slot, int model)
    {
        var piece = m_Gear[(int)slot];
        var bone = slot switch
        {
            GearSlot.Weapon => "Bip001 Prop1",
            GearSlot.Wing => "Bip001 Spine1",
            _ => NpcConfig?.MODE.Contains(SwordsmanModel) == true ? "Bip001 L Forearm" : "Bip001 Prop2",
        };
        piece.AttachTo(Body?.FindDeep(bone)?.At);
        if (slot == GearSlot.Wing && ModelResConfig.Get(model)?.Scale is { } scale && scale != default && piece.Model is { } wings)
            wings.At.Scale = scale;
        piece.Model?.SetLayer(LayerUtility.Monster, true);
    }

    void SitOnMount(HorseConfig row)
    {
        var mount = m_Gear[(int)GearSlot.Mount];
        if (ModelResConfig.Get(row.Model) is not { } modelRow) return;
        var name = InstanceResourcesLoader.GetModel(modelRow);
        if (mount.Machine is { } machine) machine.Asset = AnimatorControllerLoader.LoadMobController(AnimatorControllerLoader.controllerSuffix, name);
        mount.AttachTo(Root);
        mount.Model?.SetLayer(LayerUtility.Monster, true);
        if (mount.Model?.FindDeep(modelRow.BindPoint) is not { } saddle || Body is not { } body) return;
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

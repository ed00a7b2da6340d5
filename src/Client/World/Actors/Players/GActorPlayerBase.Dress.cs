// The visible equipment. Each piece is a model of its own. It is attached to a bone of the body, which comes with the clothes.
public abstract partial class GActorPlayerBase
{
    const int Warrior = 1, Mage = 2, EmptyHandModel = 7000;
    /// <summary>
    /// Value of the item ids below before anything was put on. It isn't 0, because the change to basic equipment (0) must also be applied.
    /// </summary>
    private protected const uint NotSetItem = uint.MaxValue;

    readonly PooledModel m_Clothes = new(), m_Weapon = new(), m_Secondary = new(), m_Hand = new(), m_Wing = new(), m_Hat = new();

    /// <summary>Equipped items by slot.</summary>
    protected readonly Dictionary<int, uint> m_EquipDict = [];

    public TreeObject? ClothedModel => m_Clothes.Model;
    // The items that are shown. 0 is the job's basic equipment, or nothing.
    public uint ClothesItemID { get; protected set; }
    public uint WeaponItemID { get; protected set; }
    public uint SecondaryID { get; protected set; }
    public uint WingItemID { get; protected set; }

    private protected virtual EquipModel.EquipAppearance Appearance => EquipModel.EquipAppearance.FromItems(m_EquipDict.Values);
    private protected virtual int JobNumber => JobSetup?.Job ?? ActorInfo.Job;
    private protected virtual int ModelLayer => LayerUtility.Player;

    /// <summary>Only stores the item. <see cref="SwitchSuit"/> shows it.</summary>
    public void PutonEquip(uint itemID) { if (ItemConfig.Get((int)itemID) is { } item) m_EquipDict[item.EquipPlace] = itemID; }
    public void TakeoffEquip(int slot) => m_EquipDict.Remove(slot);

    /// <summary>Shows all equipped items.</summary>
    public virtual void SwitchSuit()
    {
        var appearance = Appearance;
        Show(SwitchClothes, appearance.fashionClothes, EquipSlots.FashionClothes, appearance.clothes, EquipSlots.Clothes);
        Show(SwitchWeapon, appearance.fashionWeapon, EquipSlots.FashionWeapon, appearance.weapon, EquipSlots.Weapon);
        Show(SwitchSecondary, appearance.fashionSecondary, EquipSlots.FashionSecondary, appearance.secondary, EquipSlots.Secondary);
        if (appearance.wings != 0) SwitchWing((uint)appearance.wings);
        if (appearance.guard1 != 0) SwitchGuard((uint)appearance.guard1);
        SyncSuitEffect(appearance.isSuit);

        static void Show(Action<uint, int> switchItem, int fashion, int fashionSlot, int normal, int normalSlot)
        {
            if (fashion != 0) switchItem((uint)fashion, fashionSlot); else switchItem((uint)normal, normalSlot);
        }
    }

    /// <summary>Decides which item is shown when this slot changes. Fashion items hide normal ones.</summary>
    /// <returns>False if nothing changes or the item can't be shown.</returns>
    bool ChooseVisibleItem(ref uint item, int slot, int normal, int normalSlot, int fashion, string methodName)
    {
        if (slot == normalSlot && fashion != 0) return false;
        if (slot != normalSlot && item == 0) item = (uint)normal;
        return CanShow(item, methodName);
    }

    static bool CanShow(uint item, string methodName)
    {
        if (item == 0 || ItemConfig.Get((int)item) is { ChangeOrd: not 0 }) return true;
        DebugEx.LogWarningFormat(methodName + "() => 需要换装的道具ID: {0} 不存在或者没有正确的换装ID", item);
        return false;
    }

    /// <summary>Returns the item's model. If there is none, returns that of the job's basic equipment and sets the item to 0.</summary>
    TreeObject? LoadItemModel(ref uint item, int pieceIndex)
    {
        if (item != 0 && InstanceResourcesLoader.LoadModelRes(ItemConfig.Get((int)item)!.ChangeOrd) is { } model) return model;
        item = 0;
        int[] basicEquipment = (JobSetup ?? JobSetupConfig.Get(JobNumber))?.BaseEquip ?? [];
        return pieceIndex < basicEquipment.Length && basicEquipment[pieceIndex] != 0
            ? InstanceResourcesLoader.LoadModelRes(basicEquipment[pieceIndex]) : null;
    }

    public void SwitchClothes(uint itemID, int slot)
    {
        var appearance = Appearance;
        if (!ChooseVisibleItem(ref itemID, slot, appearance.clothes, EquipSlots.Clothes, appearance.fashionClothes, nameof(SwitchClothes))
            || itemID == ClothesItemID) return;
        if (LoadItemModel(ref itemID, 0) is not { } template || Root is not { } root) return;
        ReleaseClothes();
        m_Clothes.UseModel(template);
        ClothesItemID = itemID;
        if (m_Clothes.Machine is { } machine)
            machine.Asset = AnimatorControllerLoader.LoadMobController(AnimatorControllerLoader.controllerSuffix, JobAnimations);
        root.Owner.Layer = ModelLayer;
        ClothedModel?.SetLayer(ModelLayer, true);
        SwitchMaterial(ClothesModelId, asSuit: false);
        AttachPieces();
        SetBody(ClothedModel);
        SwitchHand(true);
        InterruptSkills();
        AttachBody();
        ReplaceOwnModel();
        // If a rider's new body faded into its pose, it would stand on the mount for one frame.
        PlayMovePose(State is E_ActorState.AutoRun or E_ActorState.CtrlRun, isImmediate: MovingState == E_MovingState.Ride);
        OnPutonClothes(itemID, ClothedModel);
        RequestShadow();
        RequestName();
        if (StatusMgr.Instance.IsExistBossBelong(ServerInstID)) SetBossBelong(true);
    }

    int ClothesModelId => ItemConfig.Get((int)ClothesItemID)?.ChangeOrd
        ?? (JobSetup ?? JobSetupConfig.Get(JobNumber))?.BaseEquip?.ElementAtOrDefault(0) ?? 0;

    /// <summary>Applies the material of the clothes; a complete suit has another one.</summary>
    /// <returns>False if the clothes keep the material of their model.</returns>
    private protected bool SwitchMaterial(int model, bool asSuit)
    {
        if (ClothedModel?.FindBelow<ModelRenderer>(true) is not { } body
            || MaterialLoader.LoadClothesMaterial(model, isUI: false, asSuit) is not { } material) return false;
        body.SharedMaterial = material;
        return true;
    }

    string JobAnimations => JobNumber == Mage ? "A_Fs" : "A_Zs";

    /// <summary>Releases the body's model. Weapons, hands and wings are detached first, because the next body needs them.</summary>
    void ReleaseClothes()
    {
        if (ClothedModel is not { } body) return;
        foreach (var piece in (ReadOnlySpan<PooledModel>)[m_Weapon, m_Secondary, m_Hand, m_Wing, m_Hat]) piece.AttachTo(null);
        SetBody(null);
        foreach (var effect in body.FindAllBelow<SFXController>(true)) SFXPlayUtility.Instance.Release(effect);
        m_Clothes.Release();
    }

    Transform? FindBone(string name) => ClothedModel?.FindDeep(name)?.At;
    string HandBone => GAStaticDefine.SecondaryBindBoneName[JobNumber == Mage ? 1 : 0];

    void AttachPieces()
    {
        m_Weapon.AttachTo(FindBone(GAStaticDefine.WeaponBindBoneName));
        m_Secondary.AttachTo(FindBone(HandBone));
        m_Hand.AttachTo(FindBone(HandBone));
        m_Hat.AttachTo(FindBone(GAStaticDefine.HeadBoneName));
        AttachWing();
    }

    private protected bool HasHat => m_Hat.Model is not null;

    /// <summary>Puts a hat on the actor's head, or takes it off if there is no template.</summary>
    private protected TreeObject? SwitchHat(TreeObject? template)
    {
        m_Hat.UseModel(template);
        m_Hat.AttachTo(FindBone(GAStaticDefine.HeadBoneName));
        m_Hat.Model?.SetLayer(ModelLayer, true);
        return m_Hat.Model;
    }

    void AttachWing()
    {
        m_Wing.AttachTo(FindBone(GAStaticDefine.WingBindBoneName));
        if (m_Wing.Model is { } wing && ItemConfig.Get((int)WingItemID) is { } item && ModelResConfig.Get(item.ChangeOrd) is { Scale: var size }
            && size != default)
            wing.At.Scale = size;
    }

    public void SwitchWeapon(uint itemID, int slot)
    {
        var appearance = Appearance;
        if (!ChooseVisibleItem(ref itemID, slot, appearance.weapon, EquipSlots.Weapon, appearance.fashionWeapon, nameof(SwitchWeapon))
            || itemID == WeaponItemID) return;
        if (LoadItemModel(ref itemID, 1) is not { } template) return;
        HideWeaponEffect();
        m_Weapon.UseModel(template);
        m_Weapon.AttachTo(FindBone(GAStaticDefine.WeaponBindBoneName));
        m_Weapon.Model?.SetLayer(ModelLayer, true);
        (WeaponItemID, MP_Weapon) = (itemID, m_Weapon.Model?.At);
        OnPutonWeapon(itemID, m_Weapon.Model);
        ShowWeaponEffect();
    }

    /// <summary>A warrior without a shield has an empty left hand. A mage always has an object that floats above the hand.</summary>
    public void SwitchSecondary(uint itemID, int slot)
    {
        var appearance = Appearance;
        if (!ChooseVisibleItem(ref itemID, slot, appearance.secondary, EquipSlots.Secondary, appearance.fashionSecondary, nameof(SwitchSecondary))
            || itemID == SecondaryID) return;
        var template = itemID != 0 || JobNumber == Mage ? LoadItemModel(ref itemID, 2) : null;
        if (template is null && JobNumber == Mage) return;
        HideSecondaryEffect();
        m_Secondary.UseModel(itemID == 0 && JobNumber != Mage ? null : template);
        m_Secondary.AttachTo(FindBone(HandBone));
        m_Secondary.Model?.SetLayer(ModelLayer, true);
        SecondaryID = itemID;
        SwitchHand(itemID == 0 || appearance.fashionSecondary != 0);
        OnPutonSecondary(itemID, m_Secondary.Model ?? m_Hand.Model);
        ShowSecondaryEffect();
    }

    /// <summary>Shows or hides the model of the empty hand. Only warriors have one.</summary>
    public void SwitchHand(bool onOrOff)
    {
        if (JobNumber != Warrior) return;
        if (!onOrOff || !ModelResConfig.Has(EmptyHandModel)) { m_Hand.Release(); return; }
        if (m_Hand.Model is null) m_Hand.UseModel(InstanceResourcesLoader.LoadModelRes(EmptyHandModel));
        m_Hand.AttachTo(FindBone(HandBone));
        m_Hand.Model?.SetLayer(ModelLayer, true);
    }

    public void SwitchWing(uint itemID)
    {
        if (itemID == WingItemID || !CanShow(itemID, "PutonWing")) return;
        var template = itemID == 0 ? null : InstanceResourcesLoader.LoadModelRes(ItemConfig.Get((int)itemID)!.ChangeOrd);
        if (itemID != 0 && template is null) return;
        bool wasRunning = IsRun();
        m_Wing.UseModel(template);
        WingItemID = itemID;
        AttachWing();
        m_Wing.Model?.SetLayer(ModelLayer, true);
        if (itemID != 0) OnPutonWing(itemID, m_Wing.Model);
        if (MovingState != E_MovingState.Ride) SetMovingState(StateWithoutMount);
        if (wasRunning) Run(); else Idle();
        RequestShadow();
    }

    // These methods are called when a piece has been put on. Subclasses set its layer and material.
    protected virtual void OnPutonClothes(uint clothesItemID, TreeObject? clothes) { }
    protected virtual void OnPutonWeapon(uint weaponItemID, TreeObject? weapon) { }
    protected virtual void OnPutonWing(uint wingItemID, TreeObject? wing) { }
    protected virtual void OnPutonSecondary(uint secondaryItemID, TreeObject? secondary) { }

    /// <summary>Hides the weapon during actions such as meditation.</summary>
    public void ShowOrHideWeapon(bool showOrHide) => m_Weapon.Show(showOrHide && m_Weapon.Model?.At.Parent is not null);

    void ReleaseEquipment()
    {
        HideWeaponEffect();
        HideSecondaryEffect();
        foreach (var piece in (ReadOnlySpan<PooledModel>)[m_Weapon, m_Secondary, m_Hand, m_Wing, m_Hat]) piece.Release();
        MP_Weapon = null;
        ReleaseClothes();
    }
}

/// <summary>Appearance of a player's character: job and equipped items.</summary>
public struct UI3DPlayerExhibitionData
{
    public int job, clothesId, suitLevel, weaponId, wingsId, secondaryId, fashionClothesId, fashionWeaponId, fashionSecondaryId,
        reikiRootEffectId, equipLevel;
    public bool isDialogue, keepRotation;
}

/// <summary>Creates the model of a player's character with its equipment, for a window.</summary>
public partial class UI3DShowHero
{
    TreeObject? hero;

    public TreeObject? Show(UI3DPlayerExhibitionData data, Transform showPoint)
    {
        Dispose();
        return hero = CreateModel(data, showPoint);
    }

    /// <summary>Creates a model that the caller has to destroy.</summary>
    internal TreeObject? CreateModel(UI3DPlayerExhibitionData data, Transform showPoint)
    {
        var figure = PlayerFigure.Create(data.job,
            new(Outfit.GetVisibleItem(data.fashionClothesId, data.clothesId), Outfit.GetVisibleItem(data.fashionWeaponId, data.weaponId),
            Outfit.GetVisibleItem(data.fashionSecondaryId, data.secondaryId), (uint)data.wingsId), showPoint, "AnimatorController_UI_");
        if (figure is null || data.isDialogue) return figure;
        if (data.suitLevel == 1) ApplySuitEffects(figure, Outfit.GetVisibleItem(data.fashionClothesId, data.clothesId));
        if (ItemPlusMasterConfig.TryGetMasterInfo(data.equipLevel, data.reikiRootEffectId) is { effect: > 0 } master)
            AddEffect(master.effect, figure.At, new(0, master.offsetY * PercentToFactor, 0), master.uiScale * PercentToFactor);
        return figure;
    }

    const float PercentToFactor = 0.01f;

    /// <summary>A complete suit has its own material and effects.</summary>
    static void ApplySuitEffects(TreeObject figure, uint clothes)
    {
        int model = ItemConfig.Get((int)clothes)?.ChangeOrd ?? 0;
        if (ModelResConfig.Get(model) is not { ResourcesName: var modelName }) return;
        if (figure.FindBelow<ModelRenderer>(true) is { } body && MaterialLoader.LoadClothesMaterial(model, isUI: true, isSuit: true) is { } cloth)
            body.Material = cloth;
        foreach (var (bone, effect) in (ModelResConfig.GetBoneList(modelName) ?? []).Zip(ModelResConfig.GetEffectList(modelName) ?? []))
            if ((bone == "null" ? figure : figure.FindDeep(bone)) is { } boneObject) AddEffect(effect, boneObject.At, default, 1);
    }

    /// <summary>Adds an effect as a child of the model, so that both are destroyed together.</summary>
    static void AddEffect(int effect, Transform parent, Vector3 offset, float scale)
    {
        if (InstanceResourcesLoader.LoadEffect(effect)?.Copy(parent) is not { } copy) return;
        (copy.At.LocalPosition, copy.At.Scale) = (offset, new(scale));
    }

    public void StandUp() => hero.IfAlive()?.Get<AnimationStateMachine>()?.Play("Idle_0");

    public void Dispose()
    {
        hero.IfAlive()?.Destroy();
        hero = null;
    }
}

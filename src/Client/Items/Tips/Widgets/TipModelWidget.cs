using Vexal.UI;

/// <summary>Type of 3D model in the details window.</summary>
public enum ModelShowType { Treasure, Mount, Pet, FashionDress }

/// <summary>Shows the model of the mount, pet, treasure or costume that an item gives.</summary>
public class TipModelWidget : Component
{
    const int MountItemType = 124, PetItemType = 125;

    TexturePicture m_Model;
    Label m_FightPower;
    Picture m_Fight;
    ModelShowType? shown;

    /// <summary>Shows the pet or mount that the item unlocks. For other items, hides the widget and returns false.</summary>
    public bool DisplayPetOrMount(int itemId)
    {
        var row = ItemConfig.Get(itemId);
        this.SetActive(row?.Type is MountItemType or PetItemType);
        if (row?.Type == PetItemType && PetInfoConfig.Get(PetInfoConfig.GetItemUnLockPet(row.EffectValueA1)) is { } pet)
            Display(pet.ID, ModelShowType.Pet, pet.ShowFightPower);
        if (row?.Type == MountItemType && HorseConfig.Get(HorseConfig.GetItemUnLockHorse(row.EffectValueA1)) is { } horse)
            Display(horse.Model, ModelShowType.Mount, horse.ShowFightPower);
        return row?.Type is MountItemType or PetItemType;
    }

    public void Display(int id, ModelShowType showType, int fightValue)
    {
        shown = showType;
        m_Fight.SetSprite("FightingLv_Normal");
        if (m_Model.IfAlive() is { } stage) Show(id, stage);
        m_Fight.SetActive(fightValue != 0);
        m_FightPower.SetActive(fightValue != 0);
        m_FightPower.Write($"{fightValue}");
    }

    void Show(int id, TexturePicture stage)
    {
        switch (shown)
        {
            case ModelShowType.Treasure: UI3DTreasureExhibition.Instance.ShowTreasure(id, stage); break;
            case ModelShowType.Mount: UI3DModelExhibition.Instance.ShowHourse(id, stage); break;
            case ModelShowType.Pet when NPCConfig.Get(id) is { } pet:
                UI3DModelExhibition.Instance.ShowNPC(id, pet.UIModeLOffset, pet.UIModelRotation, stage);
                break;
            case ModelShowType.FashionDress: ShowDress(id, stage); break;
        }
    }

    /// <summary>Shows the hero in the complete costume.</summary>
    static void ShowDress(int itemId, TexturePicture stage)
    {
        var dresses = FashionDressModel.Instance;
        if (!ItemTipsModel.Instance.TryGetItemFashionData(itemId, out int suit, out _)
            || !dresses.TryGetFashionIds(suit, out var ids) || ids.Count == 0) return;
        int[] dressItems = new int[4];
        foreach (int id in ids)
            if (dresses.TryGetFashionDress(id, out var dress) && dress!.fashionDressType is >= 1 and <= 3)
                dressItems[dress.fashionDressType] = dress.GetEquipItemId(0);
        UI3DModelExhibition.Instance.ShowPlayer(stage, new UI3DPlayerExhibitionData
        {
            job = PlayerDatas.Instance.baseData.Job, fashionClothesId = dressItems[1], fashionWeaponId = dressItems[2],
                fashionSecondaryId = dressItems[3],
        });
    }

    /// <summary>Stops the treasure model only if this widget has started it. Otherwise, it belongs to the window below.</summary>
    protected override void OnDisabled()
    {
        if (shown == ModelShowType.Treasure) UI3DTreasureExhibition.Instance.Stop();
        shown = null;
    }
}

/// <summary>Description of a pet or mount.</summary>
public class TipPetMountDescriptionWidget : Component
{
    Label m_Description;
    public void Display(int itemId) => m_Description.Write(UIHelper.ReplaceNewLine(ItemConfig.Get(itemId)?.Description ?? ""));
}

/// <summary>Lists the skills of a pet or mount, with the level at which it learns them.</summary>
public class TipPetMountSkillWidget : Component
{
    const int Pet = 1, Mount = 2;

    public record struct SkillInfo(int skillId, int unlockLevel);

    CyclicScroll m_Scroll;

    /// <summary>Height of a row including its gap, the gap, and the highest number of visible rows.</summary>
    const float RowHeight = 64, RowGap = 6, MaxVisibleRows = 4;

    /// <param name="showType">1 for a pet, 2 for a mount.</param>
    public void Display(int showType, int itemId)
    {
        var skills = showType switch { Mount => GetMountSkills(itemId), Pet => GetPetSkills(itemId), _ => [] };
        Owner.GetOrAdd<UIRect>().Height = MathF.Max(0, MathF.Min(MaxVisibleRows, skills.Count) * RowHeight - RowGap);
        m_Scroll.IfAlive()?.Init(skills);
    }

    static List<SkillInfo> GetMountSkills(int itemId) => [.. from row in HorseUpConfig.GetMountlistById(HorseConfig.GetItemUnLockHorse(itemId)) ?? []
        from skill in row.SkillID ?? [] where skill > 0 select new SkillInfo(skill, row.LV)];

    static List<SkillInfo> GetPetSkills(int itemId) =>
        PetInfoConfig.Get(PetInfoConfig.GetItemUnLockPet(itemId)) is { SkillID: { } skills, SkillUnLock: { } levels }
        ? [.. skills.Zip(levels, static (skill, level) => new SkillInfo(skill, level))] : [];
}

public class TipPetMountSkillBehaviour : ScrollItem
{
    Picture m_Icon;
    Label m_SkillName, m_UnLockLevel, m_Description;

    public override void Display(object data)
    {
        if (data is not TipPetMountSkillWidget.SkillInfo info || SkillConfig.Get(info.skillId) is not { } skill) return;
        m_Icon.SetSprite(skill.IconName);
        m_SkillName.Write(skill.SkillName);
        m_UnLockLevel.Write(Language.Get("L1120", info.unlockLevel));
        m_Description.Write(skill.Description);
    }
}

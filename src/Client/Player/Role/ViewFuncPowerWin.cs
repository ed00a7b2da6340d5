namespace Vexal.UI;

/// <summary>Compares the fight power of another player with the hero's, function by function.</summary>
public class ViewFuncPowerWin : Window
{
    Label m_PlayerName, m_FightPower;
    ScrollerController m_ScrollerControl;

    static RoleParticularModel Model => RoleParticularModel.Instance;

    protected override void AddListeners()
    {
        if (m_ScrollerControl.IfAlive() is { } list) list.OnRefreshCell += static (_, cell) => (cell as ViewFuncCell)?.Display(cell.index);
    }

    protected override void OnPreOpen()
    {
        m_ScrollerControl.IfAlive()?.Refresh();
        if (Model.GetViewPlayerData(Model.viewPlayer) is { rolePropData: var player })
        {
            m_PlayerName.Write(Language.Get("CheckRoleName", player.Name));
            m_FightPower.Write(Language.Get("RoleParticularWin_3") + UIHelper.ReplaceLargeNum(player.FightPower));
            foreach (var row in ViewRoleFuncConfig.GetValues().OrderBy(static row => row.id))
                if (row.func == 0 || FuncOpen.Instance.IsFuncOpen(row.func)) m_ScrollerControl.IfAlive()?.AddCell(ScrollerDataType.Header, row.id);
        }
        m_ScrollerControl.IfAlive()?.Restart();
    }
}

/// <summary>One function with the fight power of both players.</summary>
public class ViewFuncCell : CellView
{
    const int Gear = 1, Strengthening = 2, Gems = 3, Roots = 4, Training = 6, Pets = 7, Mounts = 8, Realm = 9, GodWeapons = 10, Runes = 12,
        Stars = 13,
        Treasures = 14, Elixirs = 15, SecondTreasures = 16, ThirdTreasures = 17, FourthTreasures = 23;

    Picture m_FuncIcon, m_CompareRealmIcon, m_MyRealmIcon;
    Label m_FuncName, m_CompareFightPower, m_MyFightPower;
    Label?[] m_CompareDescs = [], m_MyDescs = [];

    static T GetModel<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();
    static RoleParticularModel Model => GetModel<RoleParticularModel>();

    public void Display(int id)
    {
        if (ViewRoleFuncConfig.Get(id) is not { } row
            || Model.GetViewPlayerData(Model.viewPlayer) is not { rolePropData: var player, rolePlusData: var plusData }) return;
        m_FuncIcon.SetSprite(row.Icon);
        m_FuncName.Write(Language.Get($"ComparePower_{id}"));
        m_CompareFightPower.Write(Language.Get("RoleParticularWin_4") + UIHelper.ReplaceLargeNum(plusData.GetFightPower(id)));
        m_MyFightPower.Write(Language.Get("RoleParticularWin_5") + UIHelper.ReplaceLargeNum(Model.GetFuncFightPower(id)));
        m_CompareRealmIcon.SetActive(false);
        m_MyRealmIcon.SetActive(false);
        foreach (var lines in (Label?[][])[m_CompareDescs, m_MyDescs]) lines.ElementAtOrDefault(1).SetActive(id == Treasures);
        if (id == Realm)
        {
            ShowRealm(row, player.RealmLV, m_CompareRealmIcon, m_CompareDescs);
            ShowRealm(row, PlayerDatas.Instance.baseData.realmLevel, m_MyRealmIcon, m_MyDescs);
            return;
        }
        var (mine, theirs) = Compare(id, row, player, plusData);
        Write(m_CompareDescs, row, 0, theirs);
        Write(m_MyDescs, row, 0, mine);
        if (id != Treasures) return;
        Write(m_CompareDescs, row, 1, plusData.totalSkillLevel);
        Write(m_MyDescs, row, 1, GetTreasureSkillLevels());
    }

    static void Write(Label?[] lines, ViewRoleFuncConfig row, int line, long value) =>
        lines.ElementAtOrDefault(line).Write(row.compareTip.ElementAtOrDefault(line) is { } tip ? string.Format(tip, value) : "");

    static void ShowRealm(ViewRoleFuncConfig row, int level, Picture? icon, Label?[] lines)
    {
        var realm = level < 1 ? null : RealmConfig.Get(level);
        icon.SetActive(realm is not null);
        if (realm is not null) icon.SetSprite(realm.Img);
        lines.ElementAtOrDefault(0).Write(row.compareTip.ElementAtOrDefault(0) + (realm is null ? Language.Get("RoleParticularWin_6") : ""));
    }

    static IEnumerable<ItemConfig> EquippedItems => (GetModel<PackModel>().GetSinglePack(PackType.Equip)?.GetAllItems().Values.AsEnumerable() ?? [])
        .Select(static piece => piece.config).OfType<ItemConfig>();
    static Int2 GetSlot(ItemConfig piece) => new(piece.LV, piece.EquipPlace);
    internal static int GetTreasureSkillLevels() =>
        GetModel<TreasureSkillModel>().TryGetSkills(out var skills)
            ? skills.Sum(static id => GetModel<TreasureSkillModel>().TryGetSkill(id, out var skill) ? skill.level : 0) : 0;

    internal static (long Mine, long His) Compare(int id, ViewRoleFuncConfig row, RoleParticularModel.RolePropData player,
        RoleParticularModel.RolePlusData plusData) => id switch
    {
        Gear => (EquippedItems.Count(piece => ItemLogicUtility.Instance.IsRealmEquip(piece.ID) && piece.ItemColor >= row.condition.FirstOrDefault()),
            plusData.orangeEquipsCount),
        Strengthening => (EquippedItems.Sum(static piece => GetModel<EquipStrengthModel>().GetStrengthLevel(piece.LV, piece.EquipPlace)),
            plusData.totalEquipStrengthLevel),
        Gems => (GetModel<EquipGemModel>().GetAllGemsLevel(), plusData.totalGemsLevel),
        Roots => (GetModel<ReikiRootModel>().GetReikiRootTotalPoint(), (player.LingGenPoint ?? []).Sum()),
        Training => (EquippedItems.Sum(static piece => Math.Max(0, GetModel<EquipTrainModel>().GetTrainLevel(GetSlot(piece)))),
            plusData.totalEquipWashLevel),
        Pets => (GetModel<PetModel>()._DicPetBack.Count, plusData.Pet),
        Mounts => (GetModel<MountModel>()._DicHorse.Count, plusData.Horse),
        GodWeapons => (GetModel<MagicianModel>().godWeaponTypes.Sum(static type => GetModel<MagicianModel>().GetGodWeaponInfo(type)?.level ?? 0),
            GetModel<MagicianModel>().godWeaponTypes.Sum(plusData.GetGodWeaponLevel)),
        Runes => (GetModel<RuneModel>().GetRuneTotalLevel(), plusData.Rune),
        Stars => (EquippedItems.Sum(static piece => GetModel<EquipStarModel>().GetEquipStarLevel(GetSlot(piece))), plusData.totalEquipStarLevel),
        Treasures => (GetModel<TreasureModel>().GetCollectedTreasureCount(TreasureCategory.Human), plusData.GetTreasureCount(1)),
        Elixirs => (GetModel<AlchemyModel>().GetUsedElixirCount(), plusData.GetUseAlchemyDrugsCount()),
        SecondTreasures => (GetModel<TreasureModel>().GetCollectedTreasureCount(TreasureCategory.Demon), plusData.GetTreasureCount(2)),
        ThirdTreasures => (GetModel<TreasureModel>().GetCollectedTreasureCount(TreasureCategory.Fairy), plusData.GetTreasureCount(3)),
        FourthTreasures => (GetModel<TreasureModel>().GetCollectedTreasureCount(TreasureCategory.King), plusData.GetTreasureCount(4)),
        _ => (0, 0),
    };
}

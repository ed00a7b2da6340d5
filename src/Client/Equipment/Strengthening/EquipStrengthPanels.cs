namespace Vexal.UI;

/// <summary>Base of the panels that show one slot: its piece, level and attributes, and the price of the next step.</summary>
public abstract class EquipStrengthPanel : Component
{
    protected ItemCell? m_ItemEquip, m_ItemMoney;
    protected Label? m_EquipStar, NeedMoney, m_AttributesText1, m_AttributesText2, m_AttributesText3, m_TextNumber, m_TextNumberNow;
    protected int equipLevel, equipPlace;

    protected static EquipStrengthModel Model => EquipStrengthModel.Instance;
    protected int StrengthLevel => Model.GetStrengthLevel(equipLevel, equipPlace);

    /// <summary>Shows the piece and its stars. Returns false if the table has no row for the slot's level.</summary>
    protected bool TryShowPiece(string guid, int level, int place)
    {
        (equipLevel, equipPlace) = (level, place);
        if (Model.GetEquipConfig(level, place) is null) { DebugEx.LogError("没有索引到对应的强化表数据"); return false; }
        if (PackModel.Instance.GetItemByGuid(guid) is not { config: { } row } item) return true;
        m_ItemEquip.IfAlive()?.Init(item);
        m_ItemEquip.IfAlive()?.button.SetListener(() => ItemTipUtility.Show(guid, true));
        int star = Math.Min(EquipModel.starModel.GetEquipStarLevel(new(level, place)), EquipStarModel.GetMaxStarLevel(row.ItemColor, level));
        m_EquipStar.SetActive(star > 0);
        m_EquipStar.Write(Language.Get("EquipStarLevel", star));
        return true;
    }

    protected void ShowCost(int item, string text, bool isEnough)
    {
        NeedMoney.Write(text, UIHelper.GetUIColor(isEnough ? TextColType.Green : TextColType.Red, true));
        m_ItemMoney.IfAlive()?.Init(new ItemCellModel(item, true, 1));
        m_ItemMoney.IfAlive()?.button.SetListener(() => ItemTipUtility.Show(item));
    }

    /// <param name="withGains">Shows the increase at the next level beside each attribute.</param>
    protected void ShowAttributes(bool withGains)
    {
        var (now, next) = (Model.GetEquipValueList(equipLevel, equipPlace, 0), Model.GetEquipValueList(equipLevel, equipPlace, 1));
        Label?[] lines = [m_AttributesText1, m_AttributesText2, m_AttributesText3];
        for (int i = 0; i < lines.Length; i++)
        {
            lines[i].SetActive(i < now.Count);
            if (i >= now.Count) continue;
            bool gains = withGains && i < next.Count;
            ShowLine(lines[i], $"{now[i].StrName} +{now[i].AttValue}", gains ? $"+{next[i].AttValue - now[i].AttValue}" : null);
        }
    }

    protected static void ShowLine(Label? line, string text, string? gain)
    {
        line.Write(text);
        var number = line.IfAlive()?.Owner.Find("Number")?.Get<Label>();
        number.SetActive(gain is not null);
        number.Write(gain);
    }
}

/// <summary>Panel for a slot that can be strengthened.</summary>
public class EquipStrengthRein : EquipStrengthPanel
{
    Label? m_SliderText;
    IntensifySmoothSlider? m_Slider;

    public void SetEquipStrengthRein(string guid, int level, int place)
    {
        if (!TryShowPiece(guid, level, place)) return;
        m_TextNumber.Write($"+{StrengthLevel + 1}");
        m_TextNumberNow.Write($"+{StrengthLevel}");
        DisplayMoney();
        ShowAttributes(true);
        ShowProgress(Model.GetEquipStrength(level, place).Exp, Model.GetEquipConfig(level, place)!.upExpNeed);
    }

    /// <summary>The progress bar is hidden if the level takes only one step.</summary>
    void ShowProgress(int exp, int neededExp)
    {
        if (m_Slider.IfAlive() is not { } bar) return;
        bar.SetActive(neededExp > 1);
        m_SliderText.Write($"{exp} / {neededExp}");
        (bar.delay, bar.stage) = (Model.IsChangeBool ? 0 : 0.2f, StrengthLevel);
        if (Model.IsChangeBool) bar.ResetStage();
        Model.IsChangeBool = false;
        bar.value = neededExp == 0 ? 0 : MathF.Round((float)exp / neededExp, 2, MidpointRounding.AwayFromZero);
    }

    public void DisplayMoney()
    {
        if (Model.GetEquipConfig(equipLevel, equipPlace) is not { } row) return;
        if (row.costCount != 0)
        {
            ulong owned = UIHelper.GetMoneyCnt(EquipStrengthModel.Copper);
            var rules = ItemLogicUtility.Instance;
            ShowCost(EquipStrengthModel.CopperItemId, $"{rules.OnChangeCoinsUnit(owned)} / {rules.OnChangeCoinsUnit((ulong)row.costCount)}",
                owned >= (ulong)row.costCount);
        }
        else if (EquipStrengthModel.GetItemCost(row) is { } cost)
        {
            int owned = EquipStrengthModel.GetOwnedCount(cost.x);
            ShowCost(cost.x, $"{owned} / {cost.y}", owned >= cost.y);
        }
    }
}

/// <summary>Panel for a slot that must be evolved first.</summary>
public class EquipStrengthUpper : EquipStrengthPanel
{
    public void SetEquipStrengthUpper(string guid, int level, int place)
    {
        if (!TryShowPiece(guid, level, place)) return;
        int evolveLevel = Model.GetStrengthEvolveLevel(level, place);
        m_TextNumber.Write(Language.Get("Z1024", evolveLevel + 1));
        m_TextNumberNow.Write(Language.Get("Z1024", evolveLevel));
        var (now, next) = (Model.GetEquipPlusEvolve(place, evolveLevel), Model.GetEquipPlusEvolve(place, evolveLevel + 1));
        int owned = EquipStrengthModel.GetOwnedCount(next.CostItemID);
        bool isEnough = owned >= next.CostItemCount;
        ShowCost(next.CostItemID, Language.Get(isEnough ? "ZBQH_09" : "ZBQH_10", $"{owned} / {next.CostItemCount}"), isEnough);
        m_AttributesText2.SetActive(false);
        m_AttributesText3.SetActive(false);
        ShowLine(m_AttributesText1, $"{now.AttrName} +{now.AttrValue}", next.GetGain(now));
    }
}

/// <summary>Panel for a slot that has reached the highest level of its set.</summary>
public class EquipStrengthFull : EquipStrengthPanel
{
    public void SetEquipStrengthFull(string guid, int level, int place)
    {
        if (!TryShowPiece(guid, level, place)) return;
        NeedMoney.SetActive(false);
        m_TextNumber.Write($"+{StrengthLevel}");
        ShowAttributes(false);
    }
}

/// <summary>Shows the attribute that evolution has added to a slot.</summary>
public class EquipEvolution : Component
{
    Label? m_TexLv, m_TextConent;

    public void SetEquipEvolution(int place, int evolveLevel)
    {
        var step = EquipStrengthModel.Instance.GetEquipPlusEvolve(place, evolveLevel);
        m_TexLv.Write(Language.Get("Z1024", evolveLevel));
        m_TextConent.Write($"{step.AttrName}+{step.AttrValue}");
    }
}

/// <summary>Shows the next strengthening bonus of the set, and how many of the eight slots have reached it.</summary>
public class EquipStrengthMaster : Component
{
    const float ProgressPerSlot = 0.125f;

    Label? m_TexLv, m_TextConent;
    RedpointBehaviour? m_AdvanceRedpoint;
    IntensifySmoothSlider? m_Slider;
    PressButton? m_MasterBtn;

    public void Show(int level)
    {
        var model = EquipStrengthModel.Instance;
        int activeMaster = model.GetMasterLV(level);
        var next = ItemPlusMasterConfig.TryGetNextMaster(level, activeMaster);
        m_MasterBtn.SetListener(static () => WindowCenter.Instance.Open<EquipEvolutionWin>());
        if ((next ?? ItemPlusMasterConfig.TryGetMasterInfo(level, activeMaster)) is not { } shown) return;
        m_TexLv.Write(Language.Get("StrengthMaster1") + shown.MasterPlusLV);
        m_TextConent.Write(next is null ? Language.Get("StrengthMaster2")
            : PlayerPropertyConfig.GetFullDescription(shown.MasterPlusAttrID[0], shown.MasterPlusAttrValue[0]));
        if (m_AdvanceRedpoint.IfAlive() is { } point)
            point.redpointId = next is null ? 0 : model.m_EquipSetMasterRedpoints.GetValueOrDefault(level)?.id ?? 0;
        if (m_Slider.IfAlive() is { } bar)
            bar.value = next is null
                ? 1
                : MathF.Round(model.GetCountActiveMaster(level, 0, shown.MasterPlusLV) * ProgressPerSlot, 2, MidpointRounding.AwayFromZero);
    }
}

/// <summary>One slot of the set in the list.</summary>
public class EquipStrengthSelectBehaviour : CellView
{
    UIRect? m_ContainerEquip, m_ContainerUnEquip, m_ContainerSelect;
    Label? m_EquipPlaceName, m_EquipStar, m_ItemName;
    ItemCell? m_Item;
    PressButton? m_Select;
    RedpointBehaviour? m_Redpoint;

    public void Display(int level, int place)
    {
        var model = EquipStrengthModel.Instance;
        var item = PackModel.Instance.GetItemByGuid(EquipModel.Instance.GetEquip(new(level, place)));
        m_ContainerEquip.SetActive(item is not null);
        m_ContainerUnEquip.SetActive(item is null);
        if (m_Redpoint.IfAlive() is { } point) point.redpointId = item is null ? 0 : model.TryGetRedpoint(level, place)?.redpoint.id ?? 0;
        m_Select.SetListener(() => model.SelectEquipPlace = place);
        m_ContainerSelect.SetActive(model.SelectEquipPlace == place);
        if (item is null) m_EquipPlaceName.Write(Language.Get("L1076", UIHelper.GetEquipPlaceName(place)));
        else DisplayItem(item, level, place);
    }

    void DisplayItem(ItemModel item, int level, int place)
    {
        var row = item.config!;
        m_Item.IfAlive()?.Init(item);
        if (m_Item.IfAlive()?.button is { } button) button.Enabled = false;
        int strength = EquipStrengthModel.Instance.GetStrengthLevel(level, place);
        m_ItemName.WriteAround(row.ItemName, name => Language.Get("ZBQH_01", name, strength), UIHelper.GetUIColor(row.ItemColor, true));
        int star = Math.Min(EquipStarModel.GetMaxStarLevel(row.ItemColor, row.LV), EquipModel.starModel.GetStarLevel(new(level, place)));
        m_EquipStar.SetActive(star > 0);
        m_EquipStar.Write(Language.Get("EquipStarLevel", star));
    }
}

/// <summary>Header of a set in a list of slots. A press shows or hides its slots; only one set is open at a time.</summary>
public class EquipStrengthHeadBehaviour : CellView
{
    const int NoLevel = -1;

    Label? m_EquipHeadName;
    UIRect? m_UpArrow, m_DownArrow, m_ContainerSelect;
    PressButton? m_Select;
    RedpointBehaviour? m_Redpoint;
    int equipLevel;

    static EquipStrengthModel Model => EquipStrengthModel.Instance;

    [PublicApi] public void Display(int level)
    {
        equipLevel = level;
        m_EquipHeadName.Write(Language.Get("RealmEquipName", RealmModel.GetGearName(level)));
        bool isOpen = Model.SelectLevel == level;
        m_UpArrow.SetActive(isOpen);
        m_ContainerSelect.SetActive(isOpen);
        m_DownArrow.SetActive(!isOpen);
        m_Select.SetListener(OnSelect);
        if (m_Redpoint.IfAlive() is { } point) point.redpointId = Model.TryGetRedpoint(level)?.id ?? 0;
    }

    public void OnSelect() => Model.SelectLevel = Model.SelectLevel == equipLevel ? NoLevel : equipLevel;
}

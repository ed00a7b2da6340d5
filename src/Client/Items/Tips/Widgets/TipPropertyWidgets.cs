using Vexal.UI;
using static ItemTipUtility;

/// <summary>Base attributes of a piece, and what its stars add.</summary>
public class TipBasePropertyWidget : Component
{
    const int AttackId = 7;

    Label m_PropertyBehaviour;

    public void Display(ItemTipUtility.BaseProperty data) => m_PropertyBehaviour.Write(GetLines(data));

    internal static List<string> GetLines(ItemTipUtility.BaseProperty data)
    {
        int minAttack = 0, maxAttack = 0, bonus = 0;
        var lines = new List<(int Id, int Value, int Bonus)>();
        foreach (var (id, value) in (data.baseProperties ?? []).Select(static one => (one.x, one.y)))
        {
            // Minimum and maximum attack are written in one line.
            if (id is 67 or 77) minAttack = value;
            else if (id is 68 or 78) maxAttack = value;
            else lines.Add((id, value, 0));
        }
        foreach (var star in data.star >= 1 ? data.starProperties ?? [] : [])
        {
            int at = lines.FindIndex(line => line.Id == star.x);
            if (at >= 0) lines[at] = lines[at] with { Bonus = star.y };
            else if (star.x == AttackId) bonus = star.y;
        }
        var texts = lines.ConvertAll(line =>
            $"{TipText.GetName(line.Id)}: {PlayerPropertyConfig.GetValueDescription(line.Id, line.Value)}{Bonus(line.Id, line.Bonus)}");
        if ((minAttack, maxAttack, bonus) != (0, 0, 0))
            texts.Insert(0, $"{TipText.GetName(AttackId)}: {minAttack}-{maxAttack}{Bonus(AttackId, bonus)}");
        return texts;

        string Bonus(int id, int value) => value < 1 ? ""
            : UIHelper.AppendColor(TextColType.Green, Language.Get("EquipStar15", data.star, PlayerPropertyConfig.GetValueDescription(id, value)));
    }
}

/// <summary>Rare attributes of a piece. In a preview, those that it can have.</summary>
public class TipLegendPropertyWidget : Component
{
    Label m_PropertyBehaviours;

    public void Display(LegendProperty data)
    {
        var lines = (data.properties ?? []).ConvertAll(property => UIHelper.AppendColor(LegendPropertyConfig.Get(property.x)?.quality ?? 0,
            data.isPreview ? Language.Get("Tip2", TipText.Describe(property)) : TipText.Describe(property)));
        var key = ItemLogicUtility.Instance.IsDogzEquip(data.itemId) ? "LegendAttributePriview2" : "LegendAttributePriview1";
        if (data.isPreview) lines.Insert(0, UIHelper.AppendColor(TextColType.Green, TipText.GetMultiline(key, data.trueCount)));
        m_PropertyBehaviours.Write(lines);
    }
}

/// <summary>Divine attributes of unique pieces.</summary>
public class TipShenPropertyWidget : Component
{
    const int Red = 5;
    Label m_PropertyBehaviours;

    public void Display(ShenProperty data) => m_PropertyBehaviours.Write((data.properties ?? []).Select(static one =>
        UIHelper.AppendColor(Red, Language.Get("ShenEquipText" + one.z) + PlayerPropertyConfig.GetFullDescription(one.x, one.y))));
}

/// <summary>Skills that the piece gives to its wearer.</summary>
public class TipSkillInfoWidget : Component
{
    Label m_SkillInfo;

    public void Display(SkillInfo skillInfo) => m_SkillInfo.Write((skillInfo.skills ?? []).Select(SkillConfig.Get).OfType<SkillConfig>()
        .Select(static skill => $"{UIHelper.AppendColor(TextColType.Green, skill.SkillName)}  {skill.Description}"));
}

/// <summary>Attributes of wings, guards and jades. For guards, also says that they pick up items.</summary>
public class TipSpiritWeaponPropertyWidget : Component
{
    const int GuardPlace = 14, ExtraDamage = 79, ExtraHealth = 80;

    Label m_PropertyBehaviour;

    public void Display(SpiritWeaponProperty data) => m_PropertyBehaviour.Write(GetLines(data));

    internal static List<string> GetLines(SpiritWeaponProperty data)
    {
        var lines = (data.properties ?? []).ConvertAll(one => UIHelper.AppendColor(one.z, one.x switch
        {
            ExtraDamage => FormatSpecial("EquipTip_ExtraDamage", one.y),
            ExtraHealth => FormatSpecial("EquipTip_ExtraHpBack", one.y),
            _ => $"{TipText.GetName(one.x)}: {PlayerPropertyConfig.GetValueDescription(one.x, one.y)}",
        }));
        if (ItemConfig.Get(data.itemId)?.EquipPlace == GuardPlace) lines.Add(TipText.GetMultiline("Automatic_Picking"));
        return lines;

        string FormatSpecial(string key, int value)
        {
            var rules = ItemLogicUtility.Instance;
            return TipText.GetMultiline(key, rules.GetSpecialSpiritPropertyValue(data.itemId),
                rules.GetSpecialSpiritPropertyMaxLevel(data.itemId), value);
        }
    }
}

/// <summary>Stars of the slot, and the attributes that certain stars add.</summary>
public class TipStarPropertyWidget : Component
{
    Picture?[] m_Stars = [];
    Label m_Property;

    public void Display(StarInfo starInfo)
    {
        for (int i = 0; i < m_Stars.Length; i++)
        {
            m_Stars[i].SetActive(i < starInfo.maxLevel);
            m_Stars[i].SetSprite(i < starInfo.starLevel ? "BJKM_6" : "BJKM_7");
        }
        var rows = EquipStarConfig.GetConfigs(starInfo.equipPosition.x, starInfo.equipPosition.y);
        Owner.Active = rows is not null;
        if (rows is not null) m_Property.Write(GetLines(rows, starInfo.starLevel));
    }

    static IEnumerable<string> GetLines(List<EquipStarConfig> rows, int stars)
    {
        int known = 0;
        foreach (var row in rows)
        {
            if (row.StarAttrInfo is not { } attributes || attributes.Length <= known) continue;
            known = attributes.Length;
            var line = TipText.Describe(attributes[^1]);
            yield return stars < row.Star ? UIHelper.AppendColor(TextColType.Gray, Language.Get("EquipStar16", line, row.Star))
                : UIHelper.AppendColor(TextColType.Green, line);
        }
    }
}

/// <summary>Attributes from strengthening.</summary>
public class TipStrengthenPropertyWidget : Component
{
    Label m_PropertyBehaviour;

    public void Display(StrengthenProperty data)
    {
        var lines = (data.properties ?? []).ConvertAll(TipText.Describe);
        if (data.evolveLevel != 0)
        {
            var evolution = EquipStrengthModel.Instance.GetEquipPlusEvolve(data.equipPlace, data.evolveLevel);
            lines.Add(Language.Get("Tip3", evolution.AttrName, evolution.AttrValue, data.evolveLevel));
        }
        m_PropertyBehaviour.Write(lines);
    }
}

/// <summary>Attributes from training.</summary>
public class TipTrainPropertyWidget : Component
{
    Label m_PropertyBehaviour;

    public void Display(TrainProperty data) => m_PropertyBehaviour.Write((data.properties ?? []).Select(static one =>
        TipText.GetName(one.x) + UIHelper.AppendColor(TextColType.Green, " +" + PlayerPropertyConfig.GetValueDescription(one))));
}

/// <summary>Material with which the wings were refined.</summary>
[PublicApi] public class TipWingRefineMaterialsWidget : Component
{
    Label? m_Description;

    [PublicApi] public void Display(WingRefineMaterials info) => m_Description.Write((info.materials ?? []).Where(static one => ItemConfig.Has(one.x))
        .Select(static one => $"{UIHelper.AppendColor(ItemConfig.Get(one.x)!.ItemColor, ItemConfig.Get(one.x)!.ItemName)}X{one.y}"));
}

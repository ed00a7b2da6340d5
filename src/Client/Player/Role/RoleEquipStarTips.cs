namespace Vexal.UI;

/// <summary>Shows the total stars of the hero's equipment, the bonus tier that they reach and the next tier.</summary>
public class RoleEquipStarTips : Component
{
    TreeObject CurrentStars, NextStars;
    Label _curStarsText, _curAttrValueText, _haveStarsText, _noOpenText, _nextStarsText, _nextAttrValueText;

    protected override void OnEnabled() => Show(EquipStarModel.Instance.WornStars);

    internal void Show(int stars)
    {
        var tiers = RoleEquipStarsConfig.GetEquipStarslist();
        int reached = tiers.FindLastIndex(tier => tier.countNeed <= stars);
        var (now, next) = (tiers.ElementAtOrDefault(reached), tiers.ElementAtOrDefault(reached + 1));
        _haveStarsText.Text = Language.Get("KnapS124", stars);
        _noOpenText.SetActive(now is null);
        _curStarsText.SetActive(now is not null);
        _curAttrValueText.SetActive(now is not null);
        Write(now, _curStarsText, _curAttrValueText);
        NextStars.Active = next is not null;
        Write(next, _nextStarsText, _nextAttrValueText);
    }

    static void Write(RoleEquipStarsConfig? tier, Label title, Label attributes)
    {
        if (tier is null) return;
        title.Text = Language.Get("KnapS123", tier.countNeed);
        attributes.Text = string.Join('\n', tier.attType.Zip(tier.attValue)
            .Select(static one => FormatAttribute(one.First, one.Second)).OfType<string>());
    }

    /// <summary>Null for an unknown attribute.</summary>
    static string? FormatAttribute(int property, int value)
    {
        if (PlayerPropertyConfig.Get(property) is not { } row) return null;
        var text = PlayerPropertyConfig.GetValueDescription(new(property, value));
        return row.Name.Contains("%s") ? row.Name.Replace("%s", text) : $"{row.Name} {UIHelper.AppendColor(TextColType.Green, $"+{text}", true)}";
    }
}

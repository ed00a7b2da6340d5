namespace Vexal.UI;

/// <summary>Shows all bonuses that the stars of a slot unlock.</summary>
public class EquipStarEffectTipWin : Window
{
    Label m_SuitTitle, m_Suits, m_StarProperty, m_GemHole, m_StengthLimit, m_TrainTitle, m_TrainLimit;

    static EquipStarEffectTipModel Model => EquipStarEffectTipModel.Instance;
    static string FormatNumber(int number) => EquipStarEffectTipModel.GetStarNumberCHS(number);
    static string ColorLine(bool isReached, string text) => UIHelper.AppendColor(isReached ? TextColType.Green : TextColType.White, text, true);

    protected override void OnPreOpen()
    {
        var position = Model.equipPosition;
        var suits = Model.GetSuitEffectInfos(position);
        foreach (var label in (Label[])[m_SuitTitle, m_Suits]) label.SetActive(suits is not null);
        if (suits is not null) m_Suits.Write(suits.SelectMany(static tier => GetTierLines(tier.Key, tier.Value)));
        m_StarProperty.Write(Model.DisplayStarProperty(position));
        m_GemHole.Write(Model.GetGemHoleInfos(position)
            .Select(static one => ColorLine(one.actived, Language.Get("EquipStar6", FormatNumber(one.star), FormatNumber(one.index)))));
        m_StengthLimit.Write(Model.GetStrengthLevelInfos(position)
            .Select(static one => ColorLine(one.actived, Language.Get("Star_StrengthLimit", one.level))));
        var training = Model.GetTrainLevelInfos(position);
        foreach (var label in (Label[])[m_TrainTitle, m_TrainLimit]) label.SetActive(training.Count > 0);
        m_TrainLimit.Write(training.Select(static one => ColorLine(one.actived, Language.Get("EquipStar7", FormatNumber(one.star), one.level))));
    }

    static IEnumerable<string> GetTierLines(int star, List<EquipStarEffectTipModel.SuitEffectInfo> effects)
    {
        yield return ColorLine(effects.Exists(static one => one.actived), Language.Get("EquipStar11", FormatNumber(star)));
        foreach (var effect in effects)
        {
            string key = effect.suitType switch { EquipSuitType.TwoSuit => "EquipStar8", EquipSuitType.FiveSuit => "EquipStar9", _ => "EquipStar10" };
            foreach (var property in effect.properties)
                yield return ColorLine(effect.actived, Language.Get(key, PlayerPropertyConfig.GetFullDescription(property)));
            if (effect.skillId >= 1) yield return ColorLine(effect.actived, Language.Get(key, effect.skillDescription));
        }
    }
}

namespace Vexal.UI;

/// <summary>Details of the selected skill, shared by the pages for active and passive skills.</summary>
static class SkillTexts
{
    const float Milliseconds = 1000;

    /// <summary>Damage in percent of the hero's attack, or 0 if the skill does no damage.</summary>
    internal static int GetDamage(SkillConfig row)
    {
        const int damage = 1010, percent = 100;
        var (effects, values) = (SkillConfig.GetSkillEffectValue(row).effects, SkillConfig.GetSkillEffectValue(row).valueGroups);
        return Array.IndexOf(effects, damage) is >= 0 and var effectIndex ? values[effectIndex].value1 / percent : 0;
    }

    /// <summary>The level of a skill, or that the hero hasn't learned it yet.</summary>
    internal static string GetLevelText(int level) => level < 1 ? Language.Get("TreasureSkilllock") : Language.Get("SkillActLevel", level);

    internal static void Show(SkillConfig row, ImageEx? icon, Label? name, Label? source, Label? description, Label? cooldown)
    {
        icon.SetSprite(row.IconName);
        name.Write(row.SkillName);
        source.Write(row.Skillsource);
        description.Write(UIHelper.ReplaceNewLine(row.Description));
        cooldown.Write(row.CoolDownTime == 0 ? "" : Language.Get("L1065", (int)(row.CoolDownTime / Milliseconds)));
    }
}

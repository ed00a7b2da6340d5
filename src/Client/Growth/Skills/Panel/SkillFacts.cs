namespace Vexal.UI;

/// <summary>What each page says of the skill that is chosen on it.</summary>
static class SkillFacts
{
    const float Milliseconds = 1000;

    internal static void Show(SkillConfig row, ImageEx? icon, Label? name, Label? source, Label? words, Label? rest)
    {
        icon.SetSprite(row.IconName);
        name.Write(row.SkillName);
        source.Write(row.Skillsource);
        words.Write(UIHelper.ReplaceNewLine(row.Description));
        rest.Write(row.CoolDownTime == 0 ? "" : Language.Get("L1065", (int)(row.CoolDownTime / Milliseconds)));
    }
}

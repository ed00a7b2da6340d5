namespace Vexal.UI;

/// <summary>Shows the rules of a feature.</summary>
public class FuncRuleWin : Window
{
    Label m_Title, m_RuleTxt;

    protected override void OnPreOpen()
    {
        m_Title.Text = Language.Get("FuncRule_Title", Language.Get(FuncRules.nameKey));
        m_RuleTxt.Text = UIHelper.ReplaceNewLine(Language.Get(FuncRules.ruleKey));
    }
}

/// <summary>Stores which rules <see cref="FuncRuleWin"/> shows.</summary>
public static class FuncRules
{
    public static string ruleKey { get; private set; } = "";
    /// <summary>Text key of the feature's name, for the title.</summary>
    public static string nameKey { get; private set; } = "";

    public static void OpenFuncRule(string ruleKey, string nameKey)
    {
        (FuncRules.ruleKey, FuncRules.nameKey) = (ruleKey, nameKey);
        if (!WindowCenter.Instance.IsOpen<FuncRuleWin>()) WindowCenter.Instance.Open<FuncRuleWin>();
    }
}

namespace Vexal.UI;

/// <summary>Shows the rules of a feature.</summary>
public class FuncRuleWin : Window
{
    Label m_RuleTxt;

    protected override void OnPreOpen() => m_RuleTxt.Text = UIHelper.ReplaceNewLine(Language.Get(FuncRules.ruleKey));
}

/// <summary>Stores which rules <see cref="FuncRuleWin"/> shows.</summary>
public static class FuncRules
{
    public static string ruleKey { get; private set; } = "";

    public static void OpenFuncRule(string ruleKey)
    {
        FuncRules.ruleKey = ruleKey;
        if (!WindowCenter.Instance.IsOpen<FuncRuleWin>()) WindowCenter.Instance.Open<FuncRuleWin>();
    }
}

namespace Vexal.UI;

/// <summary>The rules of one function of the game.</summary>
public class FuncRuleWin : Window
{
    Label m_RuleTxt;

    protected override void OnPreOpen() => m_RuleTxt.Text = UIHelper.ReplaceNewLine(Language.Get(FuncRules.ruleKey));
}

/// <summary>Which rules the window shows.</summary>
public static class FuncRules
{
    public static string ruleKey { get; private set; } = "";

    public static void OpenFuncRule(string ruleKey)
    {
        FuncRules.ruleKey = ruleKey;
        if (!WindowCenter.Instance.IsOpen<FuncRuleWin>()) WindowCenter.Instance.Open<FuncRuleWin>();
    }
}

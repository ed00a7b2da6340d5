using Vexal.UI;

/// <summary>Table of rules: title and text of each, as language keys.</summary>
public class RuleConfig : TableRow<RuleConfig>
{
    public int ID;
    public string Title, Description;
}

/// <summary>Stores which rule the help window shows.</summary>
public class HowToPlayModel : Model
{
    public int ruleId { get; set; }
}

namespace Vexal.UI
{
    /// <summary>A help button in a window. It opens the rules of the window's feature.</summary>
    public class RuleButton : Component
    {
        PressButton? m_Button;
        [Kept] int m_RuleId;

        protected override void OnCreated() => (m_Button.IfAlive() ?? Get<PressButton>()).AddListener(OpenRuleWin);

        public void OpenRuleWin()
        {
            HowToPlayModel.Instance.ruleId = m_RuleId;
            WindowCenter.Instance.Open<HowToPlayWin>();
        }
    }

    /// <summary>Explains a feature's rules.</summary>
    public class HowToPlayWin : Window
    {
        Label m_Title, m_Description;
        ScrollArea m_Scroller;
        PressButton? m_CloseBtn, m_SureBtn;

        protected HowToPlayModel model => HowToPlayModel.Instance;

        protected override void AddListeners()
        {
            m_CloseBtn.AddListener(CloseClick);
            m_SureBtn.AddListener(CloseClick);
        }

        protected override void OnPreOpen()
        {
            if (m_Scroller.IfAlive() is { } view) view.VerticalPosition = 1;
            var rule = RuleConfig.Get(model.ruleId);
            // An empty key clears the text, so that the previous rule's text doesn't stay.
            SetText(m_Title, rule?.Title);
            SetText(m_Description, rule?.Description);
        }

        static void SetText(Label? label, string? key)
        {
            if (label.IfAlive() is { } live) live.Text = string.IsNullOrEmpty(key) ? "" : UIHelper.ReplaceNewLine(Language.Get(key));
        }

        protected override void OnAfterOpen() => At.MoveLast();
    }
}

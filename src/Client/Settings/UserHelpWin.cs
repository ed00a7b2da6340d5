namespace Vexal.UI;

/// <summary>Help window with common questions and support contacts. It can open before anything was downloaded.</summary>
public class UserHelpWin : Window
{
    const int ContactsText = 31, Phone = 32, CopiedText = 33, NoContactText = 60;

    PressButton? m_CopyQQ, m_CopyPhone;
    TickBox m_Issues, m_Contact;
    Label? m_IssueTitle, m_ContactTitle, m_QQTitle, m_QQ, m_Phone;
    UIRect m_IssueContainer, m_ContactContainer;
    ScrollArea m_IssueScrollRect;
    UserIssueBehaviour m_IssueBehaviourPattern;
    UserHelpContactCopySucceedTip m_CopySucceedTip;
    bool inited;

    static ContactConfig? ContactRow => ContactConfig.GetConfig(VersionConfig.Get().appId, VersionConfig.Get().branch);

    protected override void AddListeners()
    {
        m_Issues.SetListener(DisplayIssues);
        m_Contact.SetListener(DisplayContact);
        m_CopyQQ.AddListener(() => Copy(m_QQ.IfAlive()?.Text));
        m_CopyPhone.AddListener(() => Copy(ContactRow?.phone));
    }

    protected override void OnPreOpen()
    {
        if (!inited) Fill();
        inited = true;
        bool hasContact = ContactRow is not null;
        if (m_Issues.IfAlive() is { } issues) issues.IsOn = !hasContact;
        if (m_Contact.IfAlive() is { } contact) contact.IsOn = hasContact;
        DisplayIssues(!hasContact);
        DisplayContact(hasContact);
        m_CopySucceedTip.SetActive(false);
    }

    void Fill()
    {
        if (m_IssueBehaviourPattern.IfAlive() is { } pattern)
        {
            var rows = HelpInfoConfig.GetValues();
            pattern.SetActive(rows.Count > 0);
            for (int i = 0; i < rows.Count; i++)
            {
                var line = i == 0 ? pattern : pattern.Owner.Copy(pattern.At.Parent!).Get<UserIssueBehaviour>()!;
                line.Display(rows[i].title, rows[i].help);
            }
        }
        var contact = ContactRow;
        string[] groups = contact?.qq.Split('|') ?? [];
        m_QQTitle.Write(Language.GetFromLocal(contact is null ? NoContactText : ContactsText));
        m_QQ.Write(groups);
        m_CopyQQ.SetActive(groups.Length == 1);
        m_CopyPhone.SetActive(contact is not null);
        m_Phone.Write(contact is null ? "" : Language.GetFromLocal(Phone, contact.phone));
    }

    public void DisplayIssues(bool on) => Show(m_IssueContainer, m_IssueTitle, on);
    public void DisplayContact(bool on) => Show(m_ContactContainer, m_ContactTitle, on);

    static void Show(UIRect? page, Label? caption, bool on)
    {
        page.SetActive(on);
        if (caption.IfAlive() is { } text) text.Colour = UIHelper.GetUIColor(on ? TextColType.LightYellow : TextColType.NavyBrown);
    }

    void Copy(string? text)
    {
        if (string.IsNullOrEmpty(text)) return;
        SDKUtility.Instance.CopyContent(text);
        m_CopySucceedTip.IfAlive()?.Display(Language.GetFromLocal(CopiedText));
    }
}

/// <summary>One question with its answer.</summary>
public class UserIssueBehaviour : Component
{
    Label m_Title, m_Content;

    public void Display(string title, string content)
    {
        m_Title.Write(title);
        m_Content.Write(UIHelper.ReplaceNewLine(content));
    }
}

/// <summary>Tells the player that a text was copied, and disappears by itself.</summary>
public class UserHelpContactCopySucceedTip : Component
{
    Label m_Tip;
    bool busy;

    public void Display(string text)
    {
        if (busy) return;
        busy = true;
        m_Tip.Write(text);
        Owner.Active = true;
        Owner.Get<UIAlphaTween>()?.Play();
        if (Owner.Get<PositionTween>() is { } tween) tween.Play(OnTweenComplete); else OnTweenComplete();
    }

    void OnTweenComplete()
    {
        busy = false;
        Owner.Active = false;
    }
}

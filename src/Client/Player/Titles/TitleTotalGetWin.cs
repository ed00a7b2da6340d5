namespace Vexal.UI;

/// <summary>Attributes and skills of all the hero's titles together.</summary>
public class TitleTotalGetWin : Window
{
    const float UnknownSkillHeight = 28, HeaderHeight = 60;

    Label m_TitleTotal, m_SkillText;
    PropertyBehaviour?[] m_Propertys = [];
    ScrollerController m_Controller;
    UIRect m_ContainerSkill;
    TreeObject m_SkillTitle;
    [Kept] float skillContentMinSize = 80, skillContentMaxSize = 240;

    protected override void AddListeners()
    {
        if (m_Controller.IfAlive() is not { } list) return;
        list.OnRefreshCell += static (_, cell) => (cell as TitleSkillCell)?.Display(cell.index);
        list.OnGetDynamicSize += OnGetDynamicSize;
    }

    protected override void OnPreOpen()
    {
        var titles = TitleModel.Instance.GetAllGainTitle();
        m_TitleTotal.Write(Language.Get("L1086", titles.Count));
        DisplayProperties(titles.Keys);
        DisplaySkills([.. titles.Keys.SelectMany(static id => DienstgradConfig.Get(id)?.Skills ?? [])]);
    }

    void DisplayProperties(IEnumerable<int> titles)
    {
        var propertys = new OrderedDictionary<int, int>();
        foreach (int id in titles)
            if (DienstgradConfig.Get(id) is { LightType: { } types, LightAttribute: { } values } row && types.Length == values.Length)
                foreach (var (property, value) in row.Attributes) propertys[property] = propertys.GetValueOrDefault(property) + value;
        for (int i = 0; i < m_Propertys.Length; i++)
        {
            m_Propertys[i].SetActive(i < propertys.Count);
            if (i < propertys.Count) m_Propertys[i].IfAlive()?.Display(propertys.GetAt(i).Key, propertys.GetAt(i).Value);
        }
    }

    void DisplaySkills(int[] skills)
    {
        m_ContainerSkill.SetActive(skills.Length > 0);
        m_SkillTitle.IfAlive()?.Active = skills.Length > 0;
        if (m_Controller.IfAlive() is not { } list) return;
        list.Refresh();
        foreach (int skill in skills) list.AddCell(ScrollerDataType.Header, skill);
        if (skills.Length > 0 && m_ContainerSkill.IfAlive() is { } container)
            container.SizeDelta = container.SizeDelta with { Y = Math.Clamp(skills.Sum(GetHeight) + HeaderHeight, skillContentMinSize,
                skillContentMaxSize) };
        list.Restart();
    }

    float GetHeight(int skill) => SkillConfig.Get(skill) is { } row && m_SkillText.IfAlive() is { } text
        ? text.GetHeight(TitleSkillCell.FormatSkill(row, ""))
        : UnknownSkillHeight;
    bool OnGetDynamicSize(ScrollerDataType type, int index, out float height)
    {
        height = GetHeight(index);
        return true;
    }
}

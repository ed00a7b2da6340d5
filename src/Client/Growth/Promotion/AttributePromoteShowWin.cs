namespace Vexal.UI;

/// <summary>Shows the hero's raised attributes as floating lines, at most five at a time.</summary>
public class AttributePromoteShowWin : Window
{
    const int MAX_GROUP = 5;
    const float LineDelaySeconds = 0.35f, m_Interval = 3;

    record struct AttributePromote(PlayerDataType type, int value1, int value2);

    static readonly Dictionary<PlayerDataType, string> textKeys = new()
    {
        [PlayerDataType.MaxHP] = "PopUpNum_MaxHp", [PlayerDataType.DEF] = "PopUpNum_Defense", [PlayerDataType.MAXATK] = "PopUpNum_Attack", [PlayerDataType.HIT] = "PopUpNum_Accurate",
        [PlayerDataType.Miss] = "PopUpNum_Dodge", [PlayerDataType.Speed] = "PopUpNum_MoveSpeed", [PlayerDataType.BattleValEx1] = "PopUpNum_AttackSpeed",
    };

    AttributePromoteBehaviour?[] m_PromoteBehaviours = [];
    readonly List<AttributePromote> attributePromoteList = [];
    float nextShowTime;

    protected override void OnPreOpen()
    {
        foreach (var line in m_PromoteBehaviours) line.SetActive(false);
        PlayerDatas.Instance.attributePromoteEvent += OnAttributeRaised;
    }

    protected override void OnPreClose() => PlayerDatas.Instance.attributePromoteEvent -= OnAttributeRaised;

    void OnAttributeRaised(PlayerDataType type, int rise) => attributePromoteList.Add(new(type, rise, 0));

    protected override void LateUpdate()
    {
        if (Clocks.Game <= nextShowTime || attributePromoteList.Count == 0) return;
        var (minAttack, maxAttack) = (attributePromoteList.FindLast(static one => one.type == PlayerDataType.MINATK),
            attributePromoteList.FindLast(static one => one.type == PlayerDataType.MAXATK));
        attributePromoteList.RemoveAll(static one => one.type is PlayerDataType.MINATK or PlayerDataType.MAXATK || !textKeys.ContainsKey(one.type));
        if (minAttack.value1 > 0 && maxAttack.value1 > 0) attributePromoteList.Add(new(PlayerDataType.MAXATK, minAttack.value1, maxAttack.value1));
        for (int i = 0; i < Math.Min(MAX_GROUP, attributePromoteList.Count); i++)
            m_PromoteBehaviours.ElementAtOrDefault(i).IfAlive()?.Display(GetText(attributePromoteList[i]), i * LineDelaySeconds);
        attributePromoteList.Clear();
        nextShowTime = Clocks.Game + m_Interval;
    }

    static string GetText(AttributePromote rise) => $"{Language.Get(textKeys[rise.type])} +" + rise switch
    {
        { value2: > 0 } when rise.value2 != rise.value1 => Language.Get("PopUpNum_Range", rise.value1, rise.value2),
        { type: PlayerDataType.BattleValEx1 } => (rise.value1 * 0.01).ToString("0.0", System.Globalization.CultureInfo.InvariantCulture),
        _ => $"{rise.value1}",
    };
}

/// <summary>One line. It slides in from the side, stays for a while, then slides out and fades.</summary>
public class AttributePromoteBehaviour : Component
{
    const float SlideInSeconds = 0.35f, m_StayDuration = 2, m_DispearDuration = 0.5f, SlideDistance = 220;

    Label m_Content;
    GroupFade m_Fade;
    float elapsed;

    public void Display(string content, float delay)
    {
        m_Content.Write(content);
        Owner.Active = true;
        elapsed = -delay;
        UpdatePosition();
    }

    protected override void OnLateStep()
    {
        elapsed += Clocks.Step;
        if (elapsed > SlideInSeconds + m_StayDuration + m_DispearDuration) { Owner.Active = false; return; }
        UpdatePosition();
    }

    void UpdatePosition()
    {
        float slideIn = Math.Clamp(elapsed / SlideInSeconds, 0, 1),
            slideOut = Math.Clamp((elapsed - SlideInSeconds - m_StayDuration) / m_DispearDuration, 0, 1);
        if (m_Fade.IfAlive() is { } fade) fade.Alpha = slideIn * (1 - slideOut);
        if (m_Content.IfAlive() is { } text) text.At.LocalPosition = new((1 - slideIn) * -SlideDistance + slideOut * SlideDistance, 0, 0);
    }
}

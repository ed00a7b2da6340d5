namespace Vexal.UI;

/// <summary>A row with one attribute: its name, its value and the value that is added to it.</summary>
public class PropertyBehaviour : Component
{
    Label m_PropertyName, m_PropertyValue, m_PropertyAdd;

    static string FormatValue(int property, int value) => PlayerPropertyConfig.GetValueDescription(property, value, true);
    static string FormatAddition(int property, int add) => add == 0 ? "" : "+" + FormatValue(property, add);

    public void Display(int property, int value) => Write(property, FormatValue(property, value));
    public void DisplayUpper(int property, int value) => Write(property, "+" + FormatValue(property, value));
    [PublicApi]
    public void DisplayGem(int property, int value) => Write(property, "+" + PlayerPropertyConfig.GetValueDescription(property, value, false));
    public void DisplayGodWeaponAdd(int property, int value, int add) => Write(property, FormatValue(property, value), FormatAddition(property, add));
    public void DisplayUp(int property, int value, int add) => Write(property, "+" + FormatValue(property, value), FormatAddition(property, add));
    /// <summary>Shows the added value even if it is 0.</summary>
    public void DisplayRealm(int property, int value, int add) => Write(property, FormatValue(property, value), FormatValue(property, add));

    [PublicApi] public void DisplayAdd(int property, int value, int add)
    {
        Write(property, FormatValue(property, value), FormatAddition(property, add));
        m_PropertyName.Write(TipText.GetName(property) + "：");
    }

    /// <summary>Attack is shown as a range. For luck the hero's current value is shown instead of the one from the roots.</summary>
    public void DisplayReiki(int property, int value, int add)
    {
        Write(property, FormatReiki(property, value), FormatAddition(property, add));
        // Both are called "Attack" elsewhere.
        if (property == (int)PropertyType.ATK) m_PropertyName.Write(Language.Get("Root_TotalAttack"));
        else if (property == (int)PropertyType.AtkPercent) m_PropertyName.Write(Language.Get("Root_AttackBonus"));
    }

    static string FormatReiki(int property, int value) => (PropertyType)property switch
    {
        PropertyType.ATK => $"{FormatValue(property, PlayerDatas.Instance.extersion.MINATK)}-{FormatValue(property, PlayerDatas.Instance.extersion.MAXATK)}",
        PropertyType.LuckPer => FormatValue((int)PropertyType.Luck, UIHelper.GetPropertyValue(PropertyType.Luck)),
        _ => FormatValue(property, value),
    };

    [PublicApi] public void DisplayAddLabel(int property, int add) => m_PropertyAdd.Write(FormatAddition(property, add));

    public void SetColor(TextColType kind, bool bright)
    {
        var colour = UIHelper.GetUIColor(kind, bright);
        foreach (var label in (Label?[])[m_PropertyName, m_PropertyValue]) if (label.IfAlive() is { } live) live.Colour = colour;
    }

    void Write(int property, string value, string? add = null)
    {
        m_PropertyName.Write(TipText.GetName(property));
        m_PropertyValue.Write(value);
        if (add is not null) m_PropertyAdd.Write(add);
    }
}

/// <summary>A row with one attribute, either its value alone or the values before and after an upgrade.</summary>
public class PropertyCompareBehaviour : Component
{
    Label m_PropertyName, m_PropertyValue1, m_PropertyValue2, m_PropertyValue;
    Picture m_Arrow;

    public void Display(int property, float value1, float value2)
    {
        if (!Prepare(property, isComparison: true)) return;
        m_PropertyValue1.Write(FormatValue(property, value1));
        m_PropertyValue2.Write(FormatValue(property, value2));
    }

    public void Display(int property, float value)
    {
        if (Prepare(property, isComparison: false)) m_PropertyValue.Write(FormatValue(property, value));
    }

    bool Prepare(int property, bool isComparison)
    {
        m_PropertyValue.SetActive(!isComparison);
        foreach (var part in (Component?[])[m_PropertyValue1, m_PropertyValue2, m_Arrow]) part.SetActive(isComparison);
        m_PropertyName.Write(TipText.GetName(property));
        return PlayerPropertyConfig.Has(property);
    }

    static string FormatValue(int property, float value)
    {
        int percentageFormat = PlayerPropertyConfig.Get(property)!.ISPercentage;
        return UIHelper.ReplaceLargeNum(UIHelper.ReplacePercentage(value, percentageFormat, 1)) + (percentageFormat == 1 ? "%" : "");
    }
}

/// <summary>An attribute that has just been gained. It fades in and slides to its own height.</summary>
public class ActiveAttrCell : Component
{
    Label? nameText, valueText;

    PositionTween? moveTween => Owner.Get<PositionTween>();
    UIAlphaTween? alphaTween => Owner.Get<UIAlphaTween>();

    [PublicApi] public void SetModel(int attrId, int attrValue)
    {
        nameText.Write(TipText.GetName(attrId) + ":");
        valueText.Write("+" + PlayerPropertyConfig.GetValueDescription(attrId, attrValue));
    }

    public void SetEndMovePos(float y)
    {
        if (moveTween.IfAlive() is { } move) (move.from, move.to) = (new(move.from.X, y, 0), new(move.to.X, y, 0));
    }

    protected override void OnEnabled()
    {
        SetEndMovePos(Owner.Get<UIRect>()?.Anchored.Y ?? 0);
        moveTween.IfAlive()?.Play();
        alphaTween.IfAlive()?.Play();
    }
}

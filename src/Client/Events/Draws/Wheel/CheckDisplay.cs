using System.Collections;

namespace Vexal.UI;

/// <summary>The fields of the wheel of fortune. The winning field lights up for a while.</summary>
public class CheckDisplay : Component
{
    [Kept] float FlashingTime = 2;
    WheelFieldView[] m_Places = [];

    public void Display(IReadOnlyList<AngleClass> fields)
    {
        for (int i = 0; i < m_Places.Length; i++)
        {
            m_Places[i].SetActive(i < fields.Count);
            if (i < fields.Count) m_Places[i].Display(fields[i]);
        }
    }

    /// <param name="Index">Counted from 1.</param>
    public IEnumerator ShowSelected(int Index)
    {
        for (int i = 0; i < m_Places.Length; i++) m_Places[i].SetHighlight(i == Index - 1);
        yield return Waits.Seconds(FlashingTime);
        CloseAll();
    }

    public void CloseAll() { foreach (var place in m_Places) place.SetHighlight(false); }
}

/// <summary>One field of the wheel. If it is too narrow for its number, the number is shown outside the rim.</summary>
public class WheelFieldView : Component
{
    const float InnerRadius = 126, OuterRadius = 215, MinDegreesForNumber = 24;

    Picture m_Ground, m_Lit, m_Sign;
    UIRect m_Prize;
    Label m_DiamondCount;

    public void Display(AngleClass field)
    {
        foreach (var part in new[] { m_Ground, m_Lit })
        {
            part.At.LocalAngles = new(0, 0, -field.AngleStart);
            part.Fill = field.Share;
        }
        bool isNarrow = field.AngleEnd - field.AngleStart < MinDegreesForNumber;
        float angle = field.Middle * MathF.PI / 180, radius = isNarrow ? OuterRadius : InnerRadius;
        m_Prize.At.LocalPosition = new(MathF.Sin(angle) * radius, MathF.Cos(angle) * radius, 0);
        m_Sign.SetActive(!isNarrow);
        m_DiamondCount.Text = $"{field.Diamonds}";
    }

    internal void SetHighlight(bool on) => m_Lit.SetActive(on);
}

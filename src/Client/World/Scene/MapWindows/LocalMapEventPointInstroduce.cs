using Vexal.UI;

/// <summary>Details of a hunting ground beside its mark: recommended level and defence, experience and drops.</summary>
public partial class LocalMapEventPointInstroduce : Component
{
    const float ScrollSeconds = 0.5f;

    UIRect m_Dot, m_Line, m_ContainerDetails;
    Label RecommondMinLv, RecommondMaxLv;
    UIRect m_ContainerDrop1, m_ContainerDrop2, m_ContainerDrop3;
    Label DropItem1, DropItem2, DropItem3;

    public UIRect containerDetails => m_ContainerDetails;

    public void Display(int id, Transform target)
    {
        if (MapEventPointConfig.Get(id) is not { } point) return;
        var hero = PlayerDatas.Instance;
        ShowRequirement(RecommondMinLv, point.LowLV, hero.baseData.LV);
        ShowRequirement(RecommondMaxLv, point.Defense, hero.extersion.DEF);
        ShowDrop(m_ContainerDrop1, DropItem1, point.Drop1);
        ShowDrop(m_ContainerDrop2, DropItem2, point.Drop2);
        int exp = NPCConfig.Get(point.NPCID)?.GetExp(hero.baseData.LV) ?? 0;
        ShowDrop(m_ContainerDrop3, DropItem3,
            string.Format(System.Globalization.CultureInfo.InvariantCulture, point.EXP, UIHelper.ReplaceLargeNum(exp)));
        StopRoutines();
        StartRoutine(PlaceBeside(target));

        static void ShowRequirement(Label label, int required, int current) =>
            (label.Text, label.Colour) = ($"{required}", UIHelper.GetUIColor(current < required ? TextColType.Red : TextColType.Green, false));

        static void ShowDrop(UIRect row, Label label, string text)
        {
            row.SetActive(!string.IsNullOrEmpty(text));
            label.Text = text;
        }
    }

    /// <summary>Waits until the map has scrolled to the mark, and then places the details on the side with more space.</summary>
    System.Collections.IEnumerator PlaceBeside(Transform target)
    {
        Show(false);
        yield return Waits.Seconds(ScrollSeconds);
        m_Dot.At.Position = target.Position;
        var dot = m_Dot.At.LocalPosition;
        float side = dot.X >= 0 ? -1 : 1, freeHeight = (Owner.Get<UIRect>()!.Size.Y - m_ContainerDetails.Size.Y) / 2;
        var line = dot + new Vector3(side * (m_Line.Size.X + m_Dot.Size.X) / 2, 0, 0);
        var details = line + new Vector3(side * (m_ContainerDetails.Size.X + m_Line.Size.X) / 2, side * m_ContainerDetails.Size.Y * 0.3f, 0);
        m_Line.At.LocalPosition = line;
        m_ContainerDetails.At.LocalPosition = details with { Y = Math.Clamp(details.Y, -MathF.Max(freeHeight, 0), MathF.Max(freeHeight, 0)) };
        Show(true);
    }

    void Show(bool on) { foreach (var part in (UIRect[])[m_Dot, m_Line, m_ContainerDetails]) part.SetActive(on); }
}

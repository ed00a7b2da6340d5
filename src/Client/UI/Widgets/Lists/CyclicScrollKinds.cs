/// <summary>A list that grows with its elements up to a maximum. It only scrolls if there are more.</summary>
public class DynamicCyclicScroll : CyclicScroll
{
    int m_MaxDynamicElements;

    public override void Init<T>(List<T>? _datas, bool _stepByStep = false)
    {
        if (_datas is not null)
        {
            Enabled = _datas.Count > m_MaxDynamicElements;
            // Half an item more, so that the player sees that the list continues.
            float length = LengthOf(Math.Min(m_MaxDynamicElements, _datas.Count)) + (Enabled ? CellLength / 2 : 0);
            if (IsHorizontal) rectTransform.Width = length; else rectTransform.Height = length;
        }
        base.Init(_datas, _stepByStep);
    }
}

/// <summary>
/// A list whose items may select themselves while they pass the centre. After code has selected an element, this is disabled for some time.
/// </summary>
public class AutoSelectCyclicScroll : CyclicScroll
{
    UIRect? m_CenterSign;
    float forbidTime, allowSelectTime;

    public bool autoSelectable => Clocks.Game > allowSelectTime;

    public override void ReArrange()
    {
        base.ReArrange();
        foreach (var item in infiniteItems)
            if (item is AutoSelectScrollItem selectable) (selectable.autoSelectScroll, selectable.centerSign) = (this, m_CenterSign);
    }

    [PublicApi] public void TrySelectData<T>(T _data)
    {
        if (datas?.IndexOf(_data) is not (>= 0 and var index)) return;
        MoveToCenter(index);
        allowSelectTime = Clocks.Game + forbidTime;
    }
}

public abstract class AutoSelectScrollItem : ScrollItem
{
    public AutoSelectCyclicScroll? autoSelectScroll { get; internal set; }
    public UIRect? centerSign { get; internal set; }
}

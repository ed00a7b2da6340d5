/// <summary>As long as its elements need, up to a number of them; only with more does it scroll.</summary>
public class DynamicCyclicScroll : CyclicScroll
{
    int m_MaxDynamicElements;

    public override void Init<T>(List<T>? _datas, bool _stepByStep = false)
    {
        if (_datas is not null)
        {
            Enabled = _datas.Count > m_MaxDynamicElements;
            // Half an item more tells that the list goes on.
            float length = LengthOf(Math.Min(m_MaxDynamicElements, _datas.Count)) + (Enabled ? Cell / 2 : 0);
            if (Lies) rectTransform.Width = length; else rectTransform.Height = length;
        }
        base.Init(_datas, _stepByStep);
    }
}

/// <summary>Its items may choose themselves as they pass the middle, except for a while after code chose one.</summary>
public class AutoSelectCyclicScroll : CyclicScroll
{
    Box? m_CenterSign;
    float forbidTime, allowSelectTime;

    public bool autoSelectable => Clocks.Game > allowSelectTime;

    public override void ReArrange()
    {
        base.ReArrange();
        foreach (var item in infiniteItems)
            if (item is AutoSelectScrollItem own) (own.autoSelectScroll, own.centerSign) = (this, m_CenterSign);
    }

    [Spare] public void TrySelectData<T>(T _data)
    {
        if (datas?.IndexOf(_data) is not (>= 0 and var index)) return;
        MoveToCenter(index);
        allowSelectTime = Clocks.Game + forbidTime;
    }
}

public abstract class AutoSelectScrollItem : ScrollItem
{
    public AutoSelectCyclicScroll? autoSelectScroll { get; internal set; }
    public Box? centerSign { get; internal set; }
}

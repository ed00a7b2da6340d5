/// <summary>Guide lines for editing a window's layout. This class only stores and changes them; an editor would draw them.</summary>
[PublicApi] public class Datumline : Component
{
    public enum HorizonOrVertical { Horizontal, Vertical }

    public class DatumlineData
    {
        public Vector3 from { get; set; }
        public Vector3 to { get; set; }
        public HorizonOrVertical type { get; set; }
        public Tint color { get; set; } = Tint.White;
    }

    readonly List<DatumlineData> horizonlines = [], verticallins = [];

    public List<DatumlineData> datumlines { get; set; } = [];
    /// <summary>Index of the selected line; negative for none.</summary>
    public int SelectDatumline { get; private set; }
    public UIRect rectTransform => Owner.GetOrAdd<UIRect>();

    protected override void OnEnabled() { if (datumlines.Count == 0) Add(); }

    public void Add() => Add(CreateVertical(0, Tint.White));

    public DatumlineData Add(DatumlineData line)
    {
        var copy = new DatumlineData { type = line.type, from = line.from, to = line.to, color = line.color };
        datumlines.Add(copy);
        return copy;
    }

    /// <summary>Turns a vertical line into a horizontal one at the same distance from the centre, and vice versa.</summary>
    [PublicApi] public void ChangeVector(int index)
    {
        var line = datumlines[index];
        datumlines[index] = line.type == HorizonOrVertical.Vertical ? CreateHorizontal(line.from.X, line.color)
            : CreateVertical(line.from.Y, line.color);
    }

    DatumlineData CreateVertical(float x, Tint color) => new()
    {
        type = HorizonOrVertical.Vertical, from = new(x, rectTransform.Height / 2, 0), to = new(x, -rectTransform.Height / 2, 0), color = color,
    };
    DatumlineData CreateHorizontal(float y, Tint color) => new()
    {
        type = HorizonOrVertical.Horizontal, from = new(-rectTransform.Width / 2, y, 0), to = new(rectTransform.Width / 2, y, 0), color = color,
    };

    /// <summary>Removes a line, but never the last one.</summary>
    [PublicApi] public void Remove(int index) { if (datumlines.Count > 1) datumlines.RemoveAt(index); }
    [PublicApi] public void SetSelect(int index) { if (index < datumlines.Count) SelectDatumline = index; }

    /// <summary>Sorted from left to right, or from bottom to top.</summary>
    [PublicApi] public List<DatumlineData> GetLines(HorizonOrVertical type)
    {
        var lines = type == HorizonOrVertical.Horizontal ? horizonlines : verticallins;
        lines.Clear();
        lines.AddRange(datumlines.FindAll(line => line.type == type));
        lines.Sort(Compare);
        return lines;
    }

    public int Compare(DatumlineData x, DatumlineData y) =>
        x.type == HorizonOrVertical.Vertical ? x.from.X.CompareTo(y.from.X) : x.from.Y.CompareTo(y.from.Y);

    float Scale => At.Parent?.World.M11 is > 0 and var scale ? scale : 1;
    [PublicApi] public Vector3 ToWorldValue(Vector3 value) => value * Scale;
    [PublicApi] public float ToScenceValue(float value) => value / Scale;
}

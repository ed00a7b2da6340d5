/// <summary>A component whose layout gives names to some of its widgets, so that scripts can find them.</summary>
public abstract class WidgetBehavior : Component
{
    [Serializable]
    public class Widget
    {
        public string name;
        public TreeObject? obj;
    }

    protected Widget[]? widgets;
    protected Dictionary<string, TreeObject?> dicWidgts = [];

    public void InitWidgts()
    {
        dicWidgts = [];
        foreach (var widget in widgets ?? [])
            if (!dicWidgts.TryAdd(widget.name, widget.obj)) DebugEx.LogErrorFormat("有重复的控件名称：{0}", widget.name);
    }

    public Component? GetWidgt(Type type, string name)
    {
        if (dicWidgts.TryGetValue(name, out var found) && found.IfAlive() is { } widget) return widget.Get(type);
        DebugEx.LogErrorFormat("找不到控件：{0}", name);
        return null;
    }

    public T? GetWidgt<T>(string name) where T : Component => GetWidgt(typeof(T), name) as T;
}

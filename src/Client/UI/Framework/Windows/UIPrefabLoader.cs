/// <summary>Creates a shared widget, such as a window frame, inside its own object.</summary>
public class UIPrefabLoader : Component
{
    protected string m_PrefabName = "";
    protected TreeObject? instance;

    public virtual string prefabName => m_PrefabName;

    protected override void OnCreated() => Create();

    public virtual void Create()
    {
        if (instance != null || string.IsNullOrEmpty(prefabName)) return;
        if ((instance = Owner.Find(prefabName)) is not null) return;
        instance = UIUtility.CreateWidget(prefabName, prefabName);
        instance.IfAlive()?.At.SetParentEx(At, Vector3.Zero, Quaternion.Identity, Vector3.One);
    }

    public void Reload()
    {
        instance = null;
        // Destroyed objects stay until the end of the frame. Without a name they can't be found any more.
        foreach (var child in At.ChildList) { child.Owner.Name = ""; child.Owner.Destroy(); }
        Create();
    }

    protected void SetTitle(string key)
    {
        if (!string.IsNullOrEmpty(key) && Owner.FindBelow<Label>(true) is { } title) title.Text = Language.Get(key);
    }
}

namespace Vexal.UI
{
    [PublicApi] public class SecondFrameLoader : UIPrefabLoader
    {
        string m_TitleKey = "";

        public override void Create()
        {
            base.Create();
            SetTitle(m_TitleKey);
        }
    }

    public enum FrameSize { Free, XLarge, Large, Medium, Small }

    /// <summary>Creates the frame of a second-level window with a title and a close button, in one of its sizes.</summary>
    [PublicApi] public class SecondFrameLoader2 : UIPrefabLoader
    {
        FrameSize frameSize;
        Vector2 size;
        string m_TitleKey = "";

        public override string prefabName => "SecondFrame";

        public override void Create()
        {
            base.Create();
            if (instance.IfAlive()?.Get<UIRect>() is { } box) box.SizeDelta = frameSize switch
            {
                FrameSize.XLarge => new(1000, 650),
                FrameSize.Large => new(800, 650),
                FrameSize.Medium => new(650, 650),
                FrameSize.Small => new(550, 650),
                _ => size,
            };
            Owner.FindBelow<ButtonEx>(true).AddListener(() =>
            {
                DebugEx.Log("关闭窗口");
                Owner.FindAbove<Window>(true)?.Close();
            });
            SetTitle(m_TitleKey);
        }
    }
}

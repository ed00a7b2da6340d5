/// <summary>The sprites of all animated emoticons.</summary>
public class UIFrameMgr
{
    static UIFrameMgr? inst;
    readonly Dictionary<string, List<Sprite>> faceDic = [];

    public static UIFrameMgr Inst => inst ??= new();

    UIFrameMgr()
    {
        foreach (var face in FaceConfig.GetValues())
            for (int i = 1; i <= face.frameCnt; i++)
            {
                if (UILoader.LoadSprite(face.folder, $"{face.name}_{i}") is not { } frame) continue;
                if (!faceDic.TryGetValue(face.name, out var frames)) faceDic[face.name] = frames = [];
                frames.Add(frame);
            }
    }

    public List<Sprite>? GetDynamicFace(string face) => faceDic.GetValueOrDefault(face);
    public bool ContainsFace(string face) => faceDic.ContainsKey(face);
    public Dictionary<string, List<Sprite>> GetAllFace() => faceDic;
}

/// <summary>Plays an animated emoticon on the image of the same object.</summary>
public class UIFrame : Component
{
    const float DefaultInterval = 0.1f;

    string frameKey = "";
    List<Sprite>? sprites;
    int index;
    bool run;
    Picture? m_Image;
    float m_Interval = DefaultInterval;

    protected override void OnCreated() => m_Image = m_Image.IfAlive() ?? Get<Picture>();
    protected override void OnEnabled() => Run();

    protected override void OnDisabled()
    {
        run = false;
        TimeMgr.Instance.UnRegister(m_Image);
    }

    /// <summary>Shows a sprite or an animation, depending on what the key belongs to.</summary>
    public static void Show(Picture picture, string key)
    {
        bool moves = UIFrameMgr.Inst.ContainsFace(key);
        if (moves) picture.Owner.GetOrAdd<UIFrame>().ResetFrame(key); else picture.SetSprite(key);
        if (picture.Get<UIFrame>() is { } frames) frames.Enabled = moves;
    }

    public void ResetFrame(string face)
    {
        TimeMgr.Instance.UnRegister(m_Image);
        frameKey = face;
        Run();
    }

    public void Run()
    {
        if (m_Image.IfAlive() is not { } image || frameKey == "" || !Owner.IsActiveInTree) return;
        sprites = UIFrameMgr.Inst.GetDynamicFace(frameKey);
        if (sprites is not { Count: > 0 })
        {
            DebugEx.LogErrorFormat("没有{0}对应的帧动画", frameKey);
            Enabled = false;
            return;
        }
        (run, image.Override, index) = (true, sprites[0], 1);
        m_Interval = FaceConfig.Get(frameKey) is { speed: > 0 } face ? 1f / face.speed : DefaultInterval;
        TimeMgr.Instance.Register(image, OnSpriteAnim, m_Interval);
    }

    public void OnSpriteAnim(Component _)
    {
        if (!run || sprites is null || m_Image.IfAlive() is not { } image) return;
        if (index >= sprites.Count) index = 0;
        image.Override = sprites[index++];
    }
}

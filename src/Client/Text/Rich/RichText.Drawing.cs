public partial class RichText
{
    /// <summary>A line of the text: its first vertex, the height of its baseline, and the space above and below the baseline.</summary>
    readonly record struct Row(int First, float Base, float Ascent, float Descent);

    readonly List<Row> rows = [];

    /// <summary>Creates a child object for each image of the text. Unused ones are hidden and reused later.</summary>
    void GenerateImg()
    {
        // A copied text may already have child objects for images, although its list is still empty.
        if (m_ImgList.Count == 0 && At.Count == 0) return;
        m_ImgPool.Clear();
        foreach (var child in At.ChildList) if (child.Owner.Get<Picture>() is { } image) m_ImgPool.Add(image);
        for (int i = 0; i < m_ImgList.Count; i++)
        {
            if (i == m_ImgPool.Count) m_ImgPool.Add(CreateImg());
            Show(m_ImgPool[i], m_ImgList[i]);
        }
        for (int i = m_ImgList.Count; i < m_ImgPool.Count; i++) m_ImgPool[i].SetActive(false);
    }

    Picture CreateImg()
    {
        var made = new TreeObject("Image", At) { Layer = Owner.Layer };
        made.Add<UIRect>();
        return made.Add<Picture>(static image => image.TakesHits = false);
    }

    static void Show(Picture image, ImgInfo info)
    {
        (image.Sprite, image.Override) = (info.sprite, null);
        // If there is no such image, its space stays empty.
        image.Enabled = info.IsFace || info.sprite is not null;
        image.Rect.SizeDelta = new(info.width, info.height);
        image.SetActive(true);
        if (info.IsFace)
        {
            var frame = image.Owner.GetOrAdd<UIFrame>();
            frame.Enabled = true;
            frame.ResetFrame(info.spriteName);
        }
        else if (image.Get<UIFrame>() is { } idle) idle.Enabled = false;
    }

    protected override void OnLine(int firstVertex, float baseLine, float ascent, float descent) =>
        rows.Add(new(firstVertex, baseLine, ascent, descent));

    public override void BuildMesh(MeshBuilder mesh)
    {
        rows.Clear();
        base.BuildMesh(mesh);
        CalcBounds(mesh);
        for (int i = 0; i < m_ImgList.Count && i < m_ImgPool.Count; i++)
        {
            // If the character was cut off, its image has no position.
            bool fits = m_ImgList[i].end < mesh.Count;
            m_ImgPool[i].SetActive(fits);
            if (!fits) continue;
            var corner = mesh.Vertices[m_ImgList[i].end].Position;
            var size = m_ImgPool[i].Rect.SizeDelta;
            m_ImgPool[i].At.LocalPosition = new(corner.X + size.X / 2, corner.Y + size.Y / 2 - m_ImgDeltay, 0);
        }
    }

    /// <summary>Calculates the clickable areas of the links, and their underlines.</summary>
    void CalcBounds(MeshBuilder mesh)
    {
        unline.IfAlive()?.ClearVert();
        foreach (var link in m_HrefList)
        {
            link.boxs.Clear();
            if (m_unline) for (int row = 0; row < rows.Count; row++) AddLinkArea(link, row, mesh);
        }
    }

    void AddLinkArea(HrefInfo link, int row, MeshBuilder mesh)
    {
        int first = Math.Max(link.start, rows[row].First), end = Math.Min(link.end + 1, row + 1 < rows.Count ? rows[row + 1].First : mesh.Count);
        if (first >= end) return;
        var (left, right) = (float.MaxValue, float.MinValue);
        for (int i = first; i < end; i++) (left, right) = (Math.Min(left, mesh.Vertices[i].Position.X), Math.Max(right, mesh.Vertices[i].Position.X));
        var (_, line, ascent, descent) = rows[row];
        link.boxs.Add(new(left, line - descent, right - left, ascent + descent));
        if (!link.unline) return;
        unline = unline.IfAlive() ?? Owner.FindBelow<TextUnline>(true) ?? CreateUnline();
        // In a small window a thinner line would lie between two rows of pixels and be invisible.
        float height = Math.Max(m_unlineHeight, 1.001f / ScreenSpace.ScaleFactor);
        unline.SetUIVertex(new(left, line - descent / 2, 0), new(right, line - descent / 2, 0), -m_unlineDeltay, height, link.unlineColor);
    }

    TextUnline CreateUnline()
    {
        var made = new TreeObject("TextUnline", At) { Layer = Owner.Layer };
        made.Add<UIRect>(box => { box.Pivot = Rect.Pivot; box.Stretch(); });
        return made.Add<TextUnline>(static line => line.TakesHits = false);
    }
}

/// <summary>Draws the underlines of the links in a text.</summary>
public class TextUnline : Drawable
{
    readonly List<UiVertex> vertlist = [];

    public void ClearVert()
    {
        if (vertlist.Count == 0) return;
        vertlist.Clear();
        InvalidateMesh();
    }

    /// <summary>Adds a horizontal bar between two points, moved up by <c>delta</c>.</summary>
    public void SetUIVertex(Vector3 start, Vector3 end, float delta, float height, Tint color)
    {
        float low = start.Y + delta, high = low + height;
        foreach (var corner in new Vector3[] { new(start.X, low, 0), new(end.X, low, 0), new(start.X, high, 0), new(end.X, high, 0) })
            vertlist.Add(new(corner, color, default));
        InvalidateMesh();
    }

    public override void BuildMesh(MeshBuilder mesh)
    {
        foreach (var vertex in vertlist) mesh.Add(vertex);
        for (int i = 0; i < vertlist.Count; i += 4)
        {
            mesh.AddTriangle(i, i + 1, i + 2);
            mesh.AddTriangle(i + 1, i + 3, i + 2);
        }
    }
}

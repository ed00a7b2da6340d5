/// <summary>Draws lines in the world for debugging. Each lasts one frame.</summary>
public static class DrawUtility
{
    const float Thickness = 0.03f;

    public static void DrawTriangle(Vector3 p1, Vector3 p2, Vector3 p3, Tint color)
    {
        DrawLine(p1, p2, color);
        DrawLine(p2, p3, color);
        DrawLine(p3, p1, color);
    }

    static void DrawLine(Vector3 from, Vector3 to, Tint color)
    {
        if (from == to || ModelAsset.Find("Edge") is not { } edge) return;
        var line = edge.Template.Copy();
        line.At.Position = from;
        line.At.LookAt(to);
        line.At.Scale = new(Thickness, Thickness, Vector3.Distance(from, to));
        foreach (var part in line.FindAllBelow<ModelRenderer>()) (part.Tint, part.CastsShadow) = (color, false);
        line.Destroy();
    }

    /// <summary>Does nothing: circles aren't supported.</summary>
    public static void DrawCircle(Quaternion rotation, Vector3 center, float radius, Tint color, float duration = 0, bool depthTest = true) { }
    public static void DrawCircleX(Vector3 center, float radius, Tint color, float duration = 0, bool depthTest = true) =>
        DrawCircle(Angle.ToRotation(new(0, 0, 90)), center, radius, color, duration, depthTest);
    public static void DrawCircleY(Vector3 center, float radius, Tint color, float duration = 0, bool depthTest = true) =>
        DrawCircle(Quaternion.Identity, center, radius, color, duration, depthTest);
    public static void DrawCircleZ(Vector3 center, float radius, Tint color, float duration = 0, bool depthTest = true) =>
        DrawCircle(Angle.ToRotation(new(90, 0, 0)), center, radius, color, duration, depthTest);

    [PublicApi] public static void DrawBall(Vector3 center, float radius, Tint color, float duration = 0, bool depthTest = true)
    {
        DrawCircleX(center, radius, color, duration, depthTest);
        DrawCircleY(center, radius, color, duration, depthTest);
        DrawCircleZ(center, radius, color, duration, depthTest);
    }
}

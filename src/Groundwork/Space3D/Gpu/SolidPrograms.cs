using Silk.NET.OpenGL;

namespace Groundwork;

/// <summary>
/// How a model is drawn. Ghost is only the glowing outline of a character. Behind is the part of a character that other objects hide.
/// </summary>
enum ShaderKind { Scenery, Figure, Water, Backdrop, Ghost, Behind }

/// <summary>
/// The shader programs for models. There is a separate program for each combination of features, so that unused features cost nothing. That
/// matters without a graphics card.
/// </summary>
sealed class SolidPrograms(GL gl, GpuView view)
{
    readonly Dictionary<(ShaderKind Paint, bool Picture, bool Lamps), GpuProgram> programs = [];
    /// <summary>Programs that already have the values of the current camera.</summary>
    readonly HashSet<GpuProgram> updatedPrograms = [];

    internal void BeginView() => updatedPrograms.Clear();

    internal GpuProgram Use(ShaderKind paint, bool picture)
    {
        bool plain = paint is not (ShaderKind.Scenery or ShaderKind.Figure);
        var needs = (paint, picture && !plain, view.HasLamps && !plain);
        if (!programs.TryGetValue(needs, out var program)) programs[needs] = program = CreateProgram(needs);
        program.Use();
        if (updatedPrograms.Add(program)) view.SetUniforms(program);
        return program;
    }

    GpuProgram CreateProgram((ShaderKind Paint, bool Picture, bool Lamps) needs)
    {
        var words = new List<string>();
        if (needs.Paint == ShaderKind.Figure) words.Add("FIGURE");
        if (needs.Paint == ShaderKind.Behind) words.Add("BEHIND");
        if (needs.Picture) words.Add("PICTURE");
        if (needs.Lamps) words.Add("LAMPS");
        return new(gl, $"{needs}", needs.Paint is ShaderKind.Figure or ShaderKind.Ghost or ShaderKind.Behind ? Shaders.FigureVertex
            : Shaders.SceneryVertex, needs.Paint switch
        {
            ShaderKind.Water => Shaders.WaterFragment,
            ShaderKind.Backdrop => Shaders.BackdropFragment,
            ShaderKind.Ghost => Shaders.GhostFragment,
            ShaderKind.Behind => Shaders.BehindFragment,
            _ => Shaders.SolidFragment,
        }, [.. words]);
    }
}

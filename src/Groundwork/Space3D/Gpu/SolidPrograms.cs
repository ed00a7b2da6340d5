using Silk.NET.OpenGL;

namespace Groundwork;

/// <summary>
/// How a model is drawn. Ghost is only the glowing outline of a character. Behind is the part of a character that other objects hide.
/// </summary>
enum Paint { Scenery, Figure, Water, Backdrop, Ghost, Behind }

/// <summary>
/// The shader programs for models. There is a separate program for each combination of features, so that unused features cost nothing. That
/// matters without a graphics card.
/// </summary>
sealed class SolidPrograms(GL gl, GpuView view)
{
    readonly Dictionary<(Paint Paint, bool Picture, bool Lamps), GpuProgram> programs = [];
    /// <summary>Programs that already have the values of the current camera.</summary>
    readonly HashSet<GpuProgram> updatedPrograms = [];

    internal void BeginView() => updatedPrograms.Clear();

    internal GpuProgram Use(Paint paint, bool picture)
    {
        bool plain = paint is not (Paint.Scenery or Paint.Figure);
        var needs = (paint, picture && !plain, view.HasLamps && !plain);
        if (!programs.TryGetValue(needs, out var program)) programs[needs] = program = CreateProgram(needs);
        program.Use();
        if (updatedPrograms.Add(program)) view.SetUniforms(program);
        return program;
    }

    GpuProgram CreateProgram((Paint Paint, bool Picture, bool Lamps) needs)
    {
        var words = new List<string>();
        if (needs.Paint == Paint.Figure) words.Add("FIGURE");
        if (needs.Paint == Paint.Behind) words.Add("BEHIND");
        if (needs.Picture) words.Add("PICTURE");
        if (needs.Lamps) words.Add("LAMPS");
        return new(gl, $"{needs}", needs.Paint is Paint.Figure or Paint.Ghost or Paint.Behind ? Shaders.FigureVertex
            : Shaders.SceneryVertex, needs.Paint switch
        {
            Paint.Water => Shaders.WaterFragment,
            Paint.Backdrop => Shaders.BackdropFragment,
            Paint.Ghost => Shaders.GhostFragment,
            Paint.Behind => Shaders.BehindFragment,
            _ => Shaders.SolidFragment,
        }, [.. words]);
    }
}

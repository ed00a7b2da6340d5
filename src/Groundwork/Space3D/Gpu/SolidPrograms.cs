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

    internal GpuProgram Use(ShaderKind kind, bool picture)
    {
        bool plain = kind is not (ShaderKind.Scenery or ShaderKind.Figure);
        var features = (kind, picture && !plain, view.HasLamps && !plain);
        if (!programs.TryGetValue(features, out var program)) programs[features] = program = CreateProgram(features);
        program.Use();
        if (updatedPrograms.Add(program)) view.SetUniforms(program);
        return program;
    }

    GpuProgram CreateProgram((ShaderKind Paint, bool Picture, bool Lamps) features)
    {
        var symbols = new List<string>();
        if (features.Paint == ShaderKind.Figure) symbols.Add("FIGURE");
        if (features.Paint == ShaderKind.Behind) symbols.Add("BEHIND");
        if (features.Picture) symbols.Add("PICTURE");
        if (features.Lamps) symbols.Add("LAMPS");
        return new(gl, $"{features}", features.Paint is ShaderKind.Figure or ShaderKind.Ghost or ShaderKind.Behind ? Shaders.FigureVertex
            : Shaders.SceneryVertex, features.Paint switch
        {
            ShaderKind.Water => Shaders.WaterFragment,
            ShaderKind.Backdrop => Shaders.BackdropFragment,
            ShaderKind.Ghost => Shaders.GhostFragment,
            ShaderKind.Behind => Shaders.BehindFragment,
            _ => Shaders.SolidFragment,
        }, [.. symbols]);
    }
}

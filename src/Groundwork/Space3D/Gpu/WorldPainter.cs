using System.Runtime.InteropServices;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Groundwork;

/// <summary>Draws the world for all cameras with OpenGL. Sets all state that it needs, because the interface is drawn in the same context.</summary>
sealed unsafe class WorldPainter
{
    /// <summary>Samples per pixel.</summary>
    const int SamplesPerPixel = 4;
    /// <summary>In the stencil buffer: a character is visible here through the scenery and giants. The lower bits count shadows.</summary>
    const int HiddenMark = 0x80;
    static readonly EnableCap[] disabledCapabilities =
        [EnableCap.ScissorTest, EnableCap.StencilTest, EnableCap.Blend, EnableCap.FramebufferSrgb, EnableCap.SampleAlphaToCoverage];
    readonly GL gl;
    readonly GRContext skia;
    readonly GpuView view = new();
    readonly SolidPrograms modelPrograms;
    readonly GpuProgram shadows, sky, sparks, edges;
    readonly GpuRecords instanceData, particleData;
    readonly GpuTextures textures;
    readonly InstanceLists lists;
    readonly List<Vector4> records = [];
    readonly uint emptyVertexArray;
    readonly bool byProcessor;
    readonly GpuStage modelCanvas;
    GpuCanvas? window, smoothedWindow;

    /// <summary>Number of draw calls for models in the last frame.</summary>
    internal int DrawCalls { get; private set; }

    /// <param name="isSoftwareRenderer">True without a graphics card, when every pixel costs a lot of time.</param>
    internal WorldPainter(GL gl, GRContext skia, bool isSoftwareRenderer)
    {
        (this.gl, this.skia, this.byProcessor) = (gl, skia, isSoftwareRenderer);
        lists = new() { CoarseMeshBelowPixels = isSoftwareRenderer && !DrawSettings.HighQuality ? 400 : 150 };
        modelCanvas = new(gl, SamplesPerPixel);
        modelPrograms = new(gl, view);
        shadows = new(gl, "shadows", Shaders.ShadowVertex, Shaders.ShadowFragment, "STIFF");
        sky = new(gl, "sky", Shaders.SkyVertex, Shaders.SkyFragment);
        sparks = new(gl, "sparks", Shaders.SparkVertex, Shaders.SparkFragment);
        edges = new(gl, "edges", Shaders.EdgeVertex, Shaders.EdgeFragment);
        instanceData = new(gl);
        particleData = new(gl);
        textures = new(gl, isSoftwareRenderer);
        emptyVertexArray = gl.GenVertexArray();
    }

    /// <summary>Draws the views of all cameras in order. Afterwards the window's framebuffer is bound.</summary>
    internal void Draw()
    {
        DeleteUnused();
        DrawCalls = 0;
        Reset();
        bool hasImage = false;
        foreach (var camera in Camera.InOrder())
        {
            if (camera.SeesInterface) continue;
            var target = camera.Target is { } texture ? GetTarget(texture) : null;
            if (target is null) GetWindowCanvas().Begin(); else modelCanvas.Begin(target);
            // The first camera of the window always clears the image, whatever its settings are.
            Tint? ground = camera.Clears == ClearMode.All ? camera.Background : target is null && !hasImage ? Tint.Black : null;
            Clear(ground, camera.Clears != ClearMode.Nothing);
            hasImage |= target is null;
            Draw(camera);
            if (target is not null) modelCanvas.CopyTo(target);
            if (camera.Target is { } shown && !shown.VisibleObjects.SequenceEqual(lists.Names)) shown.VisibleObjects = [.. lists.Names];
        }
        if (hasImage) (smoothedWindow is null ? window! : SmoothEdges(window!, smoothedWindow)).CopyTo(0, ScreenSpace.Width, ScreenSpace.Height);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.Viewport(0, 0, (uint)ScreenSpace.Width, (uint)ScreenSpace.Height);
        gl.Scissor(0, 0, (uint)ScreenSpace.Width, (uint)ScreenSpace.Height);
        if (!hasImage) Clear(Tint.Black, true);
        gl.BindVertexArray(0);
    }

    /// <summary>Smooths the edges of the image.</summary>
    GpuCanvas SmoothEdges(GpuCanvas original, GpuCanvas into)
    {
        into.Begin();
        edges.Use();
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, original.Texture);
        edges.Set("drawn", 0);
        gl.Disable(EnableCap.DepthTest);
        DrawFullScreen();
        gl.Enable(EnableCap.DepthTest);
        return into;
    }

    /// <summary>Draws a single triangle that covers the whole image.</summary>
    void DrawFullScreen()
    {
        gl.BindVertexArray(emptyVertexArray);
        gl.Disable(EnableCap.CullFace);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        gl.Enable(EnableCap.CullFace);
    }

    /// <summary>
    /// The buffer for the world. Without a graphics card it has a lower resolution and is scaled up; the interface above it stays sharp.
    /// </summary>
    GpuCanvas GetWindowCanvas()
    {
        var (resolution, samples) = byProcessor && !DrawSettings.HighQuality ? (.7f, 0) : (1, SamplesPerPixel);
        int width = (int)(ScreenSpace.Width * resolution), height = (int)(ScreenSpace.Height * resolution);
        if (window is not null && (window.Width, window.Height) == (width, height)) return window;
        window?.Delete();
        smoothedWindow?.Delete();
        smoothedWindow = samples == 0 ? new(gl, width, height, 0) : null;
        return window = new(gl, width, height, samples);
    }

    void Reset()
    {
        foreach (var state in disabledCapabilities) gl.Disable(state);
        gl.Enable(EnableCap.Multisample);
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.DepthMask(true);
        gl.ColorMask(true, true, true, true);
        gl.StencilMask(0xFF);
        gl.Enable(EnableCap.CullFace);
        gl.CullFace(TriangleFace.Back);
        // The engine's axes (x right, y up, z forward) reverse the winding order of triangles.
        gl.FrontFace(FrontFaceDirection.CW);
        gl.PolygonMode(TriangleFace.FrontAndBack, PolygonMode.Fill);
        for (uint unit = 0; unit < 4; unit++) gl.BindSampler(unit, 0);
    }

    void Clear(Tint? colour, bool depth)
    {
        if (colour is { } tint) gl.ClearColor(tint.R * tint.A, tint.G * tint.A, tint.B * tint.A, tint.A);
        var buffers = (colour is null ? 0 : ClearBufferMask.ColorBufferBit) | (depth
            ? ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit : 0);
        if (buffers == 0) return;
        gl.Enable(EnableCap.ScissorTest);
        gl.Clear(buffers);
        gl.Disable(EnableCap.ScissorTest);
    }

    void Draw(Camera camera)
    {
        lists.Fill(camera);
        view.Fill(camera, lists.Lighting);
        modelPrograms.BeginView();
        records.Clear();
        foreach (var list in lists.Lists) records.AddRange(list.Data);
        instanceData.Fill(CollectionsMarshal.AsSpan(records));
        instanceData.Bind(1);
        // Characters are drawn first, because they cover much of the scenery, which then needn't be drawn there.
        DrawFigures(Pass.Solid);
        MarkVisible(HiddenMark);
        DrawFigures(Pass.Solid, giants: true);
        DrawScenery(water: false);
        if (camera.Clears == ClearMode.All && lists.Lighting != SceneLighting.Studio) DrawSky();

        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        gl.DepthMask(false);
        DrawShadows();
        DrawScenery(water: true);
        DrawHidden();
        DrawFigures(Pass.SeeThrough);
        DrawFigures(Pass.Glow);
        DrawParticles();
        gl.DepthMask(true);
        gl.Disable(EnableCap.Blend);
    }

    void DrawScenery(bool water)
    {
        foreach (var piece in lists.Scenery)
        {
            if (piece.Kind == SceneryKind.Water != water) continue;
            var kind = piece.Kind switch { SceneryKind.Water => ShaderKind.Water, SceneryKind.Backdrop => ShaderKind.Backdrop,
                _ => ShaderKind.Scenery };
            var program = modelPrograms.Use(kind, piece.Texture is not null);
            textures.Bind(0, piece.Texture);
            program.Set("standing", piece.At.World);
            var mesh = GetMesh(piece.Mesh);
            gl.BindVertexArray(mesh.VertexArray);
            gl.DrawElements(PrimitiveType.Triangles, mesh.Count, DrawElementsType.UnsignedInt, null);
            DrawCalls++;
        }
    }

    GpuMesh GetMesh(SolidMesh mesh)
    {
        if (mesh.Uploaded is GpuMesh known) return known;
        var made = new GpuMesh(gl, mesh);
        mesh.Uploaded = made;
        return made;
    }

    void DrawFigures(Pass pass, bool giants = false)
    {
        int first = 0;
        foreach (var list in lists.Lists)
        {
            if (list.Pass == pass && list.IsGiant == giants)
            {
                var program = modelPrograms.Use(pass == Pass.Glow ? ShaderKind.Ghost : ShaderKind.Figure, list.Texture is not null);
                textures.Bind(0, list.Texture);
                // For a transparent character the nearest surface is first written to the depth buffer only, so that its inner parts don't show.
                if (pass == Pass.SeeThrough)
                {
                    gl.ColorMask(false, false, false, false);
                    gl.DepthMask(true);
                    DrawInstances(program, list, first);
                    gl.ColorMask(true, true, true, true);
                    gl.DepthMask(false);
                }
                DrawInstances(program, list, first);
            }
            first += list.Count * list.Stride;
        }
    }

    /// <summary>Draws the shadow of each character on the ground. The stencil buffer prevents overlapping parts from being darkened twice.</summary>
    void DrawShadows()
    {
        gl.Enable(EnableCap.StencilTest);
        gl.StencilFunc(StencilFunction.Equal, 0, HiddenMark - 1);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Incr);
        gl.Disable(EnableCap.CullFace);
        shadows.Use();
        view.SetUniforms(shadows);
        int first = 0;
        foreach (var list in lists.Lists)
        {
            if (list.CastsShadow) DrawInstances(shadows, list, first, list.Mesh.CoarseVersion);
            first += list.Count * list.Stride;
        }
        gl.Enable(EnableCap.CullFace);
        gl.Disable(EnableCap.StencilTest);
    }

    bool ShowsHidden
    {
        get
        {
            if (!DrawSettings.ShowsFiguresBehindWalls) return false;
            foreach (var list in lists.Lists) if (list.OccludedTint.A > 0) return true;
            return false;
        }
    }

    /// <summary>Sets the stencil buffer where characters that show through the scenery and giants are visible now.</summary>
    void MarkVisible(int mark)
    {
        if (!ShowsHidden) return;
        gl.Enable(EnableCap.StencilTest);
        gl.StencilMask(HiddenMark);
        gl.StencilFunc(StencilFunction.Always, mark, HiddenMark);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Replace);
        gl.ColorMask(false, false, false, false);
        DrawMarked(ShaderKind.Figure);
        gl.ColorMask(true, true, true, true);
        gl.StencilMask(0xFF);
        gl.Disable(EnableCap.StencilTest);
    }

    /// <summary>
    /// Draws characters that are visible through the scenery and giants. They were marked before these were drawn, where no other character covers
    /// them: through others they would look like paint. Where they are still visible, they need no second picture. Each hidden pixel is drawn once.
    /// </summary>
    void DrawHidden()
    {
        if (!ShowsHidden) return;
        MarkVisible(0);
        gl.Enable(EnableCap.StencilTest);
        gl.StencilFunc(StencilFunction.Equal, HiddenMark, HiddenMark);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Zero);
        gl.DepthFunc(DepthFunction.Greater);
        DrawMarked(ShaderKind.Behind);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.Disable(EnableCap.StencilTest);
    }

    void DrawMarked(ShaderKind kind)
    {
        int first = 0;
        foreach (var list in lists.Lists)
        {
            if (list.OccludedTint.A > 0)
            {
                var program = modelPrograms.Use(kind, false);
                var colour = list.OccludedTint;
                if (kind == ShaderKind.Behind) program.Set("behind", new Vector4(colour.R, colour.G, colour.B, colour.A));
                DrawInstances(program, list, first);
            }
            first += list.Count * list.Stride;
        }
    }

    void DrawInstances(GpuProgram program, InstanceList list, int first, SolidMesh? otherMesh = null)
    {
        var mesh = GetMesh(otherMesh ?? list.Mesh);
        program.Set("first", first);
        program.Set("stride", list.Stride);
        program.Set("slots", list.Slots);
        gl.BindVertexArray(mesh.VertexArray);
        gl.DrawElementsInstanced(PrimitiveType.Triangles, mesh.Count, DrawElementsType.UnsignedInt, null, (uint)list.Count);
        DrawCalls++;
    }

    void DrawSky()
    {
        sky.Use();
        view.SetUniforms(sky);
        var (camera, size) = (view.Camera, view.Camera.PixelSize);
        float up = MathF.Tan(camera.FieldOfView * MathF.PI / 360);
        sky.Set("ahead", camera.At.Forward);
        sky.Set("aside", camera.At.Right * up * size.X / Math.Max(size.Y, 1));
        sky.Set("above", camera.At.Up * up);
        DrawFullScreen();
    }

    void DrawParticles()
    {
        if (lists.Particles.Count == 0) return;
        records.Clear();
        foreach (var one in lists.Particles) one.Write(records);
        if (records.Count == 0) return;
        particleData.Fill(CollectionsMarshal.AsSpan(records));
        sparks.Use();
        view.SetUniforms(sparks);
        sparks.Set("aside", view.Camera.At.Right);
        sparks.Set("above", view.Camera.At.Up);
        sparks.Set("first", 0);
        particleData.Bind(1);
        sparks.Set("sparks", 1);
        gl.BindVertexArray(emptyVertexArray);
        gl.Disable(EnableCap.CullFace);
        gl.DrawArraysInstanced(PrimitiveType.TriangleStrip, 0, 4, (uint)(records.Count / 3));
        gl.Enable(EnableCap.CullFace);
    }

    GpuTarget GetTarget(ViewTexture texture)
    {
        if (texture.Uploaded is GpuTarget known) return known;
        var made = new GpuTarget(gl, skia, texture);
        texture.Uploaded = made;
        return made;
    }

    void DeleteUnused()
    {
        foreach (var mesh in SolidMesh.ToDelete) ((GpuMesh)mesh).Delete(gl);
        SolidMesh.ToDelete.Clear();
        foreach (var texture in ViewTexture.ToDelete)
        {
            texture.ReleaseImage();
            ((GpuTarget)texture.Uploaded!).Delete();
            texture.Uploaded = null;
        }
        ViewTexture.ToDelete.Clear();
        textures.DeleteUnused();
    }
}

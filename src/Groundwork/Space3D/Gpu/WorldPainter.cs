using System.Runtime.InteropServices;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Groundwork;

/// <summary>Draws what the cameras see with OpenGL. Takes no state over from others, for the interface is drawn in the same context.</summary>
sealed unsafe class WorldPainter
{
    static readonly EnableCap[] unwanted = [EnableCap.ScissorTest, EnableCap.StencilTest, EnableCap.Blend, EnableCap.FramebufferSrgb, EnableCap.SampleAlphaToCoverage];
    readonly GL gl;
    readonly GRContext skia;
    readonly GpuProgram solids, scenery, shadows, sky, sparks;
    readonly GpuRecords figures, lights;
    readonly GpuTextures textures;
    readonly InstanceLists lists = new();
    readonly List<Vector4> records = [];
    readonly uint nothing;

    /// <summary>Drawing calls for solids in the last frame.</summary>
    internal int Calls { get; private set; }

    internal WorldPainter(GL gl, GRContext skia)
    {
        (this.gl, this.skia) = (gl, skia);
        solids = new(gl, "solids", Shaders.SolidVertex, Shaders.SolidFragment);
        scenery = new(gl, "scenery", Shaders.SceneryVertex, Shaders.SolidFragment);
        shadows = new(gl, "shadows", Shaders.ShadowVertex, Shaders.ShadowFragment);
        sky = new(gl, "sky", Shaders.SkyVertex, Shaders.SkyFragment);
        sparks = new(gl, "sparks", Shaders.SparkVertex, Shaders.SparkFragment);
        (figures, lights, textures, nothing) = (new(gl), new(gl), new(gl), gl.GenVertexArray());
    }

    /// <summary>All cameras in their order; the window's own picture is bound when it returns.</summary>
    internal void Draw()
    {
        DeleteDropped();
        Calls = 0;
        Reset();
        bool cleared = false;
        foreach (var viewer in Viewer.InOrder())
        {
            if (viewer.Flat) continue;
            var target = viewer.Target is { } texture ? Prepare(texture) : null;
            var size = viewer.PixelSize;
            if (target is null) gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0); else target.Begin();
            gl.Viewport(0, 0, (uint)size.X, (uint)size.Y);
            // The first camera of the window begins a new picture, whatever it says.
            Tint? ground = viewer.Clears == Clears.All ? viewer.Background : target is null && !cleared ? Tint.Black : null;
            Clear(ground, viewer.Clears != Clears.Nothing);
            cleared |= target is null;
            Draw(viewer);
            target?.End();
            if (viewer.Target is { } shown && !shown.Shown.SequenceEqual(lists.Names)) shown.Shown = [.. lists.Names];
        }
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.Viewport(0, 0, (uint)ScreenSpace.Width, (uint)ScreenSpace.Height);
        if (!cleared) Clear(Tint.Black, true);
        gl.BindVertexArray(0);
    }

    void Reset()
    {
        foreach (var state in unwanted) gl.Disable(state);
        gl.Enable(EnableCap.Multisample);
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.DepthMask(true);
        gl.ColorMask(true, true, true, true);
        gl.StencilMask(0xFF);
        gl.Enable(EnableCap.CullFace);
        gl.CullFace(TriangleFace.Back);
        // The world has x to the right, y up and z away from the viewer, which turns the corners the other way round.
        gl.FrontFace(FrontFaceDirection.CW);
        gl.PolygonMode(TriangleFace.FrontAndBack, PolygonMode.Fill);
        for (uint unit = 0; unit < 4; unit++) gl.BindSampler(unit, 0);
    }

    void Clear(Tint? colour, bool depth)
    {
        if (colour is { } tint) gl.ClearColor(tint.R * tint.A, tint.G * tint.A, tint.B * tint.A, tint.A);
        var what = (colour is null ? 0 : ClearBufferMask.ColorBufferBit) | (depth ? ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit : 0);
        if (what != 0) gl.Clear(what);
    }

    void Draw(Viewer viewer)
    {
        lists.Fill(viewer);
        var view = viewer.View * viewer.Projection;
        records.Clear();
        foreach (var list in lists.Lists) records.AddRange(list.Data);
        figures.Fill(CollectionsMarshal.AsSpan(records));
        SetWorld(scenery, viewer, view);
        DrawScenery(water: false);
        SetWorld(solids, viewer, view);
        DrawSolids(Pass.Solid, false);
        bool open = viewer.Clears == Clears.All && lists.Mood != SceneMood.Studio;
        if (open) DrawSky(viewer);

        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        gl.DepthMask(false);
        DrawShadows(view);
        scenery.Use();
        DrawScenery(water: true);
        solids.Use();
        DrawSolids(Pass.SeeThrough, true);
        DrawSolids(Pass.Glow, true);
        DrawSparks(viewer, view);
        gl.DepthMask(true);
        gl.Disable(EnableCap.Blend);
    }

    void SetAir(GpuProgram program, Viewer viewer)
    {
        var mood = lists.Mood;
        program.Set("eye", viewer.At.Position);
        program.Set("sun", mood.Sun);
        program.Set("sunLight", mood.SunLight);
        program.Set("skyLight", mood.SkyLight);
        program.Set("groundLight", mood.GroundLight);
        program.Set("zenith", mood.Zenith);
        program.Set("horizon", mood.Horizon);
        program.Set("glowLight", mood.Glow);
        program.Set("fog", new Vector4(mood.FogNear, mood.FogFar, mood.MistHeight, mood.MistDepth));
        program.Set("weather", new Vector4(mood.Stars, mood.Clouds, 0, 0));
        program.Set("time", Clocks.Game % 3600);
    }

    void SetWorld(GpuProgram program, Viewer viewer, in Matrix4x4 view)
    {
        program.Use();
        SetAir(program, viewer);
        program.Set("view", view);
        program.Set("wind", lists.Mood.Wind);
        program.Set("picture", 0);
        program.Set("figures", 1);
        figures.Bind(1);
        SetLamps(program, viewer);
    }

    void DrawScenery(bool water)
    {
        scenery.Set("still", new Vector4(0, 0, 1, water ? 2 : 0));
        foreach (var piece in lists.Scenery)
        {
            if (piece.Kind == SceneryKind.Water != water) continue;
            textures.Bind(0, piece.Texture);
            scenery.Set("standing", piece.At.World);
            var mesh = Upload(piece.Mesh);
            gl.BindVertexArray(mesh.Arrays);
            gl.DrawElements(PrimitiveType.Triangles, mesh.Count, DrawElementsType.UnsignedInt, null);
            Calls++;
        }
    }

    GpuMesh Upload(SolidMesh mesh)
    {
        if (mesh.Uploaded is GpuMesh known) return known;
        var made = new GpuMesh(gl, mesh);
        mesh.Uploaded = made;
        return made;
    }

    /// <summary>The eight lamps that matter most for this view.</summary>
    void SetLamps(GpuProgram program, Viewer viewer)
    {
        Span<Vector4> places = stackalloc Vector4[8];
        Span<Vector3> colours = stackalloc Vector3[8];
        Span<float> far = stackalloc float[8];
        int count = 0;
        var focus = viewer.At.Position + viewer.At.Forward * 8;
        foreach (var lamp in SceneLight.Lit)
        {
            if ((viewer.Mask & RenderLayers.Mask(lamp.Owner.Layer)) == 0 || (lamp.OnlyAtNight && lists.Mood.Lamps <= 0)) continue;
            float distance = Vector3.Distance(lamp.At.Position, focus) - lamp.Reach;
            int at = count;
            while (at > 0 && far[at - 1] > distance) at--;
            if (at == 8) continue;
            count = Math.Min(count + 1, 8);
            for (int i = count - 1; i > at; i--) (places[i], colours[i], far[i]) = (places[i - 1], colours[i - 1], far[i - 1]);
            float power = lamp.PowerNow * (lamp.OnlyAtNight ? lists.Mood.Lamps : 1);
            (places[at], colours[at], far[at]) = (new(lamp.At.Position, lamp.Reach), new(lamp.Colour.R * power, lamp.Colour.G * power, lamp.Colour.B * power), distance);
        }
        program.Set("lamps", places[..count]);
        program.Set("lampLights", colours[..count]);
        program.Set("lampCount", count);
    }

    void DrawSolids(Pass pass, bool closed)
    {
        int first = 0;
        foreach (var list in lists.Lists)
        {
            if (list.Pass == pass)
            {
                textures.Bind(0, list.Texture);
                // A fading figure first covers what lies behind its own front, so that no inner parts shine through.
                if (closed && pass == Pass.SeeThrough)
                {
                    gl.ColorMask(false, false, false, false);
                    gl.DepthMask(true);
                    Call(solids, list, first);
                    gl.ColorMask(true, true, true, true);
                    gl.DepthMask(false);
                }
                Call(solids, list, first);
            }
            first += list.Count * list.Stride;
        }
    }

    /// <summary>Every figure once more, flat on the ground; the stencil keeps overlapping parts from darkening twice.</summary>
    void DrawShadows(in Matrix4x4 view)
    {
        gl.Enable(EnableCap.StencilTest);
        gl.StencilFunc(StencilFunction.Equal, 0, 0xFF);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Incr);
        gl.Disable(EnableCap.CullFace);
        shadows.Use();
        shadows.Set("view", view);
        shadows.Set("figures", 1);
        int first = 0;
        foreach (var list in lists.Lists)
        {
            if (list.Casts) Call(shadows, list, first);
            first += list.Count * list.Stride;
        }
        gl.Enable(EnableCap.CullFace);
        gl.Disable(EnableCap.StencilTest);
    }

    void Call(GpuProgram program, InstanceList list, int first)
    {
        var mesh = Upload(list.Mesh);
        program.Set("first", first);
        program.Set("stride", list.Stride);
        program.Set("slots", list.Slots);
        gl.BindVertexArray(mesh.Arrays);
        gl.DrawElementsInstanced(PrimitiveType.Triangles, mesh.Count, DrawElementsType.UnsignedInt, null, (uint)list.Count);
        Calls++;
    }

    void DrawSky(Viewer viewer)
    {
        sky.Use();
        SetAir(sky, viewer);
        var size = viewer.PixelSize;
        float up = MathF.Tan(viewer.FieldOfView * MathF.PI / 360);
        sky.Set("ahead", viewer.At.Forward);
        sky.Set("aside", viewer.At.Right * up * size.X / Math.Max(size.Y, 1));
        sky.Set("above", viewer.At.Up * up);
        gl.BindVertexArray(nothing);
        gl.Disable(EnableCap.CullFace);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        gl.Enable(EnableCap.CullFace);
    }

    void DrawSparks(Viewer viewer, in Matrix4x4 view)
    {
        if (lists.Particles.Count == 0) return;
        records.Clear();
        foreach (var one in lists.Particles) one.Write(records);
        if (records.Count == 0) return;
        lights.Fill(CollectionsMarshal.AsSpan(records));
        sparks.Use();
        SetAir(sparks, viewer);
        sparks.Set("view", view);
        sparks.Set("aside", viewer.At.Right);
        sparks.Set("above", viewer.At.Up);
        sparks.Set("first", 0);
        lights.Bind(1);
        sparks.Set("sparks", 1);
        gl.BindVertexArray(nothing);
        gl.Disable(EnableCap.CullFace);
        gl.DrawArraysInstanced(PrimitiveType.TriangleStrip, 0, 4, (uint)(records.Count / 3));
        gl.Enable(EnableCap.CullFace);
    }

    GpuTarget Prepare(ViewTexture texture)
    {
        if (texture.Drawn is GpuTarget known) return known;
        var made = new GpuTarget(gl, skia, texture);
        texture.Drawn = made;
        return made;
    }

    void DeleteDropped()
    {
        foreach (var mesh in SolidMesh.Dropped) ((GpuMesh)mesh).Delete(gl);
        SolidMesh.Dropped.Clear();
        foreach (var texture in ViewTexture.Dropped) { ((GpuTarget)texture.Drawn!).Delete(); texture.Drawn = null; }
        ViewTexture.Dropped.Clear();
        textures.DeleteDropped();
    }
}

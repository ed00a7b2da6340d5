using Silk.NET.OpenGL;

namespace Groundwork;

/// <summary>A shader program, with its uniforms by name.</summary>
sealed unsafe class GpuProgram
{
    readonly GL gl;
    readonly uint id;
    readonly Dictionary<string, int> locations = [];

    /// <param name="symbols">Preprocessor symbols for both shaders.</param>
    internal GpuProgram(GL gl, string name, string vertex, string fragment, params string[] symbols)
    {
        this.gl = gl;
        id = gl.CreateProgram();
        var head = "#version 330 core\n" + string.Concat(symbols.Select(word => $"#define {word}\n"));
        uint first = Compile(ShaderType.VertexShader, head + vertex, name), second = Compile(ShaderType.FragmentShader, head + fragment, name);
        gl.AttachShader(id, first);
        gl.AttachShader(id, second);
        gl.LinkProgram(id);
        if (gl.GetProgram(id, ProgramPropertyARB.LinkStatus) == 0) throw new InvalidOperationException($"Shader {name}: {gl.GetProgramInfoLog(id)}");
        gl.DeleteShader(first);
        gl.DeleteShader(second);
    }

    uint Compile(ShaderType type, string source, string name)
    {
        uint shader = gl.CreateShader(type);
        gl.ShaderSource(shader, source);
        gl.CompileShader(shader);
        return gl.GetShader(shader, ShaderParameterName.CompileStatus) != 0 ? shader
            : throw new InvalidOperationException($"Shader {name}: {gl.GetShaderInfoLog(shader)}");
    }

    internal void Use() => gl.UseProgram(id);

    int Locate(string name)
    {
        if (!locations.TryGetValue(name, out int location)) locations[name] = location = gl.GetUniformLocation(id, name);
        return location;
    }

    internal void Set(string name, int value) => gl.Uniform1(Locate(name), value);
    internal void Set(string name, bool value) => gl.Uniform1(Locate(name), value ? 1 : 0);
    internal void Set(string name, float value) => gl.Uniform1(Locate(name), value);
    internal void Set(string name, Vector3 value) => gl.Uniform3(Locate(name), value);
    internal void Set(string name, Vector4 value) => gl.Uniform4(Locate(name), value);
    internal void Set(string name, Tint value) => gl.Uniform3(Locate(name), value.R, value.G, value.B);
    internal void Set(string name, in Matrix4x4 value) { fixed (Matrix4x4* all = &value) gl.UniformMatrix4(Locate(name), 1, false, (float*)all); }
    internal void Set(string name, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* all = values) if (values.Length > 0) gl.Uniform4(Locate(name), (uint)values.Length, (float*)all);
    }
    internal void Set(string name, ReadOnlySpan<Vector3> values)
    {
        fixed (Vector3* all = values) if (values.Length > 0) gl.Uniform3(Locate(name), (uint)values.Length, (float*)all);
    }
}

/// <summary>A buffer of vectors that shaders read by index.</summary>
sealed unsafe class GpuRecords
{
    readonly GL gl;
    readonly uint buffer, texture;
    readonly int maxCount;

    internal GpuRecords(GL gl)
    {
        this.gl = gl;
        (buffer, texture) = (gl.GenBuffer(), gl.GenTexture());
        gl.BindBuffer(BufferTargetARB.TextureBuffer, buffer);
        gl.BufferData(BufferTargetARB.TextureBuffer, 16, null, BufferUsageARB.StreamDraw);
        gl.BindTexture(TextureTarget.TextureBuffer, texture);
        gl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.Rgba32f, buffer);
        maxCount = gl.GetInteger(GetPName.MaxTextureBufferSize);
    }

    /// <summary>If there are more than the graphics card supports, the rest is ignored.</summary>
    internal void Fill(ReadOnlySpan<Vector4> records)
    {
        if (records.Length > maxCount) records = records[..maxCount];
        gl.BindBuffer(BufferTargetARB.TextureBuffer, buffer);
        fixed (Vector4* all = records) gl.BufferData(BufferTargetARB.TextureBuffer, (nuint)(records.Length * 16), all, BufferUsageARB.StreamDraw);
    }

    internal void Bind(int unit)
    {
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        gl.BindTexture(TextureTarget.TextureBuffer, texture);
    }
}

/// <summary>A mesh in graphics memory.</summary>
sealed unsafe class GpuMesh
{
    internal readonly uint VertexArray;
    readonly uint vertices, indexes;
    internal readonly uint Count;

    internal GpuMesh(GL gl, SolidMesh mesh)
    {
        Count = (uint)mesh.Indexes.Length;
        VertexArray = gl.GenVertexArray();
        vertices = gl.GenBuffer();
        indexes = gl.GenBuffer();
        gl.BindVertexArray(VertexArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices);
        gl.BufferData<SolidVertex>(BufferTargetARB.ArrayBuffer, mesh.Vertices, BufferUsageARB.StaticDraw);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indexes);
        gl.BufferData<uint>(BufferTargetARB.ElementArrayBuffer, mesh.Indexes, BufferUsageARB.StaticDraw);
        DefineAttribute(0, 3, VertexAttribPointerType.Float, false, 0);
        DefineAttribute(1, 3, VertexAttribPointerType.Float, false, 12);
        DefineAttribute(2, 2, VertexAttribPointerType.Float, false, 24);
        DefineAttribute(3, 4, VertexAttribPointerType.UnsignedByte, true, 32);
        DefineAttribute(4, 4, VertexAttribPointerType.UnsignedByte, false, 36);
        DefineAttribute(5, 4, VertexAttribPointerType.UnsignedByte, true, 40);
        gl.BindVertexArray(0);

        void DefineAttribute(uint location, int size, VertexAttribPointerType type, bool isNormalized, int offset)
        {
            gl.EnableVertexAttribArray(location);
            gl.VertexAttribPointer(location, size, type, isNormalized, SolidVertex.Size, (void*)offset);
        }
    }

    internal void Delete(GL gl)
    {
        gl.DeleteVertexArray(VertexArray);
        gl.DeleteBuffer(vertices);
        gl.DeleteBuffer(indexes);
    }
}

using System.Numerics;
using System.Text;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>A shader from the assets. Uniforms that a variant does not use are skipped.</summary>
sealed class ShaderProgram
{
    readonly Shader shader;
    readonly Dictionary<string, int> places = [];

    /// <param name="defines">names that enable parts of the code; a branch in the shader would cost time even when it is not taken</param>
    public ShaderProgram(AssetFolder assets, string vertex, string fragment, params string[] defines)
    {
        shader = Raylib.LoadShaderFromMemory(Read(assets, vertex, defines), Read(assets, fragment, defines));
        if (shader.Id == 0 || shader.Id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException($"shader {fragment} does not compile; the log above says why");
    }

    public void Use() => Rlgl.EnableShader(shader.Id);

    public int Place(string name)
    {
        if (!places.TryGetValue(name, out int place))
            places[name] = place = Raylib.GetShaderLocation(shader, name);
        return place;
    }

    // The following methods require a call of Use() before.

    public unsafe void Set(string name, float value) => Send(Place(name), &value, ShaderUniformDataType.Float);

    public unsafe void Set(string name, Vector2 value) => Send(Place(name), &value, ShaderUniformDataType.Vec2);

    public unsafe void Set(string name, Vector3 value) => Send(Place(name), &value, ShaderUniformDataType.Vec3);

    public unsafe void Set(string name, Vector4 value) => Send(Place(name), &value, ShaderUniformDataType.Vec4);

    public void Set(string name, in Matrix4x4 value) => Set(Place(name), value);

    /// <summary>Sets a matrix uniform. It is transposed, because the engine uses row vectors and OpenGL column vectors.</summary>
    public void Set(int place, in Matrix4x4 value)
    {
        if (place >= 0)
            Rlgl.SetUniformMatrix(place, Matrix4x4.Transpose(value));
    }

    public unsafe void Set(string name, int slot, uint texture)
    {
        int place = Place(name);
        if (place < 0)
            return;
        Send(place, &slot, ShaderUniformDataType.Int);
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        Rlgl.ActiveTextureSlot(0);
    }

    public void Unload() => Raylib.UnloadShader(shader);

    static unsafe void Send(int place, void* value, ShaderUniformDataType type)
    {
        if (place >= 0)
            Rlgl.SetUniform(place, value, (int)type, 1);
    }

    static string Read(AssetFolder assets, string path, string[] defines)
    {
        byte[] text = assets.Read("shaders/" + path) ?? throw new FileNotFoundException($"shader {path} is missing: run the content build");
        return "#version 330\n" + string.Concat(defines.Select(d => $"#define {d}\n")) + Encoding.UTF8.GetString(text);
    }
}

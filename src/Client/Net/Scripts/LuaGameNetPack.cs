/// <summary>A record that the scripts handle: they read its bytes themselves.</summary>
public class LuaGameNetPack : GameNetPackBasic
{
    public LuaGameNetPack(ushort cmd, byte[] bytes) => (_cmd, PackBytes) = (cmd, bytes);

    /// <summary>The whole unscrambled record, its two command bytes included.</summary>
    public byte[] PackBytes { get; private set; }

    public override void ReadFromBytes(byte[] vBytes) => PackBytes = vBytes;
}

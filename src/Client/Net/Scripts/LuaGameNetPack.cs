/// <summary>A record whose bytes a script reads itself.</summary>
public class LuaGameNetPack : GameNetPackBasic
{
    public LuaGameNetPack(ushort cmd, byte[] bytes) => (_cmd, PackBytes) = (cmd, bytes);

    /// <summary>The complete unscrambled record, including its two command bytes.</summary>
    public byte[] PackBytes { get; private set; }

    public override void ReadFromBytes(byte[] vBytes) => PackBytes = vBytes;
}

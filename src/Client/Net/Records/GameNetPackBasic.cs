using System.Buffers.Binary;
using System.Text;

/// <summary>
/// A message between client and server. Derived classes declare the fields in the order of the wire. Only records with a variable layout override
/// <see cref="ReadFromBytes"/> and <see cref="WriteToBytes"/>.
/// </summary>
public abstract partial class GameNetPackBasic
{
    public enum NetDataType { BYTE, WORD, DWORD, Chars, Int, Double }

    /// <summary>Size of the length that precedes a text or a list.</summary>
    public enum StrWriteLen { BYTE, WORD, DWORD }

    public static readonly Encoding StrEncoding = new UTF8Encoding(false);

    /// <summary>The connection from which the record came or to which it will be sent.</summary>
    public ServerType socketType = ServerType.Main;

    readonly RecordClass m_Class;
    protected ushort _cmd;
    protected ushort combineCmd;
    byte[]? _writedBytes;
    byte[]? _combineBytes;
    int _readIndex = 2;

    protected GameNetPackBasic()
    {
        m_Class = RecordClass.Get(GetType());
        (_cmd, combineCmd) = (m_Class.Command, m_Class.Wrapper);
    }

    public ushort cmd => _cmd;
    /// <summary>The written fields, without the command.</summary>
    public byte[]? dataBytes => _writedBytes;
    /// <summary>The last frame that was built.</summary>
    public byte[]? combineBytes => _combineBytes;
    public string vInfoCont => "";

    /// <summary>Reads the declared fields from an unscrambled record, its two command bytes included.</summary>
    public virtual void ReadFromBytes(byte[] vBytes)
    {
        var reader = new WireReader(vBytes, _readIndex);
        m_Class.Read(this, ref reader);
        _readIndex = reader.Position;
    }

    /// <summary>Writes the declared fields.</summary>
    public virtual void WriteToBytes()
    {
        var writer = new WireWriter(64);
        m_Class.Write(this, ref writer);
        Append(writer.ToArray());
    }

    /// <summary>Builds the frame for one connection. Returns false if the record could not be written; nothing must be sent then.</summary>
    public bool CombineDatas(GameNetEncode encoder)
    {
        try
        {
            if (_writedBytes is null) WriteToBytes();
            _combineBytes = Framing.Pack(encoder.BaseXorAdd(ToPlainBytes()));
            return true;
        }
        catch (Exception failure)
        {
            LogBook.Info("封包信息组合异常 ：{0}", failure);
            return false;
        }
    }

    /// <summary>The record before scrambling: the wrapper if it has one, the command, and the fields.</summary>
    public byte[] ToPlainBytes()
    {
        _writedBytes ??= [];
        int head = combineCmd == 0 ? 0 : 4;
        var plain = new byte[head + 2 + _writedBytes.Length];
        if (head > 0)
        {
            BinaryPrimitives.WriteUInt16BigEndian(plain, combineCmd);
            BinaryPrimitives.WriteUInt16LittleEndian(plain.AsSpan(2), (ushort)(plain.Length - head));
        }
        BinaryPrimitives.WriteUInt16BigEndian(plain.AsSpan(head), _cmd);
        _writedBytes.CopyTo(plain, head + 2);
        return plain;
    }

    void Append(ReadOnlySpan<byte> bytes) => _writedBytes = _writedBytes is null ? bytes.ToArray() : [.. _writedBytes, .. bytes];
}

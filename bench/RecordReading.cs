using System.Buffers.Binary;

namespace Bench;

/// <summary>Compares writing and reading a record of twenty fields by the codec with a class that is read by hand-written code.</summary>
public class RecordReading
{
    public class H0FFD_tagTwenty : GameNetPackBasic
    {
        [DWORD] public uint ObjID, MaxHP, HP, Exp;
        [WORD] public ushort MapID, PosX, PosY, LV;
        [BYTE] public byte Job, Sex, State, Type;
        [Int] public int Silver, Gold, Speed, Score;
        [DWORD] public uint Family, Team, Title, Time;
    }

    public class ByHandRecord
    {
        public uint ObjID, MaxHP, HP, Exp;
        public ushort MapID, PosX, PosY, LV;
        public byte Job, Sex, State, Type;
        public int Silver, Gold, Speed, Score;
        public uint Family, Team, Title, Time;

        public void ReadFromBytes(byte[] bytes)
        {
            int at = 2;
            ObjID = Four(bytes, ref at); MaxHP = Four(bytes, ref at); HP = Four(bytes, ref at); Exp = Four(bytes, ref at);
            MapID = Two(bytes, ref at); PosX = Two(bytes, ref at); PosY = Two(bytes, ref at); LV = Two(bytes, ref at);
            Job = bytes[at++]; Sex = bytes[at++]; State = bytes[at++]; Type = bytes[at++];
            Silver = (int)Four(bytes, ref at); Gold = (int)Four(bytes, ref at); Speed = (int)Four(bytes, ref at); Score = (int)Four(bytes, ref at);
            Family = Four(bytes, ref at); Team = Four(bytes, ref at); Title = Four(bytes, ref at); Time = Four(bytes, ref at);
        }

        static uint Four(byte[] bytes, ref int at) => BinaryPrimitives.ReadUInt32LittleEndian(bytes.AsSpan((at += 4) - 4));
        static ushort Two(byte[] bytes, ref int at) => BinaryPrimitives.ReadUInt16LittleEndian(bytes.AsSpan((at += 2) - 2));
    }

    byte[] bytes = [];

    [GlobalSetup]
    public void Build()
    {
        var record = new H0FFD_tagTwenty { ObjID = 7, Time = 9 };
        record.WriteToBytes();
        bytes = record.ToPlainBytes();
    }

    [Benchmark(Baseline = true)]
    public object ByHand()
    {
        var record = new ByHandRecord();
        record.ReadFromBytes(bytes);
        return record;
    }

    [Benchmark]
    public GameNetPackBasic Codec()
    {
        var record = new H0FFD_tagTwenty();
        record.ReadFromBytes(bytes);
        return record;
    }
}

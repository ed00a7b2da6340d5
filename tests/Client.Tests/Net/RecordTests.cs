namespace Client.Tests.Net;

/// <summary>A record with a field of every kind. Its command is 0x0FFF.</summary>
public class H0FFF_tagSample : GameNetPackBasic
{
    [BYTE] public byte Small;
    [BYTE] public short Signed;
    [WORD] public ushort Word;
    [DWORD] public uint Big;
    [Int] public int Negative;
    [Double] public double Share;
    [Chars(5)] public string Fixed;
    [BYTE] public byte NameLen;
    public int NotSent = 7;
    [Chars(nameof(NameLen))] public string Name;
    [Chars(StrWriteLen.WORD)] public string Own;
    [BYTE] public short Count;
    [Many(nameof(Count))] public tagPart[] Parts;
    [WORD(nameof(Count))] public uint[] Marks;
    [One] public tagPlace Place;
    [BYTE(2)] public int[] Pair;

    public class tagPart
    {
        [DWORD] public uint ID;
        [BYTE] public byte Cnt;
        [DWORD(nameof(Cnt))] public uint[] Items;
    }

    public struct tagPlace
    {
        [WORD] public ushort X, Y;
    }
}

[Wrapped(0x03FE)] public class CA102_tagSampleRequest : GameNetPackBasic;

public class RecordTests
{
    static string ToHex(GameNetPackBasic record)
    {
        record.WriteToBytes();
        return Convert.ToHexString(record.ToPlainBytes());
    }

    static T Read<T>(string hex) where T : GameNetPackBasic, new()
    {
        var record = new T();
        record.ReadFromBytes(Convert.FromHexString(hex.Replace(" ", "")));
        return record;
    }

    static H0FFF_tagSample Full() => new()
    {
        Small = 200, Signed = -1, Word = 0x1234, Big = 0xFFFFFFFE, Negative = -2, Share = 0.5, Fixed = "abc", Name = "龙", Own = "xy",
        Parts = [new() { ID = 1, Items = [5, 6] }, new() { ID = 2 }], Marks = [7, 8], Place = new() { X = 3, Y = 4 }, Pair = [9],
    };

    [Fact]
    public void Fields_are_written_in_their_order()
    {
        var wire = ToHex(Full());
        Assert.Equal("0FFF" + "C8" + "FF" + "3412" + "FEFFFFFF" + "FEFFFFFF" + "000000000000E03F" + "6162630000" + "03E9BE99" + "02007879"
            + "02" + "01000000020500000006000000" + "0200000000" + "07000800" + "03000400" + "0900", wire);

        var read = Read<H0FFF_tagSample>(wire);
        Assert.Equal("abc\0\0/龙/xy/-1/7", $"{read.Fixed}/{read.Name}/{read.Own}/{read.Signed}/{read.NotSent}");
        Assert.Equal((2, 6u, 0, 8u, (ushort)4, 0),
            (read.Parts.Length, read.Parts[0].Items[1], read.Parts[1].Items.Length, read.Marks[1], read.Place.Y, read.Pair[1]));
        Assert.Equal(wire, ToHex(read));
    }

    [Fact]
    public void Command_and_wrapper_follow_from_the_class()
    {
        Assert.Equal("03FE0200A102", ToHex(new CA102_tagSampleRequest()));
        Assert.Equal("0108" + "01" + "616263" + new string('0', 60), ToHex(new C0108_tagCRoleLoginAsk { Type = 1, ClientID = "abc" }));
        Assert.Equal("010D" + "09" + "31302E313030302E31", ToHex(new C010D_tagCClientVersion { Version = "10.1000.1" }));
    }

    // A record may end after a count of zero.
    [Fact]
    public void An_empty_list_may_end_the_record()
    {
        var read = Read<H0FFD_tagTail>("0FFD 01 00");
        Assert.Empty(Assert.Single(read.Parts).Marks);
    }

    public class H0FFD_tagTail : GameNetPackBasic
    {
        [BYTE] public byte Count;
        [Many(nameof(Count))] public tagTail[] Parts;

        public class tagTail
        {
            [BYTE] public byte Cnt;
            [BYTE(nameof(Cnt))] public byte[] Marks;
        }
    }

    // A record that was cut off is still handled, with default values in its missing fields. A count that is too high must not allocate memory.
    [Fact]
    public void Missing_fields_keep_their_default()
    {
        var whole = ToHex(Full());
        for (int length = 0; length < whole.Length; length += 2)
            Assert.Equal(7, Read<H0FFF_tagSample>(whole[..length]).NotSent);

        var cut = Read<H0401_tagPlayerMapInit>("0401 01000000 0200 03");
        Assert.Equal((1u, 2, 0), (cut.MapID, cut.PosX, cut.PosY));
        // The rest of a cut text must not be read as the next number.
        var notice = Read<HA001_tagBroadCastInfo>("A001 01000000 02000000 0300 0500 4142");
        Assert.Equal((5, "", 0), (notice.MsgLen, notice.Msg, notice.IsDelOthers));

        long before = GC.GetAllocatedBytesForCurrentThread();
        var liar = Read<H0335_tagLiar>("0335 FFFFFF7F 01");
        Assert.Null(liar.Items);
        Assert.True(GC.GetAllocatedBytesForCurrentThread() - before < 1_000_000);
    }

    public class H0335_tagLiar : GameNetPackBasic
    {
        [DWORD] public uint Count;
        [Many(nameof(Count))] public H0FFF_tagSample.tagPart[] Items;
    }

    /// <summary>A record whose fields depend on its type, so that only the first one is declared.</summary>
    public class H0FFE_tagBranch : GameNetPackBasic
    {
        [BYTE] public byte Type;
        public string Text = "";
        public int Number;

        public override void ReadFromBytes(byte[] vBytes)
        {
            base.ReadFromBytes(vBytes);
            if (Type == 1) TransBytes(out Text, vBytes, NetDataType.Chars, 2);
            else TransBytes(out Number, vBytes, NetDataType.Int);
        }

        public override void WriteToBytes()
        {
            base.WriteToBytes();
            if (Type == 1) WriteBytes(Text, NetDataType.Chars, 2);
            else WriteBytes(Number, NetDataType.Int);
        }
    }

    // A text of fixed size, one with its length in front, and one whose length field is too small.
    [Fact]
    public void A_text_that_is_too_long_is_cut_after_a_whole_character()
    {
        static string Long(int length) => new string('a', length) + "é" + new string('b', 300);
        Assert.Equal(new string('a', 32) + '\0', Read<CB301_tagCGAddFriend>(ToHex(new CB301_tagCGAddFriend { TagName = Long(32) })[8..]).TagName);
        Assert.Equal(new string('a', 254), Read<C010D_tagCClientVersion>(ToHex(new C010D_tagCClientVersion { Version = Long(254) })).Version);
        Assert.Equal("aaa\0", Read<CA611_tagCMRenameFamily>(ToHex(new CA611_tagCMRenameFamily { NewNameLen = 4, NewName = Long(3) })[8..]).NewName);
    }

    [Fact]
    public void A_record_can_read_and_write_fields_by_its_own_code()
    {
        Assert.Equal("ab", Read<H0FFE_tagBranch>(ToHex(new H0FFE_tagBranch { Type = 1, Text = "abc" })).Text);
        Assert.Equal(-5, Read<H0FFE_tagBranch>(ToHex(new H0FFE_tagBranch { Type = 2, Number = -5 })).Number);
    }

    // Existing servers expect these sizes.
    [Fact]
    public void Records_have_the_sizes_that_servers_expect()
    {
        Assert.Equal(531, WireFields<H0102_tagCDBPlayer>.MinSize);
        Assert.Equal(12, WireFields<H0434_tagAreaPlayerAppearEx.tagAreaPlayerBuff>.MinSize);
        Assert.Equal(18, WireFields<H0614_tagUseSkillPos.tagSkillPosHurtObj>.MinSize);
        Assert.Equal(25, WireFields<H0617_tagObjAddBuffPack.tagObjAddBuffPackItem>.MinSize);
    }

    [Theory]
    [InlineData(300, 255), InlineData(85, 255), InlineData(3, 9)]
    public void A_long_text_is_cut_after_a_whole_character(int characters, int bytes)
    {
        var search = new C0F0D_tagCSearchFamily { Msg = new('龙', characters) };
        search.WriteToBytes();
        Assert.Equal((bytes, bytes + 1), (search.dataBytes![0], search.dataBytes.Length));
        var command = new C320C_tagCGMCMD { Cmd = "a" + search.Msg };
        command.WriteToBytes();
        Assert.Equal(Math.Min(bytes + 1, 253), command.dataBytes![0]);
    }

    /// <summary>A record that reads and writes all its fields by its own code, in the widths that the server uses.</summary>
    public class H0FFC_tagByHand : GameNetPackBasic
    {
        public string Values = "";

        public override void WriteToBytes()
        {
            WriteBytes(70000, NetDataType.WORD);
            WriteBytes(7u, NetDataType.BYTE);
            WriteBytes(true, NetDataType.BYTE);
            WriteBytes((string?)null, NetDataType.Chars, StrWriteLen.WORD);
            WriteBytes("ab", NetDataType.Chars, StrWriteLen.BYTE);
            WriteBytes((short[])[-1, 2], NetDataType.BYTE, StrWriteLen.BYTE);
            WriteBytes((uint[])[5], NetDataType.WORD, 2);
        }

        public override void ReadFromBytes(byte[] vBytes)
        {
            TransBytes(out ushort word, vBytes, NetDataType.WORD);
            TransBytes(out uint wide, vBytes, NetDataType.DWORD);
            TransBytes(out bool yes, vBytes, NetDataType.BYTE);
            TransBytes(out int length, vBytes, NetDataType.BYTE);
            TransBytes(out string text, vBytes, NetDataType.Chars, length);
            TransBytes(out byte count, vBytes, NetDataType.BYTE);
            TransBytes(out int refused, vBytes, NetDataType.WORD);  // a refused read doesn't advance the position
            TransBytes(out short[]? signed, vBytes, NetDataType.BYTE, count);
            TransBytes(out uint[]? last, vBytes, NetDataType.WORD, 2);
            TransBytes(out int[]? none, vBytes, NetDataType.DWORD, 1);
            Values = $"{word} {wide} {yes} {text} {refused} {string.Join(',', signed!)} {string.Join(',', last!)} {none is null}";
        }
    }

    [Fact]
    public void Values_written_by_code_keep_their_widths()
    {
        var wire = ToHex(new H0FFC_tagByHand());
        Assert.Equal("0FFC" + "7011" + "07000000" + "01" + "026162" + "02FF02" + "05000000", wire);
        Assert.Equal("4464 7 True ab 0 -1,2 5,0 True", Read<H0FFC_tagByHand>(wire).Values);
    }

    // A wrong attribute (such as a text marked as WORD, or a count after its list) must fail here and not on the receiving thread.
    [Fact]
    public void Every_record_of_the_game_can_be_written_and_read()
    {
        var faults = new List<string>();
        foreach (var type in typeof(GameNetPackBasic).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(GameNetPackBasic)) && !type.IsAbstract && type.GetConstructor([]) is not null))
            try
            {
                var record = (GameNetPackBasic)Filled(type, 1);
                record.WriteToBytes();
                var again = (GameNetPackBasic)Activator.CreateInstance(type)!;
                again.ReadFromBytes([0, 0, .. record.dataBytes ?? []]);
                again.WriteToBytes();
                if (record.cmd == 0) faults.Add($"{type.Name}: no command in its name");
                if (!record.dataBytes.AsSpan().SequenceEqual(again.dataBytes)) faults.Add($"{type.Name}: comes back as another");
            }
            catch (Exception failure) { faults.Add($"{type.Name}: {failure.GetBaseException().Message}"); }
        Assert.Empty(faults);
    }

    /// <summary>Fills every field that is sent, and each list with two elements. The codec sets the counts.</summary>
    static object Filled(Type type, int seed)
    {
        var made = Activator.CreateInstance(type)!;
        var counts = WireField.GetFields(type).Where(field => field.CountedField is not null).Select(field => field.Name).ToHashSet();
        foreach (var field in type.GetFields().Where(field => field.IsDefined(typeof(WireAttribute), true) && !counts.Contains(field.Name)))
            field.SetValue(made, Value(field.FieldType, ++seed % 120));
        return made;
    }

    static object Value(Type type, int seed)
    {
        if (type == typeof(string)) return "é" + seed;
        if (type == typeof(bool)) return true;
        if (type.IsPrimitive) return Convert.ChangeType(seed, type);
        if (type.GetElementType() is not { } part) return Filled(type, seed);
        var list = Array.CreateInstance(part, 2);
        for (int i = 0; i < 2; i++) list.SetValue(Value(part, seed + i), i);
        return list;
    }
}

using System.Buffers.Binary;

/// <summary>Registry of the server's commands: their record classes, their handlers, and the commands that scripts handle.</summary>
public static class PackageRegedit
{
    const ushort MapWrapper = 0x03F0, GameWrapper = 0x1801;

    static readonly Lock lockojb1 = new(), lockojb2 = new();
    static readonly HashSet<ushort> _luaPackageCmd = [];
    static readonly Dictionary<ushort, RecordClass> m_PackageTable = [];
    static readonly Dictionary<ushort, DtcBasic> m_PackToBusinessTable = [];

    public static IReadOnlySet<ushort> luaPackageCmd => _luaPackageCmd;
    public static IReadOnlyDictionary<ushort, DtcBasic> packToBusinessTable => m_PackToBusinessTable;
    public static IEnumerable<ushort> packageTable => m_PackageTable.Keys;

    /// <summary>Called once, before a connection is opened.</summary>
    public static void Init()
    {
        foreach (var pack in Records)
            try { Register(pack, Find(GetHandlerName(pack.Name)) ?? throw new TypeLoadException($"{pack.Name} has no handler")); }
            catch (Exception failure) { LogBook.Exception(failure, GetHandlerName(pack.Name)); }
    }

    /// <summary>All record classes from the server. Their names begin with "H" and four hexadecimal digits.</summary>
    internal static IEnumerable<Type> Records => ClassNames.FindSubclasses(typeof(GameNetPackBasic))
        .Where(static type => type.Assembly == typeof(PackageRegedit).Assembly
            && type.Name is ['H', _, _, _, _, '_', ..] && !type.IsNested && !type.IsAbstract);

    internal static Type? Find(string name) => typeof(PackageRegedit).Assembly.GetType(name);

    /// <summary>Name of a record's handler. One handler has an irregular name.</summary>
    internal static string GetHandlerName(string record) =>
        record == "HA340_tagMCSuccessInfoList" ? "DTCA340_tagMCSuccessInfoInfoList" : string.Concat("DTC", record.AsSpan(1));

    public static void Register(Type pack, Type business)
    {
        var record = RecordClass.Get(pack);
        lock (lockojb2)
            if (!m_PackToBusinessTable.TryAdd(record.Command, (DtcBasic)Activator.CreateInstance(business)!))
            {
                DebugEx.LogErrorFormat("重复封包登记: {0}！", pack.Name);
                return;
            }
        lock (lockojb1) m_PackageTable[record.Command] = record;
    }

    /// <summary>The keys are the commands that the scripts handle.</summary>
    public static void RegisterLua<T>(IEnumerable<KeyValuePair<ushort, T>> luaPtRegister)
    {
        foreach (var (cmd, _) in luaPtRegister)
        {
            bool added;
            lock (lockojb1) added = _luaPackageCmd.Add(cmd);
            if (added) DebugEx.LogFormat("注册Lua封包：{0}", cmd);
            else DebugEx.LogErrorFormat("重复Lua封包登记: {0}！", cmd);
        }
    }

    public static bool Contain(ushort cmd) { lock (lockojb2) return m_PackToBusinessTable.ContainsKey(cmd); }
    public static bool ContainLua(ushort cmd) { lock (lockojb1) return _luaPackageCmd.Contains(cmd); }

    /// <summary>Reads the record from an unscrambled payload, and removes the server's wrapper if there is one.</summary>
    public static GameNetPackBasic? TransPack(ServerType socketType, ushort cmd, byte[] vBytes)
    {
        var record = cmd is MapWrapper or GameWrapper ? TransForPyPack(vBytes.Length > 4 ? vBytes[4..] : []) : Read(cmd, vBytes);
        if (record is not null) record.socketType = socketType;
        return record;
    }

    /// <summary>A wrapper contains exactly one record. Nested wrappers are not unpacked.</summary>
    public static GameNetPackBasic? TransForPyPack(byte[] vBytes)
    {
        if (vBytes.Length < 2) return null;
        var record = Read(BinaryPrimitives.ReadUInt16BigEndian(vBytes), vBytes);
        if (record is null) DebugEx.Log($"收到未定义的解包协议：{vBytes[0]:X2},{vBytes[1]:X2}");
        return record;
    }

    static GameNetPackBasic? Read(ushort cmd, byte[] vBytes)
    {
        RecordClass? known;
        lock (lockojb1) m_PackageTable.TryGetValue(cmd, out known);
        var record = known?.CreateRecord();
        record?.ReadFromBytes(vBytes);
        return record;
    }

    /// <summary>Calls the record's handler on the main thread. Exceptions are logged, so that the next record is still handled.</summary>
    public static void Distribute(GameNetPackBasic? vPack)
    {
        try
        {
            if (vPack is LuaGameNetPack script)
            {
                TessikCallLua.OnRecieveLuaNetPackage(script);
                return;
            }
            DtcBasic handler;
            lock (lockojb2) handler = m_PackToBusinessTable[vPack!.cmd];
            handler.Done(vPack);
        }
        catch (Exception failure)
        {
            LogBook.Exception(failure, vPack is null ? "封包是否为Null:True;" : $"{vPack.GetType().Name}, 封包编号是:{vPack.cmd};");
        }
    }
}

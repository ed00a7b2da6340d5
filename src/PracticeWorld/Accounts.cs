using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace PracticeWorld;

/// <summary>An account of the practice server. It is created when its name is used for the first time, and holds one hero.</summary>
public sealed class Account
{
    public string Name { get; set; } = "";
    public Hero? Hero { get; set; }
}

/// <summary>A player's hero. Saved are these properties and the data that features store with hero.Saved&lt;T&gt;().</summary>
public sealed class Hero : SavedState
{
    public uint ID { get; set; }
    public string Name { get; set; } = "";
    public byte Job { get; set; }
    public ushort Level { get; set; } = 1;
    /// <summary>The level at which the hero was created. It is 1 except for test accounts, which start at a higher level.</summary>
    [JsonPropertyName("Began")] public ushort StartLevel { get; set; } = 1;
    [JsonConverter(typeof(SavedClockTime))] public DateTime Created { get; set; }
    public ushort MapID { get; set; }
    /// <summary>Position in server cells. A cell is half a world unit wide.</summary>
    public ushort X { get; set; }
    public ushort Y { get; set; }

    [JsonIgnore] public Session? MainSession { get; internal set; }
    [JsonIgnore] public Session? CrossSession { get; internal set; }
    /// <summary>Id of the dungeon copy that the hero is in, or 0.</summary>
    [JsonIgnore] public int InstanceId { get; internal set; }
    /// <summary>The hero's side in a battle of two sides: 1 or 2, and 0 elsewhere.</summary>
    [JsonIgnore] public byte Side { get; private set; }
    /// <summary>True when the client has loaded the map and the hero can act on it.</summary>
    [JsonIgnore] public bool IsInWorld { get; set; }
    /// <summary>True while the hero is played, also while the client still loads a map.</summary>
    [JsonIgnore] public bool IsOnline => IsInWorld || OnSent is not null || MainSession is { IsOpen: true, IsKicked: false };
    /// <summary>Whether the hero is on the cross-server, or on the way to it.</summary>
    [JsonIgnore] public GameNetSystem.CrossServerState CrossState { get; set; }

    /// <summary>Receives every record that is sent to the hero, also when no client is connected.</summary>
    [JsonIgnore] internal Action<GameNetPackBasic>? OnSent { get; set; }

    /// <summary>Sends a record over the connection to the server that the hero is on.</summary>
    public void Send(GameNetPackBasic record)
    {
        OnSent?.Invoke(record);
        (CrossSession is { } there && !IsHomeServerRecord(record) ? there : MainSession)?.Send(record);
    }

    /// <summary>True for records that clients accept only from the hero's own server, not from the cross-server.</summary>
    static bool IsHomeServerRecord(GameNetPackBasic record) => record switch
    {
        H0418_tagObjInfoRefresh one =>
            (PlayerDataType)one.RefreshType is PlayerDataType.LV or PlayerDataType.ExpPoint or PlayerDataType.FightPower or PlayerDataType.VIPLv,
        H0905_tagTeamClear or H0906_tagPlayerLeaveTeamMsg or HA005_tagOpenServerDay => true,
        _ => false,
    };

    internal void JoinSide(byte side)
    {
        if (Side == side) return;
        Side = side;
        SendValue(PlayerDataType.Faction, side);
    }

    /// <summary>Tells the client the new value of one of the hero's numbers.</summary>
    internal void SendValue(PlayerDataType type, uint value) =>
        Send(new H0418_tagObjInfoRefresh { ObjID = ID, ObjType = (byte)GameObjType.gotPlayer, RefreshType = (byte)type, Value = value });
}

/// <summary>
/// The file with all accounts. It is replaced as a whole, so that a crash while saving can't damage it. The file that was read at the start is kept
/// as a copy. The next start uses the copy if the newer file is missing or damaged.
/// </summary>
public sealed class Accounts
{
    sealed class AccountFile
    {
        [JsonConverter(typeof(SavedClockTime))] public DateTime Opened { get; set; } = Clocks.Now;
        public uint NextID { get; set; } = 10001;
        [JsonRequired] public List<Account> Accounts { get; set; } = [];
        public SavedState World { get; set; } = new();
    }

    readonly string path, copyPath;
    readonly AccountFile file;
    string lastSavedText = "";
    bool wasSaved;

    public Accounts(string path)
    {
        (this.path, copyPath) = (path, Path.ChangeExtension(path, ".earlier.json"));
        file = Load(path) ?? LoadCopy() ?? new();
    }

    /// <summary>Tells the player that the file was missing or damaged, and what he has lost. Null if nothing is lost.</summary>
    public string? LossMessage { get; private set; }

    /// <summary>Data that belongs to the whole server instead of one hero.</summary>
    internal SavedState World => file.World;
    /// <summary>The day on which this server was opened.</summary>
    public DateTime Opened => file.Opened;
    public IEnumerable<Hero> Heroes => file.Accounts.Select(account => account.Hero).OfType<Hero>();

    /// <summary>The highest level of any hero on this server.</summary>
    internal int HighestLevel => Heroes.Select(static hero => (int)hero.Level).Append(1).Max();

    /// <summary>Null if no account has this name.</summary>
    public Account? Find(string name) => file.Accounts.Find(one => one.Name == name);

    public Account GetOrCreate(string name)
    {
        if (Find(name) is { } known) return known;
        var account = new Account { Name = name };
        file.Accounts.Add(account);
        return account;
    }

    public uint NewID() => file.NextID++;

    /// <summary>Writes the file only if the data has changed.</summary>
    public void Save()
    {
        foreach (var hero in Heroes) hero.WriteFeatures();
        World.WriteFeatures();
        var text = JsonSerializer.Serialize(file, SavedState.Json);
        if (text == lastSavedText) return;
        SafeFiles.Write(path, text, earlierPath: wasSaved ? null : copyPath);
        (lastSavedText, wasSaved) = (text, true);
    }

    /// <summary>Replaces missing parts of a valid file with empty ones. Without accounts it isn't valid.</summary>
    static AccountFile ReplaceMissingParts(AccountFile? file)
    {
        if (file?.Accounts is null) throw new JsonException("The accounts are missing");
        file.World ??= new();
        file.Accounts = [.. file.Accounts.Where(static one => one is { Name: not null })];
        foreach (var hero in file.Accounts.Select(static one => one.Hero).OfType<Hero>()) hero.Name ??= "";
        return file;
    }

    /// <summary>Returns null if the file is missing or damaged. A damaged one is renamed and stays in the folder.</summary>
    AccountFile? Load(string from)
    {
        if (!File.Exists(from)) return null;
        try { return ReplaceMissingParts(JsonSerializer.Deserialize<AccountFile>(lastSavedText = SafeFiles.ReadText(from), SavedState.Json)); }
        catch (JsonException failure)
        {
            var damaged = SafeFiles.RenameBroken(from);
            LogBook.Exception(failure, "Practice world: the file of accounts was set aside as " + damaged);
            LossMessage ??= $"The file with your heroes is damaged and can't be read. It is kept here:\n{damaged}";
            return null;
        }
    }

    AccountFile? LoadCopy()
    {
        if (Load(copyPath) is not { } copy) return null;
        LossMessage = "The file with your heroes is missing or damaged, so you continue from its copy of "
            + $"{File.GetLastWriteTime(copyPath):yyyy-MM-dd HH:mm}:\n{copyPath}";
        // The file itself must be written again, even if nothing changes.
        lastSavedText = "";
        return copy;
    }
}

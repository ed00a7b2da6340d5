using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace PracticeWorld;

/// <summary>Whoever types a name has an account; it holds one hero.</summary>
public sealed class Account
{
    public string Name { get; set; } = "";
    public Hero? Hero { get; set; }
}

/// <summary>A player's hero. What is saved of him is this and what features keep.</summary>
public sealed class Hero : SavedState
{
    public uint ID { get; set; }
    public string Name { get; set; } = "";
    public byte Job { get; set; }
    public ushort Level { get; set; } = 1;
    /// <summary>The level at which he was made: 1, but for accounts that look at later things.</summary>
    public ushort Began { get; set; } = 1;
    public DateTime Created { get; set; }
    public ushort MapID { get; set; }
    /// <summary>In the server's units: half a step of the world each.</summary>
    public ushort X { get; set; }
    public ushort Y { get; set; }

    [JsonIgnore] public Session? MainSession { get; internal set; }
    [JsonIgnore] public Session? CrossSession { get; internal set; }
    /// <summary>The copy of a dungeon that he is in.</summary>
    [JsonIgnore] public int InstanceId { get; internal set; }
    /// <summary>In a war of two sides, the first or the second; 0 elsewhere.</summary>
    [JsonIgnore] public byte Side { get; private set; }
    /// <summary>He has loaded his map and stands on it.</summary>
    [JsonIgnore] public bool IsInWorld { get; set; }
    /// <summary>Somebody plays him now: he stands on a map, or is on his way to one.</summary>
    [JsonIgnore] public bool IsOnline => IsInWorld || OnSent is not null || MainSession is { IsOpen: true, IsKicked: false };
    /// <summary>He was called to the cross-server.</summary>
    [JsonIgnore] public GameNetSystem.CrossServerState CrossState { get; set; }

    /// <summary>Hears all that he is told, also without a client.</summary>
    [JsonIgnore] internal Action<GameNetPackBasic>? OnSent { get; set; }

    /// <summary>From the server on which he stands.</summary>
    public void Send(GameNetPackBasic record)
    {
        OnSent?.Invoke(record);
        (CrossSession is { } there && !IsOfHome(record) ? there : MainSession)?.Send(record);
    }

    /// <summary>Clients believe this only of the server that the hero belongs to.</summary>
    static bool IsOfHome(GameNetPackBasic record) => record switch
    {
        H0418_tagObjInfoRefresh one => (PlayerDataType)one.RefreshType is PlayerDataType.LV or PlayerDataType.ExpPoint or PlayerDataType.FightPower or PlayerDataType.VIPLv,
        H0905_tagTeamClear or H0906_tagPlayerLeaveTeamMsg => true,
        _ => false,
    };

    internal void JoinSide(byte side)
    {
        if (Side == side) return;
        Side = side;
        SendValue(PlayerDataType.Faction, side);
    }

    /// <summary>One of his values is another now.</summary>
    internal void SendValue(PlayerDataType what, uint value) =>
        Send(new H0418_tagObjInfoRefresh { ObjID = ID, ObjType = (byte)GameObjType.gotPlayer, RefreshType = (byte)what, Value = value });
}

/// <summary>The file of accounts. It is the old or the new one, never half of either.</summary>
public sealed class Accounts
{
    sealed class Book
    {
        public DateTime Opened { get; set; } = Clocks.Device;
        public uint NextID { get; set; } = 10001;
        public List<Account> Accounts { get; set; } = [];
        public SavedState World { get; set; } = new();
    }

    readonly string path;
    readonly Book book;
    string saved = "";

    public Accounts(string path)
    {
        this.path = path;
        book = Load() ?? new();
    }

    /// <summary>What belongs to nobody, or to all.</summary>
    internal SavedState World => book.World;
    /// <summary>The world's first day.</summary>
    public DateTime Opened => book.Opened;
    public IEnumerable<Hero> Heroes => book.Accounts.Select(account => account.Hero).OfType<Hero>();

    /// <summary>How far anybody has come.</summary>
    internal int HighestLevel => Heroes.Select(static hero => (int)hero.Level).Append(1).Max();

    /// <summary>None for a name that nobody has played with.</summary>
    public Account? Find(string name) => book.Accounts.Find(one => one.Name == name);

    public Account GetOrCreate(string name)
    {
        if (Find(name) is { } known) return known;
        var account = new Account { Name = name };
        book.Accounts.Add(account);
        return account;
    }

    public uint NewID() => book.NextID++;

    /// <summary>Writes only what has changed.</summary>
    public void Save()
    {
        foreach (var hero in Heroes) hero.WriteFeatures();
        World.WriteFeatures();
        var text = JsonSerializer.Serialize(book, SavedState.Json);
        if (text == saved) return;
        SafeFiles.Write(path, text);
        saved = text;
    }

    /// <summary>A file may be proper and still hold nothing where something belongs.</summary>
    static Book? Whole(Book? book)
    {
        if (book is null) return null;
        book.World ??= new();
        book.World.Features ??= [];
        book.Accounts = [.. (book.Accounts ?? []).Where(static one => one is { Name: not null })];
        foreach (var hero in book.Accounts.Select(static one => one.Hero).OfType<Hero>()) (hero.Name, hero.Features) = (hero.Name ?? "", hero.Features ?? []);
        return book;
    }

    Book? Load()
    {
        if (!File.Exists(path)) return null;
        try { return Whole(JsonSerializer.Deserialize<Book>(saved = SafeFiles.ReadText(path), SavedState.Json)); }
        catch (JsonException failure)
        {
            LogBook.Exception(failure, "Practice world: the file of accounts was set aside as " + SafeFiles.RenameBroken(path));
            return null;
        }
    }
}

using System.Reflection;

namespace Client.Tests.World;

/// <summary>
/// A client without a server and a scene. Tests pass records to its handlers as if the server had sent them. Only inside <see cref="Fresh"/>.
/// </summary>
static class TestClient
{
    public const uint Ann = 7, Ben = 8, Wolf = 100;
    public const int GreyWolf = 10101;

    public static PlayerDatas Data => PlayerDatas.Instance;
    public static UITestDriver Play { get; private set; } = null!;

    public static GA_Hero Begin()
    {
        Play = new();
        PackageRegedit.Init();
        foreach (var table in TableList.All) TableClass.Find(table)?.Init(true);
        // A figure appears at once if its model is loaded already.
        InstanceResourcesLoader.LoadNpcPrefab(GreyWolf);
        (Data.baseData.PlayerID, Data.baseData.Job, Data.baseData.MapID, Data.extersion.MaxHP) = (Ann, 1, 10010, 1000);
        var hero = GAMgr.Instance.RequestPlayer<GA_Hero>(Ann, E_ActorGroup.User);
        hero.SwitchSuit();
        hero.IdleImmediate();
        Data.hero = hero;
        Data.ShowHeroHp(900);
        Play.Run(2);
        return hero;
    }

    /// <summary>Sets the game's clock as if the game had been running for so many days.</summary>
    public static void SetGameTime(double days) =>
        typeof(Clocks).GetField("game", BindingFlags.Static | BindingFlags.NonPublic)!.SetValue(null, days * 24 * 3600);

    /// <summary>Writes the record to bytes, reads it back as from the network, and runs its handler.</summary>
    public static void Receive(GameNetPackBasic record, ServerType from = ServerType.Main)
    {
        record.WriteToBytes();
        PackageRegedit.Distribute(PackageRegedit.TransPack(from, record.cmd, record.ToPlainBytes())!);
    }

    public static GActor? Show(uint id, int kind = GreyWolf, uint health = 170, uint healthEx = 0, ServerType from = ServerType.Main)
    {
        Receive(new H0406_tagNPCAppear
        {
            ObjID = id, NPCID = (uint)kind, NPCHP = health, NPCHPEx = healthEx, MaxHP = health, MaxHPEx = healthEx, CurLV = 2, PosX = 20, PosY = 30,
            Speed = 250,
        }, from);
        return GAMgr.Instance.GetBySID(id);
    }

    public static GA_Player ShowBen(uint team = 0)
    {
        Receive(new H0434_tagAreaPlayerAppearEx
        {
            PlayerID = Ben, PlayerName = "Ben", IsAlive = 1, Job = 2, LV = 5, HP = 800, MaxHP = 800, Speed = 500, TeamID = team,
            BuffList = [new() { SkillID = 10017, BuffType = 3, RemainTime = 5000 }],
        });
        return (GA_Player)GAMgr.Instance.GetBySID(Ben)!;
    }

    /// <summary>Runs frames and updates all figures.</summary>
    public static void RunFor(double seconds)
    {
        for (double left = seconds; left > 0; left -= Play.FrameLength)
        {
            Play.Run();
            GAMgr.Instance.DoFixedUpdate();
            GAMgr.Instance.DoUpdate();
            GAMgr.Instance.DoLateUpdate();
        }
    }

    /// <summary>The health of a figure and whether it stands: "140 stands", "0 fallen", or "gone".</summary>
    public static string State(uint clientId) => GAMgr.Instance.GetByCID(clientId) is not { } actor ? "gone"
        : $"{actor.ActorInfo.RealHp} {(actor.NextAction == GAStaticDefine.Act_Dead ? "fallen" : "stands")}";
}

using Client.Tests.Assets;
using Vexal.UI;
using Kind = LuaGameNetSystem.NetDataType;

namespace Client.Tests.Core;

public class ScriptBridgeTests
{
    static void StartScripts()
    {
        LuaUtility.Init();
        TessikCallLua.LaunchStart();
        TessikCallLua.RegisterLuaEvent();
        TessikCallLua.ConfigInit();
    }

    [Fact]
    public void A_script_window_shows_what_the_server_sends() => Fresh.Run(static () =>
    {
        using var player = new Player();
        StartScripts();
        player.EnterWorld();
        WindowCenter.Instance.Open("NoticeBoardWin", forceSync: true);
        Assert.True(player.Play.WaitUntil(() =>
            WindowCenter.Instance.Get("NoticeBoardWin")?.GetWidgt<Label>("notices")!.Text.Contains("Letter boxes") == true));
        player.Play.Run(5).Click("Done");
        Assert.True(player.Play.WaitUntil(() => !WindowCenter.Instance.IsOpen("NoticeBoardWin")));
    });

    [Fact]
    public void Client_hooks_call_the_functions_of_the_scripts() => Fresh.Run(static () =>
    {
        TessikCallLua.OnMapInitOk();
        Assert.False(TessikCallLua.IsLuaDailyQuest(3));
        StartScripts();
        LuaUtility.env.Run("told = '' function OnMapInitOk() told = told .. 'map ' end function IsLuaDailyQuest(id) return id == 3 end OnPlayerLoginOk = nil", "test");
        TessikCallLua.OnMapInitOk();
        Assert.Equal("", LuaUtility.Global.Get<string>("told"));  // the client looked up the hook before the script defined it
        Assert.Throws<ScriptError>(() => LuaUtility.DoString("Launch"));
        Assert.Throws<ScriptError>(() => LuaUtility.DoString("manager.Missing"));
        Assert.Throws<ScriptError>(() => LuaUtility.Do("x'..os.exit()..'"));
    });

    [Fact]
    public void Scripts_use_game_classes_without_a_namespace() => Fresh.Run(static () =>
    {
        Assert.Equal("7VipModel Thing20true", LuaUtility.env.Run("""
            LocalSave.SetInt('a', 7)
            local thing = TreeObject('Thing')
            thing.At.LocalPosition = Vector3(1, 2, 3) * 2
            local ticks = 0
            GlobalTimeEvent.Instance.secondEvent.add(function() ticks = ticks + 1 end)
            return LocalSave.GetInt('a') .. tostring(ModelCenter.Instance:GetModel(VipModel)) .. ' ' .. thing.Name .. thing.At.LocalPosition.X .. ticks .. tostring(SafeFiles == nil)
            """, "test"));
    });

    [Fact]
    public void Scripts_write_and_read_fields_like_records()
    {
        var pack = LuaGameNetSystem.New();
        pack.WriteShortBytes(0x0102, Kind.DWORD);
        pack.WriteIntsBytes(-1, Kind.WORD);
        pack.WriteStringBytes("a中b", Kind.Chars, 8);
        pack.WriteStringBytes("a中b", Kind.Chars, 3);
        pack.WriteIntsWriteLenBytes([], Kind.Int);
        Assert.Equal("02010000FFFF61E4B8AD6200000061E4B8", Convert.ToHexString([.. pack.sendBytes]));

        byte[] payload = [0xF0, 0x01, 5, 9, 0x34, 0x12, 0xFF, 0xFF, 0xFF, 0xFF, 0x61, 7, 0, 8, 0];
        Assert.Equal(5, pack.TransByteBytes(payload, Kind.WORD));
        Assert.Equal(0x1234, pack.TransUshortBytes(payload, Kind.WORD));
        Assert.Equal(0, pack.TransUshortBytes(payload, Kind.DWORD));
        Assert.Equal(-1, pack.TransIntBytes(payload, Kind.DWORD));
        Assert.Equal("", pack.TransStringBytes(payload, Kind.Chars, 99));
        Assert.Equal("a", pack.TransStringBytes(payload, Kind.Chars, 1));
        Assert.Equal([7u, 8u], pack.TransVShortsBytes(payload, Kind.WORD, 2));
        Assert.Equal(payload.Length, pack.readIndex);
        Assert.ThrowsAny<Exception>(() => pack.TransUintBytes(payload, Kind.BYTE));
        Assert.ThrowsAny<Exception>(() => pack.TransVShortsBytes(payload, Kind.BYTE, int.MaxValue));
        Assert.Equal(payload.Length, pack.readIndex);
    }

    public class ScriptFrameWin : LuaOneLevelWindow
    {
        public ScriptFrameWin() => filePath = "test.Frame";
        public override void CloseSubWindows() => LuaUtility.Global.Get<Action<string>>("tell")!("frame");
    }

    [Fact]
    public void A_window_is_complete_while_its_script_opens_and_closes_it() => Fresh.Run(static () =>
    {
        ClassNames.Add(typeof(ScriptFrameWin).Assembly);
        var host = new HeadlessHost();
        LuaUtility.env.Run("told = '' function tell(what) told = told .. what .. ' ' end", "test");
        LuaUtility.env.Loader = _ => """
            function BindController() tell(LuaWindowUtility.Get('ScriptBridgeTests.ScriptFrameWin').windowInfo.tween and 'bind' or 'too early') end
            function OnPreClose() tell 'close' end
            function OnDestroyed() tell 'gone' end
            """;
        LuaWindowUtility.Open("ScriptBridgeTests.ScriptFrameWin", true, 0);
        host.Run(30);
        Assert.True(LuaWindowUtility.IsOpen("ScriptBridgeTests.ScriptFrameWin"));
        LuaWindowUtility.CloseAll();
        host.Run(30);
        LuaWindowUtility.DestroyWin("ScriptBridgeTests.ScriptFrameWin");
        host.Run(30);
        Assert.Equal("bind close frame close frame gone ", LuaUtility.Global.Get<string>("told"));
    });

    [Fact]
    public void A_downloaded_script_runs_only_if_its_pack_is_trusted() => Fresh.Run(static () =>
    {
        Store.WriteManifest("lua", "lua/test");
        var pack = Store.WritePack("lua/test", ("Life.text", """
                _G.told = transform.Owner.Name
                local function tell(name) return function() _G.told = told .. ' ' .. name end end
                OnCreated, OnEnabled, OnStep, OnDisabled, OnDestroyed = tell 'created', tell 'enabled', tell 'step', tell 'disabled', tell 'destroyed'
                """));
        Assert.Throws<ScriptError>(() => LuaUtility.DoString("test.Life"));
        ScriptSandbox.TrustedPacks.Add(SafeFiles.Md5(pack));

        var host = new HeadlessHost();
        var thing = new TreeObject("Thing");
        thing.Add<LuaBehaviour>(part => part.fileName = "test.Life");
        host.Run(2);
        thing.Destroy();
        host.Run();
        Assert.Equal("Thing created enabled step step step disabled destroyed", LuaUtility.Global.Get<string>("told"));
    });
}

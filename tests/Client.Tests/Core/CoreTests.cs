using Vexal.UI;

namespace Client.Tests.Core;

public class CoreTests
{
    class Manager : SingletonMonobehaviour<Manager>
    {
        public bool seesItself;
        protected override void OnCreated() => seesItself = IsValid() && Instance == this;
    }

    [Fact]
    public void A_second_manager_is_destroyed_and_the_first_stays() => Fresh.Run(static () =>
    {
        var stray = new TreeObject("in the scene").Add<Manager>();
        Assert.False(Manager.IsValid());
        var living = Manager.Instance;
        Assert.True(living.seesItself);
        new UITestDriver().Run(2);
        Assert.True(stray.IsDestroyed);
        Assert.Same(living, Manager.Instance);
        TreeRoots.Clear();
        Assert.True(Manager.IsValid());
        living.Owner.DestroyNow();
        Assert.False(Manager.IsValid());
        Assert.NotSame(living, Manager.Instance);
    });

    class FailingModel : Model, IMapInitOk
    {
        public void OnMapInitOk() => throw new InvalidOperationException("on purpose");
    }

    class LaterModel : Model, IMapInitOk
    {
        public int calls;
        public void OnMapInitOk() => calls++;
    }

    [Fact]
    public void A_failing_model_does_not_stop_the_others_at_login() => Fresh.Run(static () =>
    {
        ModelCenter.Instance.RegisterModel<FailingModel>();
        var later = LaterModel.Instance;
        new DTC0403_tagPlayerLoginLoadOK().Done(new H0403_tagPlayerLoginLoadOK());
        Assert.Equal(1, later.calls);
    });

    [Fact]
    public void An_object_pool_returns_the_newest_object_once()
    {
        var heard = new List<string>();
        var pool = new ObjectPool<string>(one => heard.Add("get " + one), one => heard.Add("release " + one));
        Assert.Null(pool.Get());
        pool.Add("a");
        pool.Release(pool.Get()!);
        pool.Release("a");
        Assert.Equal(["get a", "release a"], heard);
        Assert.Equal((1, 1, 0), (pool.totalCount, pool.inactivedCount, pool.activedCount));
    }

    [Fact]
    public void Value_holders_are_dirty_after_a_change()
    {
        var number = new LogicInt(3);
        Assert.True(number.dirty);
        Assert.Equal(3, number.Fetch());
        number.value = 3;
        Assert.False(number.dirty);
        number.value = 4;
        Assert.True(number.dirty);

        var time = new LogicDateTime(new(2026, 1, 5, 0, 0, 0, DateTimeKind.Utc));
        time.Fetch();
        time.value = new(2026, 1, 5, 0, 0, 0, DateTimeKind.Local);
        Assert.False(time.dirty);

        var record = new LogicStruct<int>(1);
        record.Fetch();
        record.value = 1;
        Assert.True(record.dirty);

        var list = new LogicList<int>();
        list.Fetch().Add(1);
        Assert.False(list.dirty);
        list.Remove(7);
        Assert.True(list.dirty);
        Assert.Throws<ArgumentException>(() => new LogicEnum<int>(1));
    }

    [Fact]
    public void Listeners_changed_during_an_event_count_from_the_next_one()
    {
        var heard = "";
        var moved = new BizEvent<int>();
        Action<int> a = n => heard += "a" + n, c = n => heard += "c" + n;
        Action<int> b = _ => moved -= c;
        moved = moved + a + b + c + a;
        moved!.Invoke(1);
        (moved - a)!.Invoke(2);
        moved.Dispose();
        (moved + c)!.Invoke(3);
        Assert.Equal("a1c1a1a2c3", heard);
        Assert.Null((BizEvent?)null + (() => { }));
    }

    [Theory]
    [InlineData("(3,-4)", "(3,-4)", "(3,-4,0)")]
    [InlineData(" 3_-4 ", "(3,-4)", "(3,-4,0)")]
    [InlineData("1,2,3", "-", "(1,2,3)")]
    [InlineData("5", "-", "-")]
    [InlineData("", "-", "-")]
    [InlineData("99999999999,1", "-", "-")]
    public void Pairs_and_triples_are_parsed_from_texts(string text, string pair, string triple)
    {
        Assert.Equal(pair, Int2.TryParse(text, out var two) ? two.ToString() : "-");
        Assert.Equal(triple, Int3.TryParse(text, out var three) ? three.ToString() : "-");
    }

    [Theory]
    [InlineData(1, 1, GestureType.Down)]
    [InlineData(2, 1, GestureType.Right)]
    [InlineData(-2, 1, GestureType.Left)]
    [InlineData(1, 2, GestureType.Up)]
    [InlineData(0, 0, GestureType.Down)]
    public void A_swipe_has_the_direction_of_its_longer_axis(float x, float y, GestureType way) =>
        Assert.Equal(way, MathUtility.GetGestureDirection(new(5, 5), new(5 + x, 5 + y)));

    [Theory]
    [InlineData(64, 90)]
    [InlineData(256, 359)]
    [InlineData(-3, 0)]
    public void Server_angles_of_256_steps_become_degrees(int angle, float degrees) =>
        Assert.Equal(degrees, Angle.FromRotation(MathUtility.GetClientRotationFromAngle(angle)).Y, 0.01f);

    [Theory]
    [InlineData(1, 0, -90)]
    [InlineData(-1, 0, 90)]
    [InlineData(0, -1, 180)]
    [InlineData(0, 0, 0)]
    public void Angles_are_measured_from_the_upward_direction(float x, float y, float degrees) =>
        Assert.Equal(degrees, VectorUtility.VectorAngle(new(3 + x, 4 + y), new(3, 4)), 0.001f);

    [Fact]
    public void Identity_numbers_tell_who_is_eighteen() => Fresh.Run(static () =>
    {
        var clock = new ManualClock { Start = new(2026, 1, 5) };
        Clocks.Source = clock;
        foreach (var (number, adult) in new[]
        {
            ("110101200801071234", false), ("110101200801061234", true), ("110101200899991234", false), ("123456789012345", true), ("", false),
        }) Assert.True(adult == MathUtility.CheckAdult(number), number);
    });

    [Fact]
    public void Local_settings_store_vectors_and_lists()
    {
        LocalSave.SetVector3("v", new(1.5f, -0f, -2.25f));
        Assert.Equal(("1.5;0;-2.25", new Vector3(1.5f, 0, -2.25f)), (LocalSave.GetString("v"), LocalSave.GetVector3("v")));
        LocalSave.SetFloatArray("f", [0.1f, 1 / 3f]);
        Assert.Equal("0.1;0.3333333", LocalSave.GetString("f"));
        LocalSave.SetString("i", "4;x;6");
        Assert.Equal([4, 0, 6], LocalSave.GetIntArray("i")!);
        LocalSave.SetIntArray("i", []);
        Assert.False(LocalSave.HasKey("i"));
        LocalSave.SetStringArray("s", ["a;b", "c"]);
        Assert.Equal(["a", "b", "c"], LocalSave.GeStringArray("s")!);
        LocalSave.SetInt("b", 5);
        Assert.False(LocalSave.GetBool("b", true));
    }

    [Fact]
    public void File_versions_are_prefixes_of_the_file_name()
    {
        var plain = Path.Combine("dir", "skin.png");
        var twelfth = FileExtersion.AddVersionToFileFullName(plain, 12);
        Assert.Equal(Path.Combine("dir", "12_version_skin.png"), twelfth);
        Assert.Equal(Path.Combine("dir", "13_version_skin.png"), FileExtersion.AddVersionToFileFullName(twelfth, 13));
        Assert.Equal(plain, FileExtersion.RemoveVersionFromFileFullName(twelfth));
        Assert.Equal("7_version_skin.png", FileExtersion.AddVersionToFileFullName("skin.png", 7));
        Assert.Equal((12, 0, 0),
            (FileExtersion.GetVersionFromFileName("12_version_a"), FileExtersion.GetVersionFromFileName("x_version_a"),
                FileExtersion.GetVersionFromFileName("a")));
        Assert.Equal("data/a.txt", FileExtersion.GetFileRelativePath(@"C:\game", @"C:\game\data\a.txt"));
    }

    [Fact]
    public void Ini_files_keep_their_other_lines_when_changed()
    {
        var path = Path.Combine(StoreRoots.Persistent, "some.ini");
        SafeFiles.Write(path, "; remark\r\n[Main]\r\nlevel = 7\r\n\r\n[b]\r\nx=\"1\"\r\n[b]\r\n");
        Assert.Equal(["Main", "b"], INIOperationClass.ReadIniTitles(path));
        Assert.Equal(3, INIOperationClass.ReadIniTitles(path, true).Count);
        INIOperationClass.WriteIniValue("main", "Level", "8", path);
        INIOperationClass.WriteIniValue("main", "new", "9", path);
        INIOperationClass.DelIniTitle("b", path);
        Assert.Equal("; remark\r\n[Main]\r\nLevel=8\r\nnew=9\r\n\r\n[b]\r\n", File.ReadAllText(path));
        Assert.Equal(("8", "none"),
            (INIOperationClass.ReadIniValue("Main", "level", "none", path), INIOperationClass.ReadIniValue("Main", "x", "none", path)));
        Assert.Equal(["Level", "new"], INIOperationClass.ReadIniKeys("Main", path));
    }

    [Theory]
    [InlineData("main", "level", 0, "7")]
    [InlineData("main", "level", 1, "7 \r")]
    [InlineData("main", "level", 2, " 7")]
    [InlineData("main", "later", 0, "none")]
    [InlineData("other", "level", 0, "none")]
    public void Ini_values_are_found_in_their_section(string title, string key, int cut, string value) =>
        Assert.Equal(value, INIOperationClass.ReadIniValue(title, key, "none", " [MAIN] \r\nLE VEL = 7 \r\n[next]\r\nlater=1", cut));

    [Fact]
    public void Fields_are_printed_with_their_names()
    {
        var record = new Config.SampleIndexConfig { key = "k" };
        Assert.Equal("\"seen\":System.Collections.Generic.List`1[System.String];  \"key\":k;  \"value\":", FieldPrint.PrintFields(record));
        Assert.Equal(["\"v\"[0]-->(Int32)5", "\"v\"[1]-->(String)x"], FieldPrint.PrintArray("v", new object[] { 5, "x" }));
    }
}

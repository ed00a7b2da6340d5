using Newtonsoft.Json.Linq;

namespace Groundwork.Tests;

public class DataTests
{
    readonly string folder = Directory.CreateDirectory(Path.Combine(StoreRoots.Persistent, Guid.NewGuid().ToString("N"))).FullName;

    class Base { int hidden = 1; public int Hidden => hidden; }
    class Hero : Base
    {
        public string name = "none";
        public int level { get; set; }
        public float speed;
        public DateTime born;
        public int[][] pairs;
        public Dictionary<int, string> words;
    }

    [Fact]
    public void Json_members_keep_order_digits_and_type()
    {
        var read = (JObject)RecordReading.Parse("""{'3':1,"1":18446744073709551615,"2":2.0,"3":7}""");
        Assert.Equal(["3", "1", "2"], read.Properties().Select(member => member.Name));
        Assert.Equal("{\"3\":7,\"1\":18446744073709551615,\"2\":2.0}", RecordReading.Write(read));
        Assert.Equal(JTokenType.Float, read["2"]!.Type);
    }

    [Fact]
    public void Json_fills_fields_by_exact_names_including_private_ones()
    {
        const string text = """{"hidden":5,"name":"a/中","Level":9,"born":"2024-01-02 03:04:05","pairs":[[1,2],[3]],"words":{"4":"x"},"speed":3,"other":{}}""";
        foreach (var hero in (Hero[])[RecordReading.ReadStrict<Hero>(text), RecordReading.ReadLenient<Hero>(text)])
        {
            Assert.Equal((5, "a/中", 0, 3f), (hero.Hidden, hero.name, hero.level, hero.speed));
            Assert.Equal("{\"name\":\"a/中\",\"level\":0,\"speed\":3.0,\"born\":\"2024-01-02 03:04:05\",\"pairs\":[[1,2],[3]],\"words\":{\"4\":\"x\"}}", RecordReading.Write(hero));
        }
    }

    [Theory]
    [InlineData("\"12\"", 12)]
    [InlineData("4294967296", 0)]
    [InlineData("[1]", 0)]
    [InlineData("2.9", 2)]
    public void Strict_reading_refuses_what_lenient_reading_converts(string value, int lenient)
    {
        var text = $$"""{"level":{{value}}}""";
        Assert.Throws<FormatException>(() => RecordReading.ReadStrict<Hero>(text));
        Assert.Equal(lenient, RecordReading.ReadLenient<Hero>(text).level);
    }

    [Fact]
    public void Archives_keep_folders_and_size_limits()
    {
        var source = Path.Combine(folder, "source");
        Directory.CreateDirectory(Path.Combine(source, "ui", "deep"));
        File.WriteAllText(Path.Combine(source, "ui", "deep", "a.txt"), new string('a', 5000));
        File.WriteAllText(Path.Combine(source, "b.txt"), "b");
        Archives.Pack7z(source, folder + "/all.7z");
        Archives.Unpack7z(folder + "/all.7z", folder + "/out", 5001);
        Assert.Equal(5000, new FileInfo(folder + "/out/ui/deep/a.txt").Length);
        Assert.Throws<InvalidDataException>(() => Archives.Unpack7z(folder + "/all.7z", folder + "/out", 5000));

        using (var writer = SharpCompress.Writers.SevenZip.SevenZipWriter.OpenWriter(folder + "/bad.7z",
            new SharpCompress.Writers.SevenZip.SevenZipWriterOptions()))
            writer.Write("../escaped", new MemoryStream([1]), null);
        Assert.Throws<InvalidDataException>(() => Archives.Unpack7z(folder + "/bad.7z", folder + "/out", 100));
        Assert.False(File.Exists(folder + "/escaped"));
    }

    [Fact]
    public void Compressed_files_are_restored_unchanged()
    {
        var bytes = new byte[200_000];
        for (int i = 0; i < bytes.Length; i++) bytes[i] = (byte)(i * i >> 7);
        File.WriteAllBytes(folder + "/a", bytes);
        long reported = 0;
        Archives.PackLzma(folder + "/a", folder + "/a.lzma", (read, _) => reported = read);
        Archives.UnpackLzma(folder + "/a.lzma", folder + "/b");
        Assert.Equal(bytes, File.ReadAllBytes(folder + "/b"));
        Assert.Equal(bytes.Length, reported);

        var voice = VoicePacking.Pack(bytes);
        Assert.Equal("6F17000000", Convert.ToHexString(voice, 0, 5));
        Assert.Equal(bytes, VoicePacking.Unpack(voice, bytes.Length));
        Assert.Throws<InvalidDataException>(() => VoicePacking.Unpack(voice, 1000));
        voice[4] = 0xFF;  // the header asks for 4 GB of memory
        Assert.Equal(bytes, VoicePacking.Unpack(voice, bytes.Length));
    }
}

namespace Groundwork.Tests;

public class StorageTests
{
    readonly string folder = Path.Combine(StoreRoots.Persistent, Guid.NewGuid().ToString("N"));
    string SettingsPath => Path.Combine(folder, "settings.json");

    [Fact]
    public void Settings_keep_their_types_after_a_restart()
    {
        var first = new SettingsFile(SettingsPath);
        first.SetInt("a", 5);
        first.SetFloat("b", 2);
        first.SetText("c", "2024-01-02T03:04:05Z 中文");
        Assert.True(SpinWait.SpinUntil(() => File.Exists(SettingsPath), 1500), "not written by itself");

        var second = new SettingsFile(SettingsPath);
        Assert.Equal((5, 0f, 2f, -1), (second.GetInt("a"), second.GetFloat("a"), second.GetFloat("b"), second.GetInt("b", -1)));
        Assert.Equal("2024-01-02T03:04:05Z 中文", second.GetText("c"));
    }

    // Two players on one computer can use the same file at the same time.
    [Fact]
    public void Two_games_keep_each_others_settings()
    {
        SettingsFile first = new(SettingsPath), second = new(SettingsPath);
        first.SetInt("a", 1);
        first.SetInt("b", 1);
        first.Save();
        second.SetInt("c", 2);
        second.Save();
        first.Delete("b");
        first.Save();
        second.SetInt("c", 3);
        second.Save();
        var next = new SettingsFile(SettingsPath);
        Assert.Equal((1, false, 3), (next.GetInt("a"), next.Has("b"), next.GetInt("c")));
    }

    [Fact]
    public void Damaged_settings_are_renamed_and_kept()
    {
        Directory.CreateDirectory(folder);
        File.WriteAllText(SettingsPath, "{ \"a\": 5, \"b\":");
        Assert.False(new SettingsFile(SettingsPath).Has("a"));
        Assert.Equal("{ \"a\": 5, \"b\":", File.ReadAllText(Directory.GetFiles(folder, "*.damaged-*").Single()));
    }

    // A reader finds either the whole old text or the whole new one at any moment, and so does a machine that was switched off while writing.
    [Fact]
    public void A_file_is_never_half_written()
    {
        var path = Path.Combine(folder, "file");
        string[] texts = [new('a', 300_000), new('b', 500_000)];
        SafeFiles.Write(path, texts[0]);
        var writer = Task.Run(() => { for (int i = 0; i < 60; i++) SafeFiles.Write(path, texts[i % 2]); });
        while (!writer.IsCompleted) Assert.Contains(SafeFiles.ReadText(path), texts);
        writer.Wait();
        Assert.Single(Directory.GetFiles(folder));
    }

    [Theory]
    [InlineData("config/Map.txt", true)]
    [InlineData("../secret", false)]
    [InlineData("ui/../../x", false)]
    [InlineData("ui\\..\\..\\x", false)]
    [InlineData("/etc/passwd", false)]
    [InlineData("C:x", false)]
    public void File_keys_cannot_leave_their_folder(string key, bool allowed) => Assert.Equal(allowed, StoreRoots.Combine(folder, key) is not null);

    [Fact]
    public void Secrets_are_passed_to_the_desktops_tool_through_a_pipe()
    {
        if (OperatingSystem.IsWindows()) return;
        Directory.CreateDirectory(folder);
        var tool = Path.Combine(folder, "tool");
        // The tool stores its input under the name of its last argument and logs its arguments.
        File.WriteAllText(tool, """
            #!/bin/sh
            cd "$(dirname "$0")"; echo "$*" >>calls; for name in "$@"; do :; done
            case "$1" in store) cat >"kept-$name";; lookup) cat "kept-$name";; clear) rm "kept-$name";; esac
            """);
        File.SetUnixFileMode(tool, (UnixFileMode)0b111_101_101);
        SecretStore.Tool = tool;
        try
        {
            SecretStore.Set("Door", "open sesame");
            Assert.Equal("open sesame", SecretStore.Get("Door"));
            var kept = Path.Combine(folder, "kept-Door");
            Assert.True(SpinWait.SpinUntil(() => File.Exists(kept) && File.ReadAllText(kept) == "open sesame", 5000));
            File.Copy(kept, Path.Combine(folder, "kept-Gate"));
            // The tool can take longer than the first call waits.
            Assert.True(SpinWait.SpinUntil(() => SecretStore.Get("Gate") == "open sesame", 5000));
            Assert.DoesNotContain("sesame", File.ReadAllText(Path.Combine(folder, "calls")));
        }
        finally { SecretStore.Tool = null; }
    }
}

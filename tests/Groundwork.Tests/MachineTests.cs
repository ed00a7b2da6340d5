namespace Groundwork.Tests;

public class MachineTests
{
    public sealed class Diary : StateHook
    {
        public static readonly Notes Lines = [];
        public string Of = "";
        public override void OnStateEnter(AnimationStateMachine machine, StateInfo state, int layer) => Lines.Add("enter " + Of);
        public override void OnStateStep(AnimationStateMachine machine, StateInfo state, int layer) => Lines.Add(Of);
        public override void OnStateLeave(AnimationStateMachine machine, StateInfo state, int layer) => Lines.Add("leave " + Of);
        public static string TakeLines() => Lines.Read();
    }

    sealed class Hearer : Component
    {
        public readonly List<string> Heard = [];
        void Hit(int number) => Heard.Add($"{number}");
        void Say(string text) => Heard.Add(text);
    }

    static readonly string text = """
        <machine parameters="Action ActorInstID">
          <state name="Idle_0" action="0" length="1" loop="true"><MachineTests.Diary of="idle"/></state>
          <state name="Run_1" action="1" length="0.5" loop="true"><MachineTests.Diary of="run"/><event at="0" call="Say" value="step"/></state>
          <state name="Attack_10" action="10" length="1" leaves="end"><event at="0.25" call="Hit" value="7"/><MachineTests.Diary of="attack"/></state>
          <state name="Rest_6" action="6" turns="666"/>
          <state name="Rest_61" action="61" turns="666"/>
        </machine>
        """;

    static AnimationStateMachine CreateMachine()
    {
        ClassNames.Add(typeof(MachineTests).Assembly);
        var machine = new TreeObject("Figure").Add<AnimationStateMachine>();
        machine.Asset = MachineAsset.Parse("Test", text);
        FrameLoop.Run(.1);
        Assert.Equal("enter idle", Diary.TakeLines());
        return machine;
    }

    static void Run(int frames) { for (; frames > 0; frames--) FrameLoop.Run(.1); }

    // A figure can run in place for a month.
    [Fact]
    public void Loops_continue_for_days() => Fresh.Run(static () =>
    {
        var machine = CreateMachine();
        var hearer = machine.Add<Hearer>();
        machine[MachineAsset.Action] = 1;
        machine.Play(MachineAsset.Hash("Run_1"), 5_000_000);
        for (int i = 0; i < 62; i++) FrameLoop.Run(1 / 60.0);
        Assert.Equal(["step", "step"], hearer.Heard);
    });

    [Fact]
    public void Attack_animations_play_to_their_end_and_walking_stops_at_once() => Fresh.Run(static () =>
    {
        var machine = CreateMachine();
        var hearer = machine.Add<Hearer>();
        machine.Play("Attack_10");
        Assert.True(machine.Current.Is("Idle_0"));
        Run(1);
        Assert.Equal("leave idle enter attack", Diary.TakeLines());
        Run(2);
        Assert.Equal("attack attack", Diary.TakeLines());
        machine[MachineAsset.Action] = 1;
        Run(7);
        Assert.True(machine.Current.Is("Attack_10"));
        Diary.Lines.Clear();
        Run(1);
        Assert.Equal("leave attack enter run", Diary.TakeLines());
        machine[MachineAsset.Action] = 0;
        Run(1);
        Assert.Equal("leave run enter idle", Diary.TakeLines());
        Assert.Equal(["7", "step"], hearer.Heard);
    });

    [Fact]
    public void At_speed_zero_time_stops_and_hooks_still_run() => Fresh.Run(static () =>
    {
        var machine = CreateMachine();
        float time = machine.Current.Time;
        machine.Speed = 0;
        Run(2);
        Assert.Equal(time, machine.Current.Time);
        Assert.Equal("idle idle", Diary.TakeLines());
        machine.Enabled = false;
        Run(2);
        Assert.Equal("", Diary.TakeLines());
    });

    [Fact]
    public void A_cross_fade_shows_both_states() => Fresh.Run(static () =>
    {
        var machine = CreateMachine();
        machine[MachineAsset.Action] = 1;
        machine.CrossFade(MachineAsset.Hash("Run_1"), .25f);
        machine.Evaluate(0);
        Assert.Equal("leave idle enter run", Diary.TakeLines());
        Run(2);
        Assert.True(machine is { InTransition: true, Current.Loops: true } && machine.Current.Is("Idle_0") && machine.Next.Is("Run_1"));
        Run(1);
        Assert.True(!machine.InTransition && machine.Current.Is("Run_1") && machine.Next.Hash == 0);
    });

    [Fact]
    public void Idle_animations_take_turns() => Fresh.Run(static () =>
    {
        var machine = CreateMachine();
        var seen = new List<bool>();
        foreach (var state in new[] { "Rest_6", "Rest_61", "Rest_6" })
        {
            machine[MachineAsset.Action] = 666;
            Run(1);
            seen.Add(machine.Current.Is(state));
        }
        Assert.Equal([true, true, true], seen);
        machine[MachineAsset.Action] = 4321;
        Run(1);
        Assert.True(machine.Current.Is("Rest_6"));
    });

    [Fact]
    public void Each_copy_of_a_machine_has_its_own_hooks_and_parameters() => Fresh.Run(static () =>
    {
        var machine = CreateMachine();
        machine[MachineAsset.Hash("ActorInstID")] = 5;
        machine.FindHook<Diary>()!.Of = "mine";
        var other = machine.Owner.Copy().Get<AnimationStateMachine>()!;
        Assert.Equal((0, "idle"), (other[MachineAsset.Hash("ActorInstID")], other.FindHook<Diary>()!.Of));
        Assert.Equal((5, 2), (machine[MachineAsset.Hash("ActorInstID")], machine.ParameterCount));
    });

    [Fact]
    public void A_track_player_plays_its_queue_and_reports_each_round() => Fresh.Run(static () =>
    {
        var track = new TreeObject("Dice").Add<ClipQueuePlayer>();
        var texts = new List<string>();
        track.RoundEnded += texts.Add;
        track.Play("Throw");
        track.Queue("Stand", loops: true);
        Run(35);
        Assert.Equal("Throw Stand Stand", string.Join(' ', texts));
        track.Queue("Throw");
        Run(30);
        Assert.Equal("Throw Stand Stand Stand Throw", string.Join(' ', texts));
    });

    [Fact]
    public void Every_animation_machine_of_the_game_loads() => Fresh.Run(static () =>
    {
        var faults = new Complaints();
        Assert.All(AssetFolder.FindFiles("machines", ".xml"), file => Assert.NotNull(MachineAsset.Find(Path.GetFileNameWithoutExtension(file))));
        var player = MachineAsset.Find("AnimatorController_A_Zs")!;
        Assert.Contains("STM_NormalAttack_11", player.Find(MachineAsset.Hash("Attack_11"))!.HookNames);
        Assert.NotNull(player.Find(MachineAsset.Hash("HorseIdle_64")));
        Assert.Empty(faults);
        Assert.Null(MachineAsset.Find("Nobody"));

        var figure = ModelAsset.Find("Zs")!.CreateCopy();
        var thigh = figure.FindDeep("Bip001 L Thigh")!.At;
        var machine = figure.Get<AnimationStateMachine>()!;
        machine.Asset = player;
        machine[MachineAsset.Action] = 1;
        Run(2);
        var before = thigh.LocalAngles;
        Run(2);
        Assert.True(machine.Current is { Length: .66f });
        Assert.NotEqual(before, thigh.LocalAngles);
    });
}

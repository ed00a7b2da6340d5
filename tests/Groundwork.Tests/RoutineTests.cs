using System.Collections;

namespace Groundwork.Tests;

public class RoutineTests
{
    sealed class Worker : Component
    {
        public readonly List<string> Lines = [];
        public IEnumerator WaitFor(float length) { yield return Waits.Seconds(length); Lines.Add($"{Clocks.Game:0.0}"); }
        public IEnumerator After(Routine other, string line) { yield return other; Lines.Add(line); }
        public static IEnumerator Fail() { yield return Waits.For(static () => throw new InvalidOperationException("a fault in a condition")); }
        public IEnumerator Count() { while (true) { Lines.Add("x"); yield return null; } }
        void CallAndFail()
        {
            Lines.Add("called");
            throw new InvalidOperationException();
        }
        protected internal override void OnStep() => Lines.Add("step");
        protected internal override void OnLateStep() => Lines.Add("late");
    }

    [Fact]
    public void A_routines_wait_ends_between_step_and_late_step() => Fresh.Run(static () =>
    {
        var worker = new TreeObject("W").Add<Worker>();
        worker.StartRoutine(worker.WaitFor(.5f));
        for (int i = 0; i < 3; i++) FrameLoop.Run(.2);
        Assert.Equal("step late step late step 0.6 late", string.Join(' ', worker.Lines));
    });

    [Fact]
    public void A_repeated_method_that_fails_is_called_again() => Fresh.Run(static () =>
    {
        var worker = new TreeObject("W").Add<Worker>();
        worker.Repeat("CallAndFail", .1f, .1f);
        for (int i = 0; i < 4; i++) FrameLoop.Run(.1);
        Assert.InRange(worker.Lines.Count(static line => line == "called"), 3, 4);
    });

    [Fact]
    public void Routines_survive_a_disabled_component_but_not_an_inactive_object() => Fresh.Run(static () =>
    {
        var above = new TreeObject("Above");
        var worker = new TreeObject("W", above.At).Add<Worker>();
        worker.StartRoutine("Count");
        worker.Enabled = false;
        FrameLoop.Run(.02);
        Assert.Equal(2, worker.Lines.Count);
        above.Active = false;
        above.Active = true;
        FrameLoop.Run(.02);
        Assert.Equal(2, worker.Lines.Count);
    });

    [Fact]
    public void All_that_wait_for_a_routine_continue_even_if_it_fails() => Fresh.Run(static () =>
    {
        var worker = new TreeObject("W").Add<Worker>();
        var failing = worker.StartRoutine(Worker.Fail())!;
        worker.StartRoutine(worker.After(failing, "first"));
        worker.StartRoutine(worker.After(failing, "second"));
        FrameLoop.Run(.02);
        Assert.Equal("step first second late", string.Join(' ', worker.Lines));
    });
}

// What messages bring and nobody keeps yet.
public static partial class ClientCrossServerOneVsOne
{
    [StandIn("Events/Arena")] public static void FakeMatchOk() { }
}

// What messages bring and nobody keeps yet.
public static partial class ClientCrossServerOneVsOne
{
    [StandIn("arena")] public static void FakeMatchOk() { }
}
